#pragma once
#include <optional>

#include "Battle/BattleEnums.h"

class LHeroBattle;
struct LSkillConfig;

// One cast of one skill.
class LSkillBase {
 public:
  LSkillBase(const LSkillConfig& cfg, int lv, LHeroBattle& master) : m_DataCfg(&cfg), m_SkillLV(lv), m_Master(&master) {}

  void StartSkill();
  // Moves the cast on. At its end the manager puts the next skill in this one's place.
  void ChangeState(Enum_Skill_State state);
  void AbortSkill() { ChangeState(Enum_Skill_State::State_Breaked); }
  double HurtAddition() const;

  const LSkillConfig* m_DataCfg;
  int m_SkillLV;

 private:
  LHeroBattle* m_Master;
};

namespace LSkillFactory {
// None for a level below 1: the hero lacks the skill.
std::optional<LSkillBase> BuildSkill(int skill, int lv, LHeroBattle& master);
}  // namespace LSkillFactory
