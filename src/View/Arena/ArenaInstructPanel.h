#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

class ArenaInstructPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Label("Frame/Title", "TID_UI_ArenaInstruct_0001");
    Label("CloseHint", "TID_UI_Common_0003");
    for (int i = 0; i < 3; ++i) {
      const std::string slot = "Frame/Slots/" + std::to_string(i + 1);
      Slots[i] = Find(slot);
      Label(slot + "/Task/TakeBut/Text", "TID_Button_Common_0017");
      Label(slot + "/Task/NotFinished", "TID_Button_Common_0018");
      Label(slot + "/Cooldown/Text", "TID_UI_ArenaInstruct_0003");
    }
  }

  Node BGBut;
  std::array<Node, 3> Slots;
};
