#include "UIScripts/Screen.h"

#include "Common/Records/AlertQuitData.h"
#include "View/POP/AlertQuitPanel.h"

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
    Bind(m_View.m_BtnAlone, data.strAlone.value_or(""), sound::Confirm, data.callbackAlone);
    Bind(m_View.m_BtnNothing, data.strNothing, sound::Back, data.callbackNothing);
    Bind(m_View.m_BtnDothing, data.strDothing, sound::Confirm, data.callbackDothing);
  }

 private:
  // The action may end in a logout, which takes this notice away by itself.
  void Bind(Node button, const std::string& label, int sound, std::function<void()> action) {
    button.Find("Text").SetText(label);
    button.OnPress(Kept([this, sound, action = std::move(action)] {
      PlaySound(sound);
      if (action) action();
      if (is_shown) Close();
    }));
  }
};

}  // namespace

REGISTER_SCREEN(AlertQuitCtrl, AlertQuit);
