/*
 * Binds the sheet that shows an item with the ways to get it; the item's quality, icon, name and
 * count are left to the caller.
 */
#pragma once
#include "Manager/UISession.h"

class NItemGetWayInfoPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    QualityLevel = Find("Frame/BackpackProps/Quality");
    ItemIcon = Find("Frame/BackpackProps/Icon");
    m_TextName = Find("Frame/Name");
    m_TextHave = Find("Frame/Have");
    Content = Find("Frame/Scroll View/Content");
    Label("BGBut/Tips", "TID_UI_Common_0003");
  }
  Node BGBut, QualityLevel, ItemIcon, m_TextName, m_TextHave, Content;
};
