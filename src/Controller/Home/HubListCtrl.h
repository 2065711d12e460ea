#pragma once
#include <optional>

#include "UIScripts/Screen.h"
#include "View/Home/HubListPanel.h"

// A hub behind the home hub: a list of places, each opened by the player's level.
class HubListCtrl : public Screen<HubListPanel> {
 public:
  using Screen::Screen;

 protected:
  void Open(const char* title);  // a text id
  // Writes a place's texts and shows its lock while the feature is locked, or always. The texts are named by the screen
  // and the place.
  Node ShowPlace(const std::string& name, int feature, bool alwaysLocked = false);
};
