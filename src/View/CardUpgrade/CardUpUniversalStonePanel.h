#pragma once
#include "Manager/UISession.h"

// The stone, the chip that it becomes, and how far the next star is.
class CardUpUniversalStonePanel : public UIView {
 public:
  void Start() override {
    Label("Name", "TID_UI_UniversalStone_0001");
    Label("Text1", "TID_UI_UniversalStone_0002");
    OneBut = Button("OneBut", "TID_Button_UniversalStone_0001");
    TenBut = Button("TenBut", "TID_Button_UniversalStone_0002");
    ExitBut = Label("ExitBut/Tips", "TID_UI_Common_0004").Parent();
    Prompt = Find("Prompt");
    Proportion = Find("Proportion");
    NumberImg = Find("Number/NumberImg");
    Prefab1 = Find("Prefab1");
    Prefab2 = Find("Prefab2");
  }
  Node OneBut, TenBut, ExitBut, Prompt, Proportion, NumberImg, Prefab1, Prefab2;
};
