#pragma once
#include <vector>

#include "EventSystem/Event.h"

// Follows, from the battle events, which heroes hold the battle by an attack's freeze, and remembers who has begun the
// first charge of the wave.
class LBattleWave {
 public:
  LBattleWave();

  void ResetData();
  bool IsFreezeing() const { return !m_HeroAttackingFreeze.empty(); }
  bool IsFirstSpell(int pos);  // true at the first question for that place

 private:
  void AddPos(int pos) { m_HeroAttackingFreeze.push_back(pos); }
  void RemovePos(int pos);

  std::vector<int> m_HeroAttackingFreeze;  // one entry for each freeze that has not ended
  std::vector<int> m_FirstSpells;
  std::vector<Listener> m_Listeners;
};
