#pragma once
#include <array>

#include "Manager/UISession.h"

class AlertPanel : public UIView {
 public:
  void Start() override {
    for (int i = 0; i < 3; ++i) Slots[i] = Find("Alert" + std::to_string(i + 1));
    WorldText = Find("WorldMessage/Text");
  }
  std::array<Node, 3> Slots;  // each pops up by itself, with its child "Text"
  Node WorldText;
};

class PromptTipsPanel : public UIView {
 public:
  void Start() override {
    Back = Root.TryFind("Back");  // the news from the shop have none
    m_TextShow = Find("Frame/Text");
    m_BtnDothing = Find("Frame/btnDothing");
    Label("Frame/btnDothing/Text", "TID_Button_Common_0001");
    Housekeeper = Find("Frame/Housekeeper");
  }
  Node Back, m_TextShow, m_BtnDothing, Housekeeper;
};
