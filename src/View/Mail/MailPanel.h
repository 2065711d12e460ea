#pragma once
#include "Manager/UISession.h"

// The letterbox.
class MailPanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_Mail_0001");
    Label("Des", "TID_UI_Mail_0002");
    Label("LeaveBut/Text", "TID_Button_Common_0004");
    Label("Empty/Text", "TID_UI_Mail_Empty");
    LeaveBut = Find("LeaveBut");
    Count = Find("Count/Text");
    Empty = Find("Empty");
    ScrollView = Find("Scroll View");
    Content = Find("Scroll View/Viewport/Content");
    MailPrefabs = Content.Find("MailPrefabs");
  }
  Node LeaveBut, Count, Empty, ScrollView, Content, MailPrefabs;
};
