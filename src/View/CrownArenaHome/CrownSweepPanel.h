/*
 * Offers a single and a repeated sweep in two boxes of the same layout. FindBox writes a box's
 * captions, so the panel needs to keep just the two confirm buttons.
 */
#pragma once
#include <string>

#include "Manager/UISession.h"

class CrownSweepPanel : public UIView {
 public:
  void Start() override {
    OnceBut = FindBox("Frame/Once", "TID_UI_CrownSweep_Once");
    RepeatedBut = FindBox("Frame/Repeated", "TID_UI_CrownSweep_Repeated");
  }

  Node OnceBut, RepeatedBut;

 private:
  // Gives its confirm button.
  Node FindBox(const std::string& path, std::string_view title) const {
    Label(path + "/Title", title);
    Label(path + "/List/Each/Text", "TID_UI_CrownSweep_Each");
    Label(path + "/List/Total/Text", "TID_UI_CrownSweep_Total");
    // For Frame/Once this is Frame/Once/DetermineBut, which Start stores in OnceBut.
    return Button(path + "/DetermineBut", "TID_Button_Common_0001");
  }
};
