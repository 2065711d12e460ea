/*
 * Shows a line of speech at the position of theParent, headed by the speaker's name if there is
 * one.
 */
#include "UIScripts/Screen.h"

#include "Controller/POP/Records.h"
#include "View/POP/MinDialogPanel.h"

namespace {

// A speech bubble.
class MinDialogCtrl : public Screen<MinDialogPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<MinDialogData>();
    m_View.Dialog.SetText((data.HeroName.empty() ? "" : data.HeroName + "\n") + data.DialogText);
    // Type 3 gets a height of 70, the others 50; the width stays 210.
    m_View.BG.SetSize({210, data.Type == 3 ? 70.0 : 50.0});
    m_View.BG.SetWorldPos(data.theParent.WorldPos());
  }
};

}  // namespace

REGISTER_SCREEN(MinDialogCtrl, MinDialog);
