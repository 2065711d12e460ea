#pragma once
#include <functional>

#include "Common/UISessionID.h"

// HeroInfoShow: presents a hero that the player meets for the first time.
struct HeroInfoShowData {
  static constexpr auto Id = UISessionID::HeroInfoShow;
  int HeroId = 0;
  std::function<void()> theCallBack;  // when the player closes it
  bool theGetWay = false;             // tells where the hero is found
  bool theEffect = false;             // arrives with light
};
