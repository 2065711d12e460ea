#include "Data/LDataManager.h"
#include "FundBuyingDataProto.pb.h"
#include "View/Event/GrowUpFundPanel.h"

namespace {

// The growth fund: bought once, it pays at certain player levels.
class GrowUpFundCtrl : public RewardListPage<GrowUpFundPanel> {
 public:
  using RewardListPage::RewardListPage;

 private:
  void Fill() override {
    m_View.MyTop_Tips1_Text1.SetText(Tid("TID_UI_GrowUpFund_Times", m_Params["DesParam1"].Text()));
    m_View.MyTop_Tips1_Value.SetText(m_Params["DesParam2"].Text());
    m_View.MyTop_Tips2_Text1.SetText("VIP" + m_Params["VIP"].Text());
    m_View.MyTop_Tips3_Value.SetText("VIP" + std::to_string(Game().GetVipLevel()));
    m_View.MyTop_GotGem_Value.SetText(m_Params["CostNum"].Text());
    m_View.MyTop_BtnGo.OnPress([this] { BuyFund(); });
    ShowOwned();
    Refresh(true);
  }

  // The list knows of a purchase whose answer was lost.
  void Draw() override {
    if (const ActivityListEntry* live = FindActivity(TypeOf(m_Entry))) m_Entry.actBoolFlag |= live->actBoolFlag;
    ShowOwned();
    RewardListPage::Draw();
  }

  void ShowOwned() {
    m_View.MyTop_BtnGo.SetActive(!m_Entry.actBoolFlag);
    m_View.MyTop_GotGem.SetActive(!m_Entry.actBoolFlag);
    m_View.MyTop_BtnGot.SetActive(m_Entry.actBoolFlag);
  }

  void BuyFund() {
    if (m_Entry.actBoolFlag) return Tell("TID_UI_GrowUpFund_Owned");
    if (Game().GetVipLevel() < m_Params["VIP"].Number()) return Tell("TID_UI_GrowUpFund_LowVip");
    if (Game().GetGem() < m_Params["CostNum"].Number()) return Tell("TID_Tips_DailySupply_0002");
    PlaySound(sound::Back);
    Ask(tutorial::FundBuyingDataRequest(), [this] {
      ShowToast(Tid("TID_UI_GrowUpFund_Done"));
      m_Entry.actBoolFlag = true;
      ShowOwned();
      Refresh();
    });
  }

  static void Tell(std::string_view textId) {
    PlaySound(sound::Press);
    ShowToast(Tid(textId));
  }

  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    row.IsGrey = row.State == RewardRow::Claimable && !m_Entry.actBoolFlag;
    if (row.IsGrey) row.Press = [] { Tell("TID_UI_GrowUpFund_BuyFirst"); };
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(GrowUpFundCtrl, GrowUpFund);
