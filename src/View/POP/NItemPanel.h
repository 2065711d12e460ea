/*
 * Binds the item tip: Start only looks up nodes and sets no text, so whatever the layout holds
 * stays visible until the caller fills it.
 */
#pragma once
#include "Manager/UISession.h"

class NItemPanel : public UIView {
 public:
  void Start() override {
    m_Content = Find("Content");
    // Holds the level and gold nodes found below, which therefore share its place.
    topInfo = Find("Content/TopInfo");
    m_Item = Find("Content/Head/BackpackProps/Item");
    m_TextName = Find("Content/Head/Name");
    m_TextHave = Find("Content/Head/Have");
    m_TextNeedLV = Find("Content/TopInfo/NeedLV");
    m_Gold = Find("Content/TopInfo/Gold");
    m_TextGoldCount = Find("Content/TopInfo/Gold/Count");
    m_TextDes = Find("Content/Des");
    CanGetItemList = Find("Content/CanGetItemList");
    SourceDes = Find("Content/SourceDes");
  }
  Node m_Content, topInfo, m_Item;
  Node m_TextName, m_TextHave, m_TextNeedLV, m_Gold, m_TextGoldCount;
  Node m_TextDes;
  Node CanGetItemList;  // what a gift box holds; its hidden first child is the row that is copied
  Node SourceDes;
};
