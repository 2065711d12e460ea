#pragma once
#include <optional>
#include <vector>

#include "Battle/Skill/LSkillBase.h"
#include "EventSystem/Event.h"
#include "Host/Clock.h"

// Decides what a hero casts: a waiting ultimate first, then a trigger skill that interrupts, then a queued one, then
// the skills of its pool in turn. It also offers the trigger skills that come by time.
class LSkillManager {
 public:
  explicit LSkillManager(LHeroBattle& master);

  void StartCastSkill();                        // from the pool's first skill
  void StopCastSkill() { m_LoopSkill = false; }  // no more queued and pool skills
  void OnRevive();
  void SetUniqueSkill(int skill) { m_UniqueSkills.push_back(skill); }
  void AddTriggerSkill(int skill) { m_TriggerSkills.push_back(skill); }
  void AddTriggerSkillInQueue(int skill) { m_TriggerSkillsInQueue.push_back(skill); }
  void AbortCurrentSkill(bool heroDies = false);
  void ReqBuildSkill();
  // The skill being cast, or the last one until the next takes its place.
  LSkillBase* GetCurrentSkill() { return m_CurrentSkill ? &*m_CurrentSkill : nullptr; }

 private:
  LHeroBattle& m_Master;
  std::optional<LSkillBase> m_CurrentSkill;
  std::vector<int> m_UniqueSkills, m_TriggerSkills, m_TriggerSkillsInQueue;  // the last pushed is taken first
  bool m_LoopSkill = false;
};
