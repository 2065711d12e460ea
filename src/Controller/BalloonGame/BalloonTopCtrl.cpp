#include <string>
#include <utility>

#include "Data/LDataManager.h"
#include "UIScripts/Ranking.h"

namespace {

// The best scores of the balloon game.
class BalloonTopCtrl : public RankingCtrl {
 public:
  using RankingCtrl::RankingCtrl;

  void OnPostLoad() override {
    constexpr int LastPlace = 99;
    const auto& data = Data<RankingData>();
    RankingList list{.Rows = data.rankData, .Caption = Tid("TID_UI_BalloonTop_Score"), .HasStar = true};
    for (RankRecord& row : list.Rows) row.vip = 0;
    const bool hasPlace = data.own && data.own->rank >= 1 && data.own->rank <= LastPlace;
    Show(Tid("TID_UI_BalloonTop_0001"), Tid("TID_UI_BalloonTop_0002"),
         hasPlace ? OwnRank{data.own->rank, 0, std::to_string(data.own->rankValue)} : OwnRank{0, 0, "0"},
         std::move(list), data.theCallBack);
    if (hasPlace) return;
    if (data.own && data.own->rank == -1)  // no game today: the record that is held may be yesterday's
      Game().SetBalloonActivity(-1, data.own->rankValue);
    Game().GetBalloonActivity([score = m_View.MyDesign.Find("Grade/Value")](const BalloonRanks* ranks) {
      if (ranks) score.SetText(ranks->plyaerRank.rankValue);
    });
  }
};

}  // namespace

REGISTER_SCREEN(BalloonTopCtrl, BalloonTop);
