/*
 * Start lets the base page bind its own nodes first, then keeps those of the player's own standing
 * and of the scrolled list. Nothing here fills them.
 */
#pragma once
#include "UIScripts/EventPage.h"

class TopPayPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    MyTop_TopValue = Find("MyTop/TopValue");
    MyTop_Text1 = Find("MyTop/Gap/Text1");
    MyTop_Day = Find("MyTop/Gap/Day");
    MyTop_GotGem = Find("MyTop/Recharged/GotGem");
    MyTop_BtnGo = Button("BtnGo", "TID_Button_Common_0301");
    Label("MyTop/Caption", "TID_UI_TopPay_Recharged");
    Content = Find("Scroll/Content");
    /* EventItem is searched below Content, so Content has to be found first. */
    EventItem = Content.Find("EventItem");
  }
  Node MyTop_TopValue, MyTop_Text1, MyTop_Day, MyTop_GotGem, MyTop_BtnGo, Content, EventItem;
};
