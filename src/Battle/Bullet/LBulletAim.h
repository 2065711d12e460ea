#pragma once
#include <vector>

#include "Battle/BattleRecords.h"

class LBattleBase;
class LHeroBattleBase;

// How the skill or the shield behind a bullet wants it.
struct BulletOrder {
  int level = 1;
  int targetFormula = 0;
  const std::vector<int>& targetFormulaArgs;  // not kept
  int hurtType = 0;
  int skillProperty = 0;  // element
};

// What every bullet does first, live or offline: it chooses its targets and counts what each of them takes.
class LBulletAim {
 public:
  LBulletAim(LBattleBase& battle, const LHeroBattleBase& attacker, const LBulletConfig& cfg, const BulletOrder& order);
  LBulletAim(const LBulletAim&) = delete;

 protected:
  void GetTargets();
  std::vector<TargetHurts> CountDamage() const;  // for each target on whose place a hero stands

  LBattleBase& m_Battle;
  const LBulletConfig& m_BulletCfg;
  const int m_BulletLevel;
  const int m_HurtType;
  std::vector<int> m_Targets;

 private:
  const LHeroBattleBase& m_Shooter;
  const int m_TargetFormula;
  const int m_TargetFormulaArg;
  const int m_SkillProperty;  // element
};
