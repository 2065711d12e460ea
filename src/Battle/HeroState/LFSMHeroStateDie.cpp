/*
 * Plays a hero's fall and then hands the hero over to the dead body state. Enter announces the
 * death, clears the hero's effects and starts two timers: the death effect on the real clock, the
 * end of the fall on the game clock.
 */
#include "Battle/HeroState/LFSMHeroStateDie.h"

#include <memory>

#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "EventSystem/BattleEvents.h"

void LFSMHeroStateDie::Enter() {
  const int pos = m_Master.m_PosID;
  const CardProperty& card = m_Master.m_CardCfg;
  const bool isRecording = CurrentBattle().IsRecording();
  EVENT_HERO_DIE(pos, card.DieDurationTime);
  EVENT_SLIDER_OVER(pos, 1);
  if (isRecording)
    m_Master.WriteStep(Enum_Report_Step::SpellIcon_Over, 0.001,
                       {{"posID", static_cast<double>(pos)}, {"iconArg", 1.0}});
  EVENT_EFFECTS_DESTROY_BY_HERO_POSID(pos);
  EVENT_HERO_PLAYANIMATION({pos}, Enum_AnimTrigger::Die);
  if (isRecording) m_Master.WriteStep(Enum_Report_Step::Die, card.DieDurationTime);

  m_EffectTimer.Once(host::Clock::Real, card.DieEffectDelay,
                     [this, pos] { EVENT_EFFECTS_CREATE({.posID = pos, .resID = m_Master.GetDieEffectRes()}); });
  m_StateTimer.Once(host::Clock::Game, card.DieDurationTime,
                    [this] { m_Master.m_FSM->ChangeStateByAction(Enum_ResponseAction::ToDeadBody); });
  if (m_Master.IsBoss()) KillMinions();
}

void LFSMHeroStateDie::KillMinions() {
  // Gathered first and held by shared pointers, so that a death which changes the field neither
  // disturbs the search nor destroys a minion still to come.
  std::vector<std::shared_ptr<LHeroBattle>> minions;
  for (int pos = FirstEnemyPlace; pos <= BattlePlaces; ++pos) {
    LHeroBattle* hero = CurrentBattle().GetHeroByPosID(pos);
    if (hero && hero->IsMinion()) minions.push_back(hero->shared_from_this());
  }
  for (const auto& minion : minions) minion->ToDie();
}

void LFSMHeroStateDie::Exit() {
  // A hero that leaves early must not be sent to the dead body state later.
  m_StateTimer.Cancel();
  m_EffectTimer.Cancel();
}
