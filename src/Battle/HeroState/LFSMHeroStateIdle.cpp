/*
 * Plays the idle animation whenever the hero enters this state.
 */
#include "Battle/HeroState/LFSMHeroStateIdle.h"

#include "Battle/Hero/LHeroBattle.h"
#include "EventSystem/BattleEvents.h"

void LFSMHeroStateIdle::Enter() { EVENT_HERO_PLAYANIMATION({m_Master.m_PosID}, Enum_AnimTrigger::Idle); }
