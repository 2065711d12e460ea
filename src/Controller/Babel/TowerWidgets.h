#pragma once
#include <string>

#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "UIScripts/Screen.h"

// What the tower's screens show alike.

inline std::string ClearTimeText(int seconds) {  // 0:2'5''000
  const Duration time = DayToClock(seconds);
  return std::to_string(time.hours) + ":" + std::to_string(time.minutes) + "'" + std::to_string(time.seconds) + "''000";
}

// Fills a "SquareCard" with a guard or another player's hero, and gives its press area, switched on.
template <typename Hero>
Node ShowStranger(Node card, Node parent, const Hero& hero) {
  const Node button = GetMgr(mgr_name::PrefabManager)
                          .SetSquareCard(card, parent, Game().GetHeroConfigJudgmentWakeByID(hero.heroid()).UIHead,
                                         hero.level(), hero.fc(), hero.starlevel(), hero.qualitylevel())
                          .Button;
  button.SetActive(true);
  return button;
}
