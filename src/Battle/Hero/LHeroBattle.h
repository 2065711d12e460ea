#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "Battle/Hero/LHeroBattleBase.h"
#include "Battle/PVP/LReportStepInfo.h"
#include "Battle/TimerList.h"
#include "EventSystem/Event.h"
#include "Excels/LevelTables.h"

class LBuffManager;
class LFiniteStateMachine;
class LFSMHeroState;
class LSkillManager;
struct LBulletConfig;
struct LHeroConfig;
struct LMonsterConfig;

// A hero of a live battle: it charges and casts its skills through its state machine, takes hits, dies and revives. It
// takes part through the battle events and ends with EVENT_BATTLE_FINISH. Positions of attackers are 0 for none.
class LHeroBattle : public LHeroBattleBase, public std::enable_shared_from_this<LHeroBattle> {
 public:
  LHeroBattle(const LHeroConfig& row, int pos);     // the player's own hero of that row
  LHeroBattle(const LMonsterConfig& row, int pos);  // a monster, with its passive buffs
  LHeroBattle(const HeroRecord& record, int pos);   // with the stats of the record
  LHeroBattle(CardProperty card, int pos);
  ~LHeroBattle() override;

  // ---- Health ----
  void SetHealth(double health) { m_Health = health; }
  void UpdateHealthView();
  // Gives the change that took place. Below 0 it hurts. The attacker's statistics count the amount that was asked for.
  double AddHealth(double points, bool isCrit, int attackerPos, bool show = true);
  void ToDie();

  // ---- Energy and trigger gauge ----
  void SetEnergy(double energy) { m_Energy = energy; }
  void UpdateEnergyView();
  void AddEnergy(double points);  // 0 looks anew which skills are ready
  void AddSP(double points);
  void PopEnergyText(double number);
  bool CanStealEnergy() const { return m_IsEnergy; }
  void RewardOnWonStage();

  // ---- Hits ----
  // Sacrifices and judgements have hurtType 0, whatever their skill's: what acts on physical blows doesn't see them.
  double RecvAttack(double damage, LHeroBattle& attacker, bool isCrit, int hurtType);  // gives the change of health
  void Beaten(const LBulletConfig& bullet);
  void RecvTryBreak(LHeroBattle& attacker);

  // ---- Ultimate and trigger skills ----
  bool IsFreezeState(int hurtType = 1);  // it may not cast now
  bool IsFreezeSpell() const { return m_GlobleFreeze || m_SkillFreeze; }
  void UpdateUniqueSkillReady() override;
  bool SpellUniqueSkill();
  bool UseSkill(int skill);  // a trigger skill whose event has come

  // ---- The rest of the battle ----
  void AddBuff(int attackerPos, int buff, double milliseconds, int bulletLV, const LBulletConfig* bullet);
  std::vector<int> GetAllBuffIDList() const override;
  bool IsDeadBody() const override { return m_Dead && !m_WaveOver; }
  bool IsMinion() const { return m_MonsterType == monster_type::Minion; }
  bool IsBoss() const { return m_MonsterType == monster_type::Boss; }
  void OnBattleResumed();  // a change of state that a pause held back takes place
  // Appends a report step, also in the name of another position. For recording battles only.
  std::shared_ptr<LReportStepInfo> WriteStep(Enum_Report_Step kind, double duration, StepArgs args = {}, int pos = 0);

  std::unique_ptr<LFiniteStateMachine> m_FSM;
  std::unique_ptr<LSkillManager> m_SkillManager;  // none once the hero is closed
  std::unique_ptr<LBuffManager> m_BuffManager;

 private:
  void GivePassiveBuffs(const LMonsterConfig& row);
  void Register();

  void EventBind();
  void OnBattleStart();
  void OnBattleStop();
  void OnBattleStopDone();
  void Close();
  LFSMHeroState* State() const;

  void OnAccelerateBuff(const Change& change) override;
  void OnDizzinessChanged(const Change& change) override;
  void OnStoneChanged(const Change& change) override;
  void OnSleepChanged(const Change& change) override;
  void OnSheepChanged(const Change& change) override;
  void OnSilenceChanged(bool begun) override;
  void OnPerfectBanishChanged(bool begun) override;
  void OnPhysicalBanishChanged(bool begun) override;
  void BreakCurrentSkill() override;

  void CheckHealthZero();
  void DieWhenTimeHasCome();
  void ShowNumber(host::Clock clock, std::function<void()> show);
  void UseShield(const ShieldResult& result);
  void RewardForHit(double change, bool isCrit, bool killed, LHeroBattle& attacker);

  bool CastsByItself() const { return !IsMinion() && m_IsEnergy; }
  bool IsAutomatic() const;
  void OfferUniqueSkill();
  bool CastArmedSkill();
  void CastTriggerSkill(int skill, int mode);
  void OnSkillUnban();

  int m_MonsterType = 0;        // monster_type, 0 for a hero
  bool m_IsEnergy = true;       // it gathers energy for its ultimate
  bool m_Automatic = false;     // the player's auto mode
  int m_TriggerSkill = 0;       // waits for its button
  bool m_SkillFreeze = false;   // an attack's freeze or a black screen runs
  bool m_GlobleFreeze = false;  // an ultimate stops the whole battle
  bool m_WaveOver = false;      // an enemy whose wave has ended: it can't be revived
  double m_HealthChangeTime;    // when the last floating number was due
  TimerList m_Timers;
  std::vector<Listener> m_Listeners;
  Listener m_BodyListener;  // until the view has built the hero's body
};
