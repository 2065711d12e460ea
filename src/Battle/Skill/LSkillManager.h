#pragma once
#include <optional>
#include <set>
#include <vector>

#include "Battle/Skill/LSkillBase.h"
#include "EventSystem/Event.h"
#include "Host/Clock.h"

// Decides what a hero casts: a waiting ultimate first, then a trigger skill that interrupts, then a queued one, then
// the skills of its pool in turn. It also offers the trigger skills that come by time.
class LSkillManager {
 public:
  explicit LSkillManager(LHeroBattle& master);
  LSkillManager(const LSkillManager&) = delete;

  void StartCastSkill();                         // from the pool's first skill
  void StopCastSkill() { m_LoopSkill = false; }  // no more queued and pool skills
  void OnRevive();
  void OnCocoonOver();
  void SetUniqueSkill(int skill) { m_UniqueSkills.push_back(skill); }
  void AddTriggerSkill(int skill) { m_TriggerSkills.push_back(skill); }
  void AddTriggerSkillInQueue(int skill) { m_TriggerSkillsInQueue.push_back(skill); }
  void AbortCurrentSkill(bool heroDies = false);
  void ReqBuildSkill();      // the next skill, please
  void StartWaitingSkill();  // one that was chosen while the hero could not start it
  // The skill being cast, or the last one until the next takes its place.
  LSkillBase* GetCurrentSkill() { return m_CurrentSkill ? &*m_CurrentSkill : nullptr; }
  int CastCount() const { return m_CastCount; }  // skills chosen so far

 private:
  void OnBattleStart();
  void OnBattleStop();
  void LoopSkill();
  int TakeSkill();
  int TakePoolSkill();
  bool IsKnown(int skill);
  void MarkSkill(const LSkillConfig* old, const LSkillConfig& next) const;

  LHeroBattle& m_Master;
  std::optional<LSkillBase> m_CurrentSkill;
  int m_CastCount = 0;
  std::vector<int> m_UniqueSkills, m_TriggerSkills, m_TriggerSkillsInQueue;  // the last pushed is taken first
  size_t m_Index = 0;                                                        // place in the pool of the next skill
  bool m_LoopSkill = false;                                                  // queued and pool skills may be chosen
  bool m_WaitsForCocoon = false;                                             // before the next skill
  std::set<int> m_Unknown;  // skills that the hero lacks, reported once each
  std::vector<host::Timer> m_Timers;
  Listener m_OnBattleStart, m_OnBattleStop;
};
