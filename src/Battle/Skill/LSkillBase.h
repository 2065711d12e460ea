#pragma once
#include "Battle/BattleEnums.h"

class LHeroBattle;
struct LSkillConfig;

// One cast of one skill: it turns the skill's progress into actions of the hero's state machine.
class LSkillBase {
 public:
  LSkillBase(const LSkillConfig& cfg, int lv, LHeroBattle& master)
      : m_DataCfg(&cfg), m_SkillLV(lv), m_Master(&master) {}

  void StartSkill();  // only from the idle state; else the skill waits for it
  bool IsStarted() const { return m_Started; }
  // Moves the cast on. At its end the manager puts the next skill in this one's place.
  void ChangeState(Enum_Skill_State state);
  void AbortSkill() { ChangeState(Enum_Skill_State::State_Breaked); }

  const LSkillConfig* m_DataCfg;
  int m_SkillLV;

 private:
  LHeroBattle* m_Master;
  bool m_Started = false;
};
