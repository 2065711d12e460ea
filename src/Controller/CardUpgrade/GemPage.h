#pragma once
#include "Controller/CardUpgrade/HeroPage.h"
#include "UIScripts/GemBoard.h"

// The gems that the hero wears, and the way to the screens that change them.
class GemPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void SetGem();
  void ChangeBaoShiButtonBG(int shape) { m_Slots.Mark(shape); }
  void ChangeShuXingPlane() { m_Pages.Flip(); }

 private:
  void OpenSlot(int shape);

  GemSlots m_Slots;
  GemPages m_Pages;
};
