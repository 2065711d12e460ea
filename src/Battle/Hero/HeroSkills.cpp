// The skills that wait for a tap or cast themselves at the right moment: the ultimate and the trigger skills.
#include <utility>

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFSMHeroState.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/SkillTables.h"

namespace {
enum TriggerMode { WaitForSkill = 1, Interrupt = 2 };
}  // namespace

bool LHeroBattle::IsFreezeState(int hurtType) {
  const bool isControlled = IsDizziness() || IsChangeStone() || IsBanMagic() || IsChangeSleep() || IsChangeSheep() ||
                            IsPerfectBanish() || IsPhysicalBanish(hurtType);
  // Ultimates of one side may follow each other in a black screen.
  const bool isDarkened = g_BlackScreenHeroPos != 0 && !LBattleBase::IsSameTeamByPos(g_BlackScreenHeroPos, m_PosID);
  const LFSMHeroState* state = State();
  const bool isFrozen =
      isControlled || CurrentBattle().GlobleBattlePause || isDarkened || (state && state->IsSkillLocked());
  if (IsEnergyFull()) (isFrozen ? EVENT_BUFF_BANSKILL_START : EVENT_BUFF_BANSKILL_END)(m_PosID);
  return isFrozen;
}

bool LHeroBattle::IsAutomatic() const { return m_Automatic && GlobleBattleState == Enum_Battlefield_Type::Start; }

void LHeroBattle::UpdateUniqueSkillReady() {
  const LBattleBase& battle = CurrentBattle();
  if (battle.m_Transitions || m_ChangesBuff || GetNoDamageFlag() || m_Health <= 1) return;

  const bool isFull = IsEnergyFull();
  if (isFull && !IsFreezeState()) {
    if (!IsOwn()) {
      if (CastsByItself()) SpellUniqueSkill();
    } else if (IsAutomatic() && !battle.m_AutoFreeing) {
      EVENT_BATTLE_AUTOMATIC_FREED(m_PosID);
    } else {
      EVENT_UNIQUESKILL_READY(m_PosID, true);
    }
  } else if (!isFull && IsOwn()) {
    EVENT_UNIQUESKILL_READY(m_PosID, false);
  }

  // The ultimate goes first: with full energy the trigger skill's button is hidden.
  if (isFull || !IsSPFull() || IsFreezeState() || !CanTriigeSkill() || !m_SkillManager) {
    EVENT_USE_THE_SKILL_READY(m_PosID, false);
    return;
  }
  if (const int skill = CountTriggerSkill(Enum_SkillTrigger_Event::SPFull, m_UseSkills)) UseSkill(skill);
  if (m_TriggerSkill == 0) return;
  if (!IsOwn()) {
    CastArmedSkill();
  } else if (IsAutomatic() && !battle.m_AutoFreeing) {
    EVENT_BATTLE_AUTOMATIC_FREED(m_PosID);
  } else {
    EVENT_USE_THE_SKILL_READY(m_PosID, true);
  }
}

// Without a look at freezes: at the start of a fight and when a skill ban ends.
void LHeroBattle::OfferUniqueSkill() {
  if (IsAutomatic() && !CurrentBattle().m_Transitions) {
    EVENT_BATTLE_AUTOMATIC_FREED(m_PosID);
  } else if (IsOwn()) {
    EVENT_UNIQUESKILL_READY(m_PosID, true);
  } else {
    SpellUniqueSkill();
  }
}

bool LHeroBattle::SpellUniqueSkill() {
  const LBattleBase& battle = CurrentBattle();
  if (battle.GetTotalEnemyLiveNumber() == 0 || battle.GetTotalOwnLiveNumber() == 0) return false;
  if (m_SkillBan || m_Die || GetNoDamageFlag() || m_Health < 1 || !m_SkillManager) return false;
  const int skill = GetUniqueSkillID();
  if (skill == 0 || IsFreezeState(Game().GetSkillConfigByID(skill).BulletHurtType)) return false;

  if (IsOwn()) EVENT_HERO_ENERGY_REMOVE(m_PosID);
  AddEnergy(-m_Energy);
  m_SkillManager->SetUniqueSkill(skill);
  m_SkillManager->AbortCurrentSkill();
  return true;
}

bool LHeroBattle::UseSkill(int skill) {
  const LBattleBase& battle = CurrentBattle();
  if (GlobleBattleState != Enum_Battlefield_Type::Start || !m_SkillManager) return false;
  if (battle.GetEnemyLiveNumber() == 0 || battle.GetOwnLiveNumber() == 0) return false;
  const auto& trigger = Game().GetSkillConfigByID(skill).TriggerSkill;
  if (!trigger) return false;
  if (static_cast<Enum_Skill_Trigger_Type>(trigger->TriggerType) == Enum_Skill_Trigger_Type::Button) {
    m_TriggerSkill = skill;
    return true;
  }
  if (static_cast<Enum_Skill_Trigger_Type>(trigger->TriggerType) != Enum_Skill_Trigger_Type::Auto) return false;
  const bool isLast =
      static_cast<Enum_SkillTrigger_Event>(trigger->TriggerEvent) == Enum_SkillTrigger_Event::ZeroHealth;
  const bool cutsIn = trigger->TriggerMode == Interrupt && (isLast || CanTriigeSkill());
  if (!cutsIn && trigger->TriggerMode != WaitForSkill) return false;
  CastTriggerSkill(skill, trigger->TriggerMode);
  return true;
}

// The tap on the trigger skill's button.
bool LHeroBattle::CastArmedSkill() {
  if (IsFreezeState() || m_Die || m_TriggerSkill == 0 || GetNoDamageFlag() || m_Health <= 1 || !m_SkillManager)
    return false;
  const int mode = Game().GetSkillConfigByID(m_TriggerSkill).TriggerSkill->TriggerMode;
  const bool cutsIn = mode == Interrupt && CanTriigeSkill();
  if (!cutsIn && mode != WaitForSkill) return false;
  const int skill = std::exchange(m_TriggerSkill, 0);
  AddSP(-m_SP);  // first: a full gauge would arm the next skill while this one starts
  CastTriggerSkill(skill, mode);
  return true;
}

void LHeroBattle::CastTriggerSkill(int skill, int mode) {
  if (mode == WaitForSkill) return m_SkillManager->AddTriggerSkillInQueue(skill);
  m_SkillManager->AddTriggerSkill(skill);
  m_SkillManager->AbortCurrentSkill();
}

void LHeroBattle::OnSkillUnban() {
  if (m_Die || GetNoDamageFlag() || m_Health <= 1) return;
  m_SkillBan = false;
  if (IsEnergyFull() && CastsByItself()) OfferUniqueSkill();
}
