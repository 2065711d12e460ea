#pragma once
#include "Controller/CardUpgrade/HeroPage.h"

// The emblem that the hero wears, and the way to the screens that change it. Its tab lets nobody in yet.
class EmblemPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void CreateTattooInfo();
};
