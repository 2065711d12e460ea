#pragma once
#include "Excels/Rows.h"
#include "Host/Node.h"

// The place of one drawn hero: his card in the light of his rarity, the badge of a new hero, and the panel that tells
// what a double was turned into.
class DrawnCard {
 public:
  DrawnCard() = default;
  explicit DrawnCard(host::Node slot);

  void Clear();  // nothing shows, and nothing takes a press
  void SetHero(const LHeroConfig& hero);
  void SetChips(const LItemConfig& item, int count);
  void Show();  // the hero, if one was set

  host::Node Button, Owned, Badge;

 private:
  host::Node m_Card, m_Halo;
  int m_Aptitude = 0;  // 0: no hero
};

// Tints every node "Rarity" below that one: blue for R (aptitude 1), violet for SR, gold for SSR.
void ShineFor(int aptitude, host::Node lights);
