#pragma once
#include "Common/Records/OwnDownCardData.h"
#include "UIScripts/Screen.h"

// A screen about one of the player's heroes; the strip below it changes which.
class HeroScreen {
 public:
  virtual ~HeroScreen() = default;
  virtual int ShownHero() const = 0;
  virtual void ShowHero(int heroId) = 0;
};

// The strip of the player's heroes along the bottom.
class OwnHeroStrip {
 public:
  virtual ~OwnHeroStrip() = default;
  virtual void Refresh(int heroId) = 0;
};

// Opens the strip, or lists the heroes anew after a change, with this one marked.
inline void ShowOwnHeroes(int heroId) {
  if (const auto strip = TheUI().Shown<OwnHeroStrip>(UISessionID::OwnDownCard))
    strip->Refresh(heroId);
  else
    OpenWindow(OwnDownCardData{heroId});
}

// A screen above the hero's takes the strip out of sight, and gives it back. It stays open meanwhile.
inline void SetOwnHeroesSeen(bool seen) {
  if (const auto strip = TheUI().Shown(UISessionID::OwnDownCard)) strip->View().Root.SetActive(seen);
}
