// Revival, and the choice among a hero's trigger skills.
#include "Battle/Hero/LHeroBattleBase.h"
#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"
#include "Host/Random.h"

void LHeroBattleBase::Revive(double healthRatio) {
  m_Dead = m_Die = m_SkillBanOnHealthZero = false;
  m_Health = m_CardCfg.HealthMax * healthRatio;
}

void LHeroBattleBase::CountHurt(double change) {
  if (change < 0) m_HurtCount -= change;
}

int LHeroBattleBase::GetTriggerSkillTimes(int skill) const {
  const auto count = m_TriggerSkillTimes.find(skill);
  return count == m_TriggerSkillTimes.end() ? 0 : count->second;
}

int LHeroBattleBase::CountTriggerSkill(Enum_SkillTrigger_Event event, const std::vector<int>& skills) {
  for (const int id : skills) {
    if (id == 0) break;
    const auto& trigger = Game().GetSkillConfigByID(id).TriggerSkill;
    if (!trigger || static_cast<Enum_SkillTrigger_Event>(trigger->TriggerEvent) != event) continue;
    if (trigger->TriggerUseTime != 0 && GetTriggerSkillTimes(id) >= trigger->TriggerUseTime) continue;
    if (!Fires(event, trigger->TriggerParam)) continue;
    AddTriggerSkillTimes(id);
    return id;
  }
  return 0;
}

bool LHeroBattleBase::Fires(Enum_SkillTrigger_Event event, double param) {
  switch (event) {
    case Enum_SkillTrigger_Event::ZeroHealth:
      return !m_SkillBanOnHealthZero || param == 1;
    case Enum_SkillTrigger_Event::BeHitRandom:
      return host::Random(0, 100) <= param;
    case Enum_SkillTrigger_Event::HurtCount:
      if (m_HurtCount / m_CardCfg.HealthMax * 100 < param) return false;
      m_HurtCount = 0;
      return true;
    case Enum_SkillTrigger_Event::SPFull:
      return true;
    default:
      return false;  // those by time come from the skill manager
  }
}

void LHeroBattleBase::OnSpellSkill(int skillType) {
  m_SpellingKillSkill = skillType == static_cast<int>(Enum_Skill_Type::Super);
  m_SpellingTriggerSkill = skillType == static_cast<int>(Enum_Skill_Type::Trigger);
}

void LHeroBattleBase::OnSpellSkillCompleted(int skillType) {
  if (skillType == static_cast<int>(Enum_Skill_Type::Super)) m_SpellingKillSkill = false;
  if (skillType == static_cast<int>(Enum_Skill_Type::Trigger)) m_SpellingTriggerSkill = false;
}
