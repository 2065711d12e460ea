#pragma once
#include <string>

#include "Excels/ActivityTables.h"
#include "Excels/Table.h"
#include "Host/Errors.h"

// When balloons come: the game plays by it, and the server works out from it what a game can bring.
namespace formula {

constexpr double FirstBalloons = 1, BalloonPeriod = 1.5;  // seconds

inline int BalloonSpawnsIn(int gameSeconds) { return static_cast<int>(gameSeconds / BalloonPeriod); }

// The band of that second of a game.
inline const LActivityBalloonStartRuleConfig& BalloonBand(int second) {
  for (const auto& band : LoadTable<LActivityBalloonStartRuleConfig>())
    if (band.GameTime.Holds(second)) return band;
  throw host::GameError("no balloons for second " + std::to_string(second));
}

}  // namespace formula
