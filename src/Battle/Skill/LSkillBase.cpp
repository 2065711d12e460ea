/*
 * Turns the progress of a cast into actions of the hero's state machine and, when the cast
 * completes or breaks, asks the manager for the next one.
 */
#include "Battle/Skill/LSkillBase.h"

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/Skill/LSkillManager.h"
#include "Excels/SkillTables.h"

void LSkillBase::StartSkill() {
  // Returning early leaves m_Started false, which lets StartWaitingSkill try again later.
  if (!m_Master->m_FSM->Is(Enum_HeroState::Idle)) return;
  m_Started = true;
  m_Master->SetCurrentSkill(m_DataCfg->Id, m_SkillLV);
  ChangeState(Enum_Skill_State::State_Spell);
}

void LSkillBase::ChangeState(Enum_Skill_State state) {
  // The manager builds the next skill in this object's storage, so after a state change only
  // locals may be used, not members.
  LHeroBattle& hero = *m_Master;
  if (GlobleBattleState != Enum_Battlefield_Type::Start || !hero.m_SkillManager) return;
  if (state == Enum_Skill_State::State_Spell) {
    hero.m_FSM->ChangeStateByAction(Enum_ResponseAction::ToSpell);
    return;
  }
  // Leaving a state can let others act, and they can make this hero choose its next skill already.
  const int cast = hero.m_SkillManager->CastCount();
  hero.m_FSM->ChangeStateByAction(state == Enum_Skill_State::State_Completed ? Enum_ResponseAction::CompleteSkill
                                                                             : Enum_ResponseAction::ToBreak);
  if (hero.m_SkillManager && cast == hero.m_SkillManager->CastCount()) hero.m_SkillManager->ReqBuildSkill();
}
