#pragma once
#include <array>
#include <functional>

#include "Data/PlayerRecords.h"
#include "Host/Assets.h"
#include "UIScripts/Screen.h"
#include "View/BalloonGame/BalloonGamePanel.h"

// The balloon game: its lobby, and the game itself (BalloonGamePlay.cpp). Balloons rise, a touch pops one for its
// points, and each one that gets away costs a life. The client counts; the server ranks the score that it is told.
class BalloonGameCtrl : public Screen<BalloonGamePanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;

 private:
  // --- The lobby ---
  void Refresh();
  void Fetch(std::function<void()> fetched = {});
  const RankRecord* OwnRank() const;
  void ShowRanking();
  void ShowTasks();
  void Leave();
  void ShowLobby(bool lobby);

  // --- One game ---
  void PrepareField();
  void CountDown();
  void GameBegins();
  void Tick();
  void Establish();
  void Pop(Node carrier, int kind);
  void Miss();
  void GameOver();
  void ShowResult(const tutorial::BalloonActivitySettleResponse& settled);

  struct Round {
    bool IsRunning = false;  // from the countdown until it is settled
    int Seconds = 0;         // played
    int Score = 0, Life = 0;
    std::array<int, 5> Hits = {};
  };
  Round m_Round;
  int m_LastLane = -1;
  bool m_HasRanks = false;  // the last fetch brought some
  ScreenTimer m_Clock{*this}, m_Spawner{*this};
  host::Template m_Carrier, m_Points, m_Burst, m_Countdown;
  std::array<host::Template, 5> m_Bodies;
};
