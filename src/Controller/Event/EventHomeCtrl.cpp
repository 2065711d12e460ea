#include <algorithm>
#include <map>
#include <utility>

#include "Controller/Event/Records.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "Manager/Widgets.h"
#include "UIScripts/EventPage.h"
#include "View/Event/EventHomePanel.h"

namespace {

// The page of a type of activity; empty when it has none.
std::string_view PageOf(ENUM_Event type) {
  using enum ENUM_Event;
  static const std::map<ENUM_Event, std::string_view> pages = {
      {ActivitySignIn, UISessionID::DailySignOn},
      {ActivitySupply, UISessionID::DailySupply},
      {ActivityWorldBoss1, UISessionID::ActivityByWorldBoss},
      {ActivityWorldBoss2, UISessionID::ActivityByWorldBoss},
      {ActivityWorldBoss3, UISessionID::ActivityByWorldBoss},
      {ActivityWorldBoss4, UISessionID::ActivityByWorldBoss},
      {ActivityBalloon, UISessionID::MiniGameRdClear},
      {ActivityFirstPay, UISessionID::FirstPay},
      {ActivityAlchemy, UISessionID::AlchemyTime},
      {ActivitySevenDay, UISessionID::FirstOpen},
      {ActivityCumulativePay, UISessionID::AccumulatePay},
      {ActivityRechargeRank, UISessionID::TopPay},
      {ActivityMonthCard, UISessionID::TimeCardEvent},
      {ActivityCumulativeSignIn, UISessionID::AccumulateSignIn},
      {ActivityFundBuying, UISessionID::GrowUpFund},
      {ActivityCreateSignOn, UISessionID::CreateSignOn},
      {ActivityEventLeveOpen, UISessionID::EventLeveOpen},
      {ActivityEnergyReward, UISessionID::EnergyReward},
      {ActivitySoulChip, UISessionID::SoulChip},
      {AccumulateConsume, UISessionID::AccumulateConsume},
      {ActivitySinglePay, UISessionID::SinglePay},
      {ActivityHeroTopPay, UISessionID::HeroTopPay},
      {ActivityContinuityPay, UISessionID::ContinuityPay},
      {ActivityDailyFirstPay, UISessionID::DailyFirstPay},
      {ActivityVipWelfare, UISessionID::VipWelfare},
      {ActivityVipGift, UISessionID::VipGift},
      {ActivitySaleGift, UISessionID::AccumulateConsume},
  };
  const auto found = pages.find(type);
  return found == pages.end() ? std::string_view() : found->second;
}

void OpenPage(const ActivityListEntry& entry) {
  const std::string_view page = PageOf(TypeOf(entry));
  if (page.empty()) return;
  Game().OpenUISessionID = page;
  OpenWindow(page, ActivityScreenData{entry});
}

// The activities of one tab in a row, and below it the page of the selected one, which is a screen of its own.
class EventHomeCtrl : public Screen<EventHomePanel>, public EventHub {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.LeaveBut.OnPress([] {
      PlaySound(sound::Back);
      TheUI().GoBackHome();
    });
    Game().EventVer2 = {};
    if (Tab() == event_tab::Daily) m_View.Title.SetText(Tid("TID_UI_EventHome_0010"));
    if (Tab() == event_tab::LimitedTime) m_View.Title.SetText(Tid("TID_UI_EventHome_0001"));
    Listen(EVENT_DATA_UPDATE, [this] { ShowDots(); });
    GateOpening([this] {
      m_View.Scroll.SetScrollOn(true, false);
      SetAllEventPrefabs(Data<EventHomeData>().openUI);
      ReportReady();
      if (Tab() == event_tab::Daily) OfferLesson(Trigger::Ready);
    });
  }

  void HideSession(const UICommonHandler* handler) override {
    Game().OpenUISessionID = {};
    Screen::HideSession(handler);
  }

  void RefreshTips(const ActivityListEntry& entry) override {
    SetAllEventPrefabs(FindActivity(TypeOf(entry)) ? TypeOf(entry) : ENUM_Event::None);
  }

 private:
  static constexpr int LiveCells = 7;

  int Tab() const { return Data<EventHomeData>().activityType; }

  // Builds the row where it stood, unless the tutorial wants it elsewhere. Without a type the first entry is selected.
  void SetAllEventPrefabs(ENUM_Event selected) {
    const auto* list = Game().GetActivityTotalInfo();
    m_Entries = list ? *list : std::vector<ActivityListEntry>();
    m_Selected = selected;
    Game().SetOpenActivityIdList(m_Entries);
    Game().ClearListItems();
    Game().ActivityList.clear();

    host::ListSetup row{.sideways = true, .live = LiveCells, .gap = {4, 0}, .start = 5};
    for (const ActivityListEntry& entry : m_Entries) {
      if (entry.displayType != Tab()) continue;
      if (m_Selected == ENUM_Event::None) m_Selected = TypeOf(entry);
      Game().ActivityList.push_back(entry.activityId);
      row.keys.push_back(std::to_string(entry.activityType));
    }
    row.cellSize = m_View.EventPrefabs.Size() + host::Vec2{5, 0};
    row.fill = [this](Node cell, const std::string& key, int) { CreatEventItem(cell, key); };
    m_View.Scroll.SetList(std::move(row));
    if (const host::Vec2 wanted = std::exchange(Game().EventVer2, {}); wanted.x != 0)
      m_View.Scroll.SetScrollPos(wanted);
  }

  // Entries are told apart by their type; of several the last one counts.
  void CreatEventItem(Node cell, const std::string& key) {
    const auto found = std::find_if(m_Entries.rbegin(), m_Entries.rend(),
                                    [&](const auto& entry) { return std::to_string(entry.activityType) == key; });
    const ActivityListEntry entry = *found;
    Game().AddListItem(cell, key, LiveCells);
    OnTap(cell.Find("But"), [this, entry] { Select(entry); });
    cell.Find("Name/Text").SetText(InOwnLanguage(entry.actTitle));
    ShowDot(cell, TypeOf(entry));
    cell.Find("BG_on").SetOpacity(TypeOf(entry) == m_Selected);
    if (TypeOf(entry) == m_Selected && Game().OpenUISessionID.empty()) SetEventOpen(entry);
    SetSprite(cell.Find("ImageFrame"), entry.actIcon);
  }

  // No page reports what was won or taken elsewhere: in a game, in a draw, in the shop.
  void ShowDots() {
    for (const ActivityListEntry& entry : m_Entries)
      ShowDot(m_View.Scroll.Content().TryFind(std::to_string(entry.activityType)), TypeOf(entry));
  }

  static void ShowDot(Node cell, ENUM_Event type) {
    const ActivityListEntry* live = FindActivity(type);
    cell.Find("Prompt").SetOpacity(live && HasRedDot(*live));
  }

  void Select(const ActivityListEntry& entry) {
    if (TypeOf(entry) == m_Selected && TheUI().IsShownScene(PageOf(m_Selected))) return;
    PlaySound(sound::Press);
    m_Selected = TypeOf(entry);
    for (const Node cell : m_View.Scroll.Content().Children())
      cell.Find("BG_on").SetOpacity(cell.Name() == std::to_string(entry.activityType));
    SetEventOpen(entry);
  }

  void SetEventOpen(const ActivityListEntry& entry) {
    TheUI().ClearBack();
    if (!Game().OpenUISessionID.empty()) CloseWindow(Game().OpenUISessionID);
    MoveBack(GetSessionId());
    if (TypeOf(entry) == ENUM_Event::ActivityEventLeveOpen)
      OpenWithMaterials(entry);
    else
      OpenPage(entry);
    TheGuide().CompleteStep(Finish::Tap);
  }

  void OpenWithMaterials(const ActivityListEntry& entry) {
    Request(
        tutorial::LoadMaterialDungeonRequest(),
        [this, entry](const auto& answer) {
          Game().SetHuoDongEliteInfoAll(answer);
          if (is_shown) OpenPage(entry);
        },
        [](int code) {
          if (code != result_code::LevelTooLow) OpenErrorDesPanel(code);
        });
  }

  std::vector<ActivityListEntry> m_Entries;  // of both tabs, as they were when the row was built
  ENUM_Event m_Selected = ENUM_Event::None;
};

}  // namespace

void OpenVipGifts() {
  if (TheUI().IsShownScene(UISessionID::EventHome)) CloseWindow(UISessionID::EventHome);
  OpenWindow(EventHomeData{event_tab::Daily, ENUM_Event::ActivityVipGift});
  TheUI().ClearBack();
  if (const ActivityListEntry* entry = FindActivity(ENUM_Event::ActivityVipGift)) OpenPage(*entry);
}

REGISTER_SCREEN(EventHomeCtrl, EventHome);
