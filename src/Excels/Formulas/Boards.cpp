/*
 * Prices accepting and speeding up instructions from the constants table, and builds up a timed
 * instruction's odds: ErrandOdds::Add weighs a hero with MeetsCondition and ErrandShare, then
 * Count books each share under win or treasure.
 */
#include "Excels/Formulas/Boards.h"

#include <algorithm>

#include "Excels/HeroTables.h"
#include "Excels/RowOf.h"

int64_t AcceptCost(int acceptedToday) {
  const auto& brackets = tables::Constants().ZCleanerReceiveCost;
  for (const CountCost& bracket : brackets)
    if (bracket.LowerLimit <= acceptedToday && acceptedToday <= bracket.UpperLimit) return bracket.Cost;
  return brackets.empty() ? 0 : brackets.back().Cost;
}

int SpeedUpCost(int64_t secondsLeft) {
  // The quotient is cut and 1 added, so even 0 seconds left cost one item.
  return static_cast<int>(secondsLeft / (60 * tables::Constants().ZCleanerBattleEventSpeedUp)) + 1;
}

bool MeetsCondition(int heroId, const EventCondition& condition) {
  // The calls of front() below need an entry.
  if (condition.Param.empty()) return false;
  const LHeroConfig& hero = tables::RowOf<LHeroConfig>(heroId);
  switch (condition.Type) {
    case wish::Sex:
      return hero.Sex == condition.Param.front();
    case wish::Category:
      return hero.category == condition.Param.front();
    case wish::Hero:
      return std::ranges::count(condition.Param, heroId) > 0;
    default:
      return false;
  }
}

double ErrandShare(const LZCleanerEventConfig& errand, int power, double factor) {
  // A power of 500 where 1000 is asked gives 0.1; max avoids dividing by 0.
  return static_cast<double>(power) / std::max(1, errand.EventFightingPower) * 0.2 * factor;
}

ErrandOdds::Share ErrandOdds::Add(int heroId, int power) {
  if (m_Errand.ExtraCondition.empty()) return Count(ErrandShare(m_Errand, power, 1));
  Share last;
  for (const EventCondition& condition : m_Errand.ExtraCondition)
    last = Count(ErrandShare(m_Errand, power, MeetsCondition(heroId, condition) ? condition.AddPro : 1));
  return last;
}

ErrandOdds::Share ErrandOdds::Count(double size) {
  // Judged before adding, so no share is split: at 0.9, a share of 0.3 makes the win 1.2, and the
  // next one goes to the treasure.
  const bool isTreasure = m_Win >= 1;
  (isTreasure ? m_Treasure : m_Win) += size;
  return {size, isTreasure};
}
