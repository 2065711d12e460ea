#pragma once
#include "UIScripts/Screen.h"

// A level screen that says how many runs a sweep would take now. Others change that number: the sweep's results, the
// shop, which sells energy, and the time, which brings it.
class SweepCounter {
 public:
  virtual ~SweepCounter() = default;
  virtual int ReturnFastNumber() = 0;  // counts anew and shows it
};

inline void RecountSweeps() {
  for (const std::string_view screen : {UISessionID::PvELevelInformation, UISessionID::EventLevelInformation})
    if (const auto shown = TheUI().Shown<SweepCounter>(screen)) shown->ReturnFastNumber();
}
