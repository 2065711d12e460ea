#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "Battle/LBattleBase.h"
#include "Battle/PVP/BattleReport.h"

class LHeroPVP;

// Two teams fought out off-screen, inside one call. Every hero plans its own timeline ahead; the battle performs the
// steps in the order of their times, and its clock jumps from one to the next. Nothing is shown, no timer runs, and it
// never is the current battle. One object fights one battle.
//
// A team is a JSON list of records {Pos, Id, HealthMax, EnergyMax, PA, MA, ARM, MR, CRI, AntiCRI, HIT, EVA, Restore,
// SkillList: [{Id, Level}]}; an Id of 0 is an empty place. A team that can't be read throws.
class LBattlePVP : public LBattleBase {
 public:
  LBattlePVP();
  ~LBattlePVP() override;

  std::string StartBattle(std::string_view own, std::string_view enemy);  // gives the report

  // The same in stages.
  void PlaceTeams(std::string_view own, std::string_view enemy);  // every hero plans its first skill
  bool IsRunning() const;
  void PerformStep();
  std::string StartBattleFunc();  // all steps that are left, and the report

  LHeroPVP* GetHero(int pos) const;
  LHeroBattleBase* GetHeroBaseByPosID(int pos) const override;

  // An attack's freeze holds the attacker's opponents, a global one everybody: no skill is planned before its end.
  void SetFreezeTime(int attackerPos, double end) { m_FreezeTime = {attackerPos, end}; }
  void SetFreezeTimeGloble(int attackerPos, double end) { m_FreezeTimeGloble = {attackerPos, end}; }
  double GetFreezeTime(int pos) const;
  double GetFreezeTimeGloble() const { return m_FreezeTimeGloble.time; }
  double GetSuperSkillCanStartTime(int pos) const;
  // What the others have planned already: all of it, or only their spells.
  void AddFreezeTimeWithoutAttacker(int attackerPos, double time, double seconds);
  void AddFreezeTimeToSpellWithoutAttacker(int attackerPos, double time, double seconds);

  void OnHeroDead(int pos, double time);
  void CloseBattle(Enum_Result_Type result, double endTime);

  double m_Time_Current = 0;  // when the step performed last entered
  double m_Time_Ending = 0;   // the time limit

 private:
  struct Freeze {
    int pos = 0;  // of the attacker, 0 none
    double time = 0;
  };

  void PlaceTeam(std::string_view text, int firstPos);
  void Perform(LHeroPVP& owner, LReportStepInfo& step);
  void BroadcastHeroAttack(const LReportStepInfo& step);

  std::map<int, std::unique_ptr<LHeroPVP>> m_Fighters;  // by position
  BattleReportData m_Report;
  bool m_BattleFinished = false;
  Freeze m_FreezeTime, m_FreezeTimeGloble;
};
