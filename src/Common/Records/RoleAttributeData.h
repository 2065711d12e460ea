#pragma once
#include <functional>

#include "Common/UISessionID.h"

// RoleAttribute: a hero's numbers and skills.
struct RoleAttributeData {
  static constexpr auto Id = UISessionID::RoleAttribute;
  int HeroId = 0;
  std::function<void()> theCallBack;  // when the player closes it
};
