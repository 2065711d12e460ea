/*
 * Serves as the base of the screens before a battle. A derived panel calls this Start first and
 * then adds or changes nodes: EventLevelInformationPanel hides ResetBut, which has to be bound by
 * then.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

// What the screens before a battle show alike: star conditions, possible rewards, the team, the cost and the buttons.
class LevelPanel : public UIView {
 public:
  void Start() override {
    Label("Evaluate/Text", "TID_UI_Level_0013");
    yuan = Find("Evaluate/yuan/yuan");
    // Picture and text of one condition share an index: Stars[1] is "Evaluate/Star2/Star/Star" and
    // StarTexts[1] is "Evaluate/Star2/Text".
    for (int i = 0; i < 3; ++i) {
      const std::string path = "Evaluate/Star" + std::to_string(i + 1);
      Stars[i] = Find(path + "/Star/Star");
      StarTexts[i] = Find(path + "/Text");
    }
    Label("Rewards/Text", "TID_UI_Level_0014");
    Rewards = Find("Rewards/GameObject/GameObject");

    Label("Team/Name", "TID_UI_Level_0015");
    Team = Find("Team");
    AdjustmentBut = Button("Team/AdjustmentBut", "TID_Button_Common_0015");

    Label("DeterminePanle/Consume/Title/Text", "TID_UI_Level_0002");
    ConsumeTxt = Find("DeterminePanle/Value/ConsumeTxt");
    PromptTxt = Find("DeterminePanle/Value/PromptTxt");
    // Holds ResetBut, FastBut and NFastBut, so hiding it removes all three and leaves
    // ChallengeBut.
    SweepFunction = Find("DeterminePanle/BtnBG/SweepFunction");
    ResetBut = Button("DeterminePanle/BtnBG/SweepFunction/ResetBut", "TID_Button_Common_0014");
    FastBut = Button("DeterminePanle/BtnBG/SweepFunction/FastBut", "TID_Button_Level_0021");
    // Found below SweepFunction, which must be set by now; it gets no caption here.
    NFastBut = SweepFunction.Find("NFastBut");
    ChallengeBut = Button("DeterminePanle/BtnBG/ChallengeBut", "TID_Button_Common_0007");
  }

  std::array<Node, 3> Stars, StarTexts;
  Node yuan, Rewards;
  Node Team, AdjustmentBut;
  Node ConsumeTxt, PromptTxt;  // energy, attempts
  Node SweepFunction, ResetBut, FastBut, NFastBut, ChallengeBut;
};
