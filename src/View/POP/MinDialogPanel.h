/*
 * Binds a small dialog's background and the text node inside it.
 */
#pragma once
#include "Manager/UISession.h"

class MinDialogPanel : public UIView {
 public:
  void Start() override {
    BG = Find("BG");
    Dialog = Find("BG/Dialog");
  }
  Node BG, Dialog;
};
