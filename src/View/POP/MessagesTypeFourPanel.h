/*
 * Binds a message box with two texts, an input field and two buttons; no captions are set here.
 */
#pragma once
#include "Manager/UISession.h"

class MessagesTypeFourPanel : public UIView {
 public:
  void Start() override {
    Text1 = Find("Frame/Text1");
    Text2 = Find("Frame/Text2");
    InputField = Find("Frame/InputField");
    CancelBut = Find("Frame/CancelBut");
    DetermineBut = Find("Frame/DetermineBut");
  }
  Node Text1, Text2, InputField, CancelBut, DetermineBut;
};
