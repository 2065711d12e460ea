#pragma once
#include "View/Level/LevelPanel.h"

// One difficulty before the battle.
class EventLevelInformationPanel : public LevelPanel {
 public:
  void Start() override {
    LevelPanel::Start();
    btnExit = Button("btnExit", "TID_Button_Common_0004");
    PlaneTitleText = Find("Frame/Title/Text");
    Label("RecommendHero/Title", "TID_UI_Level_0016");
    ScrollViewContent = Find("RecommendHero/GameObject/GameObject");
    SceneInfo = Find("RecommendHero/SceneInfo");
    SceneName = SceneInfo.Find("TitleText");
    SceneTips = SceneInfo.Find("TipsText");
    ResetBut.SetActive(false);  // attempts of material dungeons come back with the day only
  }
  Node btnExit, PlaneTitleText, ScrollViewContent, SceneInfo, SceneName, SceneTips;
};
