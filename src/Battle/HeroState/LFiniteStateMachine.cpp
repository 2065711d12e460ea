#include "Battle/HeroState/LFiniteStateMachine.h"

#include <algorithm>
#include <utility>

#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFSMHeroStateAttack.h"
#include "Battle/HeroState/LFSMHeroStateDead.h"
#include "Battle/HeroState/LFSMHeroStateDie.h"
#include "Battle/HeroState/LFSMHeroStateIdle.h"
#include "Battle/HeroState/LFSMHeroStateSpell.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"

using enum Enum_ResponseAction;

namespace {
Enum_HeroState TargetOf(Enum_ResponseAction action) {
  switch (action) {
    case ToSpell:
      return Enum_HeroState::Spell;
    case ToAttack:
      return Enum_HeroState::Attack;
    case ToDie:
      return Enum_HeroState::Die;
    case ToDeadBody:
      return Enum_HeroState::DeadBody;
    case ToPeace:
      return Enum_HeroState::Peace;
    default:
      return Enum_HeroState::Idle;
  }
}
}  // namespace

bool LFSMHeroState::ReqAction(Enum_ResponseAction action) const {
  return std::ranges::find(m_Actions, action) != m_Actions.end();
}

LFiniteStateMachine::LFiniteStateMachine(LHeroBattle& master) : m_Master(master) {
  using Actions = std::vector<Enum_ResponseAction>;
  const auto add = [&]<typename State>(Enum_HeroState name, std::type_identity<State>, Actions actions) {
    m_States.emplace(name, std::make_unique<State>(master, std::move(actions)));
  };
  add(Enum_HeroState::Empty, std::type_identity<LFSMHeroState>(), {ToIdle});
  add(Enum_HeroState::Idle, std::type_identity<LFSMHeroStateIdle>(), {ToDie, ToPeace, ToSpell, ToIdle});
  add(Enum_HeroState::Spell, std::type_identity<LFSMHeroStateSpell>(), {ToDie, ToPeace, ToAttack, ToBreak});
  add(Enum_HeroState::Attack, std::type_identity<LFSMHeroStateAttack>(),
      {ToDie, ToPeace, ToSpell, CompleteSkill, ToBreak});
  add(Enum_HeroState::Peace, std::type_identity<LFSMHeroStateIdle>(), {ToIdle});
  add(Enum_HeroState::Die, std::type_identity<LFSMHeroStateDie>(), {ToDeadBody});
  add(Enum_HeroState::DeadBody, std::type_identity<LFSMHeroStateDead>(), {ToIdle, ToSpell});
  // No action leads into these; SetCurrentState does.
  add(Enum_HeroState::Seal, std::type_identity<LFSMHeroState>(), {ToDie, ToPeace, ToIdle});
  add(Enum_HeroState::Tieup, std::type_identity<LFSMHeroState>(), {ToDie, ToPeace, ToIdle, HeroHurt});
  add(Enum_HeroState::Break, std::type_identity<LFSMHeroState>(), {ToDie, ToPeace, ToSpell});
}

LFiniteStateMachine::~LFiniteStateMachine() = default;

bool LFiniteStateMachine::ChangeStateByAction(Enum_ResponseAction action) {
  if (!m_CurrentState || !m_CurrentState->ReqAction(action)) return false;
  // Of several changes that wait the last one counts, but nothing undoes a death.
  if (m_Waiting != Enum_HeroState::Die) m_Waiting = TargetOf(action);
  if (!m_Leaving) OnPauseOrDizzness();
  return true;
}

void LFiniteStateMachine::OnPauseOrDizzness() {
  while (m_Waiting && m_CurrentState && !CurrentBattle().GlobleBattlePause) {
    const Enum_HeroState target = *std::exchange(m_Waiting, std::nullopt);
    m_Leaving = true;
    m_CurrentState->Exit();
    m_Leaving = false;
    if (m_CurrentState) SetCurrentState(target);
  }
  if (Is(Enum_HeroState::Idle)) m_Master.m_SkillManager->StartWaitingSkill();
}

void LFiniteStateMachine::SetCurrentState(Enum_HeroState state) {
  m_Name = state;
  m_CurrentState = m_States.at(state).get();
  m_CurrentState->Enter();
}

void LFiniteStateMachine::Close() {
  if (m_CurrentState) m_CurrentState->Close();
  m_CurrentState = nullptr;
  m_Waiting.reset();
  m_States.clear();
}
