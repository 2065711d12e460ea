#include "Common/ShowPart.h"
#include "UIScripts/Screen.h"

#include "Common/Records/LoadOpenData.h"
#include "View/Load/LoadPanel.h"

namespace {

// The spinner: up while a request is on its way. It catches every press.
class LoadCtrl : public Screen<LoadPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override {
    const LoadOpenData data = Data<LoadOpenData>();
    sessionData.data.reset();  // who asks lives no longer than the answer takes
    Reveal(m_View.BG, data.IsBlank);
    Reveal(m_View.Loadtxt, data.IsBlank);
    m_View.LoadIcon.SetOpacity(0);
    After(0.2, [this] { m_View.LoadIcon.SetOpacity(1); }, host::Clock::Real);
    if (data.theCallBack) data.theCallBack();
  }
};

}  // namespace

REGISTER_SCREEN(LoadCtrl, Load);
