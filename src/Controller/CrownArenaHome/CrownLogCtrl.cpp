#include "UIScripts/Screen.h"
#include "View/CrownArenaHome/CrownLogPanel.h"

namespace {

// The frame of the crown arena's battle log. The server tells none yet.
class CrownLogCtrl : public Screen<CrownLogPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override { CloseOn(m_View.BGBut); }
};

}  // namespace

REGISTER_SCREEN(CrownLogCtrl, CrownLog);
