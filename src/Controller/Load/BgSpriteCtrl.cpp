#include "UIScripts/Screen.h"

#include "View/Load/BgSpritePanel.h"

namespace {

// The picture behind all screens.
class BgSpriteCtrl : public Screen<BgSpritePanel> {
 public:
  using Screen::Screen;
};

}  // namespace

REGISTER_SCREEN(BgSpriteCtrl, BgSprite);
