/*
 * Draws the daily missions and the achievements from the player's record and sends the claims for
 * their rewards. Refresh rebuilds both lists from scratch, so rows hold no state that has to be
 * kept up to date. A claim is remembered in m_Unanswered until its answer arrives; if the
 * connection breaks in between, CatchUp compares it with the current lists to find out whether it
 * went through. Choosing a tab only changes which list is visible and draws nothing anew.
 */
#include <algorithm>
#include <utility>

#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Excels/ActivityTables.h"
#include "Excels/ItemTables.h"
#include "Manager/ReEntry.h"
#include "Manager/Widgets.h"
#include "MissionTakeRewardProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Screen.h"
#include "View/Mission/MissionPanel.h"

namespace {

// The values index m_View.Tabs, so their order has to match the panel's.
enum Tab { Daily, Achievements };
using namespace mission_status;

// An id that is in neither list counts as not claimable, which CatchUp takes as granted.
bool IsClaimable(int id) {
  const auto matches = [id](const MissionEntry& mission) {
    return mission.cfg->Id == id && mission.data.status == Claimable;
  };
  const Missions::Lists lists = Game().GetMissions();
  return std::ranges::any_of(lists.daily, matches) || std::ranges::any_of(lists.achievements, matches);
}

// The two lists of missions. They are drawn at the opening, after a claim or a lost connection, and on a new day.
class MissionCtrl : public Screen<MissionPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
    LeaveOn(m_View.LeaveBut);
    OnTap(m_View.Tabs[Daily].Button, [this] { Choose(Daily, feature::DailyMissions); });
    OnTap(m_View.Tabs[Achievements].Button, [this] { Choose(Achievements, feature::Achievements); });
    m_Mark = Daily;
    Show(Daily);
    After(0.5, [this] { ReportReady(); });
    Refresh();
    // A claim from before this loading must not be settled by a later CatchUp.
    m_Unanswered = 0;
    Listen(EVENT_REENTERED, [this] { CatchUp(); });
    Listen(EVENT_NEW_ATTEMPTS, [this] { Refresh(); });  // the new day has its own missions
  }

 private:
  void Choose(Tab tab, int feature) {
    if (m_Mark == tab) return;
    // Set before the unlock check. With Daily shown, a press on a locked Achievements tab leaves
    // the list as it is, and a second press does nothing; a press on Daily gets through again.
    m_Mark = tab;
    PlaySound(sound::Tab);
    Game().GetLUpgradeConfigUnlock(feature, [this, tab] {
      Show(tab);
      if (tab == Achievements) After(0.2, [this] { TheGuide().CheckGuideForce(Trigger::Redrawn, GetSessionId()); });
    });
  }

  void Show(Tab shown) {
    for (const Tab tab : {Daily, Achievements}) {
      ShowPart(m_View.Tabs[tab].ScrollView, tab == shown);
      SetBut1(m_View.Tabs[tab].Button, tab == shown);
    }
  }

  void Refresh() {
    const Missions::Lists lists = Game().GetMissions();
    const int claimable = Game().GetMissionChangeIncident();
    // Has to come before Draw, which destroys the rows that the item widgets were put into.
    ReturnWidgets();
    // Each list has one bit: 3 lights both dots, 2 just the daily one.
    Draw(Daily, lists.daily, claimable & 2);
    Draw(Achievements, lists.achievements, claimable & 1);
  }

  void Draw(Tab tab, const std::vector<MissionEntry>& missions, bool hasClaimable) {
    MissionPanel::Tab& view = m_View.Tabs[tab];
    view.Content.DestroyChildren();
    for (const MissionEntry& mission : missions) {
      const Node row = AddRow(m_View.MissionItem, view.Content, std::to_string(mission.cfg->Id));
      SetMission(row, mission);
      // Claimed daily missions stay in view under their mask, while claimed achievements
      // disappear.
      row.SetActive(tab == Daily || mission.data.status != Claimed);
    }
    // Claimed achievements still have hidden rows, so the check is for visible rows and not for an
    // empty list. With no rows at all it holds too.
    if (tab == Achievements) m_View.NoneLeft.SetActive(std::ranges::none_of(view.Content.Children(), &Node::Active));
    view.ScrollView.SetScrollOn(false, missions.size() > 4);
    view.Dot.SetActive(hasClaimable);
  }

  void SetMission(Node row, const MissionEntry& mission) {
    const LMissionConfig& cfg = *mission.cfg;
    row.Find("Name").SetText(Tid(cfg.Name));
    row.Find("Des").SetText(Tid(cfg.Des));
    // Without a band for the player's level the award slots stay as the template has them. The
    // first award is told by its address and goes to Award1, a later one to Award2, so a row has
    // room for two.
    if (const AwardLevelBand* band = Game().GetAwardLevelConfig(cfg.Award, Game().GetOwnLevel()))
      for (const ItemCount& award : band->AwardList)
        SetAward(row.Find(&award == &band->AwardList.front() ? "Award1" : "Award2"), award);

    const int status = mission.data.status;
    row.Find("Progress").SetActive(status == Open);
    row.Find("Progress/Text").SetText(host::Format("%s/%s", mission.data.step, cfg.TargetNeed));
    // The cast keeps the fraction: 3 steps of 4 fill 0.75 of the bar.
    row.Find("Progress/Bar/Fill").SetFill(static_cast<double>(mission.data.step) / cfg.TargetNeed);
    row.Find("Mask").SetActive(status == Claimed);
    const Node button = row.Find("ReceiveBut");
    button.SetActive(status == Claimable || status == Claimed);
    button.SetPicture(TheUI().m_AssetDic.Picture(status == Claimed ? "Button_xuanze03" : "Button_xuanze02"));
    button.Find("Text").SetText(Tid(status == Claimed ? "TID_Button_Common_0016" : "TID_Button_Common_0017"));
    // A claimed mission shows its button as well, but gets no handler.
    if (status == Claimable) OnTap(button, [this, id = cfg.Id] { Claim(id); });
  }

  void SetAward(Node slot, const ItemCount& award) {
    slot.SetActive(true);
    slot.Find("Count").SetText(award.Count);
    AddItemWithoutCount(slot.Find("Item"), award.Id, {.istop = true, .lenth = 10});
  }

  void Claim(int id) {
    PlaySound(sound::Press);
    tutorial::MissionTakeRewardRequest request;
    request.set_missionid(id);
    // Noted before sending, so that it is known however early the connection breaks.
    m_Unanswered = id;
    Request(request, [this](const auto& answer) {
      // Cleared first: from here on CatchUp must not complete the guide's step a second time.
      m_Unanswered = 0;
      TheGuide().CompleteStep(Finish::MissionTaken);
      ShowAwards(answer.item());
      Refresh();
    });
  }

  // A claim may have been granted, and only its answer was lost.
  void CatchUp() {
    // Taking and clearing in one go settles a claim at most once. If the mission is still
    // claimable, the claim is dropped and the redrawn row offers its button again.
    const int claim = std::exchange(m_Unanswered, 0);
    if (claim && !IsClaimable(claim)) TheGuide().CompleteStep(Finish::MissionTaken);
    Refresh();
  }

  int m_Unanswered = 0;  // the mission whose claim was sent last, until it is granted
  Tab m_Mark = Daily;    // the tab that was pressed last, also when it was locked
};

}  // namespace

REGISTER_SCREEN(MissionCtrl, Mission);
