#include "Common/Records/PromptTipsData.h"
#include "Controller/POP/TipSpeaker.h"
#include "UIScripts/Screen.h"
#include "View/POP/PromptTipsPanel.h"

namespace {

// A tip spoken by the housekeeper, also for what the server refuses.
class PromptTipsCtrl : public Screen<PromptTipsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<PromptTipsData>();
    m_View.m_TextShow.SetText(data.strShow);
    m_View.m_BtnDothing.SetActive(data.callbackDothing != nullptr);
    m_View.m_BtnDothing.OnPress([this] {
      Data<PromptTipsData>().callbackDothing();
      Close();
    });
    if (!data.callbackDothing) {  // nothing to press: it stands in nobody's way
      m_View.Back.SetActive(false);
      m_View.Root.SetTakesPresses(false);
      m_View.m_TextShow.SetOffsets(230, 36, 32, 36);
      After(3, [this] { Close(); });
    }
    m_View.Housekeeper.SetScale(0.9);
    ShowHousekeeper(m_View.Housekeeper);
  }
};

}  // namespace

REGISTER_SCREEN(PromptTipsCtrl, PromptTips);
