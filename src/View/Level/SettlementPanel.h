/*
 * Fetches the nodes for both outcomes of a campaign battle and sets the texts that never change.
 * Start() does not choose between victory and failure: both banners and both halves are looked up,
 * and showing the right ones is left to the user of the fields. The three buttons at the end
 * belong to neither half.
 */
#pragma once
#include <array>

#include "View/BattleStatistics/BattleEndView.h"

// The end of a campaign battle: what was won, or how to do better.
class SettlementPanel : public BattleEndView {
 public:
  void Start() override {
    Win = Label("Banner/Win", "TID_UI_Battle_0001");
    Lose = Label("Banner/Lose", "TID_UI_Battle_0002");

    Victory = Find("Victory");
    Star = Find("Victory/Star");
    // Keeps the inner "star" of each place: Stars[0] is "Star1/star", Stars[2] is "Star3/star".
    for (int i = 0; i < 3; ++i) Stars[i] = Star.Find("Star" + std::to_string(i + 1) + "/star");
    StarTips = Find("Victory/StarTips");
    FindGrade("Victory/GradeEx");
    Label("Victory/Goods/Title", "TID_UI_Battle_0024");
    Heroes = Find("Victory/Goods/Heroes");
    Label("Victory/Goods/ItemsTitle", "TID_UI_Battle_0022");
    Items = Find("Victory/Goods/Scroll/Items");

    Failure = Find("Failure");
    Label("Failure/Text", "TID_Des_Battle_0005");
    // Advice gets a short number where Button takes a whole text id.
    OperationGuideBut = Advice("Failure/OperationGuideBut", "0021");
    EqGuideBut = Advice("Failure/EqGuideBut", "0022");
    StarGuideBut = Advice("Failure/StarGuideBut", "0023");

    StatisticsBut = Button("StatisticsBut", "TID_Button_Battle_0007");
    AgainBut = Button("AgainBut", "TID_Button_Battle_0008");
    LeaveBut = Button("LeaveBut", "TID_Button_Battle_0009");
  }

  Node Win, Lose;
  Node Victory, Star, StarTips, Heroes, Items;
  std::array<Node, 3> Stars;
  Node Failure, OperationGuideBut, EqGuideBut, StarGuideBut;
  Node StatisticsBut, AgainBut, LeaveBut;
};
