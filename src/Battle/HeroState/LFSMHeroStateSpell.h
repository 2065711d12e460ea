#pragma once
#include <memory>

#include "Battle/HeroState/LFSMHeroStateSkill.h"

class LReportStepInfo;

// A skill is charged: the hero's action bar fills up to the skill's points, and the attack follows. An ultimate first
// darkens the screen and stops the battle. The bar's points are brought up to date only when its speed changes.
class LFSMHeroStateSpell : public LFSMHeroStateSkill {
 public:
  using LFSMHeroStateSkill::LFSMHeroStateSkill;
  void Enter() override;
  void Exit() override;
  bool IsSkillLocked() const override { return m_GloblePause; }

  void OnAccelerateBuff(const Change& change) override { ChangedTimer(change); }
  void OnDizzinessChanged(const Change& change) override;
  void OnStoneChanged(const Change& change) override { ChangedTimer(change); }
  void OnSleepChanged(const Change& change) override { ChangedTimer(change); }
  void OnSheepChanged(const Change& change) override { ChangedTimer(change); }
  void OnPerfectBanishChanged(bool) override {
    ChangedTimer([] {});
  }
  void OnBattlePause(bool paused) override;
  void OnSkillFreeze(bool on) override;
  void OnGloblePaused(bool on) override;
  void OnKnockBack(double points) override;

 private:
  void StartBlackScreen();
  void EndBlackScreen();
  void Prepare();
  void BeginCharge();
  void ChangedTimer(const Change& change);
  double GetSpeedAdd();
  void RefreshCharge();
  void ShowSkillEffects(const std::vector<TimedResource>& effects);
  void DeleteSpellEffect();

  int m_Entry = 0;             // counts entries and exits: a change may end this charge and begin the next
  bool m_BlackScreen = false;  // this hero darkens the screen
  bool m_Ready = false;        // past the black screen
  bool m_Charging = false;
  double m_CardActForce = 0;  // action points at m_TimePos
  double m_TimePos = 0;
  double m_OldSpeed = 0;        // the speed bonus since then
  bool m_Backing = false;       // knocked back
  bool m_Freeze = false;        // held by another hero's attack or black screen
  bool m_GloblePause = false;   // held by another hero's ultimate
  bool m_AskedInPause = false;  // the speed was last reckoned during a pause
  host::Timer m_BlackScreenTimer, m_EndingTimer, m_BackingTimer;
  std::shared_ptr<LReportStepInfo> m_SpellStep;
};
