#pragma once
#include "Manager/UISession.h"

// The star boxes of a chapter. Their rows are the children of `Boxes` after its title.
class NLevelJiangLiPanel : public UIView {
 public:
  void Start() override {
    m_BtnExit = Find("btnExit");
    Boxes = Find("Content/GameObject");
    Label("ClosePrompt/Text", "TID_UI_Common_0003");
    Label("Content/GameObject/imgTop/textTit", "TID_UI_nJiangLi_0001");
  }
  Node m_BtnExit, Boxes;
};
