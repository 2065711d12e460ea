#pragma once
#include <array>

#include "Manager/UISession.h"

// The roster: four filters above a grid of cards.
class StudentsRegisterPanel : public UIView {
 public:
  void Start() override {
    Label("Content/imgTop/Text", "TID_UI_Card_0002");
    m_BtnBack = Button("Content/btnFanHui", "TID_Button_Common_0004");
    m_Filters = {
        Button("Content/btnAll", "TID_Button_Common_0200"), Button("Content/btnTough", "TID_Button_Common_0201"),
        Button("Content/btnSlaughter", "TID_Button_Common_0202"), Button("Content/btnMagic", "TID_Button_Common_0203")};
    m_ScrollView = Find("Content/ScrollView");
  }
  Node m_BtnBack, m_ScrollView;
  std::array<Node, 4> m_Filters;  // all heroes, then by category
};
