#pragma once
#include "UIScripts/Ranking.h"
#include "View/Top/TopHomePanel.h"

// The ranking hub. An entry fetches its ranking and shows it in place of the hub, until the player closes it.
class TopHomeCtrl : public Screen<TopHomePanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;

 private:
  template <typename Record>
  void ShowInstead(std::string_view popup, Record record);
  void Enter(const char* entry, std::string_view popup, std::function<void()> load);

  void LoadRanking(RankKind kind, std::function<void(RankingData)> loaded);
  void BindRanking(const char* entry, std::string_view popup, RankKind kind);
  void BindSeasons(const char* entry, int type, RankKind current, RankKind last);
  void BindWorldBoss();
  void BindBalloons();
  void BindCrown();
};
