#pragma once
#include "Controller/CardUpgrade/Records.h"
#include "Controller/EquipmentUp/EquipmentSheet.h"

// Levels for an accessory, from the experience of up to six units of material.
class AquipmentUpgradeCtrl : public EquipmentSheet {
 public:
  using EquipmentSheet::EquipmentSheet;
  void Start(const Piece& piece);
  void SetMaterials(const MaterialList& chosen);  // and shows what they would do

 private:
  formula::AccessoryGain GainOf(const std::vector<int>& units) const;
  void SetOneMaterial(Node place, int itemId);
  void Fill();
  void Confirm();

  int Type = slot::AttackAccessory;
  MaterialList MaterialsList;
};
