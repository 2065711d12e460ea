#pragma once
#include "Data/HeroRecord.h"
#include "Manager/UISession.h"

// One gem in detail, for all three pop-ups that show one. Attributes, buttons and badge are hidden at first.
class GemCardPlane : public UIView {
 public:
  void Start() override;
  void Show(const GemstoneRecord& gem, int wornOfItsSet = 0);
  void ShowAttributes(const GemstoneRecord& gem);
  void ShowLock(bool locked) const;

  Node Frame, ProLine, AddPro, EqType, LockBtn, Buttons, EquipBtn, ChangeBtn, DownBtn, UpgradeBtn;
};
