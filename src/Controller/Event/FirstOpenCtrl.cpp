#include <cmath>

#include "Common/TimeText.h"
#include "UIScripts/RewardListPage.h"

namespace {

// The goals and gifts of seven days in one list, under a countdown.
class FirstOpenCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  void Fill() override {
    if (const ActivityListEntry* live = FindActivity(ENUM_Event::ActivitySevenDay)) m_Entry = *live;
    m_End = host::Date() + static_cast<double>(m_Entry.activitySeconds.value_or(0));
    ShowState();
    ShowClock();
    Every(1, 1, [this] { ShowClock(); }, host::Clock::Real);
    Refresh(true);
  }

  void ShowClock() {
    const Duration left = DayToClock(std::round(m_End - host::Date()));
    const std::string clock = Tid("TID_UI_Event_Clock", left.days, left.hours, left.minutes, left.seconds);
    const int state = m_Entry.activityState;
    m_View.EventTime.SetText(state == activity_state::Coming    ? Tid("TID_UI_Event_StartsIn") + clock
                             : state == activity_state::Running ? Tid("TID_UI_Event_EndsIn") + clock
                             : state == activity_state::Over    ? Tid("TID_UI_Event_Over")
                                                                : clock);
  }

  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title));
    FollowJump(row, mission);
    row.Discount = 0;
    LockBefore(row, mission.unlockParam, std::ceil(DaysRun()));
    return row;
  }

  double m_End = 0;  // of the activity, by the date
};

}  // namespace

REGISTER_SCREEN(FirstOpenCtrl, FirstOpen);
