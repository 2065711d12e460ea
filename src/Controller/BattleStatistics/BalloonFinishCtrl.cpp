/*
 * Shows what a balloon game earned. Each line of the view pairs a hit count with the points its
 * table row grants, and their sum is the total; rank and best score follow, each with its change.
 */
#include <string>

#include "Controller/BalloonGame/Records.h"
#include "Excels/ActivityTables.h"
#include "Excels/RowOf.h"
#include "UIScripts/Screen.h"
#include "View/BattleStatistics/BalloonFinishPanel.h"

namespace {

// What a balloon game brought: the points of each kind, the player's place and his best score.
class BalloonFinishCtrl : public Screen<BalloonFinishPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& game = Data<BalloonFinishData>();
    PlayTemporarySound(sound::BattleWon);
    GateOpening();
    // The callback is copied into the handler so that it can still run after Close.
    OnTap(m_View.DetermineBut, [this, closed = game.theCallBack] {
      PlaySound(sound::Confirm);
      Close();
      if (closed) closed();
    });

    int total = 0, kind = 0;
    for (const Node line : m_View.Points) {
      // Hits count from 0 but table rows from 1, so kind is raised between the two: the first line
      // uses Hits[0] and row 1. Hits needs an entry for each line of the view.
      const int hits = game.Hits[kind++];
      const int points = hits * tables::RowOf<LActivityBalloonPropertyConfig>(kind).BalloonGrade;
      line.Find("Num").SetText("x" + std::to_string(hits));
      line.Find("Value").SetText(Tid("TID_UI_BalloonFinish_0004", points));
      total += points;
    }
    m_View.Total.SetText(total);
    ShowStanding(m_View.TopInfo, game.rankNum, game.rankUpNum, game.rankUpNum < 0 ? "↓" : "↑");
    ShowStanding(m_View.ScoreInfo, game.maxScore, game.maxUpScore, "↑");
  }

 private:
  static void ShowStanding(Node info, int value, int change, const std::string& arrow) {
    info.Find("Value").SetText(value);
    // No change leaves the text empty; a rise of 3 reads "(↑3)".
    info.Find("UpText").SetText(change ? "(" + arrow + std::to_string(change) + ")" : "");
  }
};

}  // namespace

REGISTER_SCREEN(BalloonFinishCtrl, BalloonFinish);
