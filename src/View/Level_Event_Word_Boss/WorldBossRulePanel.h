#pragma once
#include <string>

#include "UIScripts/RulesScreen.h"

class WorldBossRulePanel : public RulesPanel {
 public:
  // What the player's place earns in one period. Without a place the note stands there instead of the info.
  struct Standing {
    Node Name, TopInfo, Num, Text, NotFight, Corp;
  };

  void Start() override {
    RulesPanel::Start();
    Label("Frame/Title", "TID_UI_WorldBossRule_0001");
    Day = FindStanding("DayRewards", "TID_UI_WorldBossRule_0002");
    Week = FindStanding("WeekRewards", "TID_UI_WorldBossRule_0003");
    Label("Frame/Scroll View/Content/Rules", "TID_UI_WorldBossRule_0004");
    Arena = Content.Find("Arena");
    PromptText = Content.Find("PromptText");
  }

  Standing Day, Week;
  Node Arena, PromptText;  // the rules; the form of a section's title

 private:
  Standing FindStanding(const std::string& name, std::string_view title) const {
    const std::string path = "Frame/Scroll View/Content/" + name;
    return {Label(path + "/Name", title),
            Find(path + "/TopInfo"),
            Find(path + "/TopInfo/Num"),
            Find(path + "/TopInfo/Text"),
            Label(path + "/NotFight", "TID_UI_Common_0605"),
            Find(path + "/Corp")};
  }
};
