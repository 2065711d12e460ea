#pragma once
#include "Manager/UISession.h"

// The finds of a hunt, and a row for each area that it passed.
class FindFinishPanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_FindFinish_0001");
    Label("Rewards/Text", "TID_UI_FindFinish_0002");
    Rewards = Find("Rewards/GameObject").Content();
    InfoPre = Find("Areas/Content/InfoPre");
    DetermineBut = Button("DetermineBut", "TID_Button_Common_0001");
  }
  Node Rewards, InfoPre, DetermineBut;
};
