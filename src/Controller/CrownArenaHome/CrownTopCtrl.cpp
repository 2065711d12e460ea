#include <algorithm>
#include <string>

#include "Data/LDataManager.h"
#include "UIScripts/Ranking.h"

namespace {

std::string PowerText(const RankRecord& row) { return std::to_string(TeamPower(row)); }

// The crown arena's first hundred places. It can be tapped away while it still opens.
class CrownTopCtrl : public RankingCtrl {
 public:
  using RankingCtrl::RankingCtrl;

  void OnPostLoad() override {
    const auto& data = Data<RankingData>();
    const auto own = std::ranges::find(data.rankData, Game().GetOwnName(), &RankRecord::nickName);
    const std::string caption = Tid("TID_UI_CrownTop_Power");
    Show(Tid("TID_UI_CrownTop_Title"), caption,
         FindOwnRank(data.rankData, own == data.rankData.end() ? "0" : PowerText(*own)),
         {data.rankData, caption, Tid("TID_UI_CrownTop_Team"), PowerText}, {});
    m_View.BGBut.OnPress([this, closed = data.theCallBack] {
      PlaySound(sound::Back);
      if (closed) closed();
      Close();
    });
  }
};

}  // namespace

REGISTER_SCREEN(CrownTopCtrl, CrownTop);
