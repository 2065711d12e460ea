#pragma once
#include <functional>
#include <memory>

#include "Battle/HeroState/LFSMHeroStateSkill.h"

class LHeroBattleBase;
class LReportStepInfo;
struct SkillBullet;

// A charged skill is carried out. The attack waits in the battle's cast queue until no other attack holds the field;
// then it freezes the others, fires its bullets, earns energy and completes the skill.
class LFSMHeroStateAttack : public LFSMHeroStateSkill {
 public:
  using LFSMHeroStateSkill::LFSMHeroStateSkill;
  void Enter() override;
  void Exit() override;
  void Close() override;

  // Starts the attack whose turn it is, unless the battle stands still or another attack holds the field. No attack
  // starts in any other way.
  static void StartNextAttack();

  void OnDizzinessChanged(const Change& change) override;
  void OnStoneChanged(const Change& change) override;
  void OnSleepChanged(const Change& change) override;
  void OnSheepChanged(const Change& change) override;
  void OnSilenceChanged(bool begun) override;
  void OnPerfectBanishChanged(bool begun) override;
  void OnPhysicalBanishChanged(bool begun) override;
  void OnBattlePause(bool paused) override { Pause(paused); }
  void OnGloblePaused(bool on) override { Pause(on); }
  void OnSkillBreak() override;

 private:
  enum class Phase { Idle, Waiting, Running };

  void Attack();
  void Fire(const SkillBullet& bullet);
  void Freeze();
  void FreezeOver();
  void EarnEnergy();
  void Pause(bool paused);
  bool IsControlled() const;
  void OnControl(const Change& change, bool (LHeroBattleBase::*status)() const);
  void CompleteSkill();
  void LeaveQueue();

  Phase m_Phase = Phase::Idle;
  bool m_Freezing = false;
  host::Timer m_FreezeTimer;
  TimerList m_Rewards;  // they come even when the hero has gone on
  std::shared_ptr<LReportStepInfo> m_AttackStep;
};
