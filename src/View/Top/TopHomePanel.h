/*
 * Writes the captions of the ranking menu; only the back button is kept as a node, so the entries
 * have to be reached by their paths.
 */
#pragma once
#include "Manager/UISession.h"

// The rankings in three groups.
class TopHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_TopHome_0001");
    Label("Heroes/Title", "TID_UI_TopHome_0003");
    Label("Modes/Title", "TID_UI_TopHome_0004");
    Label("Arenas/Title", "TID_UI_TopHome_0005");
    BackBut = Button("BackBut", "TID_UI_TopHome_0002");
    for (const char* entry : {"Heroes/HeroFcTop", "Heroes/HeroStarTop", "Modes/LevelStarTop", "Modes/WorldBossDayTop",
                              "Modes/WorldBossWeekTop", "Modes/BallonTop", "Arenas/ArenaLevelTop",
                              "Arenas/ArenaPeakTop", "Arenas/CrownTop"}) {
      const std::string path = entry;
      // The text id uses the part after the slash: Arenas/CrownTop gets TID_UI_TopHome_CrownTop. A
      // renamed widget therefore needs a renamed text id.
      Label(path + "/Text", "TID_UI_TopHome_" + path.substr(path.find('/') + 1));
    }
  }
  Node BackBut;
};
