#pragma once
#include "Manager/UISession.h"

// What both pop-ups of the bag have: a quantity to pick, and two buttons.
class ItemPopupPanel : public UIView {
 public:
  void Start() override {
    Quantity = Find("Frame/Quantity");
    Number = Quantity.Find("Number/Text");
    MinusBut = Quantity.Find("MinusBut");
    PlusBut = Quantity.Find("PlusBut");
    MaxBut = Label("Frame/Quantity/MaxBut/Text", "TID_Bag_Most").Parent();
    CancelBut = Label("Frame/Buttons/CancelBut/Text", "TID_Button_Common_0002").Parent();
    ConfirmBut = Label("Frame/Buttons/ConfirmBut/Text", "TID_Button_Common_0001").Parent();
  }
  Node Quantity, Number, MinusBut, PlusBut, MaxBut, CancelBut, ConfirmBut;
};
