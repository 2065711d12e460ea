/*
 * Finds the scrolling list of events and its entry form; Title gets no caption here.
 */
#pragma once
#include "Manager/UISession.h"

class EventHomePanel : public UIView {
 public:
  void Start() override {
    Title = Find("Title");
    Scroll = Find("Scroll View");
    EventPrefabs = Scroll.Find("Viewport/Content/EventPrefabs");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
  }
  Node Title, Scroll, EventPrefabs, LeaveBut;
};
