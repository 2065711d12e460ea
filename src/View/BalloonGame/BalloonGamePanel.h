#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// The field of the balloon game with its two faces: the lobby, and the counters of a game.
class BalloonGamePanel : public UIView {
 public:
  // Where balloons start, and the zone at the top in which they get away.
  struct Lane {
    Node StartingPoint, RemoveObjects;
  };

  void Start() override {
    for (size_t i = 0; i < Lanes.size(); ++i) {
      const std::string number = std::to_string(i + 1);
      Lanes[i] = {Find("Field/StartingPoint" + number), Find("Field/RemoveObjects/Zone" + number)};
    }
    GameUI = Find("GameUI");
    Time_Animator = Find("GameUI/Time");
    Time = Find("GameUI/Time/Text");
    Score = Find("GameUI/Score/Text");
    Life = Find("GameUI/Life/Text");

    UI = Find("UI");
    Label("UI/Frame/Title", "TID_UI_BalloonGame_0001");
    Label("UI/Frame/TopsWell/Text", "TID_UI_BalloonGame_0002");
    Label("UI/Frame/MaxWell/Text", "TID_UI_BalloonGame_0004");
    Label("UI/Des", "TID_UI_BalloonStageReward_0011");
    Score_Tops = Find("UI/Score_Tops");
    Score_Max = Find("UI/Score_Max");
    RuleBut = Button("UI/RuleBut", "TID_Button_BalloonGame_0001");
    TopBut = Button("UI/TopBut", "TID_Button_BalloonGame_0002");
    AwardBut = Button("UI/AwardBut", "TID_Button_BalloonGame_0003");
    AwardBut_Prompt = Find("UI/AwardBut/Prompt");
    FightBut = Button("UI/FightBut", "TID_Button_BalloonGame_0004");
    LeaveBut = Button("UI/LeaveBut", "TID_Button_Common_0019");
  }

  std::array<Lane, 6> Lanes;
  Node GameUI, Time, Time_Animator, Score, Life;
  Node UI, Score_Tops, Score_Max, RuleBut, TopBut, AwardBut, AwardBut_Prompt, FightBut, LeaveBut;
};
