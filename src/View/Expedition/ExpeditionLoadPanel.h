#pragma once
#include "Manager/UISession.h"

// A veil with one line.
class ExpeditionLoadPanel : public UIView {
 public:
  void Start() override { Label("Text", "TID_UI_ZCleaner_0052"); }
};
