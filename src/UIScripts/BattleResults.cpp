#include "UIScripts/BattleResults.h"

#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"

namespace {
constexpr double Tick = 0.02;
}  // namespace

std::vector<RobotDataRow> MonsterCards(const DamageReport& report) {
  std::vector<RobotDataRow> cards;
  for (const auto& [pos, row] : report) {
    if (IsOwnPlace(pos)) continue;
    const LMonsterConfig& monster = Game().GetLMonsterConfigByID(row.heroId);
    cards.push_back({row.heroId, monster.Level, monster.StarLevel, monster.QualityLevel, {}, monster.UIHead});
  }
  return cards;
}

double OwnDamage(const DamageReport& report) {
  double damage = 0;
  for (const auto& [position, row] : report)
    if (IsOwnPlace(position)) damage += row.damage;
  return damage;
}

std::vector<RobotDataRow> HeroCards(const std::vector<HeroRecordPtr>& enemies) {
  std::vector<RobotDataRow> cards;
  for (const HeroRecordPtr& hero : enemies)
    if (hero)
      cards.push_back({hero->heroId,
                       hero->level,
                       hero->starLevel,
                       hero->qualityLevel,
                       hero->fc ? std::optional(hero->fc) : std::nullopt,
                       {}});
  return cards;
}

std::vector<RobotDataRow> AllWaves(const std::vector<std::vector<HeroRecordPtr>>& waves) {
  std::vector<RobotDataRow> cards;
  for (const auto& wave : waves) std::ranges::copy(HeroCards(wave), std::back_inserter(cards));
  return cards;
}

BattleRewards SortRewards(const std::vector<ItemInfo>& items) {
  const LDataManager& data = Game();
  BattleRewards rewards;
  for (const ItemInfo& item : KnownItems(items)) {
    const int kind = data.GetItemConfigByID(item.Id).Class;
    if (kind == item_class::Gold) {
      rewards.Gold = "+" + std::to_string(item.Count);
    } else if (kind == item_class::PlayerExperience) {
      if (data.GetOwnLevel() >= data.m_DefCfg.max_role_level) continue;
      rewards.Experience = "+" + std::to_string(item.Count);
      rewards.PlayerExperience = item.Count;
    } else if (item.Id == item::HeroExperience) {
      rewards.HeroExperience = item.Count;
    } else {
      rewards.Items.push_back(item);
    }
  }
  return rewards;
}

void ExperienceBars::Show(Node bar, const Gain& gain, double emptiedAt, std::function<void()> levelled) {
  bar.SetFill(gain.Before);
  if (!gain.IsNewLevel) return Rise(bar, 0, 50, gain.Gained / 50, gain.Now);
  Rise(bar, 0, 24, (1 - gain.Before) / 24, 1);
  m_Timers.emplace_back().Once(host::Clock::Game, emptiedAt, [bar, levelled = std::move(levelled)] {
    bar.SetFill(0);
    if (levelled) levelled();
  });
  Rise(bar, 0.6, 24, gain.Now / 24, gain.Now);
}

void ExperienceBars::Rise(Node bar, double start, int ticks, double step, double target) {
  m_Timers.emplace_back().Repeat(host::Clock::Game, start, Tick, ticks, [bar, step, target] {
    if (bar.Fill() < target) bar.SetFill(bar.Fill() + step);
  });
}

ExperienceBars::Gain PlayerGain(int levelBefore, int expBefore, int64_t gained) {
  const LDataManager& data = Game();
  const PlayerRecord& player = data.GetOwnData().player;
  if (player.level >= data.m_DefCfg.max_role_level) return {1, 1, 0, false};
  const auto share = [&](int level, double exp) {
    const int need = data.GetLUpgradeConfig(level).Need;
    return need == 0 ? 1 : exp / need;
  };
  const bool isNewLevel = player.level != levelBefore;
  return {share(isNewLevel ? player.level - 1 : player.level, expBefore), share(player.level, player.exp),
          share(player.level, static_cast<double>(gained)), isNewLevel};
}
