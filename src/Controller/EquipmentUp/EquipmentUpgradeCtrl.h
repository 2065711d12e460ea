#pragma once
#include "Controller/EquipmentUp/EquipmentSheet.h"

// Levels for gold, for weapon and garments: one, or as many as the gold buys.
class EquipmentUpgradeCtrl : public EquipmentSheet {
 public:
  using EquipmentSheet::EquipmentSheet;
  void Start(const Piece& piece);

 private:
  void RaiseOnce(const Piece& piece);
  void RaiseToTop(const Piece& piece);
  void Raised();

  bool NowShengJi_AllUp = true;  // "to the top" is asked once for each drawing of the sheet
};
