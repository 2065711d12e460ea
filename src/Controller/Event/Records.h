#pragma once
#include "Common/UISessionID.h"
#include "EventSystem/SharedEnums.h"

// EventHome: the tab to open on, 0 daily and 1 limited-time, and the activity to show there.
struct EventHomeData {
  static constexpr auto Id = UISessionID::EventHome;
  int activityType = 0;
  int openUI = 0;  // activity type (ENUM_Event), 0 the first one
};
