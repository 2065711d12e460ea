/*
 * Binds the catalogue's scrolled content and GemSetItem, which lies outside that content and is
 * not one of its children.
 */
#pragma once
#include "Manager/UISession.h"

class GemPokedexPlane : public UIView {
 public:
  void Start() override {
    BGBut = Label("BGBut/Tips", "TID_UI_Common_0003").Parent();
    Label("Frame/Title", "TID_Hero_GemCatalogue");
    Content = Find("Frame/Scroll/Content");
    GemSetItem = Find("GemSetItem");
  }
  Node BGBut, Content, GemSetItem;
};
