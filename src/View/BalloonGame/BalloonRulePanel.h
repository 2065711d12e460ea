#pragma once
#include "Manager/UISession.h"

// The rules of the balloon game, the player's place, and the list of what places earn.
class BalloonRulePanel : public UIView {
 public:
  void Start() override {
    BGBut = Label("BGBut/Text", "TID_UI_Common_0003").Parent();
    Label("Frame/Title", "TID_UI_BalloonRule_Title");
    RewardPre_Content = Label("Frame/Scroll View/Content/Brackets", "TID_UI_BalloonRule_Brackets").Parent();
    Arena = RewardPre_Content.Find("Arena");
    Num = RewardPre_Content.Find("Own/Num");
    TopInfo = RewardPre_Content.Find("Own/TopInfo");
    Corp = RewardPre_Content.Find("Own/Corp");
    NotFight = Label("Frame/Scroll View/Content/Own/NotFight", "TID_UI_BalloonRule_NotFight");
    RewardPre = RewardPre_Content.Find("RewardPre");
  }

  Node BGBut, Arena, Num, TopInfo, Corp, NotFight, RewardPre, RewardPre_Content;
};
