#pragma once
#include <map>
#include <optional>
#include <vector>

#include "Data/CardProperty.h"
#include "Excels/Rows.h"

// Works out what heroes and monsters fight with. The stats of a hero record are the server's and stay as they are.
class CardProperties {
 public:
  struct WaveCount {
    bool any;  // the wave has monsters
    int bosses, brothers;
  };

  CardProperty GetHeroProperty(int hero) const;  // an owned one
  CardProperty GetHeroProperty(const HeroRecord& record) const;
  CardProperty GetCardGeneralProperty(int hero, int star, int level) const;  // by the design alone, quality 1
  CardProperty GetMonsterProperty(int monster) const;
  CardProperty GetMonsterProperty(const LMonsterConfig& row) const;

  double ComputationalEffectiveness(int hero, int star, int level, int quality) const;  // fighting power
  double EquipBonus(const LHeroConfig& hero, int attributeType) const;

  int64_t GetCardBaseHP(const LHeroConfig& hero, int star, int level) const;
  int64_t GetCardBaseRestoreHp(const LHeroConfig& hero, int star, int level) const;
  int64_t GetCardBaseAtk(const LHeroConfig& hero, int star, int level) const;
  int64_t GetCardBaseMAtk(const LHeroConfig& hero, int star, int level) const;
  int64_t GetCardBaseDef(const LHeroConfig& hero, int star, int level) const;
  int64_t GetCardBaseMDef(const LHeroConfig& hero, int star, int level) const;

  WaveCount GetBattleBossAndBrotherCount(const std::vector<int>& wave) const;
  std::optional<WaveCount> GetBattleBossAndBrotherCountByOrder(const LLevelConfig& level, int wave) const;

  // The heroes of the demo battle by place.
  std::map<int, LGuideHeroConfig> GetGuideHeroOwnConfig() const;
  std::map<int, LGuideHeroConfig> GetGuideHeroEnemyConfig() const;
};
