/*
 * Fetches the nodes of three material dungeon screens and fills in their fixed texts. Each Start()
 * looks nodes up by path and keeps them in public fields for other code to fill, so the fields
 * point at nothing useful until Start() has run. The second panel adds to what its base has found,
 * while the third finds everything itself and borrows only FindGrade from its base.
 */
#pragma once
#include "View/BattleStatistics/BattleEndView.h"
#include "View/Level/LevelPanel.h"

// The difficulties of a material dungeon.
class EventLvChoosePanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    PlaneTitleText = Find("Frame/textTit");
    ScrollViewContent = Find("Content/ScrollView/Content");
    LvItemPre = Find("Content/ScrollView/Content/LvItemPre");
    // The row to copy lies inside the list itself, so it is hidden lest it stand there as a blank
    // difficulty.
    LvItemPre.SetActive(false);
    Label("Content/Consume/imgFrame/Title/Text", "TID_UI_Level_0002");
    CombatConsumeNumber = Find("Content/Consume/imgFrame/Cousume/Value");
    Label("Content/Consume/imgFrame/Cousume/textCount/Title", "TID_UI_Level_0003");
    CombatResidueNumber = Find("Content/Consume/imgFrame/Cousume/textCount/Value");
  }
  Node btnExit, PlaneTitleText, ScrollViewContent, LvItemPre, CombatConsumeNumber, CombatResidueNumber;
};

// One difficulty before the battle.
class EventLevelInformationPanel : public LevelPanel {
 public:
  void Start() override {
    // ResetBut is inherited and not looked up here, so the base has to run before the line below
    // that hides it.
    LevelPanel::Start();
    btnExit = Find("btnExit");
    Label("btnExit/Text", "TID_Button_Common_0004");
    PlaneTitleText = Find("Frame/Title/Text");
    Label("RecommendHero/Title", "TID_UI_Level_0016");
    ScrollViewContent = Find("RecommendHero/GameObject/GameObject");
    SceneInfo = Find("RecommendHero/SceneInfo");
    // These paths start at SceneInfo, not at the panel's root; a move of SceneInfo needs a change
    // in one place only.
    SceneName = SceneInfo.Find("TitleText");
    SceneTips = SceneInfo.Find("TipsText");
    ResetBut.SetActive(false);  // attempts of material dungeons come back with the day only
  }
  Node btnExit, PlaneTitleText, ScrollViewContent, SceneInfo, SceneName, SceneTips;
};

// The result of a material battle.
class EventBattleEndPanel : public BattleEndView {
 public:
  // Does not call the base's Start(), so whatever this panel needs has to be found here.
  void Start() override {
    LeaveBut = Find("Settlement/LeaveBut");
    BattleStatisticsBut = Find("Settlement/BattleStatisticsBut");
    Label("Settlement/LeaveBut/Text", "TID_Button_Battle_0009");
    Label("Settlement/BattleStatisticsBut/Text", "TID_Button_Battle_0007");
    const Node victory = Find("Settlement/Victory");
    Star = victory.Find("Star");
    // Stars count from 1 in the node names and from 0 in the array: i = 0 finds "Star1/star", i =
    // 2 "Star3/star".
    for (int i = 0; i < 3; ++i) Stars[i] = Star.Find("Star" + std::to_string(i + 1) + "/star");
    FirstGetStar = Star.Find("FirstGetStar");
    Label("Settlement/Victory/Star/FirstGetStar/Text", "TID_UI_Battle_0026");
    const Node reward = victory.Find("Reward");
    Label("Settlement/Victory/Reward/Frame/Title", "TID_UI_Battle_0029");
    DamageValue = reward.Find("Frame/DamageValue");
    ProgressValue = reward.Find("Frame/progressValue");
    Label("Settlement/Victory/Reward/Goods/Title", "TID_UI_Battle_0024");
    Goods = reward.Find("Goods/Item/Item");
    // Takes the full path from the root, as Label does, although `reward` already points at the
    // parent.
    FindGrade("Settlement/Victory/Reward/GradeEx");
  }
  Node LeaveBut, BattleStatisticsBut, Star, FirstGetStar, DamageValue, ProgressValue, Goods;
  std::array<Node, 3> Stars;
};
