#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "UIScripts/RewardListPage.h"

namespace {

// Rewards for the days on which the player has logged in. They can be many, so only the rows in sight exist.
class AccumulateSignInCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  void Fill() override { Refresh(true); }

  void Draw() override {
    m_Rows.clear();
    host::ListSetup list{.cell = RewardRowForm(), .live = 5, .gap = {0, 12}};
    for (const ActivityMission& mission : Missions())
      if (host::Guard([&] { m_Rows.push_back(SetActivityMission(mission)); }))
        list.keys.push_back(std::to_string(mission.missionId));
    list.fill = [this](Node cell, const std::string&, int place) { DrawRewardRow(cell, m_Rows[place - 1], OwnItem); };
    m_View.Scroll.SetScrollPos({});
    m_View.Scroll.SetList(std::move(list));
  }

  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    if (row.State == RewardRow::Claimable)
      row.Press = [this, id = mission.missionId, rewards = row.Rewards, place = m_Rows.size()] {
        Claim(id, rewards, [this, place] { ShowClaimed(place); });
      };
    return row;
  }

  void ShowClaimed(size_t place) {
    if (place >= m_Rows.size()) return;
    m_Rows[place].State = RewardRow::Covered;
    m_Rows[place].Caption = Tid("TID_Button_Common_0016");
    const Node cell = m_View.Scroll.Cell(static_cast<int>(place) + 1);
    cell.Find("ReceiveBut").SetActive(false);
    cell.Find("ItemList/Scroll view").DestroyChildren();
    DrawRewardRow(cell, m_Rows[place], OwnItem);
    After(0.2, [this] { Refresh(); });
  }

  // A widget that ends with its row; none of the pool.
  static Node OwnItem(Node strip, const ItemInfo& item) {
    const LItemConfig& config = Game().GetItemConfigByID(item.Id);
    return GetMgr(mgr_name::PrefabManager)
        .SetItemWithCountByItem(TheUI().m_AssetDic.Form("ItemWithCount").Create(strip), strip, config.ItemIcon,
                                config.QualityLevel, item.Count, TipOf(item))
        .Obj;
  }

  std::vector<RewardRow> m_Rows;
};

}  // namespace

REGISTER_SCREEN(AccumulateSignInCtrl, AccumulateSignIn);
