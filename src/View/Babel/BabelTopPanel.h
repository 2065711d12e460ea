#pragma once
#include "Manager/UISession.h"

class BabelTopPanel : public UIView {
 public:
  void Start() override {
    BGBut = Button("BGBut", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_Babel_Record");
    Head = Find("Frame/Holder/Head/Icon");
    Name = Find("Frame/Holder/Name");
    Label("Frame/Holder/Area/Title", "TID_UI_Babel_Area");
    Server = Find("Frame/Holder/Area/Server");
    Label("Frame/Holder/TimeTitle", "TID_UI_BabelBattleStatistics_0003");
    Time = Find("Frame/Holder/Time");
    Heroes = Find("Frame/Holder/Heroes");
    Label("Frame/Holder/Power/Title", "TID_UI_Card_0007");
    FC = Find("Frame/Holder/Power/FC");
    Des = Find("Frame/Own/Des");
    Label("Frame/Own/TimeTitle", "TID_UI_Babel_OwnTime");
    OwnTime = Find("Frame/Own/Time");
  }
  Node BGBut, Head, Name, Server, Time, Heroes, FC, Des, OwnTime;
};
