#include "UIScripts/EventPage.h"

#include "Common/Records/LoadOpenData.h"
#include "Common/Records/ShopData.h"
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "GiftsBuyingActivityProto.pb.h"
#include "Manager/Widgets.h"
#include "OperationsActivityGetRewardProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/IfLost.h"

namespace {

std::string HourText(const std::string& date) {
  const DateText parts = YearToClock(date);
  return Tid("TID_UI_Event_Hour", parts.year, parts.month, parts.day, parts.hours);
}

}  // namespace

void EventPagePanel::Start() {
  ImageFrame = Find("ImageFrame");
  LeaveBut = Button("Frame/LeaveBut", "TID_Button_Common_0004");
  Heading = Find("Frame/Banner/Title");
  Slogan = Find("Frame/Banner/Slogan");
  HelpBtn = Find("Frame/Banner/HelpBtn");
  Period = Find("Frame/Banner/Period");
  EventTime = Period.Find("EventTime");
  NotStartState = Label("Frame/Banner/Period/NotStartState/Text", "TID_UI_Event_NotStarted").Parent();
  InState = Label("Frame/Banner/Period/InState/Text", "TID_UI_Event_Running").Parent();
  OverState = Label("Frame/Banner/Period/OverState/Text", "TID_UI_Event_Over").Parent();
}

void EventPageBase::OnPostLoad() {
  View().LeaveBut.OnPress([this] { Leave(); });
  MoveBack(UISessionID::EventHome);
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
  View().Heading.SetText(InOwnLanguage(m_Entry.actTitle));
  View().Slogan.SetText(Tid("TID_UI_Slogan_" + GetSessionNameByID(GetSessionId())));
  host::Guard([this] { SetSprite(View().ImageFrame, static_cast<int>(m_Entry.resId)); });
  m_Params = ServerJson(m_Entry.effectTypeParamStr);
  host::Guard([this] { Fill(); });  // what fails leaves the page standing, and with it the hub
}

void EventPageBase::HideSession(const UICommonHandler* handler) {
  MoveAway(UISessionID::EventHome);
  ScreenBase::HideSession(handler);
}

void EventPageBase::Leave() {
  PlaySound(sound::Back);
  TheUI().GoBackHome();
}

const ActivityListEntry& EventPageBase::Live() const {
  const ActivityListEntry* live = FindActivity(TypeOf(m_Entry));
  return live ? *live : m_Entry;
}

void EventPageBase::ShowState() {
  const int state = Live().activityState;
  View().Period.SetActive(true);
  View().NotStartState.SetActive(state == activity_state::Coming);
  View().InState.SetActive(state == activity_state::Running);
  View().OverState.SetActive(state == activity_state::Over);
}

void EventPageBase::ShowPeriod() {
  const auto show = [this] {
    ShowState();
    View().EventTime.SetText(HourText(Live().startHourStr) + " - " + HourText(Live().endHourStr));
  };
  Listen(EVENT_DATA_UPDATE, show);  // its next run may have begun
  show();
}

void EventPageBase::Refresh(bool isFirst) {
  if (isFirst) Listen(EVENT_NEW_DATE, [this] { Refresh(); });
  const auto fetched = Kept([this, isFirst] {
    CloseWindow(UISessionID::Load);
    if (!is_shown) return;
    ReturnWidgets();
    if (const auto hub = TheUI().Shown<EventHub>(UISessionID::EventHome); hub && !isFirst) hub->RefreshTips(m_Entry);
    Draw();
  });
  const auto fetch = [fetched, type = TypeOf(m_Entry), id = m_Entry.activityId] {
    Game().SendActivityTotalInfoByEnum(type, id, fetched, [] { CloseWindow(UISessionID::Load); });
  };
  OpenWindow(LoadOpenData{false, fetch});
}

template <typename Details>
Details EventPageBase::DetailsAs() const {
  const auto stored = Game().GetActivityByEnum<Details>(m_Entry.activityId);
  return stored ? *stored : Details();
}
template OperationsActivity EventPageBase::DetailsAs() const;
template SignActivity EventPageBase::DetailsAs() const;
template SupplyActivity EventPageBase::DetailsAs() const;
template RechargeRanks EventPageBase::DetailsAs() const;

void EventPageBase::OnRefused(int code) {
  ShowFailure(code, [this] {
    CloseWindow(UISessionID::Dialog);  // what it asks about may be paid
    if (is_shown) Refresh();
  });
}

void EventPageBase::Claim(int missionId, std::vector<ItemInfo> rewards, std::function<void()> claimed) {
  PlaySound(sound::Press);
  tutorial::OperationsActivityGetRewardRequest request;
  request.set_actmissionid(missionId);
  Ask(request, [this, rewards = std::move(rewards), claimed = std::move(claimed)] {
    if (!claimed) return Reward(rewards);
    ShowAwards(rewards);
    claimed();
  });
}

void EventPageBase::Buy(const ActivityMission& gift) {
  PlaySound(sound::Press);
  tutorial::GiftsBuyingActivityRequest request;
  request.set_actid(gift.actId);
  request.set_actmnid(gift.missionId);
  Ask(request, [this](const auto& answer) { Reward(ItemInfos(answer.itemlist())); });
}

void EventPageBase::Reward(std::vector<ItemInfo> items) {
  ShowAwards(KnownItems(std::move(items)));
  if (is_shown) Refresh();
}

void EventPageBase::GoRecharge() {
  PlaySound(sound::Press);
  Game().GetLUpgradeConfigUnlock(feature::Recharge, [this] {
    Close();
    OpenWindow(ShopData{shop_tab::Recharge});
  });
}

void EventPageBase::CoverWith(const Destination& screen) {
  PlaySound(sound::Press);
  MoveAway(GetSessionId());
  MoveAway(UISessionID::EventHome);
  OpenWindow(screen);
}
