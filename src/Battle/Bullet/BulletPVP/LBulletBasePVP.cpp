/*
 * Plans a bullet's hits ahead instead of landing them: the targets and hurts come from LBulletAim,
 * misses are dropped, and the attacker receives each remaining part with its moment, length and
 * damage.
 */
#include "Battle/Bullet/BulletPVP/LBulletBasePVP.h"

#include <algorithm>

#include "Battle/Hero/LHeroPVP.h"
#include "Excels/SkillTables.h"

LBulletBasePVP::LBulletBasePVP(LBattleBase& battle, LHeroPVP& attacker, const LBulletConfig& cfg, int level,
                               int targetFormula, const std::vector<int>& targetFormulaArgs, int hurtType)
    : LBulletAim(battle, attacker, cfg,
                 {.level = level,
                  .targetFormula = targetFormula,
                  .targetFormulaArgs = targetFormulaArgs,
                  .hurtType = hurtType}),
      m_Attacker(attacker) {}

void LBulletBasePVP::Start(double time) {
  GetTargets();
  for (const TargetHurts& target : CountDamage())
    if (target.hit) PlanDamagePVP(time, target);
}

void LBulletBasePVP::PlanDamagePVP(double time, const TargetHurts& target) {
  for (size_t i = 0; i < target.hurts.size(); ++i) {
    const HurtEntry& part = target.hurts[i];
    // A part lasts until the next one begins, the last until HoldonTime: delays 0.2 and 0.5 with
    // HoldonTime 1 give lengths 0.3 and 0.5. Delays out of order give 0, not a negative length.
    const double until = i + 1 < target.hurts.size() ? target.hurts[i + 1].delayTime : m_BulletCfg.HoldonTime;
    m_Attacker.PlanBulletHurt(time + part.delayTime, std::max(0.0, until - part.delayTime),
                              {target.posID, part.damage, part.isCrit, m_HurtType});
  }
}
