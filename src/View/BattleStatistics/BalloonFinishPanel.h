#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// The result of a balloon game.
class BalloonFinishPanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Title", "TID_UI_BalloonFinish_0000");
    Label("Frame/Emblem/Ribbon/Text", "TID_UI_BalloonFinish_0000");
    for (size_t i = 0; i < Points.size(); ++i) Points[i] = Find("Frame/Point" + std::to_string(i + 1));
    Label("Frame/TotalText", "TID_UI_BalloonFinish_0003");
    Total = Find("Frame/Total");
    TopInfo = Label("Frame/TopInfo/Text", "TID_UI_BalloonFinish_0001").Parent();
    ScoreInfo = Label("Frame/ScoreInfo/Text", "TID_UI_BalloonFinish_0002").Parent();
    DetermineBut = Button("Frame/DetermineBut", "TID_Button_Common_0001");
  }

  std::array<Node, 5> Points;  // by kind; each has "Num" and "Value"
  Node TopInfo, ScoreInfo;     // each has "Value" and "UpText"
  Node Total, DetermineBut;
};
