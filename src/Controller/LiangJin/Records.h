#pragma once
#include <string>
#include <vector>

#include "Common/UISessionID.h"

// LiangJin: the draw.
struct LiangJinData {
  static constexpr auto Id = UISessionID::LiangJin;
  int Index = 0;  // draw type 1 to 3; 0: the one that was chosen last
};

// LiangJinYiLan: the heroes that a draw can bring.
struct LiangJinYiLanData {
  static constexpr auto Id = UISessionID::LiangJinYiLan;
  int DrawType = 1;
  std::vector<int> HeroIdList = {};  // those of the limited pool
  std::string DownTime = {};         // what is left of its time, as shown
};
