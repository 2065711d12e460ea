/*
 * Chooses and starts a hero's skills, one cast at a time. Requests arrive through ReqBuildSkill,
 * from a cast that ended, from a revive or from the end of a cocoon; LoopSkill settles the old
 * skill, TakeSkill picks the next from the waiting lists or the pool, and the new cast is built in
 * m_CurrentSkill. Calls to the hero along the way can re-enter this code, so m_CastCount tells
 * whether a newer cast has taken over. A skill of 0 means that there is none.
 */
#include "Battle/Skill/LSkillManager.h"

#include <utility>

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/SkillTables.h"

namespace {
constexpr int SpecialMark = 60102003, UltimateMark = 60102004;  // on the hero's head on the action bar
constexpr int BreakFlash = 60102001;

const LSkillConfig& Row(int skill) { return Game().GetSkillConfigByID(skill); }
Enum_Skill_Type Type(const LSkillConfig& skill) { return static_cast<Enum_Skill_Type>(skill.SkillType); }
// A skill without a TriggerSkill answers no event.
bool Answers(const LSkillConfig& skill, Enum_SkillTrigger_Event event) {
  return skill.TriggerSkill && static_cast<Enum_SkillTrigger_Event>(skill.TriggerSkill->TriggerEvent) == event;
}

int TakeLast(std::vector<int>& skills) {
  if (skills.empty()) return 0;
  const int skill = skills.back();
  skills.pop_back();
  return skill;
}
}  // namespace

LSkillManager::LSkillManager(LHeroBattle& master)
    : m_Master(master),
      m_OnBattleStart(EVENT_BATTLE_START.Add([this](double) { OnBattleStart(); })),
      m_OnBattleStop(EVENT_BATTLE_STOP.Add([this] { OnBattleStop(); })) {}

void LSkillManager::OnBattleStart() {
  m_Timers.clear();
  for (const int skill : m_Master.m_UseSkills) {
    // The first 0 ends the list, even if more entries follow.
    if (skill == 0) break;
    const LSkillConfig& row = Row(skill);
    if (!Answers(row, Enum_SkillTrigger_Event::DelayTime)) continue;
    // Death is checked when the timer fires, not when it is set: the timers run on through a death
    // and offer again after a revive.
    const auto offer = [this, skill] {
      if (!m_Master.m_Die) m_Master.UseSkill(skill);
    };
    // The table's values are divided by 1000: 3000 gives a delay of 3.
    const double first = row.TriggerSkill->TriggerParam / 1000, interval = row.TriggerSkill->TriggerParam2 / 1000;
    const int times = row.TriggerSkill->TriggerUseTime;
    host::Timer& timer = m_Timers.emplace_back();
    times == 0 ? timer.Endless(host::Clock::Game, first, interval, offer)
               : timer.Repeat(host::Clock::Game, first, interval, times, offer);
  }
}

// A cast under way is not broken here; only later choices and timed offers end.
void LSkillManager::OnBattleStop() {
  StopCastSkill();
  m_Timers.clear();
}

void LSkillManager::StartCastSkill() {
  m_LoopSkill = true;
  m_Index = 0;
  ReqBuildSkill();
}

void LSkillManager::OnRevive() {
  // The skill that the hero died by must not kill it again.
  m_CurrentSkill.reset();
  StartCastSkill();
}

void LSkillManager::OnCocoonOver() {
  // The flag is cleared first, so a second call asks for nothing.
  if (std::exchange(m_WaitsForCocoon, false)) ReqBuildSkill();
}

// A dying hero is broken off even under the no-damage flag, which otherwise shields the cast. With
// a current skill the request for the next one comes from its ChangeState.
void LSkillManager::AbortCurrentSkill(bool heroDies) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start || (!heroDies && m_Master.GetNoDamageFlag())) return;
  EVENT_SKILL_BREAK_START(m_Master.m_PosID);
  if (!heroDies) EVENT_SLIDERICON_ONSKILLBREAK(m_Master.m_PosID, BreakFlash);
  m_CurrentSkill ? m_CurrentSkill->AbortSkill() : ReqBuildSkill();
}

void LSkillManager::ReqBuildSkill() {
  if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
  m_CurrentSkill && m_CurrentSkill->m_DataCfg->DieOnFinish == 1 ? m_Master.ToDie() : LoopSkill();
}

void LSkillManager::StartWaitingSkill() {
  if (m_LoopSkill && m_CurrentSkill && !m_CurrentSkill->IsStarted()) m_CurrentSkill->StartSkill();
}

void LSkillManager::LoopSkill() {
  // This points to the table row, not into the skill, so it outlasts a replaced m_CurrentSkill.
  const LSkillConfig* old = m_CurrentSkill ? m_CurrentSkill->m_DataCfg : nullptr;
  if (old) m_Master.OnSpellSkillCompleted(old->SkillType);
  const bool keptAlive = old && Answers(*old, Enum_SkillTrigger_Event::ZeroHealth);
  // The attacks of others can hold a cocoon for longer than its skill lasts, which alone keeps the hero alive.
  m_WaitsForCocoon = keptAlive && m_Master.GetBuffFlag(Enum_Buff_Effect_Type::Revive);
  if (m_WaitsForCocoon) return;
  const int skill = TakeSkill();
  if (skill == 0) return;

  const LSkillConfig& next = Row(skill);
  MarkSkill(old, next);
  if (keptAlive) {
    // Lifted before the health check, so that ToDie meets a hero without the flag; a next skill
    // that answers ZeroHealth sets it again below.
    m_Master.SetNoDamageFlag(false);
    if (m_Master.m_Health <= 0) return m_Master.ToDie();  // emptied again while it could not die
  }
  // If this is cast 5 and a call below leads to cast 6, m_CurrentSkill is already the newer one,
  // and the check at the end keeps this call from starting it.
  const int cast = ++m_CastCount;
  m_CurrentSkill.emplace(next, m_Master.GetSkillLVBySkillID(skill), m_Master);
  if (Answers(next, Enum_SkillTrigger_Event::ZeroHealth)) m_Master.SetNoDamageFlag(true);
  m_Master.OnSpellSkill(next.SkillType);
  m_Master.UpdateUniqueSkillReady();  // an enemy may cast its ultimate at once
  if (cast == m_CastCount) m_CurrentSkill->StartSkill();
}

int LSkillManager::TakeSkill() {
  if (m_Master.m_Die) {
    TakeLast(m_TriggerSkills);  // used up without a cast: it must not wait for a revive
    return 0;
  }
  // With health at 0.5, or under the no-damage flag, ultimates stay in their list for a later
  // request instead of being used up.
  const bool castsUltimate = !m_Master.GetNoDamageFlag() && m_Master.m_Health >= 1;
  int skill = 0;
  while (castsUltimate && (skill = TakeLast(m_UniqueSkills)) != 0)
    if (IsKnown(skill)) return skill;
  while ((skill = TakeLast(m_TriggerSkills)) != 0)
    if (IsKnown(skill)) return skill;
  if (!m_LoopSkill) return 0;
  // Queued skills stay in their list while m_ChangesBuff is set, and the pool supplies the next
  // one.
  while (!m_Master.m_ChangesBuff && (skill = TakeLast(m_TriggerSkillsInQueue)) != 0)
    if (IsKnown(skill)) return skill;
  return TakePoolSkill();
}

int LSkillManager::TakePoolSkill() {
  const std::vector<int>& pool = m_Master.GetSkillPool();
  // One round at most, so a pool of unknown skills ends with 0, and an empty pool never reaches
  // the modulo.
  for (size_t tried = 0; tried < pool.size(); ++tried) {
    // The pool can differ in size from the last call: an index of 3 in a pool of 2 takes place 1
    // and moves on to 0.
    const int skill = pool[m_Index % pool.size()];
    m_Index = (m_Index + 1) % pool.size();
    if (IsKnown(skill)) return skill;
  }
  return 0;
}

bool LSkillManager::IsKnown(int skill) {
  const int level = m_Master.GetSkillLVBySkillID(skill);
  if (level < 1 && m_Unknown.insert(skill).second) Log::Error("skill lv is 0 ", skill, level);
  return level >= 1;
}

// Events go out only for a change: a trigger skill after a special one keeps the mark, while an
// ultimate after it removes SpecialMark and then sets UltimateMark.
void LSkillManager::MarkSkill(const LSkillConfig* old, const LSkillConfig& next) const {
  const auto isSpecial = [](const LSkillConfig& skill) {
    return Type(skill) == Enum_Skill_Type::Special || Type(skill) == Enum_Skill_Type::Trigger;
  };
  const auto isUltimate = [](const LSkillConfig& skill) { return Type(skill) == Enum_Skill_Type::Super; };
  const bool wasSpecial = old && isSpecial(*old), wasUltimate = old && isUltimate(*old);
  if (wasSpecial && !isSpecial(next)) EVENT_SLIDERICON_CREATE(m_Master.m_PosID, SpecialMark, false);
  if (wasUltimate && !isUltimate(next)) EVENT_SLIDERICON_CREATE(m_Master.m_PosID, UltimateMark, false);
  if (isSpecial(next) && !wasSpecial) EVENT_SLIDERICON_CREATE(m_Master.m_PosID, SpecialMark, true);
  if (isUltimate(next) && !wasUltimate) EVENT_SLIDERICON_CREATE(m_Master.m_PosID, UltimateMark, true);
}
