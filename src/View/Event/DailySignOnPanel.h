/*
 * Adds a point counter and a scrolling list of sign-on rewards to the shared event page.
 */
#pragma once
#include "UIScripts/EventPage.h"

class DailySignOnPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    Label("Point/Title", "TID_UI_DailySignOn_0002");
    Label("Point/Hint", "TID_UI_DailySignOn_Bonus");
    /* Both tips are captioned on the form, whichever of them an item will need. */
    Label("ItemPrefabs/GotTips/Text", "TID_Button_Common_0016");
    Label("ItemPrefabs/CanGetTips/Text", "TID_Button_Common_0021");
    Count = Find("Point/Count");
    Point_Icon = Find("Point/Groove/Icon");
    Point_Item = Find("Point/Item");
    Scroll = Find("Scroll");
    /* Searched from Scroll, so the full path is Scroll/Content. */
    Content = Scroll.Find("Content");
    ItemPrefabs = Find("ItemPrefabs");
  }
  Node Count, Point_Icon, Point_Item, Scroll, Content, ItemPrefabs;
};
