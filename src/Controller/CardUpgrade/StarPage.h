#pragma once
#include "Controller/CardUpgrade/HeroPage.h"
#include "Excels/Rows.h"

// The hero's stars: how far the next one is, what it brings, and the ways to it.
class StarPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void SetStar();

 private:
  const LStarConfig& Row() const;  // of his present star
  void SetOneStar(Node mark, int ahead);
  void SetPreview();
  void Convert();
  void Raise();
};
