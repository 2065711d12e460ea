/*
 * Fetches the letter list, its count and the note for an empty box.
 */
#pragma once
#include "Manager/UISession.h"

// The letterbox.
class MailPanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_Mail_0001");
    Label("Des", "TID_UI_Mail_0002");
    Label("Empty/Text", "TID_UI_Mail_Empty");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    Count = Find("Count/Text");
    Empty = Find("Empty");
    ScrollView = Find("Scroll View");
    Content = Find("Scroll View/Viewport/Content");
    // The row for a letter lies inside the list it belongs to and is not hidden here.
    MailPrefabs = Content.Find("MailPrefabs");
  }
  Node LeaveBut, Count, Empty, ScrollView, Content, MailPrefabs;
};
