#pragma once
#include "Controller/EquipmentUp/EquipmentSheet.h"

// The next quality of a piece at its last level. What that costs is told by the two kinds below.
class QualityUpgradeCtrl : public EquipmentSheet {
 public:
  using EquipmentSheet::EquipmentSheet;

 protected:
  void Bind(Node button, const Piece& piece);
  void Raise(const Piece& piece);

 private:
  virtual void Press(const Piece& piece) = 0;  // pays, when nothing else is in the way
  std::string WhatForbids(const Piece& piece) const;

  host::Timer m_Report;  // to the tutorial, also when the screen has closed
};

// Weapon and garments pay with gold and materials.
class EQualityUpgradeCtrl : public QualityUpgradeCtrl {
 public:
  using QualityUpgradeCtrl::QualityUpgradeCtrl;
  void Start(const Piece& piece);

 private:
  void SetMaterial(Node place, const ItemCost* cost);
  void Press(const Piece& piece) override;
};

// Accessories pay with gold and coins.
class AQualityUpgradeCtrl : public QualityUpgradeCtrl {
 public:
  using QualityUpgradeCtrl::QualityUpgradeCtrl;
  void Start(const Piece& piece);

 private:
  void Press(const Piece& piece) override;
};
