/*
 * Start writes the fixed captions and keeps the exit button and the scroll view's content, adding
 * no quests itself.
 */
#pragma once
#include "Manager/UISession.h"

// The list of the stage quests.
class ExpeditionStageRewardPanel : public UIView {
 public:
  void Start() override {
    btnExit = Button("btnExit", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_ExpeditionStageReward_0001");
    Content = Find("Frame/Scroll View/Content");
  }
  Node btnExit, Content;
};
