#pragma once
#include "Manager/UISession.h"

class BabelExplorePanel : public UIView {
 public:
  void Start() override {
    Process = Find("Frame/Process");
    Title = Process.Find("Title");
    Tip = Process.Find("Tip");
    Clock = Process.Find("Clock");
    Bar = Process.Find("Bar/Fill");
    QText = Find("Frame/QText");
    ResetText = Label("Frame/ResetText/Question", "TID_UI_Babel_ResetOffer").Parent();
    ResetsLeft = ResetText.Find("Left");
    multi = Find("Frame/multi");
    btnNothing = multi.Find("btnNothing");
    btnDothing = multi.Find("btnDothing");
    btnAlone = Button("Frame/btnAlone", "TID_Button_Babel_Collect");
    Consume = Label("Frame/multi/Consume/Title", "TID_UI_Common_0300").Parent();
    CostIcon = Consume.Find("Icon");
    textCount = Consume.Find("textCount");
  }
  Node Process, Title, Tip, Clock, Bar;
  Node QText, ResetText, ResetsLeft;
  Node multi, btnNothing, btnDothing, btnAlone, Consume, CostIcon, textCount;
};
