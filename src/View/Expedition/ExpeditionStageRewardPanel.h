#pragma once
#include "Manager/UISession.h"

// The list of the stage quests.
class ExpeditionStageRewardPanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    Label("Frame/Title", "TID_UI_ExpeditionStageReward_0001");
    Content = Find("Frame/Scroll View/Content");
    Label("btnExit/Text", "TID_UI_Common_0003");
  }
  Node btnExit, Content;
};
