/*
 * Binds a notice with one confirm button, used by more than one layout.
 */
#pragma once
#include "Manager/UISession.h"

class PromptTipsPanel : public UIView {
 public:
  void Start() override {
    // TryFind instead of Find, because the node may be missing; check Back before use.
    Back = Root.TryFind("Back");  // the news from the shop have none
    m_TextShow = Find("Frame/Text");
    m_BtnDothing = Button("Frame/btnDothing", "TID_Button_Common_0001");
    Housekeeper = Find("Frame/Housekeeper");
  }
  Node Back, m_TextShow, m_BtnDothing, Housekeeper;
};
