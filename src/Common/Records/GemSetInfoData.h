#pragma once
#include "Common/UISessionID.h"

// GemSetInfo: what a set of gems does, while its entry is held.
struct GemSetInfoData {
  static constexpr auto Id = UISessionID::GemSetInfo;
  int id = 0;     // of the set
  int Index = 0;  // how many of its gems the hero wears
};
