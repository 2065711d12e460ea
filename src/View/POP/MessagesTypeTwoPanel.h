/*
 * Binds a message box with one text and a choice of two buttons.
 */
#pragma once
#include "Manager/UISession.h"

class MessagesTypeTwoPanel : public UIView {
 public:
  void Start() override {
    Des = Find("Frame/Text");
    btnNothing = Find("Frame/btnNothing");
    btnDothing = Find("Frame/btnDothing");
  }
  Node Des, btnNothing, btnDothing;
};
