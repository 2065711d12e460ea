/*
 * Lists the dialogue of the playing script from its first row up to the current one, or nothing if
 * no script was given.
 */
#include <algorithm>

#include "Controller/Story/StoryScript.h"
#include "UIScripts/Screen.h"
#include "View/Story/StoryLogPanel.h"

namespace {

constexpr int LinesInSight = 7;

// What has been said so far in the script that is playing.
class StoryLogCtrl : public Screen<StoryLogPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseOn(m_View.BGBut);
    const auto& data = Data<StoryLogData>();
    if (!data.cfg) return;
    ListDialogue(m_View.Lines.Content(), *data.cfg, 1, data.index);
    const auto isLine = [](const LStoryConfig& row) { return KindOf(row.Command) == StoryKind::Dialogue; };
    // Seven dialogue rows give false and eight give true, counted over the whole script.
    m_View.Lines.SetScrollOn(false, std::ranges::count_if(*data.cfg, isLine) > LinesInSight);
  }
};

}  // namespace

REGISTER_SCREEN(StoryLogCtrl, StoryLog);
