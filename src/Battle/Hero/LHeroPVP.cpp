#include "Battle/Hero/LHeroPVP.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "Battle/PVP/LBattlePVP.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/SkillTables.h"

// The timeline of an offline hero: how its skills are planned, and what moves or cuts them.

using Kind = Enum_Report_Step;

namespace {

constexpr double SpellToAttack = 0.001, AttackToSpell = 0.01;  // gaps in seconds
constexpr double Tolerance = LReportStepInfo::Tolerance;

const LSkillConfig& Skill(int id) { return LDataManager::Instance().GetSkillConfigByID(id); }

bool IsAny(const LReportStepInfo& step, std::initializer_list<Kind> kinds) {
  return std::ranges::count(kinds, step.m_Enum_Report_Step) > 0;
}
bool IsOfSkill(const LReportStepInfo& step) {
  return IsAny(step, {Kind::Spell, Kind::AttackStart, Kind::Bullet, Kind::AttackEnd});
}
bool IsOfBuff(const LReportStepInfo& step) { return IsAny(step, {Kind::BuffStart, Kind::BuffAction, Kind::BuffEnd}); }

void AddDuration(LReportStepInfo& step, double seconds) {
  step.m_DurationTime += seconds;
  if (step.Is(Kind::Spell)) step.m_Args["skillSpellTime"] = step.Number("skillSpellTime") + seconds;
}

}  // namespace

LHeroPVP::LHeroPVP(CardProperty card, int pos, LBattlePVP& battle) : LHeroBattleBase(card.Id, pos), m_PVP(battle) {
  m_CardCfg = std::move(card);
  m_Health = m_CardCfg.HealthMax;
  InitUseSkills();
}

// ---- The list of steps ----

// Behind all that enter no later.
LHeroPVP::StepPtr LHeroPVP::AddStep(Kind kind, double time, double duration, StepArgs args, int pos) {
  size_t place = m_Steps.size();
  while (place > 0 && m_Steps[place - 1]->m_EnterTime > time) --place;
  m_FirstUndone = std::min(m_FirstUndone, place);
  return *m_Steps.insert(m_Steps.begin() + static_cast<ptrdiff_t>(place),
                         std::make_shared<LReportStepInfo>(pos ? pos : m_PosID, kind, time, duration, std::move(args)));
}

void LHeroPVP::SortStepTable() {
  SortSteps(m_Steps);
  m_FirstUndone = 0;
}

void LHeroPVP::RemoveSteps(const std::function<bool(const LReportStepInfo&)>& matches) {
  std::erase_if(m_Steps, [&](const StepPtr& step) { return matches(*step); });
  m_FirstUndone = 0;
}

const LHeroPVP::StepPtr* LHeroPVP::GetNextStep() {
  for (; m_FirstUndone < m_Steps.size(); ++m_FirstUndone)
    if (const StepPtr& step = m_Steps[m_FirstUndone]; !step->m_Done) return &step;
  return nullptr;
}

StepList LHeroPVP::FindSteps(const std::function<bool(const LReportStepInfo&)>& matches) const {
  StepList found;
  std::ranges::copy_if(m_Steps, std::back_inserter(found), [&](const StepPtr& step) { return matches(*step); });
  return found;
}

StepList LHeroPVP::GetCurrentStep(double time) const {
  return FindSteps([=](const LReportStepInfo& step) { return step.Covers(time); });
}

StepList LHeroPVP::GetCurrentStepsByStepType(double time, Kind kind) const {
  return FindSteps([=](const LReportStepInfo& step) { return step.Is(kind) && step.Covers(time); });
}

StepList LHeroPVP::GetStepByEnterTimeAndStepType(double time, Kind kind) const {
  return FindSteps(
      [=](const LReportStepInfo& step) { return step.Is(kind) && std::abs(step.m_EnterTime - time) <= Tolerance; });
}

StepList LHeroPVP::GetStepsByStepTypeEnterTimeEndTime(Kind kind, double enter, double end) const {
  return FindSteps([=](const LReportStepInfo& step) {
    return step.Is(kind) && step.m_EnterTime >= enter - Tolerance && step.EndTime() <= end + Tolerance;
  });
}

StepList LHeroPVP::GetBulletsByAttackTime(double enter, double duration) const {
  return GetStepsByStepTypeEnterTimeEndTime(Kind::Bullet, enter, enter + duration);
}

double LHeroPVP::GetCurrentTimeFromStep(const StepList& steps) const {
  const auto last = std::find_if(steps.rbegin(), steps.rend(), [](const StepPtr& step) {
    return IsAny(*step, {Kind::Spell, Kind::AttackStart, Kind::AttackEnd});
  });
  return last == steps.rend() ? m_Time_Current : (*last)->EndTime();
}

double LHeroPVP::GetCurrentTime(double seconds) { return std::exchange(m_Time_Current, m_Time_Current + seconds); }

// What was broken off still touches the moment at which the next skill begins, but is over.
StepList::iterator LHeroPVP::InProgress(double time, Kinds kinds) {
  return std::ranges::find_if(m_Steps, [&](const StepPtr& step) {
    return IsAny(*step, kinds) && step->Covers(time) && !step->Flag("breaked");
  });
}

void LHeroPVP::CutAt(double time) {
  RemoveSteps([time](const LReportStepInfo& step) { return step.m_EnterTime > time; });
  for (const StepPtr& step : m_Steps)
    if (step->EndTime() > time) step->m_DurationTime = time - step->m_EnterTime;
}

void LHeroPVP::OnBattleStop(double time) {
  m_BattleStop = true;
  if (!m_Die) CutAt(time);
}

// ---- Skills ----

void LHeroPVP::StartBattle(double time) {
  SetCurrentTime(time);
  LoopSkill();
}

void LHeroPVP::OnAnySkillAttack(const LReportStepInfo& step) {
  if (step.m_PosID == m_PosID && step.Is(Kind::AttackEnd)) LoopSkill();
}

const LSkillConfig* LHeroPVP::FindSkill(int skill) const {
  if (skill != 0) return &Skill(skill);
  Log::BattleWarning("获取技能配置文件失败:", skill);
  return nullptr;
}

void LHeroPVP::LoopSkill() {
  if (m_BattleStop || m_SkillBan) return;
  const std::vector<int>& pool = GetSkillPool();
  if (const LSkillConfig* skill = FindSkill(pool.empty() ? 0 : pool[m_SkillPoolIndex++ % pool.size()]))
    CreateSkillStep(GetSkillCDLastTime(m_Time_Current, skill->Id), *skill);
}

void LHeroPVP::CreateSkillStep(double delay, const LSkillConfig& skill, bool clearEnergy) {
  if (m_Die || m_BattleStop) return;
  m_CurrentSkill = &skill;
  double& clock = m_Time_Current;
  clock += delay;
  clock += GetDizznessTime(clock);
  clock = std::max(clock, m_PVP.GetSuperSkillCanStartTime(m_PosID));
  if (clearEnergy) AddEnergy(-m_Energy, clock);

  // At the base speed; the recount at the spell's start corrects it.
  const double id = skill.Id, spellTime = RemainTime(skill.SpellAP, 0, CardActForceSpeed(0));
  AddStep(Kind::Spell, clock, spellTime,
          {{"skillID", id},
           {"skillSpellTime", spellTime},
           {"breaked", false},
           {"spellAp", 0.0},
           {"lastRecountTime", clock}});
  clock += spellTime + SpellToAttack;

  AddStep(Kind::AttackStart, clock, skill.Attack_Time, {{"skillID", id}});
  for (size_t i = 0; i < skill.BulletList.size(); ++i) {
    const SkillBullet& bullet = skill.BulletList[i];
    const double until = i + 1 < skill.BulletList.size() ? skill.BulletList[i + 1].DelayTime : skill.Attack_Time;
    AddStep(Kind::Bullet, clock + bullet.DelayTime, std::max(0.0, until - bullet.DelayTime),
            {{"skillID", id},
             {"targets", std::vector<int>()},
             {"missTargets", std::vector<int>()},
             {"damage", 0.0},
             {"isCrit", false},
             {"hurtPer", bullet.HurtPer},
             {"skillHurtType", static_cast<double>(bullet.SkillHurtType)}});
  }
  clock += skill.Attack_Time;
  AddStep(Kind::AttackEnd, clock, 0, {{"skillID", id}});
  clock += AttackToSpell;
}

void LHeroPVP::SetBulletsTarget(int targetPos, double time, double damage, bool isCrit) {
  for (const StepPtr& attack : GetCurrentStepsByStepType(time, Kind::AttackStart)) {
    for (const StepPtr& bullet : GetBulletsByAttackTime(attack->m_EnterTime, attack->m_DurationTime)) {
      bullet->m_Args["damage"] = bullet->Number("hurtPer") * damage / 100;
      bullet->m_Args["isCrit"] = isCrit;
      std::get<std::vector<int>>(bullet->m_Args["targets"]).push_back(targetPos);
    }
  }
}

void LHeroPVP::SetBattleHint(double time, Enum_Battle_Hint_Type hint) {
  AddStep(Kind::BattleHint, time, 0.01, {{"hint", static_cast<double>(hint)}});
}

// ---- What changes the plan ----

void LHeroPVP::RecountSpellTime(double time, double extraAP) {
  if (const auto spell = InProgress(time, {Kind::Spell}); spell != m_Steps.end())
    RecountSpellTimeByStep(time, **spell, extraAP);
  m_CountedBonus = m_BuffAccelerate;
}

// The points so far count at the speed that held until now, the time left at the new one.
void LHeroPVP::RecountSpellTimeByStep(double time, LReportStepInfo& spell, double extraAP) {
  if (spell.Flag("breaked")) return;  // at the very moment of its start, before the battle came to it
  const double stage = Skill(spell.Whole("skillID")).SpellAP;
  const double since = std::max(spell.Number("lastRecountTime"), spell.m_EnterTime);  // a freeze may have moved it
  const double points = std::max(0.0, spell.Number("spellAp") + CardAp(time - since, m_CountedBonus) + extraAP);
  const double left =
      RemainTime(stage, std::min(points, stage), CardActForceSpeed(m_BuffAccelerate), GetDizznessTime(time));
  const double gap = time + left - spell.EndTime();
  if (std::abs(gap) <= Tolerance) return;
  spell.m_Args["spellAp"] = points;
  spell.m_Args["lastRecountTime"] = time;
  Lengthen(spell, gap);
}

bool LHeroPVP::AddSpellTime(double time, double seconds) {
  const auto spell = InProgress(time, {Kind::Spell});
  if (spell == m_Steps.end()) return false;
  Lengthen(**spell, seconds);
  return true;
}

// What is planned behind the spell moves with its end, also the ends of buffs: unlike in a live battle, a knock-back
// prolongs them.
void LHeroPVP::Lengthen(LReportStepInfo& spell, double seconds) {
  const double oldEnd = spell.EndTime();
  AddDuration(spell, seconds);
  bool behind = false;
  for (const StepPtr& step : m_Steps) {
    if (behind && step->m_EnterTime >= oldEnd - Tolerance && (IsOfSkill(*step) || IsOfBuff(*step)))
      step->m_EnterTime += seconds;
    behind = behind || step.get() == &spell;
  }
  SortStepTable();
  m_Time_Current += seconds;
}

void LHeroPVP::AddTimeOnAttack(double time, double seconds) {
  const auto running = InProgress(time, {Kind::Spell, Kind::AttackStart, Kind::Bullet, Kind::AttackEnd});
  if (running != m_Steps.end()) AddDuration(**running, seconds);
  for (const StepPtr& step : m_Steps)
    if (step->m_EnterTime > time) step->m_EnterTime += seconds;
  SortStepTable();
  m_Time_Current += seconds;
}

bool LHeroPVP::AbortCurrentSkill(double time) {
  const auto running = InProgress(time, {Kind::Spell, Kind::AttackStart});
  if (running == m_Steps.end()) return false;
  (*running)->m_Args["breaked"] = true;
  (*running)->m_DurationTime = std::max(0.0, time - (*running)->m_EnterTime);
  RemoveSteps([time](const LReportStepInfo& step) { return step.m_EnterTime > time + Tolerance && IsOfSkill(step); });
  m_Time_Current = std::max(time, m_Steps.back()->EndTime());  // the last may be a hit from earlier in the skill
  return true;
}

void LHeroPVP::OnReceiveSkillAttack(const LReportStepInfo& attack) {
  if (m_Die) return;
  const double time = attack.m_EnterTime;
  const LSkillConfig& skill = Skill(attack.Whole("skillID"));
  switch (LBattleBase::CountSkillBreak(skill.Id, m_CurrentSkill ? m_CurrentSkill->Id : 0)) {
    case Enum_Break_Level::HighLevel:
      if (AbortCurrentSkill(time)) LoopSkill();
      return;
    case Enum_Break_Level::LowLevel:
      AddSpellTime(time, RemainTime(skill.BreakRemoveAP, 0, CardActForceSpeed(0)));
      AddStep(Kind::Break_Low, time, 0, {{"breakRemoveAP", skill.BreakRemoveAP}}, attack.m_PosID);
      return;
    case Enum_Break_Level::None:
      return;
  }
}
