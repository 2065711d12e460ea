#pragma once
#include "UIScripts/FightRecords.h"

// A log of raids, opened with RaidLogData: those on the player's hunts, or his own.
class RaidLog : public FightRecordsCtrl {
 public:
  using FightRecordsCtrl::FightRecordsCtrl;

 protected:
  struct Wording {
    bool IsDefence;
    const char *Title, *Kind, *Role;  // text ids
    const char *Taken, *BeatenOff;    // the first is followed by the items
  };
  void ShowLog(const Wording& wording);
};
