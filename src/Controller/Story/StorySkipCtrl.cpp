#include <limits>

#include "Controller/Story/StoryScript.h"
#include "UIScripts/Screen.h"
#include "View/Story/StorySkipPanel.h"

namespace {

// The lines that are still to come, and the offer to skip them. The story's own Skip button doesn't ask.
class StorySkipCtrl : public Screen<StorySkipPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<StorySkipData>();
    CloseOn(m_View.CancelBut);
    OnTap(m_View.SkipBut, [this, &data] {
      if (data.thecallback) data.thecallback();
      PlaySound(sound::Back);
      Close();
    });
    if (data.cfg) ListDialogue(m_View.Lines.Content(), *data.cfg, data.index, std::numeric_limits<int>::max());
  }
};

}  // namespace

REGISTER_SCREEN(StorySkipCtrl, StorySkip);
