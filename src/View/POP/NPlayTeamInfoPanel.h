/*
 * Binds the card of another player's team, with its texts under one Content node.
 */
#pragma once
#include "Manager/UISession.h"

class NPlayTeamInfoPanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    m_Content = Find("Content");
    Name = Find("Content/Name");
    FC = Find("Content/FC");
    Corp = Find("Content/Corp");
  }
  Node btnExit, m_Content, Name, FC, Corp;
};
