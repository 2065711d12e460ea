/*
 * Fetches the bar's fill and the progress text for others to update; the tip is fixed.
 */
#pragma once
#include "Manager/UISession.h"

class LoadingPanel : public UIView {
 public:
  void Start() override {
    m_Image = Find("Bar/Fill");
    Sky = Find("Sky");
    ProgressText = Find("ProgressText");
    Label("TipsText", "TID_UI_Load_0003");
  }
  Node m_Image, ProgressText;
  Node Sky;  // not shown here
};
