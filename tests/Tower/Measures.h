#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

#include "Excels/Table.h"
#include "Kit/Battle.h"
#include "server/Rules/Robots.h"
#include "server/Rules/TowerGuards.h"

// Five usual heroes of that level climb with their wounds, until all are dead or a floor is not won in some fights.
// Gives the highest floor that they cleared.
inline int Climb(const std::vector<int>& heroes, int level, uint64_t seed) {
  constexpr int MostFights = 3;
  const auto enter = [](std::vector<tutorial::Hero>& side, std::vector<HeroHPEnergy>& carried) {
    std::erase_if(side, [](const tutorial::Hero& hero) { return hero.has_currenthp() && hero.currenthp() == 0; });
    for (const tutorial::Hero& hero : side)
      if (hero.has_currenthp()) carried.push_back({hero.heroid(), 1.0 * hero.currenthp(), 1.0 * hero.currentenergy()});
  };
  const auto leave = [](std::vector<tutorial::Hero>& side, const std::vector<HeroHPEnergy>& carried) {
    for (const HeroHPEnergy& left : carried) {
      tutorial::Hero& hero = *std::ranges::find(side, left.heroId, &tutorial::Hero::heroid);
      hero.set_currenthp(std::min(hero.hp(), static_cast<int>(left.currentHp)));
      hero.set_currentenergy(static_cast<int>(left.currentEnergy));
    }
  };

  kit::BattleSetup fight{.levelType = static_cast<int>(LevelType::BetweenBlack), .player = {.automatic = true}};
  for (const int id : heroes) fight.own.push_back(practice::UsualHero(id, level, id));
  const int top = Game().GetDarkSpaceConfigLenth();
  for (int floor = 1; floor <= top; ++floor) {
    fight.enemies = {practice::GuardsOf(floor)};
    for (int fights = 0; !fight.enemies[0].empty(); ++fights) {
      fight.carried.emplace();
      enter(fight.own, fight.carried->OwnInfo);
      enter(fight.enemies[0], fight.carried->EnemyInfo);
      if (fight.own.empty() || fights == MostFights) return floor - 1;
      const BattleResultData result = kit::RunBattle(seed * 1000 + floor * 10 + fights, fight).result.value();
      leave(fight.own, result.hpEnergyInfo.OwnInfo);
      leave(fight.enemies[0], result.hpEnergyInfo.EnemyInfo);
      if (result.isWin == Enum_Result_Type::Victory) break;
    }
  }
  return top;
}

inline std::vector<int> WorldBosses() {  // their levels
  std::vector<int> levels;
  for (const LLevelConfig& level : LoadTable<LLevelConfig>())
    if (level.Type == static_cast<int>(LevelType::WorldBoss)) levels.push_back(level.Id);
  return levels;
}

// The share of a world boss's health that they take in one fight.
inline double ShareOfBoss(int bossLevel, const std::vector<int>& heroes, int level, uint64_t seed) {
  kit::BattleSetup fight{.level = bossLevel, .player = {.automatic = true}};
  for (const int id : heroes) fight.own.push_back(practice::UsualHero(id, level, id));
  const BattleResultData result = kit::RunBattle(seed, fight).result.value();
  double damage = 0;
  for (const auto& [position, row] : result.damageReport) damage += IsOwnPlace(position) ? row.damage : 0;
  const int boss = std::ranges::max(Game().GetLevelConfigByID(bossLevel).Enemys1ID);
  return damage / Game().GetLMonsterConfigByID(boss).HealthMax;
}

// As the campaign is measured: the team of its middle, and that of its end.
inline const std::vector<int> EarlyTeam = {1021, 1005, 1010, 1019, 1004}, LateTeam = {1021, 1022, 1010, 1023, 1004};
