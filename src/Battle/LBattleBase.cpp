#include "Battle/LBattleBase.h"

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFSMHeroStateAttack.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Framework/FWFacade.h"
#include "Host/Clock.h"

namespace {
// Asked thousands of times in a second of battle, so it is kept beside the facade's slot.
LBattleBase* g_Current = nullptr;
}  // namespace

LBattleBase& CurrentBattle() {
  if (!g_Current) throw host::GameError("no battle mode has been started");
  return *g_Current;
}

void LeaveCurrentBattle() {
  if (FWFacade::Instance().FindMgr(mgr_name::CurrentBattleMode)) CurrentBattle().LeaveBattle();
}

LBattleBase::LBattleBase() = default;
LBattleBase::~LBattleBase() {
  if (g_Current == this) g_Current = nullptr;
}

void LBattleBase::MakeCurrent() {
  if (g_Current) g_Current->LeaveBattle();
  g_Current = this;
  FWFacade::Instance().AddMgr(mgr_name::CurrentBattleMode, shared_from_this());
}

void LBattleBase::ReleaseHolds() {
  attackFreeze = false;
  GlobleBattlePause = false;
  m_AutoFreeing = false;
  GlobleFreeze = 0;
  g_KillSkillCount_Own = 0;
  g_KillSkillCount_Own1 = 0;
  g_BlackScreenHeroPos = 0;
}

void LBattleBase::SetGlobleFreeze(int change) {
  if (GlobleFreeze + change < 0 && GlobleBattleState == Enum_Battlefield_Type::Start)
    throw host::GameError("全局冻结计数不可能小于0");
  GlobleFreeze += change;
  Log::BattleInfo("global freeze", GlobleFreeze);
  UpdateTimeScale();
}

void LBattleBase::SetGlobleBattlePause(bool paused) {
  GlobleBattlePause = paused;
  EVENT_BATTLE_PAUSE(paused);
  UpdateTimeScale();
  if (paused) return;
  // What the pause held back: changes of state first, then the attack whose turn it is.
  const auto heroes = m_Heros;
  for (const auto& hero : heroes)
    if (hero) hero->OnBattleResumed();
  LFSMHeroStateAttack::StartNextAttack();
}

void LBattleBase::UpdateTimeScale() {
  const bool runs = !CurrentBattle().GlobleBattlePause && GlobleFreeze == 0;
  host::SetTimeScale(runs ? Game().GetBattleSpeed() : 0);
  Log::BattleInfo("time scale", host::TimeScale());
}

void LBattleBase::SetAutoFight(bool on) {
  m_AutoFight = on;
  NotifyHeroAutoFight();
}

void LBattleBase::NotifyHeroAutoFight() { EVENT_BATTLE_AUTOMATIC_NOTIFY_HERO(m_AutoFight); }

LFSMHeroStateAttack* LBattleBase::DeQueueForce() {
  LFSMHeroStateAttack* next = nullptr;
  while (!next && !m_Queue.IsEmpty()) next = m_Queue.DeQueueForceAndLock();  // withdrawn attacks are passed over
  return next;
}

LHeroBattle* LBattleBase::GetHeroByPosID(int pos) const {
  return pos >= 1 && pos <= BattlePlaces ? m_Heros[pos].get() : nullptr;
}

LHeroBattleBase* LBattleBase::GetHeroBaseByPosID(int pos) const { return GetHeroByPosID(pos); }

int LBattleBase::CountLiving(int first, int last, bool total) const {
  int count = 0;
  for (int pos = first; pos <= last; ++pos) {
    const LHeroBattleBase* hero = GetHeroBaseByPosID(pos);
    if (hero && !hero->m_Die && !(total && hero->m_ZeroHealthSkillTrigged >= 1)) ++count;
  }
  return count;
}
