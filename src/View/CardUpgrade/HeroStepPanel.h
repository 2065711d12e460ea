#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"
#include "View/CardUpgrade/StatLines.h"

// What the pop-ups after a new star and a new quality share: the hero's figure, and his numbers before and after.
class HeroStepPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Body = Find("HeroPre/Body");
    Label("TipsBG/Tips", "TID_UI_Common_0004");
    for (size_t i = 0; i < MainStatLines; ++i)
      Lines[i] = Label(std::string("AttributeTwo/") + StatLines[i].Name + "/Text", StatLines[i].Label).Parent();
  }

  template <typename Stats>
  void Compare(const Stats& before, const Stats& after) {
    for (size_t i = 0; i < MainStatLines; ++i) {
      Lines[i].Find("OldValue").SetText(static_cast<int64_t>(StatValues(before)[i]));
      Lines[i].Find("NewValue").SetText(static_cast<int64_t>(StatValues(after)[i]));
    }
  }

  Node BGBut, Body;
  std::array<Node, MainStatLines> Lines;
};
