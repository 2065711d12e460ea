/*
 * Binds the window for a new VIP level, with the old and new level and the gifts; the two texts
 * without a level in them are set at once.
 */
#pragma once
#include "Manager/UISession.h"

class VipUpgradePlane : public UIView {
 public:
  void Start() override {
    Exit = Find("Exit");
    Title = Find("Frame/Title");
    OldLevel = Find("Frame/Levels/Old");
    NewLevel = Find("Frame/Levels/New");
    GiftTitle = Find("Frame/Gift/Title");
    Gifts = Find("Frame/Gifts");
    Label("Frame/Gift/Text", "TID_UI_VipUpgrade_0001");
    Label("Exit/Tips", "TID_UI_Common_0003");
  }
  Node Exit, Title, OldLevel, NewLevel, GiftTitle, Gifts;
};
