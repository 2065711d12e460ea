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
    MaxBut = Button("Frame/Quantity/MaxBut", "TID_Bag_Most");
    CancelBut = Button("Frame/Buttons/CancelBut", "TID_Button_Common_0002");
    ConfirmBut = Button("Frame/Buttons/ConfirmBut", "TID_Button_Common_0001");
  }
  Node Quantity, Number, MinusBut, PlusBut, MaxBut, CancelBut, ConfirmBut;
};
