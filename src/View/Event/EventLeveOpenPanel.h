/*
 * Adds a description, a button and a list of items to the shared event page.
 */
#pragma once
#include "UIScripts/EventPage.h"

class EventLeveOpenPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    Label("About/Title", "TID_UI_Event_Details");
    EventDes = Find("About/EventDes");
    /* Found at the root, not under a MyTop widget as the field's name suggests. */
    MyTop_BtnGo = Button("BtnGo", "TID_Button_Common_0300");
    ResPanel = Find("Scroll/ResPanel");
    ResItem = ResPanel.Find("ResItem");
  }
  Node EventDes, MyTop_BtnGo, ResPanel, ResItem;
};
