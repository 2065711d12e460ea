/*
 * Asks a yes-or-no question in the caller's words and calls the caller back for either answer.
 */
#include "UIScripts/Screen.h"

#include "Controller/POP/Records.h"
#include "View/POP/MessagesTypeTwoPanel.h"

namespace {

// A question. Who asked closes it after a yes.
class MessagesTypeTwoCtrl : public Screen<MessagesTypeTwoPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<MessagesTypeTwoData>();
    m_View.Des.SetText(data.Des);
    m_View.btnNothing.Find("Text").SetText(data.strNothing);
    m_View.btnDothing.Find("Text").SetText(data.strDothing);
    m_View.btnNothing.OnPress([this] {
      PlaySound(sound::Back);
      // The callback is optional; a no closes the window even without one.
      if (Data<MessagesTypeTwoData>().callbackNothing) Data<MessagesTypeTwoData>().callbackNothing();
      Close();
    });
    m_View.btnDothing.OnPress([this] {
      PlaySound(sound::Confirm);
      // A yes leaves the window standing, and without callbackDothing it only makes a sound.
      if (Data<MessagesTypeTwoData>().callbackDothing) Data<MessagesTypeTwoData>().callbackDothing();
    });
  }
};

}  // namespace

REGISTER_SCREEN(MessagesTypeTwoCtrl, MessagesTypeTwo);
