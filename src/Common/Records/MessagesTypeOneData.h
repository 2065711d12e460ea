#pragma once
#include <string>

#include "Common/UISessionID.h"

// MessagesTypeOne: its button quits the game.
struct MessagesTypeOneData {
  static constexpr auto Id = UISessionID::MessagesTypeOne;
  std::string strShow, strDothing;
};
