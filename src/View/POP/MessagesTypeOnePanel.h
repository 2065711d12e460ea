#pragma once
#include "Manager/UISession.h"

class MessagesTypeOnePanel : public UIView {
 public:
  void Start() override {
    /* Gives the root its own sort order of 50, which message types two and four don't do. */
    Root.SetSortOrder(50, true);
    m_TextShow = Find("Frame/Text");
    m_BtnDothing = Find("Frame/btnDothing");
  }
  Node m_TextShow, m_BtnDothing;
};
