// Health, energy and death of an offline hero, and the hits that reach it. Each change is a step of its timeline.
#include <algorithm>

#include "Battle/Hero/LHeroPVP.h"
#include "Battle/PVP/LBattlePVP.h"
#include "Excels/SkillTables.h"

// The health stays between 0 and the maximum, and the return value is the change that took place,
// negative for damage; a dead hero gives 0. The number for display can differ: a blow of 50 at 30
// health returns -30 but shows -50, while healing of 50 with 20 missing shows 20.
double LHeroPVP::AddHealth(double points, double time, bool isCrit, bool noStep) {
  if (m_Die) return 0;
  const double old = m_Health, most = GetAttribute(Enum_AttributeType::MaxHealth);
  m_Health = std::max(0.0, std::min(old + points, most));
  if (!noStep)
    AddStep(Enum_Report_Step::HPChange, time, 0,
            {{"oldValue", old},
             {"newValue", m_Health},
             {"maxValue", most},
             {"isCrit", isCrit},
             {"showNum", std::min(points, m_Health - old)}});
  if (m_Health == 0) Die(time);
  return m_Health - old;
}

void LHeroPVP::Die(double time) {
  // Set before the skill is aborted: from here on AddHealth and AddEnergy refuse the hero, so
  // neither can bring it back into Die.
  m_Die = true;
  AbortCurrentSkill(time);
  OnHeroDie(time);
  AddStep(Enum_Report_Step::Die, time + m_CardCfg.DieDurationTime, m_CardCfg.DieDurationTime);
  m_PVP.OnHeroDead(m_PosID, m_Time_Current);
}

void LHeroPVP::ApplyDamage(int attackerPos, double damage, double time, bool isCrit, bool noStep) {
  // Only health really lost counts: a blow of 50 at 30 health enters the statistics as -30.
  // Healing comes in as negative damage and ends here, without statistics or energy.
  const double lost = -AddHealth(-damage, time, isCrit, noStep);
  if (lost <= 0) return;
  m_PVP.SetResultStatistics(attackerPos, -lost);
  AddEnergy(LBattleBase::RewardOnHeroDamage(lost, GetAttribute(Enum_AttributeType::MaxHealth), 0), time);
}

void LHeroPVP::AddEnergy(double points, double time) {
  if (m_Die) return;
  const double old = m_Energy, most = GetAttribute(Enum_AttributeType::MaxEnergy);
  m_Energy = std::max(0.0, std::min(old + points, most));
  AddStep(Enum_Report_Step::EPChange, time, 0, {{"oldValue", old}, {"newValue", m_Energy}, {"maxValue", most}});
  // A banned hero keeps its full energy, but no ultimate is started.
  if (!IsEnergyFull() || m_SkillBan) return;
  const LSkillConfig* ultimate = FindSkill(GetUniqueSkillID());
  if (!ultimate) return;
  AbortCurrentSkill(time);
  CreateSkillStep(GetSkillCDLastTime(time, ultimate->Id), *ultimate, true);
}

void LHeroPVP::OnReceiverBullet(const LReportStepInfo& bullet, double time) {
  if (m_Die) return;
  const double damage = bullet.Number("damage");
  // Decided on the raw damage, before the shield, so a hit that the shield swallows whole does not
  // count as a dodge.
  if (damage == 0) return SetBattleHint(time, Enum_Battle_Hint_Type::Dodge);
  ApplyDamage(bullet.m_PosID, UseShield(bullet.Whole("skillHurtType"), damage, time), time, bullet.Flag("isCrit"));
  CountHit(time);
}

// Gives what passes. Healing is none of the shield's business.
double LHeroPVP::UseShield(int hurtType, double damage, double time) {
  if (damage < 0) return damage;
  const ShieldResult result = UseBuffShield(hurtType, damage);
  if (result.isDeleteBuff) AbortBuff(time, m_BuffShield->cfg->Id);
  return result.damage;
}

void LHeroPVP::PlanBulletHurt(double time, double duration, const BulletHurt& hurt) {
  AddStep(Enum_Report_Step::BulletHurt, time, duration,
          {{"targetPos", static_cast<double>(hurt.targetPos)},
           {"damage", hurt.damage},
           {"isCrit", hurt.isCrit},
           {"hurtType", static_cast<double>(hurt.hurtType)}});
}
