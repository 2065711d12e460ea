#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Battle/BattleEnums.h"
#include "Battle/BattleRecords.h"
#include "Battle/TimerList.h"
#include "Common/LQueueAdvanced.h"

class LFSMHeroStateAttack;
class LHeroBattle;
class LHeroBattleBase;

// An aura's buff that waits for a hero's revive.
struct AuraBuffEntry {
  int attackerPos;
  int buffID;
  double buffTime;  // ms
  int bulletLV;
  const LBulletConfig* bulletCfg;
};

// The rules that all battles share: freezes and pauses, the queue that lets one attack run at a time, the numbers of
// hits, heals and rewards, the choice of targets, and the statistics. Heroes, buffs and bullets reach the running
// battle through CurrentBattle().
class LBattleBase : public std::enable_shared_from_this<LBattleBase> {
 public:
  LBattleBase();
  virtual ~LBattleBase();
  LBattleBase(const LBattleBase&) = delete;

  // Ends a battle in progress without a result, as the logout and the way home need it; also while it loads.
  virtual void LeaveBattle() {}
  // What only a battle in waves knows.
  virtual bool IsFirstSpell(int /*pos*/) { return false; }  // the first charge of the wave; asking counts
  virtual double GetActionPointsOnStartByPos(int /*pos*/) const { return 0; }  // the share with which it starts
  virtual bool IsFreezeing() const { return false; }                           // an attack's freeze runs

  // ---- Freeze, pause and time ----
  void SetGlobleFreeze(int change);  // +1 and -1 in pairs
  void SetGlobleBattlePause(bool paused);
  void UpdateTimeScale();
  void SetAutoFight(bool on);
  void NotifyHeroAutoFight();
  void SetCallbackOnCloseBattle(std::function<void(Enum_Result_Type)> action) {
    m_CallbackOnCloseBattle = std::move(action);
  }

  bool GlobleBattlePause = false;  // by the player or the guide
  int GlobleFreeze = 0;            // ultimates that stop the whole battle
  bool m_AutoFight = false;        // own heroes release their ultimates by themselves
  bool m_AutoFreeing = false;      // the view releases one right now
  bool m_Transitions = false;      // no wave is being fought: no ultimates
  int m_Round = 0;                 // wave, from 1

  // ---- Cast queue ----
  void ResetQueue() { m_Queue.Clear(); }
  void EnQueue(LFSMHeroStateAttack& attack, bool isUltimate) { m_Queue.EnQueue(&attack, isUltimate ? 1 : 2); }
  LFSMHeroStateAttack* DeQueueForce();  // the next to run, or none
  void RemoveFromQueue(LFSMHeroStateAttack& attack) { m_Queue.Remove(&attack); }

  // ---- Heroes ----
  LHeroBattle* GetHeroByPosID(int pos) const;  // dead ones too; none for an empty place
  virtual LHeroBattleBase* GetHeroBaseByPosID(int pos) const;
  int GetOwnLiveNumber() const { return CountLiving(1, SidePlaces, false); }
  int GetEnemyLiveNumber() const { return CountLiving(FirstEnemyPlace, BattlePlaces, false); }
  int GetLiveNumberByPos(int pos) const { return IsOwnPlace(pos) ? GetOwnLiveNumber() : GetEnemyLiveNumber(); }
  int GetTotalOwnLiveNumber() const { return CountLiving(1, SidePlaces, true); }
  int GetTotalEnemyLiveNumber() const { return CountLiving(FirstEnemyPlace, BattlePlaces, true); }
  static bool IsSameTeamByPos(int a, int b) { return IsOwnPlace(a) == IsOwnPlace(b); }

  std::array<std::shared_ptr<LHeroBattle>, BattlePlaces + 1> m_Heros;  // by position; the first stays empty

  // ---- Formulas ----
  std::vector<TargetHurts> CountTargetsDamages(const AttackerSnapshot& attacker,
                                               const std::vector<TargetSnapshot>& targets);
  SkillDamage CountSkillDamage(const AttackerSnapshot& attacker, const TargetSnapshot& target) const;
  // Chances in percent, held between the bounds of the constants.
  static double HitChance(const HitSnapshot& attacker, double hurtHit, const HitSnapshot& target);
  static double CritChance(const AttackerSnapshot& attacker, const TargetSnapshot& target);
  static double BuffChance(int baseLV, int bulletLV, int targetLV);
  static bool CountSkillHit(const HitSnapshot& attacker, double hurtHit, const HitSnapshot& target);
  static bool IsAddBuff(int condition, int conditionParam, const LHeroBattleBase& attacker, int baseLV, int bulletLV,
                        int targetLV);
  static int SkillAdditionalBuffFinallyLV(int baseLV, int bulletLV) { return baseLV + bulletLV - 1; }
  template <typename Row>
  static double SkillHurtAddition(const Row& row, int lv) {
    return row.HurtGrowBase + (lv - 1) * row.HurtGrowUp;
  }
  template <typename Row>
  static double SkillCureAddition(const Row& row, int lv) {
    return row.CureGrowBase + (lv - 1) * row.CureGrowUp;
  }
  static double BuffAmount(const LBuffConfig& row, int lv);  // what a buff heals, hurts or shields
  static Enum_Break_Level CountSkillBreak(int attackerSkill, int receiverSkill);
  static double RewardOnHeroDamage(double damage, double maxHealth, double extraShare);
  static void RewardOnKill(LHeroBattle& killer);
  void CheckHeroEnergyFromStone(int firstPos, int lastPos);
  static double AfterTwoDecimal(double number);
  static double AfterThreeDecimal(double number);

  // ---- Targets ----
  std::vector<int> GetSkillTargetByAttacker(const SkillTargetArgs& args) const;
  // Whether the other side offers no target; for an own attacker the skill buttons are told.
  bool IsNoTargetToAttack(int attackerPos, int hurtType) const;
  // Mount points of effects in the view, and whether they are turned towards the right column.
  static bool IsMirrorByTargets(const std::vector<int>& targets);
  static int GetDoubleTargetAttackPointByTargetPos(int targetPos);
  int GetDoubleTargetAttackPoints(int attackerPos, int hurtType) const;

  // ---- Auras, entrance buffs, statistics and report ----
  void SaveAuraBuff(int targetPos, AuraBuffEntry entry) { m_AuraBuffs[targetPos].push_back(entry); }
  const std::vector<AuraBuffEntry>& GetAuraBuffByPos(int pos) const { return m_AuraBuffs[pos]; }
  void AddResultStatistics(int pos, int heroId);
  void SetResultStatistics(int sourcePos, double healthChange);
  // A hero that is built while the mode records enters its report.
  void CreateHeroDatasTable(const LHeroBattleBase& hero);
  bool IsRecording() const { return m_HeroSteps; }

  std::map<int, DamageStatistics> m_TotalOutPutDamages;  // by position

  // What bullets still have to do. It ends with the battle.
  TimerList m_BulletTimers;

 protected:
  void MakeCurrent();   // and ends what another mode still runs
  void ReleaseHolds();  // ends every pause and freeze of a battle whose timers are gone

  std::array<std::vector<AuraBuffEntry>, BattlePlaces + 1> m_AuraBuffs;  // by the position of the hero that has them
  std::vector<int> m_HeroDatas;  // places of the report's heroes, in the order in which they were built
  bool m_HeroSteps = false;      // the mode records a report
  std::function<void(Enum_Result_Type)> m_CallbackOnCloseBattle;

 private:
  int CountLiving(int first, int last, bool total) const;
  SkillDamage CountHurt(const AttackerSnapshot& attacker, const TargetSnapshot& target) const;
  double CountCure(const AttackerSnapshot& attacker, const TargetSnapshot& target) const;
  void ConvertDamage(int attackerPos, const std::vector<double>& damages);

  LQueueAdvanced<LFSMHeroStateAttack*> m_Queue{20};
};

// The running battle.
LBattleBase& CurrentBattle();
void LeaveCurrentBattle();  // if there is one
