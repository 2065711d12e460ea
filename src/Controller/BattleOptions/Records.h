#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <set>

#include "Common/UISessionID.h"

// PvEOptions: the player picks the team for a battle.
struct PvEOptionsData {
  static constexpr auto Id = UISessionID::PvEOptions;
  int LevelId = 0;               // decides which heroes are admitted; 0: all
  int LevelType = 0;             // whose last team is there from the start; 0: none
  std::set<int64_t> DeadHeroes;  // server ids, of the tower
  std::function<void(const std::array<int, 5>& heroes)> theCallBackDetermine;  // config ids by place, 0 = empty
  std::function<void()> theCallBackCancel;
};
