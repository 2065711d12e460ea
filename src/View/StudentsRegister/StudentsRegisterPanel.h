#pragma once
#include <array>

#include "Manager/UISession.h"

// The roster: four filters above a grid of cards.
class StudentsRegisterPanel : public UIView {
 public:
  void Start() override {
    Label("Content/imgTop/Text", "TID_UI_Card_0002");
    m_BtnBack = Label("Content/btnFanHui/Text", "TID_Button_Common_0004").Parent();
    m_Filters = {Label("Content/btnAll/Text", "TID_Button_Common_0200").Parent(),
                 Label("Content/btnTough/Text", "TID_Button_Common_0201").Parent(),
                 Label("Content/btnSlaughter/Text", "TID_Button_Common_0202").Parent(),
                 Label("Content/btnMagic/Text", "TID_Button_Common_0203").Parent()};
    m_ScrollView = Find("Content/ScrollView");
  }
  Node m_BtnBack, m_ScrollView;
  std::array<Node, 4> m_Filters;  // all heroes, then by category
};
