#pragma once
#include "Battle/LBattlePVE.h"
#include "Kit/Evening.h"
#include "server/Rules/Campaign.h"

// A player between the map and his battles: the real game, the real battle view and the practice server.
class CampaignPlay : public kit::Evening {
 protected:
  void OpenMap() { PressOn(UISessionID::Home, "JnstanceBut"); }

  void PressLevel(int level) {
    PressOn(UISessionID::NLevel, "Content/ScrollViewInfo/Content/" + std::to_string(level) + "/Card");
  }

  // Past the chapter's title, if the story begins with one, and out.
  void SkipStory() {
    ASSERT_TRUE(Until([] { return Shown(UISessionID::Story) && On(UISessionID::Story, "BtnNextStep").Active(); }));
    if (On(UISessionID::Story, "ChapterPanel").Active()) PressOn(UISessionID::Story, "BtnNextStep");
    PressOn(UISessionID::Story, "BtnSkip");
  }

  // From the button to the first blow.
  void BeginFight(std::string_view screen) {
    PressOn(screen, "DeterminePanle/BtnBG/ChallengeBut");
    UntilFighting();
    EXPECT_FALSE(Shown(screen));
  }
};
