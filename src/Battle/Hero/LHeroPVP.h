#pragma once
#include <deque>
#include <initializer_list>
#include <memory>

#include "Battle/Hero/LHeroBattleBase.h"
#include "Battle/PVP/LReportStepInfo.h"

class LBattlePVP;
struct LSkillConfig;

// A hero of the offline battle. It acts on no timer: it writes its future as steps, one skill at a time (spell, attack,
// bullets, attack's end), and edits them when something happens to it. The battle performs them in the order of their
// times. All times are seconds from the battle's start.
class LHeroPVP : public LHeroBattleBase {
 public:
  using StepPtr = std::shared_ptr<LReportStepInfo>;
  struct BulletHurt {
    int targetPos;
    double damage;
    bool isCrit;
    int hurtType;
  };

  LHeroPVP(CardProperty card, int pos, LBattlePVP& battle);

  // ---- The timeline (LHeroPVP.cpp) ----
  StepList GetCurrentStep(double time) const;  // all that cover the time
  StepList GetCurrentStepsByStepType(double time, Enum_Report_Step kind) const;
  StepList GetStepByEnterTimeAndStepType(double time, Enum_Report_Step kind) const;
  // Those that lie wholly within the span.
  StepList GetStepsByStepTypeEnterTimeEndTime(Enum_Report_Step kind, double enter, double end) const;
  StepList GetBulletsByAttackTime(double enter, double duration) const;
  // The end of the last spell or attack among them; without one, the planning clock.
  double GetCurrentTimeFromStep(const StepList& steps) const;
  double GetCurrentTime(double seconds = 0);  // the planning clock, which then moves on by them
  void SetCurrentTime(double time) { m_Time_Current = time; }

  // ---- Skills ----
  void StartBattle(double time);
  void CreateSkillStep(double delay, const LSkillConfig& skill, bool clearEnergy = false);
  const StepPtr* GetNextStep();  // the earliest that is not done, or none
  void OnAnySkillAttack(const LReportStepInfo& step);
  void SetBulletsTarget(int targetPos, double time, double damage, bool isCrit);  // of the attack in progress
  void SetBattleHint(double time, Enum_Battle_Hint_Type hint);

  // ---- What changes the plan ----
  // Gives a spell the length that the hero's speed and stun now ask for.
  void RecountSpellTimeByStep(double time, LReportStepInfo& spell, double extraAP = 0);
  void RecountSpellTime(double time, double extraAP = 0);  // the spell in progress
  bool AbortCurrentSkill(double time);                     // false when none is in progress; nothing is planned instead
  void OnReceiveSkillAttack(const LReportStepInfo& attack);
  bool AddSpellTime(double time, double seconds);     // false when no spell is in progress
  void AddTimeOnAttack(double time, double seconds);  // the hero stands still
  void AddTimeOnFreezeOrGlobleFreeze(double seconds) { m_Time_Current += seconds; }
  void OnHeroDie(double time) { CutAt(time); }
  void OnBattleStop(double time);

  // ---- Health and energy (LHeroPVPEffects.cpp) ----
  double AddHealth(double points, double time, bool isCrit = false, bool noStep = false);  // gives the change
  void ApplyDamage(int attackerPos, double damage, double time, bool isCrit = false, bool noStep = false);
  void AddEnergy(double points, double time);  // a full bar casts the ultimate
  void OnReceiverBullet(const LReportStepInfo& bullet, double time);
  void PlanBulletHurt(double time, double duration, const BulletHurt& hurt);

  // ---- Buffs (LHeroPVPBuffs.cpp) ----
  void PlanBuff(double time, int buffID, double duration, int attackerPos, int skillID, int skillLV);
  void CreateBuff(double time, const LBuffConfig& row, double duration, int attackerPos, int skillID, int skillLV);
  void OnBuffAttach(const LReportStepInfo& start);
  void OnBuffDetach(const LReportStepInfo& end);
  void OnBuffActoin(const LReportStepInfo& tick);
  void AbortBuff(double time, int buffID);
  double GetDizznessTime(double time) const;       // the stun that is left then
  bool Holds(Enum_Buff_Effect_Type effect) const;  // such a buff is in force: a silence, a disarm, a stun

 private:
  // One buff with its steps, and what its start has done.
  struct Buff {
    enum class State {
      Planned,
      Refused,  // one stack too many
      Idle,     // counted as a stack, but resisted, or a second shield
      Applied,
      Over
    };
    const LBuffConfig& Row;
    int Level;
    StepPtr Start, End;
    StepList Ticks;
    State Now = State::Planned;

    bool IsCounted() const { return Now == State::Idle || Now == State::Applied; }
    bool IsOnHero(double time) const { return (Now == State::Planned || Now == State::Applied) && Start->Covers(time); }
  };
  using Kinds = std::initializer_list<Enum_Report_Step>;

  bool IsOnStage() const override { return false; }
  void OnAccelerateBuff(const Change& change) override { change(); }

  StepPtr AddStep(Enum_Report_Step kind, double time, double duration, StepArgs args = {}, int pos = 0);
  void SortStepTable();
  StepList FindSteps(const std::function<bool(const LReportStepInfo&)>& matches) const;
  void RemoveSteps(const std::function<bool(const LReportStepInfo&)>& matches);
  StepList::iterator InProgress(double time, Kinds kinds);
  void CutAt(double time);

  void LoopSkill();
  const LSkillConfig* FindSkill(int skill) const;
  void Lengthen(LReportStepInfo& spell, double seconds);
  void Die(double time);
  double UseShield(int hurtType, double damage, double time);

  Buff& BuffOf(const LReportStepInfo& step);
  bool MakeRoomFor(Buff& buff, double time);
  bool IsResisted(const Buff& buff, double time) const;
  void Apply(Buff& buff, double time);
  void Undo(const Buff& buff, double time);
  void MoveEnd(Buff& buff, double time);
  void EndNow(Buff& buff, double time);
  void CountHit(double time);

  LBattlePVP& m_PVP;
  double m_Time_Current = 0;    // the planning clock: where the next skill would begin
  size_t m_SkillPoolIndex = 0;  // of the next skill
  const LSkillConfig* m_CurrentSkill = nullptr;
  size_t m_FirstUndone = 0;   // all steps before it are done
  double m_CountedBonus = 0;  // the speed bonus since the spell's last recount
  std::deque<Buff> m_Buffs;   // all that were ever planned
  bool m_BattleStop = false;
};
