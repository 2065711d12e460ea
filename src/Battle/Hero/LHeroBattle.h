#pragma once
#include <memory>
#include <optional>

#include "Battle/Hero/LHeroBattleBase.h"
#include "Battle/TimerList.h"
#include "EventSystem/Event.h"

class LBuffManager;
class LFiniteStateMachine;
class LSkillManager;
struct LBulletConfig;
struct LHeroConfig;
struct LMonsterConfig;
struct HeroRecord;

// A hero of a live battle: it charges and casts its skills through its state machine, takes hits, dies and revives. It
// takes part through the battle events alone, and ends with EVENT_BATTLE_FINISH.
class LHeroBattle : public LHeroBattleBase, public std::enable_shared_from_this<LHeroBattle> {
 public:
  LHeroBattle(const LHeroConfig& row, int pos);       // the player's own hero of that row
  LHeroBattle(const LMonsterConfig& row, int pos);    // a monster, with its passive buffs
  LHeroBattle(const HeroRecord& record, int pos);     // from the server or the guide, with the stats of the record
  LHeroBattle(CardProperty card, int pos, const LMonsterConfig* monster = nullptr);
  ~LHeroBattle() override;

  // Health.
  void SetHealth(double health) { m_Health = health; }
  void UpdateHealthView();
  // The change that took place. A negative amount hurts; the attacker (0 for none) is credited with the amount.
  double AddHealth(double points, bool isCrit, int attackerPos, bool show = true);
  void ToDie();

  // Energy and SP.
  void SetEnergy(double energy) { m_Energy = energy; }
  void UpdateEnergyView();
  void AddEnergy(double points);  // 0 asks for a new look at the skills' readiness
  void AddSP(double points);
  void PopEnergyText(double number);
  bool CanStealEnergy() const { return m_IsEnergy; }
  void RewardOnWonStage();

  // Hits.
  double RecvAttack(double damage, LHeroBattle& attacker, bool isCrit, int hurtType);  // the change of health
  void Beaten(const LBulletConfig& bullet);
  void RecvTryBreak(LHeroBattle& attacker, int hurtType);

  // Ultimate and trigger skills.
  static constexpr int PhysicalSkill = 1;
  bool IsFreezeState(int hurtType = PhysicalSkill);
  bool IsFreezeSpell() const { return m_GlobleFreeze || m_SkillFreeze; }
  void UpdateUniqueSkillReady() override;
  bool SpellUniqueSkill();
  bool UseSkill(int skill);
  int GetAutoUniqueSkillID();

  void AddBuff(int attackerPos, int buff, double milliseconds, int bulletLV, const LBulletConfig* bullet);
  std::vector<int> GetAllBuffIDList() const override;
  bool IsDeadBody() const override { return m_Dead && !m_WaveOver; }
  bool IsClosed() const { return m_SkillManager == nullptr; }
  // The mode calls it once a pause is lifted: a change of state that the pause held back takes place.
  void OnBattleResumed();

  int MonsterType() const { return m_MonsterType; }  // 1 to 4; 999 for heroes

  std::unique_ptr<LFiniteStateMachine> m_FSM;
  std::unique_ptr<LSkillManager> m_SkillManager;  // empty once the hero is closed
  std::unique_ptr<LBuffManager> m_BuffManager;

 private:
  int m_MonsterType = 999;
  bool m_IsEnergy = true;       // it gathers energy for its ultimate
  bool m_SkillFreeze = false;   // an attack's freeze or a black screen runs
  bool m_GlobleFreeze = false;  // an ultimate stops the whole battle
  bool m_WaveOver = false;      // an enemy of an earlier wave: it can't be revived
};
