#include <algorithm>
#include <cmath>

#include "Battle/Buff/LBuffManager.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/DefaultTable.h"
#include "Excels/SkillTables.h"
#include "Host/Random.h"

// The numbers of a fight: hits, crits, damage, healing, buffs that take, and energy.

namespace {

const LDefaultConfig& Constants() { return Game().m_DefCfg; }

double Cut(double number, double step) { return number - (number - std::floor(number / step) * step); }

// Rounds by the next digit alone: digits beyond it are dropped first.
double RoundTo(double number, double step) {
  const double cut = Cut(number, step);
  return Cut(number, step / 10) - cut >= step / 2 ? cut + step : cut;
}

// A roll against a chance in percent, to a tenth of a point. The chance comes out of a sum of fractions, so a tie may
// lie a rounding error below the number drawn.
bool RollPerMille(double percent) { return static_cast<double>(host::Random(1, 1000)) <= percent * 10 + 1e-6; }

}  // namespace

double LBattleBase::AfterTwoDecimal(double number) { return RoundTo(number, 0.01); }
double LBattleBase::AfterThreeDecimal(double number) { return RoundTo(number, 0.001); }

bool LBattleBase::CountSkillHit(const HitSnapshot& attacker, double hurtHit, const HitSnapshot& target) {
  return attacker.m_PosID == target.m_PosID || RollPerMille(HitChance(attacker, hurtHit, target));
}

double LBattleBase::HitChance(const HitSnapshot& attacker, double hurtHit, const HitSnapshot& target) {
  const LDefaultConfig& constants = Constants();
  const double hit = AfterTwoDecimal(attacker.Value * std::pow(constants.hit_coefficient, target.m_LV));
  const double dodge = AfterTwoDecimal(target.Value * std::pow(constants.eva_coefficient, attacker.m_LV));
  const double chance = AfterThreeDecimal(hit / (dodge + 20)) * 100 + constants.base_hit_rate + hurtHit +
                        (attacker.Addition - target.Addition);
  return std::clamp<double>(chance, constants.min_hit_rate, constants.max_hit_rate);
}

double LBattleBase::CritChance(const AttackerSnapshot& attacker, const TargetSnapshot& target) {
  const LDefaultConfig& constants = Constants();
  const double crit = AfterTwoDecimal(attacker.CRI * std::pow(constants.cri_coefficient, target.m_LV));
  const double antiCrit = AfterTwoDecimal(target.AntiCRI * std::pow(constants.anticri_coefficient, attacker.m_LV));
  const double chance = AfterThreeDecimal(crit / (antiCrit + constants.base_anticri) * constants.base_cri_rate) * 100 +
                        attacker.bulletCfg->HurtCrit + (attacker.CRIAddition - target.AntiCRIAddition);
  return std::clamp<double>(chance, constants.min_cri_rate, constants.max_cri_rate);
}

SkillDamage LBattleBase::CountHurt(const AttackerSnapshot& attacker, const TargetSnapshot& target) const {
  const LDefaultConfig& constants = Constants();
  const LBulletConfig& bullet = *attacker.bulletCfg;
  const bool physical = attacker.bulletHurtType == static_cast<int>(Enum_Bullet_Hurt_Type::Physical);
  const LHeroBattleBase* from = GetHeroBaseByPosID(attacker.m_PosID);
  const LHeroBattleBase* to = GetHeroBaseByPosID(target.posID);

  // What the target's element buffs and the attacker's gems add, as shares.
  double extra = 0;
  if (const LHeroBattle* hero = GetHeroByPosID(target.posID)) {
    const double element = hero->m_BuffManager->GetBuffsElementValueBySkillElementType(attacker.skillProperty);
    if (element != 0)
      extra += std::clamp<double>(element, constants.SkillElementHurt_Min, constants.SkillElementHurt_Max);
  }
  if (from && to) {
    const double health = to->GetHealthInfo().Ratio;
    const auto [highBonus, highHealth] = from->GetAdditionDamageTo80MoreByStone();
    if (health > highHealth) extra += highBonus;
    if (to->GetBuffFlag(Enum_Buff_Effect_Type::Dizziness) || to->GetBuffFlag(Enum_Buff_Effect_Type::Sleep) ||
        to->GetBuffFlag(Enum_Buff_Effect_Type::Stone))
      extra += from->GetAdditionDamageOnDizzinessOrSleeepOrStone();
    const auto [lowBonus, lowHealth] = from->GetAdditionDamageTo30LessByStone();
    if (physical && health < lowHealth) extra += lowBonus;
  }

  const double attack = physical ? attacker.PA : attacker.MA;
  const double defence = physical ? target.ARM - attacker.IgnorePD : target.MR - attacker.IgnoreMD;
  const double base =
      bullet.HurtModulus / 100.0 * std::pow(attack, constants.damage_coefficient_1) /
          (attack + std::max(defence, 0.0) * constants.damage_coefficient_2 + constants.damage_coefficient_3) +
      SkillHurtAddition(bullet, attacker.skillLV);
  const double amount = base * (1 + attacker.HurtProbability - target.AvoidHurtProbability + extra) + bullet.HurtFixed;
  SkillDamage result{std::max(amount, static_cast<double>(attacker.m_LV)), RollPerMille(CritChance(attacker, target))};
  if (result.isCrit && to)
    result.damage *=
        constants.damage_cri_coefficient + bullet.CritHurt + attacker.CritHurt - to->GetSubtractDamageOnBeCrit();
  return result;
}

double LBattleBase::CountCure(const AttackerSnapshot& attacker, const TargetSnapshot& target) const {
  const LBulletConfig& bullet = *attacker.bulletCfg;
  const LHeroBattleBase* to = GetHeroBaseByPosID(target.posID);
  const double gems = to ? to->GetAdditionHpOnCure() : 0;
  return (bullet.CureModulus / 100.0 * (attacker.Restore + target.Restore) / Constants().recover_coefficient +
          SkillCureAddition(bullet, attacker.skillLV)) *
             (1 + attacker.Treatment + target.Treatment + gems) +
         bullet.CureFixed;
}

SkillDamage LBattleBase::CountSkillDamage(const AttackerSnapshot& attacker, const TargetSnapshot& target) const {
  switch (static_cast<Enum_Skill_AttackType>(attacker.bulletCfg->AttackType)) {
    case Enum_Skill_AttackType::Hurt:
      return CountHurt(attacker, target);
    case Enum_Skill_AttackType::Cure:
      return {-CountCure(attacker, target), false};
    case Enum_Skill_AttackType::HurtOrCure:
      if (IsSameTeamByPos(attacker.m_PosID, target.posID)) return {-CountCure(attacker, target), false};
      return CountHurt(attacker, target);
    default:
      return {};
  }
}

std::vector<TargetHurts> LBattleBase::CountTargetsDamages(const AttackerSnapshot& attacker,
                                                          const std::vector<TargetSnapshot>& targets) {
  const auto& parts = attacker.bulletCfg->HurtPart;
  const bool oneToOne = attacker.bulletCfg->HurtPartType == static_cast<int>(Enum_HurtPart_Type::OneToOne);
  std::vector<TargetHurts> result;
  std::vector<double> damages;
  for (size_t i = 0; i < targets.size(); ++i) {
    const SkillDamage counted = CountSkillDamage(attacker, targets[i]);
    TargetHurts& hurts = result.emplace_back(TargetHurts{targets[i].posID, {}, false});
    for (size_t part = 0; part < parts.size(); ++part)
      if (!oneToOne || part == i)
        hurts.hurts.push_back({parts[part].DelayTime, parts[part].HurtPer / 100.0 * counted.damage, counted.isCrit});
    if (counted.damage >= 0) damages.push_back(counted.damage);
  }
  ConvertDamage(attacker.m_PosID, damages);
  return result;
}

// A gem effect of the attacker: part of the damage that it deals, hit or miss, comes back a second later, and
// some energy with every bullet that does not heal.
void LBattleBase::ConvertDamage(int attackerPos, const std::vector<double>& damages) {
  LHeroBattle* attacker = GetHeroByPosID(attackerPos);
  if (!attacker || damages.empty()) return;
  const auto [share, energy] = attacker->GetAdditionHPEnergyOnRecvAttack();
  if (share <= 0 || energy <= 0) return;
  m_BulletTimers.Add(host::Clock::Game, 1, [hero = attacker->shared_from_this(), damages, share, energy] {
    bool first = true;
    for (const double damage : damages) {
      if (damage > 0) hero->AddHealth(damage * share, false, hero->m_PosID);
      if (std::exchange(first, false)) hero->AddEnergy(energy);
    }
  });
}

bool LBattleBase::IsAddBuff(int condition, int conditionParam, const LHeroBattleBase& attacker, int baseLV,
                            int bulletLV, int targetLV) {
  constexpr int SkillLearned = 1;
  if (condition == SkillLearned && attacker.GetSkillLVBySkillID(conditionParam) == 0) return false;
  return static_cast<double>(host::Random(1, 100)) <= BuffChance(baseLV, bulletLV, targetLV);
}

double LBattleBase::BuffChance(int baseLV, int bulletLV, int targetLV) {
  const LDefaultConfig& constants = Constants();
  return std::clamp<double>(SkillAdditionalBuffFinallyLV(baseLV, bulletLV) * 100.0 / std::max(targetLV, 1),
                            constants.min_buff_add_rate, constants.max_buff_add_rate);
}

double LBattleBase::BuffAmount(const LBuffConfig& row, int lv) {
  return row.EffectParam1 + row.EffectParam2 * (lv - 1);
}

Enum_Break_Level LBattleBase::CountSkillBreak(int attackerSkill, int receiverSkill) {
  if (attackerSkill == 0 || receiverSkill == 0) {
    Log::BattleInfo("no skill to break with or to break", attackerSkill, receiverSkill);
    return Enum_Break_Level::None;
  }
  const LDataManager& data = Game();
  const double value =
      (data.GetSkillConfigByID(attackerSkill).UnEndure_Value - data.GetSkillConfigByID(receiverSkill).Endure_Value) /
          10 +
      5;
  if (value > 5) return Enum_Break_Level::HighLevel;
  return value > 1 ? Enum_Break_Level::LowLevel : Enum_Break_Level::None;
}

double LBattleBase::RewardOnHeroDamage(double damage, double maxHealth, double extraShare) {
  const LDefaultConfig& constants = Constants();
  return (constants.be_attack_get_power_1 + damage / maxHealth * constants.be_attack_get_power_2) * (1 + extraShare);
}

void LBattleBase::RewardOnKill(LHeroBattle& killer) {
  killer.AddEnergy(Constants().KillGetEnergy + killer.GetAttribute(Enum_AttributeType::EnergyOnKill) +
                   killer.GetAdditionEnergyOnKillByStone());
  EVENT_UI_Kill_REWARD(killer.m_PosID);
}

void LBattleBase::CheckHeroEnergyFromStone(int firstPos, int lastPos) {
  for (int pos = firstPos; pos <= lastPos; ++pos)
    if (LHeroBattle* hero = GetHeroByPosID(pos)) hero->AddEnergy(hero->GetAdditionEnergyOnHeroCreate());
}
