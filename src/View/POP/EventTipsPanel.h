/*
 * Fetches the event tip's title, description and list of items; Start() writes no text at all.
 */
#pragma once
#include "Manager/UISession.h"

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
