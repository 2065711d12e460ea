#include "Common/Records/MessagesTypeOneData.h"
#include "Host/Host.h"
#include "UIScripts/Screen.h"
#include "View/POP/MessagesTypeOnePanel.h"

namespace {

// The last notice of a run: its button quits the game.
class MessagesTypeOneCtrl : public Screen<MessagesTypeOnePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<MessagesTypeOneData>();
    m_View.m_TextShow.SetText(data.strShow);
    m_View.m_BtnDothing.Find("Text").SetText(data.strDothing);
    m_View.m_BtnDothing.OnPress([this] {
      host::Quit();
      Close();
    });
  }
};

}  // namespace

REGISTER_SCREEN(MessagesTypeOneCtrl, MessagesTypeOne);
