/*
 * Binds the close button and ItemPre, which lies inside the list's own content and so counts among
 * its children.
 */
#pragma once
#include "Manager/UISession.h"

// A list of blueprints.
class ForgeOperateSelItemPanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    Label("CloseHint", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_ForgeOperateSelItem_0001");
    ItemPre = Find("Frame/Scroll View/Content/ItemPre");
  }
  Node btnExit, ItemPre;
};
