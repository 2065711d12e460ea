#pragma once
#include "Controller/Gem/GemScreen.h"
#include "View/Gem/GemCardPlane.h"

// What the two detail pop-ups have alike: the gem's card, its lock, and the way to its upgrade.
class GemDetail : public GemScreen {
 public:
  using GemScreen::GemScreen;
  UIView& View() override { return m_View; }

 protected:
  // With `lightsSet` the effects that the hero has of its set stand out.
  void Show(const ChosenGem& chosen, bool lightsSet);
  void OfferUpgrade();
  void Offer(Node button, std::function<void()> action);

  GemCardPlane m_View;
  ChosenGem m_Chosen;

 private:
  void DrawCard(bool lightsSet);
  void ToggleLock();
};
