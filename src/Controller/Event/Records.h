#pragma once
#include "Common/UISessionID.h"
#include "UIScripts/Activity.h"

// EventHome: the tab to open on, and the activity to show there.
struct EventHomeData {
  static constexpr auto Id = UISessionID::EventHome;
  int activityType = event_tab::Daily;
  ENUM_Event openUI = ENUM_Event::None;  // none: the first one
};

// The shop's way to the VIP packs: the event hub, anew, with their page.
void OpenVipGifts();
