#pragma once
#include "Battle/LBattlePVE.h"
#include "Kit/Evening.h"
#include "server/Rules/Campaign.h"

// A player between the map and his battles: the real game, the real battle view and the practice server.
class CampaignPlay : public kit::Evening {
 protected:
  void OpenMap() { PressOn(UISessionID::Home, "JnstanceBut"); }

  // From the button to the first blow.
  void BeginFight(std::string_view screen) {
    PressOn(screen, "DeterminePanle/BtnBG/ChallengeBut");
    UntilFighting();
    EXPECT_FALSE(Shown(screen));
  }
};
