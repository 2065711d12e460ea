#include <algorithm>

#include "Controller/POP/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/Table.h"
#include "View/Event/TopPayPanel.h"

namespace {

// Who has recharged most while the activity runs, and what each place will get.
class TopPayCtrl : public EventPage<TopPayPanel> {
 public:
  using EventPage::EventPage;

 private:
  static int EntryMinimum() { return Game().m_DefCfg.ActivityRanking_Diamond * Game().m_DefCfg.RechargeProportion; }

  void Fill() override {
    ShowPeriod();
    m_View.HelpBtn.SetActive(true);
    HoldForTip(m_View.HelpBtn, [this] {
      return EventTipsData{m_View.HelpBtn, Tid("TID_UI_Event_Rules"), Tid("TID_Des_TopPay_0001", EntryMinimum())};
    });
    Refresh(true);
  }

  void Draw() override {
    ClearRows(m_View.EventItem, m_View.Content);
    const auto ranks = DetailsAs<RechargeRanks>();
    for (const RankRecord& holder : ranks.rankList) SetRankList(holder);
    for (int place = static_cast<int>(ranks.rankList.size()) + 1; place <= Game().m_DefCfg.ActivityRanking_Quota;
         ++place)
      SetRankListNil(place);
    ShowStanding(ranks);
    m_View.MyTop_BtnGo.OnPress([this] { GoRecharge(); });
  }

  // A row with its rewards; gives the line that names the holder.
  Node AddPlace(int place) {
    const Node row = AddRow(m_View.EventItem, m_View.Content, std::to_string(place));
    row.Find("RankingName/Seats").SetText(Tid("TID_UI_TopPay_Place", place));
    if (const auto* award = LoadTable<LActivityRankingAwardConfig>().Find(place))
      for (const ItemInfo& item : RewardsOf(award->AwardList))
        AddItem(row.Find("Reward"), item, {.istop = true, .lenth = 53}).Obj.SetScale(0.8);
    return row.Find("RankingName");
  }

  void SetRankList(const RankRecord& holder) {
    const Node line = AddPlace(holder.rank);
    line.Find("Name").SetText(ShownName(holder.nickName));
    line.Find("Value").SetText(holder.rankValue);
  }

  void SetRankListNil(int place) {
    const Node line = AddPlace(place);
    line.Find("Text1").SetText(Tid("TID_UI_TopPay_Vacant"));
    line.Find("Icon").SetActive(false);
  }

  // The gap to the next goal: to be listed, to climb a place, or to stay ahead.
  void ShowStanding(const RechargeRanks& ranks) {
    const int place = ranks.playerRank.rank;
    const int64_t own = ranks.playerRank.rankValue;
    const auto& list = ranks.rankList;
    const auto rival = place == 0 ? std::ranges::max_element(list, {}, &RankRecord::rank)
                                  : std::ranges::find(list, place == 1 ? 2 : place - 1, &RankRecord::rank);
    int64_t goal = rival == list.end() ? 0 : rival->rankValue;
    if (place == 0 && own < EntryMinimum()) goal = EntryMinimum();
    m_View.MyTop_TopValue.SetText(place == 0 ? Tid("TID_UI_TopPay_Unranked") : Tid("TID_UI_TopPay_Own", place));
    m_View.MyTop_Text1.SetText(Tid(place == 0   ? "TID_UI_TopPay_ToEnter"
                                   : place == 1 ? "TID_UI_TopPay_Lead"
                                                : "TID_UI_TopPay_ToNext"));
    m_View.MyTop_Day.SetText(place == 1 ? own - goal : goal - own);
    m_View.MyTop_GotGem.SetText(own);
  }
};

}  // namespace

REGISTER_SCREEN(TopPayCtrl, TopPay);
