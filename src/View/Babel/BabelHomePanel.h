#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

class BabelHomePanel : public UIView {
 public:
  void Start() override {
    LeaveBut = Button("LeaveBut", "TID_Button_Babel_Back");
    RuleBut = Button("RuleBut", "TID_Button_WorldBoss_0001");
    ReviveBut = Button("ReviveBut", "TID_Button_Babel_Revive");
    ResetBut = Button("ResetBut", "TID_Button_Babel_Reset");
    Floor = Find("Floor");
    Label("Floor/Plate/Title", "TID_UI_ZCHome_TitleCH_BlackRoom");
    Progress = Find("Floor/Progress");
    Height = Find("Floor/Plate/Height/Fill");
    TopBut = Button("Floor/TopBut", "TID_Button_Babel_Record");
    Next = Label("Floor/Next/Hint", "TID_UI_Babel_Portal").Parent();
    Door = Next.Find("Door");
    Award = Label("Floor/Award/Hint", "TID_UI_Babel_Chest").Parent();
    Box = Award.Find("Box");
    Summit = Label("Floor/Summit/Hint", "TID_UI_Babel_Summit").Parent();
    EnemyCorp = Label("Floor/EnemyCorp/Title", "TID_UI_Babel_Guards").Parent();
    StartBut = Button("Floor/EnemyCorp/StartBut", "TID_Button_WorldBoss_0004");
    Team = Label("Team/Name", "TID_UI_WorldBoss_0007").Parent();
    AdjustmentBut = Button("Team/AdjustmentBut", "TID_Button_Common_0013");
    for (int place = 0; place < 5; ++place) {
      const std::string name = "Hero" + std::to_string(place + 1);
      Guards[place] = EnemyCorp.Find(name);
      Heroes[place] = Team.Find("Corp/" + name);
    }
  }
  Node LeaveBut, RuleBut, ReviveBut, ResetBut;
  Node Floor, Progress, Height, TopBut, Next, Door, Award, Box, Summit, EnemyCorp, StartBut;
  Node Team, AdjustmentBut;
  std::array<Node, 5> Guards, Heroes;
};
