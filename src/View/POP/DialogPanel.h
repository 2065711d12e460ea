/*
 * Fetches a question with two texts, a cost and two buttons. Only the cost's title is written
 * here.
 */
#pragma once
#include "Manager/UISession.h"

class DialogPanel : public UIView {
 public:
  void Start() override {
    m_Text1 = Find("Frame/Text1");
    m_Text2 = Find("Frame/Text2");
    m_ImageHuobi = Find("Frame/Cost/Icon");
    m_TextVal = Find("Frame/Cost/Count");
    m_BtnNothing = Find("Frame/btnNothing");
    m_BtnDothing = Find("Frame/btnDothing");
    Label("Frame/Cost/Title", "TID_UI_Common_0300");
  }
  Node m_Text1, m_Text2, m_ImageHuobi, m_TextVal, m_BtnNothing, m_BtnDothing;
};
