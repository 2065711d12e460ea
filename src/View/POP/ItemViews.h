/*
 * Binds three pop-ups about items: a short tip, a sheet with the ways to get an item, and a
 * property sheet. Start in each of them resolves the layout paths, and the two sheets also get the
 * fixed text of their exit hint. What depends on the item stays untouched here, so the code that
 * opens a panel has to fill it after Start.
 */
#pragma once
#include "Manager/UISession.h"

class NItemPanel : public UIView {
 public:
  void Start() override {
    m_Content = Find("Content");
    // Parent of both the required level and the gold block, so the two can be handled together.
    topInfo = Find("Content/TopInfo");
    m_Item = Find("Content/Head/BackpackProps/Item");
    m_TextName = Find("Content/Head/Name");
    m_TextHave = Find("Content/Head/Have");
    m_TextNeedLV = Find("Content/TopInfo/NeedLV");
    // The block around the count; m_TextGoldCount is the number inside it.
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

class NItemGetWayInfoPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    QualityLevel = Find("Frame/BackpackProps/Quality");
    ItemIcon = Find("Frame/BackpackProps/Icon");
    m_TextName = Find("Frame/Name");
    m_TextHave = Find("Frame/Have");
    // The space in the path is part of the widget's name and must stay.
    Content = Find("Frame/Scroll View/Content");
    Label("BGBut/Tips", "TID_UI_Common_0003");
  }
  Node BGBut, QualityLevel, ItemIcon, m_TextName, m_TextHave, Content;
};

class Prop2Panel : public UIView {
 public:
  void Start() override {
    m_TextPropName = Find("Frame/Name");
    m_TextDes = Find("Frame/Des");
    m_TextStory = Find("Frame/Story");
    m_StarParent = Find("Frame/Stars");
    m_ImageEq = Find("Frame/Quality");
    // The icon sits inside the quality frame m_ImageEq, so it follows that frame.
    m_EqParent = Find("Frame/Quality/Icon");
    m_BtnExit = Find("BtnExit");
    Label("BtnExit/Tips", "TID_UI_Common_0003");
  }
  Node m_TextPropName, m_TextDes, m_TextStory, m_StarParent, m_ImageEq, m_EqParent, m_BtnExit;
};
