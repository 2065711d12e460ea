#pragma once
#include <array>

#include "Manager/UISession.h"

// What the screens before a battle show alike: star conditions, possible rewards, the team, the cost and the buttons.
class LevelPanel : public UIView {
 public:
  void Start() override {
    Label("Evaluate/Text", "TID_UI_Level_0013");
    yuan = Find("Evaluate/yuan/yuan");
    for (int i = 0; i < 3; ++i) {
      const std::string path = "Evaluate/Star" + std::to_string(i + 1);
      Stars[i] = Find(path + "/Star/Star");
      StarTexts[i] = Find(path + "/Text");
    }
    Label("Rewards/Text", "TID_UI_Level_0014");
    Rewards = Find("Rewards/GameObject/GameObject");

    Label("Team/Name", "TID_UI_Level_0015");
    Team = Find("Team");
    AdjustmentBut = Find("Team/AdjustmentBut");
    Label("Team/AdjustmentBut/Text", "TID_Button_Common_0015");

    Label("DeterminePanle/Consume/Title/Text", "TID_UI_Level_0002");
    ConsumeTxt = Find("DeterminePanle/Value/ConsumeTxt");
    PromptTxt = Find("DeterminePanle/Value/PromptTxt");
    SweepFunction = Find("DeterminePanle/BtnBG/SweepFunction");
    ResetBut = SweepFunction.Find("ResetBut");
    FastBut = SweepFunction.Find("FastBut");
    NFastBut = SweepFunction.Find("NFastBut");
    Label("DeterminePanle/BtnBG/SweepFunction/ResetBut/Text", "TID_Button_Common_0014");
    Label("DeterminePanle/BtnBG/SweepFunction/FastBut/Text", "TID_Button_Level_0021");
    ChallengeBut = Find("DeterminePanle/BtnBG/ChallengeBut");
    Label("DeterminePanle/BtnBG/ChallengeBut/Text", "TID_Button_Common_0007");
  }

  std::array<Node, 3> Stars, StarTexts;
  Node yuan, Rewards;
  Node Team, AdjustmentBut;
  Node ConsumeTxt, PromptTxt;  // energy, attempts
  Node SweepFunction, ResetBut, FastBut, NFastBut, ChallengeBut;
};
