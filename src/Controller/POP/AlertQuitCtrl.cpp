#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "Common/Records/AlertQuitData.h"
#include "UIScripts/Screen.h"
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
    const std::function confirmed = [] { PlaySound(sound::Confirm); }, cancelled = [] { PlaySound(sound::Back); };
    Bind(m_View.m_BtnAlone, data.strAlone.value_or(""), {confirmed, data.callbackAlone});
    Bind(m_View.m_BtnNothing, data.strNothing, {data.callbackNothing, cancelled});
    Bind(m_View.m_BtnDothing, data.strDothing, {confirmed, data.callbackDothing});
  }

 private:
  // They may end in a logout, which takes this notice away by itself.
  void Bind(Node button, const std::string& label, std::vector<std::function<void()>> actions) {
    button.Find("Text").SetText(label);
    button.OnPress(Kept([this, actions = std::move(actions)] {
      for (const auto& action : actions)
        if (action) action();
      if (is_shown) Close();
    }));
  }
};

}  // namespace

REGISTER_SCREEN(AlertQuitCtrl, AlertQuit);
