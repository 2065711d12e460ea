#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "UIScripts/Activity.h"
#include "UIScripts/Screen.h"

// What a page asks of the event hub.
class EventHub {
 public:
  virtual ~EventHub() = default;
  virtual void RefreshTips(const ActivityListEntry& entry) = 0;  // that activity was fetched anew
};

// The frame of every page. Its template holds the picture "ImageFrame" and <Use name="Frame"
// template="…/Event/Frame"/>.
class EventPagePanel : public UIView {
 public:
  void Start() override;
  Node LeaveBut, ImageFrame, Heading, Slogan, Period, NotStartState, InState, OverState, EventTime, HelpBtn;
};

// The page of one activity, below the row of the event hub. The hub is in sight as long as a page is shown.
class EventPageBase : public ScreenBase {
 public:
  using ScreenBase::ScreenBase;
  EventPagePanel& View() override = 0;
  void OnPostLoad() final;
  void HideSession(const UICommonHandler* handler) override;

 protected:
  virtual void Fill() = 0;  // what follows the frame at each showing
  virtual void Draw() {}    // after each Refresh; the pooled widgets are back by then
  virtual void Leave();

  // --- Parts of the frame that not every page has ---
  void ShowState();
  void ShowPeriod();  // the state and the time span, also of its next run

  // Fetches the details behind the spinner, tells the hub unless it is the first time, and draws.
  virtual void Refresh(bool isFirst = false);
  template <typename Details>
  Details DetailsAs() const;  // empty ones when none are stored
  std::vector<ActivityMission> Missions() const { return DetailsAs<OperationsActivity>().actMissionList; }

  // --- What its buttons do ---
  // A request that takes or buys something. When its answer is lost it may have been served, so the page refreshes.
  template <typename Message, typename Action>
  void Ask(const Message& request, Action action) {
    Request(request, std::move(action), [this](int code) { OnRefused(code); });
  }
  void Claim(int missionId, std::vector<ItemInfo> rewards, std::function<void()> claimed = {});  // else refreshes
  void Buy(const ActivityMission& gift);
  void Reward(std::vector<ItemInfo> items);  // shows what the server just gave, and refreshes
  void GoRecharge();
  void CoverWith(const Destination& screen);  // page and hub wait out of sight until that screen moves them back

  ActivityListEntry m_Entry = Data<ActivityScreenData>().Data;  // as the hub held it
  const ActivityListEntry& Live() const;                        // as it was fetched last
  ServerJson m_Params;                                          // of the entry

 private:
  void OnRefused(int code);
};

// A page with its view: `class SoulChipCtrl : public EventPage<SoulChipPanel>`.
template <typename Panel>
class EventPage : public EventPageBase {
 public:
  using EventPageBase::EventPageBase;
  Panel& View() override { return m_View; }
  Panel m_View;
};
