#pragma once
#include "Controller/CardUpgrade/HeroPage.h"

// Who the hero is: his card, his main numbers beside it, and the profile.
class SummaryPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void SetRole();
  void SetAttribute();
  void SetIndex();
};
