/*
 * Adds the level's name, description, picture and way back to the shared screen, whose nodes
 * LevelPanel::Start has to bind first.
 */
#pragma once
#include "View/Level/LevelPanel.h"

// A main or elite level before the battle.
class LevelInformationPanel : public LevelPanel {
 public:
  void Start() override {
    LevelPanel::Start();
    Name = Find("TopPanle/Name/Text");
    Introduce = Find("TopPanle/imgDes/Text");
    Image = Find("TopPanle/Scenery/Window/Image");
    LeaveBut = Button("TopPanle/LeaveBut", "TID_Button_Common_0004");
  }
  Node Name, Introduce, Image, LeaveBut;
};
