#include "UIScripts/Screen.h"

#include "View/Load/LocalLoadPanel.h"

namespace {

// Covers the screen while a battle is set up.
class LocalLoadCtrl : public Screen<LocalLoadPanel> {
 public:
  using Screen::Screen;
};

}  // namespace

REGISTER_SCREEN(LocalLoadCtrl, LocalLoad);
