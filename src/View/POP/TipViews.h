/*
 * Binds three small tips: recovery times, an event and a plain dialog. They are independent of
 * each other and leave their changing contents to the caller.
 */
#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

class RecoverTimePanel : public UIView {
 public:
  struct Line {
    Node Point, Text, Value;
  };
  void Start() override {
    // The loop's bound comes from the array, so a fifth line needs a larger array and a widget
    // Content/5.
    for (size_t i = 0; i < Lines.size(); ++i) {
      const Node point = Find("Content/" + std::to_string(i + 1));
      // Text and Value are looked up below their own point, as the four lines use the same child
      // names.
      Lines[i] = {point, point.Find("Text"), point.Find("Value")};
    }
    Tips = Find("Content/Tips");
    ValueTips = Find("Content/Tips/Value");
    Label("Content/Tips/Text", "TID_UI_RecoverTime_0001");
  }
  std::array<Line, 4> Lines;  // two for each currency: the next point, and all of them
  Node Tips, ValueTips;
};

class EventTipsPanel : public UIView {
 public:
  void Start() override {
    m_Content = Find("Content");
    Title = Find("Content/Title");
    Des = Find("Content/Des");
    GetTitle = Find("Content/GetTitle");
    CanGetItemList = Find("Content/CanGetItemList");
  }
  Node m_Content, Title, Des;
  Node GetTitle, CanGetItemList;  // what can be won
};

class MinDialogPanel : public UIView {
 public:
  void Start() override {
    BG = Find("BG");
    Dialog = Find("BG/Dialog");
  }
  Node BG, Dialog;
};
