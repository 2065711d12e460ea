#pragma once
#include "Kit/PlayerTest.h"

// Pop-ups as a player meets them.
class PopupTest : public kit::PlayerTest {
 protected:
  static void Open(const Destination& screen) {
    OpenWindow(screen);
    Advance(1);
  }
  static Node View(std::string_view id, const std::string& path) { return TheUI().Return(id)->View().Root.Find(path); }
};
