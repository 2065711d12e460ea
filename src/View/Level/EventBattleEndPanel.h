/*
 * Binds the settlement page of a material battle: stars, damage, progress, goods and grade. Start
 * walks down from the Victory node for the parts, while Label, Button and FindGrade take full
 * paths from the root.
 */
#pragma once
#include <array>

#include "View/BattleStatistics/BattleEndView.h"

// The result of a material battle.
class EventBattleEndPanel : public BattleEndView {
 public:
  void Start() override {
    LeaveBut = Button("Settlement/LeaveBut", "TID_Button_Battle_0009");
    BattleStatisticsBut = Button("Settlement/BattleStatisticsBut", "TID_Button_Battle_0007");
    const Node victory = Find("Settlement/Victory");
    Star = victory.Find("Star");
    // Stars[0] is "Star1/star", the inner picture, so switching it leaves the Star1 node around it
    // in place.
    for (int i = 0; i < 3; ++i) Stars[i] = Star.Find("Star" + std::to_string(i + 1) + "/star");
    FirstGetStar = Star.Find("FirstGetStar");
    Label("Settlement/Victory/Star/FirstGetStar/Text", "TID_UI_Battle_0026");
    const Node reward = victory.Find("Reward");
    Label("Settlement/Victory/Reward/Frame/Title", "TID_UI_Battle_0029");
    DamageValue = reward.Find("Frame/DamageValue");
    ProgressValue = reward.Find("Frame/progressValue");
    Label("Settlement/Victory/Reward/Goods/Title", "TID_UI_Battle_0024");
    // The inner of two nested nodes that are both named Item.
    Goods = reward.Find("Goods/Item/Item");
    FindGrade("Settlement/Victory/Reward/GradeEx");
  }
  Node LeaveBut, BattleStatisticsBut, Star, FirstGetStar, DamageValue, ProgressValue, Goods;
  std::array<Node, 3> Stars;
};
