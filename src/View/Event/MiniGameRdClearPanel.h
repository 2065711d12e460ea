/*
 * Adds a game's description, time, required level and awards to the shared event page.
 */
#pragma once
#include "UIScripts/EventPage.h"

class MiniGameRdClearPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    Label("PlayDes/Title", "TID_UI_Common_0500");
    Label("Time/Title", "TID_UI_Common_0501");
    Label("NeedLv/Title", "TID_UI_Common_0502");
    Label("Awards/Title", "TID_UI_Common_0503");
    /* In these blocks Title is fixed and Text is what changes, so the field keeps the Text node. */
    PlayDes = Find("PlayDes/Text");
    Time = Find("Time/Text");
    NeedLv = Find("NeedLv/Text");
    ItemList = Find("Awards/ItemList");
    BtnGo = Button("BtnGo", "TID_Button_Common_0300");
  }
  Node PlayDes, Time, NeedLv, ItemList, BtnGo;
};
