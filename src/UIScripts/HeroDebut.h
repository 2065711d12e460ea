#pragma once
#include <functional>
#include <optional>

#include "Common/UISessionID.h"
#include "Excels/GuideTables.h"

// HeroDebut: a story presents a hero.
struct HeroDebutData {
  static constexpr auto Id = UISessionID::HeroDebut;
  std::optional<StoryCommand> Command;  // names, origin, title, description, body and voice
  std::function<void()> theCallBack;    // after the player closed it
};
