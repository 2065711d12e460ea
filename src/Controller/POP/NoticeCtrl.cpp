#include "Controller/Login/HttpLogin.h"
#include "UIScripts/Screen.h"
#include "View/POP/NoticePanel.h"

namespace {

// The game's notices, fetched anew each time. They are for accounts that the login server knows, so it is asked first.
class NoticeCtrl : public Screen<NoticePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.Notices.Close.OnPress([this] {
      PlaySound(sound::Press);
      Close();
    });
    RequestAreaList(*this, [this](const host::Json* areas) {
      if (!areas) return;
      RequestNoticeList(*this, [this](const host::Json* notices) {
        if (notices) m_View.Notices.Show(*notices);
      });
    });
  }
};

}  // namespace

REGISTER_SCREEN(NoticeCtrl, Notice);
