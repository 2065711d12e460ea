#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// The five places, the player's heroes and his saved teams.
class PvEOptionsPanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Name", "TID_UI_Level_0015");
    Label("FC/Text", "TID_UI_Team_0010");
    FC = Find("FC/FC");
    for (int i = 0; i < 5; ++i) {
      const std::string place = "NewCorps/Hero" + std::to_string(i + 1);
      Places[i] = Find(place);
      Label(place + "/Text", "TID_Button_Team_0002");
    }
    const char* tabs[][2] = {{"WholeBut", "TID_Button_Common_0200"},
                             {"TenacityBut", "TID_Button_Common_0201"},
                             {"SlaughterBut", "TID_Button_Common_0202"},
                             {"MagicBut", "TID_Button_Common_0203"},
                             {"CorpsBut", "TID_Button_Common_0100"}};
    for (int i = 0; i < 5; ++i) {
      Tabs[i] = Find(tabs[i][0]);
      Label(std::string(tabs[i][0]) + "/Text", tabs[i][1]);
    }
    Label("Tips/Text", "TID_UI_Common_0007");
    PresetsTip = Label("Tips/Presets", "TID_UI_Team_0015");
    AllHero = Find("AllHero");
    All = Find("AllHero/All");
    All.Child(0).SetName("9@0");
    Corps = Find("Corps");
    CorpList = Find("Corps/List");
    NoCorps = Label("Corps/List/None", "TID_UI_Team_0013");
    CancelBut = Button("CancelBut", "TID_Button_Common_0002");
    DetermineBut = Button("DetermineBut", "TID_Button_Common_0001");
  }
  Node FC, AllHero, All, Corps, CorpList, NoCorps, PresetsTip, CancelBut, DetermineBut;
  std::array<Node, 5> Places;
  std::array<Node, 5> Tabs;  // all heroes, the three categories, the saved teams
};
