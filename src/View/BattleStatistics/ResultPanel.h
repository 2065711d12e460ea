#pragma once
#include "View/BattleStatistics/BattleEndView.h"

// The end of a battle in every mode but the campaign. The parts that a mode doesn't fill stay hidden.
class ResultPanel : public BattleEndView {
 public:
  void Start() override {
    Banner = Find("Banner");
    Triumph = Find("Triumph");
    Sign = Find("Sign");
    Caption = Find("Sections/Caption");
    Facts = Find("Sections/Facts");
    FindGrade("Sections/GradeEx");
    GoldIcon.SetActive(false);  // gold stands among the things, and leaves its room to the bar
    Node(GradeEx.Find("ExBg")).SetSize({556, 28});
    Heroes = Find("Sections/Corp/Heroes");
    Label("Sections/Corp/Title", "TID_UI_Battle_0021");
    Goods = Find("Sections/Goods");
    Items = Goods.Find("Scroll/Items");
    Enemies = Find("Sections/Enemies");
    ReportBut = Button("ReportBut", "TID_Button_Battle_0007");
    DetermineBut = Button("DetermineBut", "TID_Button_Common_0001");
  }
  Node Banner, Triumph, Sign, Caption, Facts;
  Node Heroes, Goods, Items, Enemies;
  Node ReportBut, DetermineBut;
};
