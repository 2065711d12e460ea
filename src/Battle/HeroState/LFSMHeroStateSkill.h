#pragma once
#include <vector>

#include "Battle/HeroState/LFSMHeroState.h"
#include "Battle/TimerList.h"
#include "EventSystem/BattleEvents.h"

struct LSkillConfig;
struct TimedResource;

// What charging and attacking share: the hero's current skill, its effects, and the hero's head on the action bar.
class LFSMHeroStateSkill : public LFSMHeroState {
 public:
  using LFSMHeroState::LFSMHeroState;
  void Enter() override;

 protected:
  static constexpr double Held = -1;           // speed bonus of a bar that stands
  static constexpr double ChargeShare = 0.76;  // of the slider; the attack has the rest
  static constexpr double AttackShare = 0.24;

  // Tells the action bar, and the report, how the head runs on.
  void Refresh(const SpellData& bar);
  // Shows each effect after its delay, which is counted in `unit` seconds.
  void ShowEffects(const std::vector<TimedResource>& effects, double unit, const EffectInfo& look);
  // Ultimates go on while the battle stands still.
  host::Clock SkillClock() const { return m_UniQueSkill ? host::Clock::Real : host::Clock::Game; }

  const LSkillConfig* m_Skill = nullptr;
  bool m_UniQueSkill = false;
  TimerList m_Timers;  // effects, voices and bullets
};
