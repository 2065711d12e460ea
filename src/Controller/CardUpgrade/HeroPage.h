#pragma once
#include "Data/CardProperty.h"
#include "View/CardUpgrade/CardUpgradePanel.h"

class CardUpgradeCtrl;

// One part of the hero screen. It lives as long as the screen's controller, and draws into each of its views.
class HeroPage {
 public:
  explicit HeroPage(CardUpgradeCtrl& screen);
  HeroPage(const HeroPage&) = delete;

 protected:
  const HeroData& Hero() const;  // the one that is shown

  CardUpgradeCtrl& m_Screen;
  CardUpgradePanel& m_View;
};
