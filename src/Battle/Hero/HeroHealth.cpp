// Health, energy and the trigger gauge of a live hero, and how it comes to die.
#include <algorithm>
#include <cmath>

#include "Battle/BattleState.h"
#include "Battle/Buff/LBuffManager.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Clock.h"

void LHeroBattle::UpdateHealthView() {
  EVENT_HERO_HEALTH({.posID = m_PosID,
                     .oldValue = m_Health,
                     .newValue = m_Health,
                     .maxValue = GetAttribute(Enum_AttributeType::MaxHealth)});
}

double LHeroBattle::AddHealth(double points, bool isCrit, int attackerPos, bool show) {
  const double old = m_Health;
  if (!m_Die) {
    const bool isAdd = points > 0;
    if (IsNotRestore()) points = std::min(points, 0.0);
    const double most = GetAttribute(Enum_AttributeType::MaxHealth);
    m_Health = std::max(0.0, m_Health + points);
    if (m_Health == 0 && IsNotDie()) m_Health = 1;
    m_Health = std::min(m_Health, most);

    HeroHealthInfo info{m_PosID, old, m_Health, most, isCrit, points, attackerPos, isAdd};
    EVENT_HERO_HEALTH(info);
    if (show) {
      ShowNumber(host::Clock::Real, [this, info]() mutable {
        info.newValue = m_Health;
        info.maxValue = GetAttribute(Enum_AttributeType::MaxHealth);
        EVENT_HERO_HEALTH_TEXT(info);
      });
    }
    CountHurt(m_Health - old);
    CheckHealthZero();
    if (old <= 1 && m_Health > 1) UpdateUniqueSkillReady();  // at its last point nothing was offered
  }
  if (attackerPos != 0) CurrentBattle().SetResultStatistics(attackerPos, points);
  if (CurrentBattle().IsRecording()) {
    WriteStep(Enum_Report_Step::HPChange, 0.01,
              {{"oldValue", old},
               {"newValue", m_Health},
               {"maxValue", GetAttribute(Enum_AttributeType::MaxHealth)},
               {"isCrit", isCrit},
               {"showNum", points}});
  }
  return m_Health - old;
}

// Floating numbers of one hero come one interval apart.
void LHeroBattle::ShowNumber(host::Clock clock, std::function<void()> show) {
  const double now = host::Now(host::Clock::Real);
  const double since = Between(m_HealthChangeTime, now);
  if (since > g_HealthEffectInterval) {
    m_HealthChangeTime = now;
    show();
    return;
  }
  m_HealthChangeTime += g_HealthEffectInterval;
  m_Timers.Add(clock, g_HealthEffectInterval - since, std::move(show));
}

void LHeroBattle::CheckHealthZero() {
  if (GetNoDamageFlag() || IsNotDie() || !m_SkillManager) return;
  if (m_Health > 0) {
    if (const int skill = CountTriggerSkill(Enum_SkillTrigger_Event::HurtCount, m_UseSkills)) UseSkill(skill);
    return;
  }
  if (m_HealthZero) return DieWhenTimeHasCome();

  m_HealthZero = true;
  m_BuffManager->DeleteBuffsAll();
  const int skill = CountTriggerSkill(Enum_SkillTrigger_Event::ZeroHealth, m_UseSkills);
  if (skill != 0 && GetSkillLVBySkillID(skill) > 0) {
    if (UseSkill(skill)) SetNoDamageFlag(true);
    return;
  }
  m_SkillManager->StopCastSkill();
  m_SkillManager->AbortCurrentSkill(true);
  if (GlobleBattleState == Enum_Battlefield_Type::Start) {
    ToDie();
  } else {
    DieWhenTimeHasCome();
  }
}

void LHeroBattle::DieWhenTimeHasCome() {
  const double delay = Between(host::Now(host::Clock::Real), m_CanDieTime / 1000);
  if (delay > 0) {
    m_Timers.Add(host::Clock::Real, delay, [this] {
      if (m_Health <= 0) ToDie();  // a heal may have come in time
    });
  } else {
    ToDie();
  }
}

void LHeroBattle::ToDie() {
  if (m_Die) return;
  AddEnergy(-m_Energy);
  m_Die = true;
  HideBuffIcons();
  m_Timers.Cancel();
  m_BuffManager->DeleteBuffsAll();
  m_SkillManager->StopCastSkill();
  m_SkillManager->AbortCurrentSkill(true);
  m_FSM->ChangeStateByAction(Enum_ResponseAction::ToDie);
}

void LHeroBattle::UpdateEnergyView() {
  EVENT_HERO_ENERGY(m_PosID, m_Energy, m_Energy, GetAttribute(Enum_AttributeType::MaxEnergy));
}

void LHeroBattle::AddEnergy(double points) {
  if (m_Die || m_Health <= 0) m_Energy = points = 0;
  const double old = m_Energy, most = GetAttribute(Enum_AttributeType::MaxEnergy);
  m_Energy = std::clamp(m_Energy + points, 0.0, std::max(0.0, most));
  EVENT_HERO_ENERGY(m_PosID, old, m_Energy, most);
  if (CurrentBattle().IsRecording())
    WriteStep(Enum_Report_Step::EPChange, 0, {{"oldValue", old}, {"newValue", m_Energy}, {"maxValue", most}});
  UpdateUniqueSkillReady();
}

void LHeroBattle::AddSP(double points) {
  if (m_Die || m_Health <= 0) return;
  const double most = GetAttribute(Enum_AttributeType::MaxSP);
  m_SP = std::clamp(m_SP + points, 0.0, std::max(0.0, most));
  EVENT_HERO_SPENERGY(m_PosID, m_SP, most);
  UpdateUniqueSkillReady();
}

void LHeroBattle::PopEnergyText(double number) {
  const int whole = static_cast<int>(number);
  if (whole == 0) return;
  ShowNumber(host::Clock::Game, [this, whole] { EVENT_HERO_ENERGY_TEXT(m_PosID, whole); });
}

void LHeroBattle::RewardOnWonStage() {
  AddHealth(m_CardCfg.Restore, false, 0);
  const double energy = std::floor(m_CardCfg.Restore / m_CardCfg.HealthMax * m_CardCfg.EnergyMax + 0.5);
  AddEnergy(energy);
  PopEnergyText(energy);
}
