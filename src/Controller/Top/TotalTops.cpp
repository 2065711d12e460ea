#include "Common/TimeText.h"
#include "UIScripts/Ranking.h"

namespace {

// The rankings by the power and by the stars of all heroes together. They differ in their words alone.
class TotalTopCtrl : public RankingCtrl {
 public:
  TotalTopCtrl(UISessionData data, const char* title, const char* caption)
      : RankingCtrl(std::move(data)), m_Title(title), m_Caption(caption) {}

  void OnPostLoad() override {
    const auto& data = Data<RankingData>();
    Show(m_Title, m_Caption, FindOwnRank(data.rankData, IntToText(data.myValue)),
         {.Rows = data.rankData, .Caption = m_Caption, .Team = "%s的角斗队伍"}, data.theCallBack);
  }

 private:
  const char* const m_Title;
  const char* const m_Caption;
};

}  // namespace

void RegisterTotalTops(UIManager& ui) {
  ui.Register(UISessionID::TotalForceTop, [](UISessionData data) {
    return std::make_shared<TotalTopCtrl>(std::move(data), "[ 英雄战力排行榜 ]", "最高战力");
  });
  ui.Register(UISessionID::TotalStarTop, [](UISessionData data) {
    return std::make_shared<TotalTopCtrl>(std::move(data), "[ 英雄星级排行榜 ]", "英雄星数");
  });
}
