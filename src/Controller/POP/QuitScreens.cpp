#include "Host/Host.h"
#include "UIScripts/Screen.h"
#include "View/POP/QuitViews.h"

namespace {

// A notice that has to be answered, with one button or with two, and what it costs if it costs anything.
class AlertQuitCtrl : public Screen<AlertQuitPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<AlertQuitData>();
    m_View.m_TextShow.SetText(data.strShow);
    m_View.m_Diamond.SetActive(data.diamondCount.has_value());
    m_View.m_TextDiamondCount.SetText(data.diamondCount.value_or(0));
    m_View.m_BtnAlone.SetActive(data.strAlone.has_value());
    m_View.m_Multi.SetActive(!data.strAlone);
    Bind(m_View.m_BtnAlone, data.strAlone.value_or(""), 5003, data.callbackAlone);
    Bind(m_View.m_BtnNothing, data.strNothing, 5002, data.callbackNothing);
    Bind(m_View.m_BtnDothing, data.strDothing, 5003, data.callbackDothing);
  }

 private:
  // The action may end in a logout, which takes this notice away by itself.
  void Bind(Node button, const std::string& label, int sound, std::function<void()> action) {
    button.Find("Text").SetText(label);
    button.OnPress([self = shared_from_this(), this, sound, action = std::move(action)] {
      PlaySound(sound);
      if (action) action();
      if (is_shown) Close();
    });
  }
};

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

void RegisterQuitScreens(UIManager& ui) {
  ui.Register<AlertQuitCtrl>(UISessionID::AlertQuit);
  ui.Register<MessagesTypeOneCtrl>(UISessionID::MessagesTypeOne);
}
