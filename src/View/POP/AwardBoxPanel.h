/*
 * Fetches the box that lists awards, with an extra line for a special one. Start() sets the title
 * and the closing tip; the list stays as it is.
 */
#pragma once
#include "Manager/UISession.h"

class AwardBoxPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    BG = Find("Frame");
    Housekeeper = Find("Frame/Housekeeper");
    // Kept although already filled, so that another title can replace the default.
    TitleText = Label("Frame/TitleText", "TID_UI_AwardBox_0001");
    OtherContent = Find("Frame/OtherContent");
    OtherContent_Icon = Find("Frame/OtherContent/Icon");
    OtherContent_Text = Find("Frame/OtherContent/Text");
    ContentTitle = Find("Frame/ContentTitle");
    List = Find("Frame/List");
    Content = Find("Frame/List/Content");
    Label("BGBut/Tips", "TID_UI_Common_0003");
  }
  Node BGBut, BG, Housekeeper, TitleText;
  Node OtherContent, OtherContent_Icon, OtherContent_Text, ContentTitle;  // the special line and its caption
  Node List, Content;
};
