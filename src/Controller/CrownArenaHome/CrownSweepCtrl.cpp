#include "UIScripts/Screen.h"
#include "View/CrownArenaHome/CrownSweepPanel.h"

namespace {

// The frames for the results of one sweep and of several. The server knows no sweep of the crown arena yet.
class CrownSweepCtrl : public Screen<CrownSweepPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseOn(m_View.OnceBut);
    CloseOn(m_View.RepeatedBut);
  }
};

}  // namespace

REGISTER_SCREEN(CrownSweepCtrl, CrownSweep);
