#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Battle/BattleEnums.h"
#include "EventSystem/BattleEvents.h"

struct LBulletConfig;

// ---- What a bullet asks the battle ----

// Who is hit: a target formula with its parameter, a count or an attribute.
struct SkillTargetArgs {
  int shotType = 0;
  int shotParam = 0;
  int pos = 0;      // of the attacker
  int lastPos = 0;  // of the last enemy that hit it
  int bulletHurtType = 0;
};

// The attacker's numbers at the moment at which a bullet counts.
struct AttackerSnapshot {
  int m_PosID = 0;
  const LBulletConfig* bulletCfg = nullptr;
  int skillLV = 1;
  int m_LV = 1;
  double HurtProbability = 0;
  double PA = 0;
  double MA = 0;
  double Restore = 0;
  double CRI = 0;
  double CRIAddition = 0;  // percentage points
  double CritHurt = 0;
  int bulletHurtType = 0;
  double IgnorePD = 0;
  double IgnoreMD = 0;
  double Treatment = 0;
  int skillProperty = 0;  // element
};

struct TargetSnapshot {
  int posID = 0;
  int m_LV = 1;
  double ARM = 0;
  double MR = 0;
  double AvoidHurtProbability = 0;
  double AntiCRI = 0;
  double AntiCRIAddition = 0;  // percentage points
  double Treatment = 0;
  double Restore = 0;
};

// One side of a hit roll.
struct HitSnapshot {
  int m_PosID = 0;
  int m_LV = 1;
  double Value = 0;     // the attacker's hit or the target's dodge
  double Addition = 0;  // percentage points
};

struct SkillDamage {
  double damage = 0;  // below 0 heals
  bool isCrit = false;
};

struct HurtEntry {
  double delayTime = 0;  // seconds
  double damage = 0;     // below 0 heals
  bool isCrit = false;
};

// What one bullet does to one target.
struct TargetHurts {
  int posID = 0;
  std::vector<HurtEntry> hurts;
  bool hit = false;
};

// ---- What a battle hands over at its end ----

// An own hero counts over all waves, an enemy in the last one.
struct DamageStatistics {
  int heroId = 0;
  double damage = 0;     // dealt
  double addHealth = 0;  // healing done
  int PosID = 0;
};

struct HeroHPEnergy {
  int heroId = 0;
  double currentHp = 0;
  double currentEnergy = 0;
};
struct HPEnergyInfo {
  std::vector<HeroHPEnergy> OwnInfo;
  std::vector<HeroHPEnergy> EnemyInfo;
};

struct BattleResultData {
  Enum_Result_Type isWin = Enum_Result_Type::Failure;
  std::map<int, DamageStatistics> damageReport;        // by position
  std::vector<std::vector<HeroRecordPtr>> enemyHeros;  // server-sent enemies, a list for each wave
  std::string reportSteps;                             // empty unless the mode records
  int oldStar = 0;                                     // campaign: stars before, and of this battle
  int star = 0;
  HPEnergyInfo hpEnergyInfo;  // tower and snatch: what is left of everybody
  int durationTime = 0;       // and the seconds of the fight
};
using BattleResultCallback = std::function<void(const BattleResultData&)>;
