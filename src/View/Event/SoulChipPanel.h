/*
 * Adds a description, a button and a scrolling list of awards to the shared event page.
 */
#pragma once
#include "UIScripts/EventPage.h"

class SoulChipPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    Label("About/Title", "TID_UI_Event_Details");
    EventDes = Find("About/EventDes");
    MyTop_BtnGo = Button("BtnGo", "TID_Button_Common_0300");
    Label("Awards/Title", "TID_UI_Event_CanGet");
    m_ScrollViewInfo = Find("Awards/Scroll");
    /* Searched from the scroll widget, so the full path is Awards/Scroll/AwardList. */
    AwardList = m_ScrollViewInfo.Find("AwardList");
  }
  Node EventDes, MyTop_BtnGo, m_ScrollViewInfo, AwardList;
};
