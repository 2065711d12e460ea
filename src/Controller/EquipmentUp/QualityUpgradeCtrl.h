#pragma once
#include "Controller/EquipmentUp/EquipmentSheet.h"

// The next quality of a piece at its last level. What that costs is told by the two kinds below.
class QualityUpgradeCtrl : public EquipmentSheet {
 public:
  using EquipmentSheet::EquipmentSheet;

 protected:
  bool MayRise(const Piece& piece);  // by its hero; else it refuses
  void Raise(const Piece& piece);

 private:
  host::Timer m_Report;  // to the tutorial, also when the screen has closed
};

// Weapon and garments pay with gold and materials.
class EQualityUpgradeCtrl : public QualityUpgradeCtrl {
 public:
  using QualityUpgradeCtrl::QualityUpgradeCtrl;
  void Start(const Piece& piece);

 private:
  void SetMaterial(Node place, const ItemCost* cost);
  void Press(const Piece& piece);
};

// Accessories pay with gold and coins.
class AQualityUpgradeCtrl : public QualityUpgradeCtrl {
 public:
  using QualityUpgradeCtrl::QualityUpgradeCtrl;
  void Start(const Piece& piece);

 private:
  void Press(const Piece& piece);
};
