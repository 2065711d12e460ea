#pragma once
#include "Manager/UISession.h"

// The list of the rewards for balloon games played.
class BalloonStageRewardPanel : public UIView {
 public:
  void Start() override {
    btnExit = Button("btnExit", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_BalloonStageReward_0001");
    RewardItem_Content = Find("Frame/Scroll View/Content");
    Label("Frame/Scroll View/Content/RewardItem1/GotBtn/Text", "TID_Button_Common_0016");
    Label("Frame/Scroll View/Content/RewardItem1/CanGetBtn/Text", "TID_Button_Common_0017");
    Label("Frame/Scroll View/Content/RewardItem1/CantGetBtn/Text", "TID_Button_Common_0018");
    RewardItem1 = RewardItem_Content.Find("RewardItem1");
  }

  Node btnExit, RewardItem_Content, RewardItem1;
};
