/*
 * Start only finds nodes and writes no text, so icon, name and description all come from outside.
 */
#pragma once
#include "Manager/UISession.h"

class GemSetInfoPlane : public UIView {
 public:
  void Start() override {
    BgBut = Find("BgBut");
    Frame = Find("Frame");
    Icon = Find("Frame/Head/Icon");
    Name = Find("Frame/Head/Name");
    DropInfoDes = Find("Frame/DropInfoDes");
  }
  Node BgBut, Frame, Icon, Name, DropInfoDes;
};
