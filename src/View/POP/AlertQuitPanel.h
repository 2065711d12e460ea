/*
 * Fetches a message box that has a pair of buttons, a single button and a cost line. Start() looks
 * up all of them and hides none.
 */
#pragma once
#include "Manager/UISession.h"

class AlertQuitPanel : public UIView {
 public:
  void Start() override {
    Root.SetSortOrder(50, true);  // stands above the tutorial's lock
    m_TextShow = Find("Frame/Text");
    m_Multi = Find("Frame/Multi");
    // Both buttons lie below m_Multi, so they can be switched as one; btnAlone lies outside it.
    m_BtnNothing = Find("Frame/Multi/btnNothing");
    m_BtnDothing = Find("Frame/Multi/btnDothing");
    m_BtnAlone = Find("Frame/btnAlone");
    m_Diamond = Find("Frame/Diamond");
    m_TextDiamondCount = Find("Frame/Diamond/Count");
    Label("Frame/Diamond/Title", "TID_UI_Common_0300");
  }
  Node m_TextShow, m_Multi, m_BtnNothing, m_BtnDothing, m_BtnAlone;
  Node m_Diamond, m_TextDiamondCount;  // what it costs
};
