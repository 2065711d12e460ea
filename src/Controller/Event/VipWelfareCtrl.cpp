#include "Data/LDataManager.h"
#include "Excels/ShopTables.h"
#include "View/Event/VipWelfarePanel.h"

namespace {

// What each VIP level brings: a gift a day on one tab, packs to buy once a week on the other.
class VipWelfareCtrl : public RewardListPage<VipWelfarePanel> {
 public:
  using RewardListPage::RewardListPage;

 private:
  void Fill() override {
    BindTab(m_View.DayGiftBtn, m_Params["TitleDay"].Text());
    BindTab(m_View.WeekGiftBtn, m_Params["TitleWeek"].Text());
    Select(m_View.DayGiftBtn);
    Refresh(true);
  }

  void BindTab(Node tab, const std::string& title) {
    for (const Node look : tab.Children()) look.Find("Text").SetText(title);
    tab.OnPress([this, tab] {
      PlaySound(sound::Press);
      Select(tab);
    });
  }

  void Select(Node chosen) {
    for (auto [tab, list] :
         {std::pair(m_View.DayGiftBtn, m_View.Scroll), std::pair(m_View.WeekGiftBtn, m_View.Scroll2)}) {
      tab.Find("Choose").SetActive(tab == chosen);
      tab.Find("NotChoose").SetActive(tab != chosen);
      list.SetActive(tab == chosen);
    }
  }

  void Draw() override {
    m_View.Content.DestroyChildren();
    m_View.Content2.DestroyChildren();
    const int vip = Game().GetVipLevel();
    const auto daily = m_Params["ResetDay"]["ActivityMission"].Numbers();
    const auto weekly = m_Params["ResetWeek"]["ActivityMission"].Numbers();
    for (const ActivityMission& mission : Missions()) {
      for (const int id : daily)
        if (id == mission.missionId && mission.status != mission_status::Passed && mission.targetNeed <= vip + 1)
          AddRewardRow(m_View.Content, id, [&] { return DailyRow(mission); });
      for (const int id : weekly)
        if (id == mission.missionId && mission.unlockParam <= vip)
          AddRewardRow(m_View.Content2, id, [&] { return WeeklyRow(mission); });
    }
  }

  RewardRow DailyRow(const ActivityMission& mission) {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    FollowJump(row, mission);
    const int vip = Game().GetVipLevel();
    const double lacking = (Game().GetLLVIPConfigById(vip).Need - Game().GetVipExp()) / 10.0;
    if (mission.targetNeed > vip && lacking > 0) row.Note = host::Format(m_Params["InfoDay"].Text(), lacking);
    return row;
  }

  RewardRow WeeklyRow(const ActivityMission& mission) {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.unlockParam));
    FollowJump(row, mission);
    if (row.State == RewardRow::Covered) row.Caption = Tid("TID_UI_Event_Bought");
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(VipWelfareCtrl, VipWelfare);
