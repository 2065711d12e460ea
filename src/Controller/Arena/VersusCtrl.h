#pragma once
#include <string_view>

#include "Data/BattleSlots.h"
#include "UIScripts/Screen.h"
#include "View/Arena/ArenaBattleLoadingPanel.h"

// A loading screen that shows both sides of an arena fight.
class VersusCtrl : public Screen<ArenaBattleLoadingPanel> {
 public:
  using Screen::Screen;

 protected:
  // At most five heroes a side. A rank that is known is written by that text id.
  void ShowSides(const ArenaTeams& sides, std::string_view rankText);
};
