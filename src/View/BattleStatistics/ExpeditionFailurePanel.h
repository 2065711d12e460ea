#pragma once
#include "View/BattleStatistics/BattleEndView.h"

// The housekeeper consoles and advises.
class ExpeditionFailurePanel : public BattleEndView {
 public:
  void Start() override {
    Label("Banner/Lose", "TID_UI_ExpeditionFailure_0001");
    Label("Text", "TID_UI_Battle_0020");
    Housekeeper = Find("Housekeeper");
    ReportBut = Button("ReportBut", "TID_Button_Battle_0007");
    ManageBut = Advice("ManageBut", "0021");
    ForgeBut = Advice("ForgeBut", "0022");
    HeroBut = Advice("HeroBut", "0023");
    RetureBut = Button("RetureBut", "TID_Button_Common_0004");
  }
  Node Housekeeper, ReportBut, ManageBut, ForgeBut, HeroBut, RetureBut;
};
