#pragma once
#include "Controller/EquipmentUp/AquipmentUpgradeCtrl.h"
#include "Controller/EquipmentUp/EquipmentUpgradeCtrl.h"
#include "Controller/EquipmentUp/QualityUpgradeCtrl.h"

// The hero's six pieces, and the gauge that leads to his next quality. The selected piece goes to the sheet that can
// raise it now.
class EquipmentPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void SetEquipment1();
  void Select(int type);
  int Selected() const { return m_Selected; }
  void SetEquipmentDataPlane();
  void SetMaterials(const MaterialList& chosen) { AUp.SetMaterials(chosen); }

 private:
  void SetSlot(int type, const EquipRecord& piece, bool canRaise);
  void SetGauge(int above);
  void Press(int type);

  int m_Selected = slot::Weapon;
  EquipmentUpgradeCtrl EUp{m_Screen};
  EQualityUpgradeCtrl EQUp{m_Screen};
  AquipmentUpgradeCtrl AUp{m_Screen};
  AQualityUpgradeCtrl AQUp{m_Screen};
};
