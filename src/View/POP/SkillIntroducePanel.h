/*
 * Binds a skill tip, whose name and description share one movable Content.
 */
#pragma once
#include "Manager/UISession.h"

class SkillIntroducePanel : public UIView {
 public:
  void Start() override {
    Content = Find("Content");
    Name = Find("Content/Name");
    Des = Find("Content/Des");
  }
  Node Content, Name, Des;
};
