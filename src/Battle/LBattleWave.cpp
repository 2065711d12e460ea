/*
 * Keeps one list entry per freeze that still runs and sends EVENT_FREEZE_RELEASE once a removal
 * leaves the list empty. The constructor's listeners feed it from the battle events; ResetData
 * empties both lists without sending the release.
 */
#include "Battle/LBattleWave.h"

#include <algorithm>

#include "EventSystem/BattleEvents.h"

LBattleWave::LBattleWave() {
  m_Listeners.push_back(EVENT_SKILL_FREEZE_START.Add([this](int pos, bool, double, bool) { AddPos(pos); }));
  m_Listeners.push_back(EVENT_SKILL_FREEZE_COMPLETE.Add([this](int pos, bool, bool) { RemovePos(pos); }));
  m_Listeners.push_back(EVENT_FREEZE_GLOBLE.Add([this](int pos, bool on) { on ? AddPos(pos) : RemovePos(pos); }));
  m_Listeners.push_back(EVENT_SKILL_ATTACK_COMPLETE.Add([this](int pos) { RemovePos(pos); }));
}

void LBattleWave::ResetData() {
  m_HeroAttackingFreeze.clear();
  m_FirstSpells.clear();
}

bool LBattleWave::IsFirstSpell(int pos) {
  if (std::ranges::count(m_FirstSpells, pos)) return false;
  m_FirstSpells.push_back(pos);
  return true;
}

void LBattleWave::RemovePos(int pos) {
  // Removes one entry only: a place added twice needs two removals before it stops counting.
  const auto found = std::ranges::find(m_HeroAttackingFreeze, pos);
  if (found != m_HeroAttackingFreeze.end()) m_HeroAttackingFreeze.erase(found);
  if (m_HeroAttackingFreeze.empty()) EVENT_FREEZE_RELEASE();
}
