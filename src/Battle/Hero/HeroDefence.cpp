// The defences of a hero: damage reduction, the shield and life steal.
#include <algorithm>

#include "Battle/Hero/LHeroBattleBase.h"
#include "Debug/Log.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/SkillTables.h"

namespace {
Enum_Buff_Effect_Type Kind(const BuffShield& shield) { return static_cast<Enum_Buff_Effect_Type>(shield.cfg->Effect); }

// Only the physical and the magic shield are choosy; every other kind takes any hurt type, 0
// included.
bool Covers(const BuffShield& shield, int hurtType) {
  switch (Kind(shield)) {
    case Enum_Buff_Effect_Type::PhysicalShield:
      return hurtType == static_cast<int>(Enum_Bullet_Hurt_Type::Physical);
    case Enum_Buff_Effect_Type::MagicShield:
      return hurtType == static_cast<int>(Enum_Bullet_Hurt_Type::Magic);
    default:
      return true;
  }
}
}  // namespace

// A share of 0.3 turns 200 into 140. A share above 1 gives 0, so reduction can never become
// healing.
double LHeroBattleBase::UseReduceHurt(double harm) const { return std::max(0.0, (1 - m_ReduceHurt) * harm); }

// A hero carries one shield at a time. A second is refused and the first stays untouched; the
// caller learns it from the false.
bool LHeroBattleBase::AddBuffShield(const LBuffConfig& buff, double value, int lv) {
  if (m_BuffShield) {
    Log::Error("存在2个相同的盾");
    return false;
  }
  m_BuffShield = std::make_unique<BuffShield>(BuffShield{.cfg = &buff,
                                                         .lv = lv,
                                                         .Endless = buff.EffectParam1 == 0,
                                                         .Val = value,
                                                         .MaxVal = value,
                                                         .AddEnergyInfoList = {}});
  if (Kind(*m_BuffShield) == Enum_Buff_Effect_Type::HurtRelationEnergyShield && !m_BuffShield->Endless) {
    // EffectParam1 is the size of a step in percent: 25 makes 4 parts, and a shield of 1000 gets
    // the marks 750, 500, 250 and 0. Endless shields, whose parameter is 0, are kept out, which
    // also avoids dividing by zero.
    const int parts = static_cast<int>(100 / buff.EffectParam1);
    for (int part = parts - 1; part >= 0; --part) m_BuffShield->AddEnergyInfoList.push_back({value * part / parts});
  }
  if (IsOnStage()) EVENT_BUFFSHIELD_HPBAR_CREATE(m_PosID, true);
  return true;
}

void LHeroBattleBase::RemoveBuffShield() {
  m_BuffShield.reset();
  if (IsOnStage()) EVENT_BUFFSHIELD_HPBAR_CREATE(m_PosID, false);
}

// This only reduces the shield and reports; removing the buff, giving energy or health and firing
// the bullet are left to the caller, through the flags.
ShieldResult LHeroBattleBase::UseBuffShield(int hurtType, double damage) {
  if (!m_BuffShield || !Covers(*m_BuffShield, hurtType)) return {.damage = damage};
  BuffShield& shield = *m_BuffShield;
  if (shield.Endless) {
    if (IsOnStage()) EVENT_BUFFSHIELD_HPBAR_UPDATE(m_PosID, 1, 1);
    return {.damage = 0};
  }
  // Only damage above the remaining value breaks it. With 300 left, 500 breaks it and lets 200
  // through, while exactly 300 is absorbed and leaves an unbroken shield at 0.
  const bool broken = shield.Val < damage;
  ShieldResult result{.damage = broken ? damage - shield.Val : 0};
  shield.Val = broken ? 0 : shield.Val - damage;
  result.isDeleteBuff = broken;
  // Set on every absorbed blow, whereas the next two flags need a break.
  result.isAddEnergy = Kind(shield) == Enum_Buff_Effect_Type::HurtRelationEnergyShield;
  result.isAddHealth = broken && Kind(shield) == Enum_Buff_Effect_Type::HurtAbsorbShield;
  result.isLaunchBullet = broken && Kind(shield) == Enum_Buff_Effect_Type::BombShield;
  if (IsOnStage()) EVENT_BUFFSHIELD_HPBAR_UPDATE(m_PosID, shield.Val, shield.MaxVal);
  return result;
}

// Counts overlapping sources, so the state ends only with the last of them. The event goes out on
// the first add and whenever a removal leaves 0; a surplus removal cannot push the count below 0.
void LHeroBattleBase::SetNotTargetBufSelf(bool add) {
  if (add) {
    if (m_NotTargetButSelf++ == 0) EVENT_NOTARGET_BUTSELF(m_PosID, true);
    return;
  }
  m_NotTargetButSelf = std::max(0, m_NotTargetButSelf - 1);
  if (m_NotTargetButSelf == 0) EVENT_NOTARGET_BUTSELF(m_PosID, false);
}
