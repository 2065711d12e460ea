/*
 * Decides whom a bullet strikes, how much each target takes and whether it is hit; landing the
 * result is left to the derived classes. GetTargets must run before CountDamage, which reads the
 * positions stored in m_Targets. CountDamage copies the attributes of both sides into snapshots,
 * has the battle compute the hurts from them, and then settles the hit for each target.
 */
#include "Battle/Bullet/LBulletAim.h"

#include <algorithm>

#include "Battle/Hero/LHeroBattleBase.h"
#include "Battle/LBattleBase.h"
#include "Excels/SkillTables.h"

// Only the first formula argument is copied, or 0 if there is none, so the caller's vector need
// not outlive this call. The battle, the attacker and the row are kept by reference and must
// outlive the bullet.
LBulletAim::LBulletAim(LBattleBase& battle, const LHeroBattleBase& attacker, const LBulletConfig& cfg,
                       const BulletOrder& order)
    : m_Battle(battle),
      m_BulletCfg(cfg),
      m_BulletLevel(order.level),
      m_HurtType(order.hurtType),
      m_Shooter(attacker),
      m_TargetFormula(order.targetFormula),
      m_TargetFormulaArg(order.targetFormulaArgs.empty() ? 0 : order.targetFormulaArgs.front()),
      m_SkillProperty(order.skillProperty) {}

void LBulletAim::GetTargets() {
  m_Targets = m_Battle.GetSkillTargetByAttacker(
      {m_TargetFormula, m_TargetFormulaArg, m_Shooter.m_PosID, m_Shooter.m_LastAttackerPos, m_HurtType});
}

std::vector<TargetHurts> LBulletAim::CountDamage() const {
  using A = Enum_AttributeType;
  std::vector<TargetSnapshot> snapshots;
  for (const int pos : m_Targets) {
    const LHeroBattleBase* hero = m_Battle.GetHeroBaseByPosID(pos);
    // An empty place gets no snapshot but stays in m_Targets, so the two lists may differ in
    // length and must not be matched by index.
    if (!hero) continue;
    snapshots.push_back({.posID = pos,
                         .m_LV = hero->m_LV,
                         .ARM = hero->GetAttribute(A::DefensePhysicalVest),
                         .MR = hero->GetAttribute(A::DefenseMagicVest),
                         .AvoidHurtProbability = hero->GetAttribute(A::AvoidHurtProbability),
                         .AntiCRI = hero->GetAttribute(A::AntiCritProbability),
                         .AntiCRIAddition = hero->GetAttributeAddition(A::AntiCritFromBuff).Percent,
                         .Treatment = hero->GetAttribute(A::Treatment),
                         .Restore = hero->GetAttribute(A::Restore)});
  }
  const LHeroBattleBase& attacker = m_Shooter;
  // An aura strikes before its hero has cast anything: the bullet's own level stands in.
  const int castLevel = attacker.GetCurrentSkill().currentSkillLV;
  // The level of the current cast comes first, then the bullet's own, but never less than 1: cast
  // 0 with bullet level 3 gives 3, and cast 0 with bullet level 0 gives 1.
  const AttackerSnapshot snapshot{.m_PosID = attacker.m_PosID,
                                  .bulletCfg = &m_BulletCfg,
                                  .skillLV = castLevel > 0 ? castLevel : std::max(m_BulletLevel, 1),
                                  .m_LV = attacker.m_LV,
                                  .HurtProbability = attacker.GetAttribute(A::HurtProbability),
                                  .PA = attacker.GetAttribute(A::PhysicalAttack),
                                  .MA = attacker.GetAttribute(A::MagicAttack),
                                  .Restore = attacker.GetAttribute(A::Restore),
                                  .CRI = attacker.GetAttribute(A::CritProbability),
                                  .CRIAddition = attacker.GetAttributeAddition(A::CritFromBuff).Percent,
                                  .CritHurt = attacker.GetAttribute(A::CritHurt),
                                  .bulletHurtType = m_HurtType,
                                  .IgnorePD = attacker.GetAttribute(A::IgnorePhysicalDefence),
                                  .IgnoreMD = attacker.GetAttribute(A::IgnoreMagicDefence),
                                  .Treatment = attacker.GetAttribute(A::Treatment),
                                  .skillProperty = m_SkillProperty};
  std::vector<TargetHurts> hurts = m_Battle.CountTargetsDamages(snapshot, snapshots);

  const HitSnapshot hit{attacker.m_PosID, attacker.m_LV, attacker.GetAttribute(A::HitProbability),
                        attacker.GetAttributeAddition(A::HitPercentFromBuff).Percent};
  // The hit is settled once per target, so all parts of its hurt share the answer. A miss keeps
  // its computed parts in the list, which is why users of the result must look at hit before they
  // apply damage.
  for (TargetHurts& hurt : hurts) {
    const LHeroBattleBase& target = *m_Battle.GetHeroBaseByPosID(hurt.posID);
    hurt.hit = LBattleBase::CountSkillHit(hit, m_BulletCfg.HurtHit,
                                          {target.m_PosID, target.m_LV, target.GetAttribute(A::DodgeProbability),
                                           target.GetAttributeAddition(A::DodgePercentFromBuff).Percent});
  }
  return hurts;
}
