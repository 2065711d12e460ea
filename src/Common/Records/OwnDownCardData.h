#pragma once
#include "Common/UISessionID.h"

// OwnDownCard: the hero that the strip marks.
struct OwnDownCardData {
  static constexpr auto Id = UISessionID::OwnDownCard;
  int HeroId = 0;
};
