#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

class BabelHomePanel : public UIView {
 public:
  void Start() override {
    LeaveBut = Label("LeaveBut/Text", "TID_Button_Babel_Back").Parent();
    RuleBut = Label("RuleBut/Text", "TID_Button_WorldBoss_0001").Parent();
    ReviveBut = Label("ReviveBut/Text", "TID_Button_Babel_Revive").Parent();
    ResetBut = Label("ResetBut/Text", "TID_Button_Babel_Reset").Parent();
    Floor = Find("Floor");
    Label("Floor/Plate/Title", "TID_UI_ZCHome_TitleCH_BlackRoom");
    Progress = Find("Floor/Progress");
    Height = Find("Floor/Plate/Height/Fill");
    TopBut = Label("Floor/TopBut/Text", "TID_Button_Babel_Record").Parent();
    Next = Label("Floor/Next/Hint", "TID_UI_Babel_Portal").Parent();
    Door = Next.Find("Door");
    Award = Label("Floor/Award/Hint", "TID_UI_Babel_Chest").Parent();
    Box = Award.Find("Box");
    Summit = Label("Floor/Summit/Hint", "TID_UI_Babel_Summit").Parent();
    EnemyCorp = Label("Floor/EnemyCorp/Title", "TID_UI_Babel_Guards").Parent();
    StartBut = Label("Floor/EnemyCorp/StartBut/Text", "TID_Button_WorldBoss_0004").Parent();
    Team = Label("Team/Name", "TID_UI_WorldBoss_0007").Parent();
    AdjustmentBut = Label("Team/AdjustmentBut/Text", "TID_Button_Common_0013").Parent();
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
