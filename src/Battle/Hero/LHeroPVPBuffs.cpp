// The buffs of an offline hero. Each is planned as a start, ticks and an end; it acts when the battle performs these.
#include <algorithm>
#include <cmath>

#include "Battle/Hero/LHeroPVP.h"
#include "Battle/PVP/LBattlePVP.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/SkillTables.h"

using Effect = Enum_Buff_Effect_Type;

namespace {

// The length of a buff whose StopType lists Permanent, whatever duration its caller passes:
// started at 10, it has its end step at 190.
constexpr double PermanentSeconds = 180;
constexpr double ReplacedBefore = 0.01;  // seconds from the end of a stack to the start of the one that replaces it

Effect EffectOf(const LBuffConfig& row) { return static_cast<Effect>(row.Effect); }
bool Lists(const std::vector<int>& list, int value) { return std::ranges::count(list, value) > 0; }
bool StopsBy(const LBuffConfig& row, Enum_Buff_Stop_Type type) { return Lists(row.StopType, static_cast<int>(type)); }
bool IsShield(const LBuffConfig& row) {
  const Effect effect = EffectOf(row);
  return effect == Effect::HurtAbsorbShield || effect == Effect::MagicShield || effect == Effect::PhysicalShield;
}

}  // namespace

// ---- Planning ----

void LHeroPVP::PlanBuff(double time, int buffID, double duration, int attackerPos, int skillID, int skillLV) {
  CreateBuff(time, LDataManager::Instance().GetBuffConfigByID(buffID), duration, attackerPos, skillID, skillLV);
}

// Lays out the whole life of a buff at once, without touching the hero's attributes yet. The buff
// keeps a reference to the row, which must outlive it.
void LHeroPVP::CreateBuff(double time, const LBuffConfig& row, double duration, int attackerPos, int skillID,
                          int skillLV) {
  if (m_Die) return;
  if (StopsBy(row, Enum_Buff_Stop_Type::Permanent)) duration = PermanentSeconds;
  const double end = time + duration;
  const StepArgs named{{"buffID", static_cast<double>(row.Id)}, {"attackerPos", static_cast<double>(attackerPos)}};
  const auto with = [&](const char* name, double value) {
    StepArgs args = named;
    args.insert({{"skillID", static_cast<double>(skillID)}, {"skillLV", static_cast<double>(skillLV)}, {name, value}});
    return args;
  };

  Buff& buff = m_Buffs.emplace_back(Buff{.Row = row, .Level = skillLV});
  buff.Start = AddStep(Enum_Report_Step::BuffStart, time, duration, with("buffEndTime", end));
  const double interval = row.IntervalTime / 1000.0;
  // The first tick falls on the start itself: 3 seconds at an interval of 1000 give ticks at 0, 1,
  // 2 and 3. Tolerance keeps rounding from losing the last one, and min keeps it from passing the
  // end. An interval of 0 gives no ticks.
  for (int tick = 0; interval > 0 && tick * interval <= duration + LReportStepInfo::Tolerance; ++tick)
    buff.Ticks.push_back(AddStep(Enum_Report_Step::BuffAction, std::min(time + tick * interval, end), 0,
                                 with("masterBuffDurationTime", duration)));
  buff.End = AddStep(Enum_Report_Step::BuffEnd, end, 0, named);
}

// Steps are matched by address, so a copy of a step finds no buff and throws. Ended buffs stay in
// m_Buffs, which lets a late step still find its own.
LHeroPVP::Buff& LHeroPVP::BuffOf(const LReportStepInfo& step) {
  const auto isStep = [&step](const StepPtr& own) { return own.get() == &step; };
  for (Buff& buff : m_Buffs)
    if (isStep(buff.Start) || isStep(buff.End) || std::ranges::any_of(buff.Ticks, isStep)) return buff;
  throw host::GameError("a step of no buff of this hero");
}

// Stuns overlap and don't add up: at 4, stuns that end at 5 and 7 leave 3. A planned stun counts
// too if its span covers the time.
double LHeroPVP::GetDizznessTime(double time) const {
  double left = 0;
  for (const Buff& buff : m_Buffs)
    if (EffectOf(buff.Row) == Effect::Dizziness && buff.IsOnHero(time))
      left = std::max(left, buff.Start->EndTime() - time);
  return left;
}

bool LHeroPVP::Holds(Effect effect) const {
  return std::ranges::any_of(
      m_Buffs, [effect](const Buff& buff) { return buff.Now == Buff::State::Applied && EffectOf(buff.Row) == effect; });
}

// ---- Start ----

void LHeroPVP::OnBuffAttach(const LReportStepInfo& start) {
  Buff& buff = BuffOf(start);
  const double time = start.m_EnterTime;
  Log::BattleInfo("attach", buff.Row.Id);
  if (buff.Now == Buff::State::Over) return;  // a spell that grew shorter has drawn its end before it
  if (m_Die || !MakeRoomFor(buff, time)) {
    buff.Now = Buff::State::Refused;
  } else if (IsResisted(buff, time)) {
    buff.Now = Buff::State::Idle;
    Log::BattleInfo("免疫", buff.Row.Id);
  } else {
    for (Buff& other : m_Buffs)
      if (&other != &buff && other.IsOnHero(time) && Lists(buff.Row.RemoveBuffClass, other.Row.Class))
        EndNow(other, time);
    Apply(buff, time);
  }
}

// A buff either replaces its earlier stack, or stacks up to a number.
bool LHeroPVP::MakeRoomFor(Buff& buff, double time) {
  // Refused and ended buffs aren't counted, nor is the new one, which is still planned. With
  // OverlayType 3, a third stack gets in and a fourth is refused.
  int stacks = 0;
  for (Buff& other : m_Buffs) {
    if (other.Row.Id != buff.Row.Id || !other.IsCounted()) continue;
    ++stacks;
    // The end may not precede the stack's own start, or its duration would turn negative: for a
    // new start at 10 it is 9.99, but for a stack begun at 9.995 it is 9.995.
    if (buff.Row.OverlayType == 0) EndNow(other, std::max(time - ReplacedBefore, other.Start->m_EnterTime));
  }
  return buff.Row.OverlayType == 0 || stacks < buff.Row.OverlayType;
}

bool LHeroPVP::IsResisted(const Buff& buff, double time) const {
  return std::ranges::any_of(m_Buffs, [&](const Buff& other) {
    return &other != &buff && other.IsOnHero(time) && Lists(other.Row.ResistBuffClass, buff.Row.Class);
  });
}

void LHeroPVP::Apply(Buff& buff, double time) {
  // A second shield goes idle, so its end skips Undo and leaves the first one's shield in place.
  buff.Now = IsShield(buff.Row) && HasBuffShield() ? Buff::State::Idle : Buff::State::Applied;  // the first one stays
  if (buff.Now != Buff::State::Applied) return;
  if (IsShield(buff.Row)) AddBuffShield(buff.Row, LBattleBase::BuffAmount(buff.Row, buff.Level), buff.Level);
  if (EffectOf(buff.Row) == Effect::Dizziness) m_SkillBan = true;
  if (EffectOf(buff.Row) == Effect::PropertyCorrect) CorrectAttribute(buff.Row, buff.Level);
  // CorrectAttribute may have changed the speed bonus; only then does the spell in progress need a
  // new length.
  if (m_CountedBonus != m_BuffAccelerate) RecountSpellTime(time);
}

// ---- Ticks and hits ----

void LHeroPVP::OnBuffActoin(const LReportStepInfo& tick) {
  const Buff& buff = BuffOf(tick);
  if (buff.Now != Buff::State::Applied) return;
  // The duration was noted at planning, so a buff cut short keeps its amount per tick. An amount
  // of 300 over 3 seconds at an interval of 500 gives 50 per tick.
  const double duration = tick.Number("masterBuffDurationTime");
  double amount = LBattleBase::BuffAmount(buff.Row, buff.Level);
  if (duration > 0) amount *= buff.Row.IntervalTime / 1000.0 / duration;
  const Effect effect = EffectOf(buff.Row);
  if (effect == Effect::ProportionCure || effect == Effect::ProportionHurt) amount *= GetHealthInfo().HealthMax;
  if (effect == Effect::FixedCure || effect == Effect::ProportionCure) AddHealth(amount, tick.m_EnterTime);
  if (effect == Effect::FixedHurt || effect == Effect::ProportionHurt)
    ApplyDamage(tick.Whole("attackerPos"), amount, tick.m_EnterTime);
}

void LHeroPVP::CountHit(double time) {
  for (Buff& buff : m_Buffs) {
    if (!buff.IsOnHero(time) || !StopsBy(buff.Row, Enum_Buff_Stop_Type::BeatenCount)) continue;
    // The count lives in the start step's arguments, so each stack has its own. With AttackTimes
    // 3, the third hit ends the buff.
    const double hits = buff.Start->Find("receiveHit").value_or(0) + 1;
    buff.Start->m_Args["receiveHit"] = hits;
    if (hits >= buff.Row.AttackTimes) AbortBuff(time, buff.Row.Id);
  }
}

// ---- End ----

void LHeroPVP::AbortBuff(double time, int buffID) {
  // Only the end step moves, and it stays undone: the effect lasts until that step is performed
  // and reaches OnBuffDetach.
  for (Buff& buff : m_Buffs)
    if (buff.Row.Id == buffID && buff.Now != Buff::State::Over && buff.Start->Covers(time)) MoveEnd(buff, time);
}

void LHeroPVP::MoveEnd(Buff& buff, double time) {
  // The end step, the start's duration and buffEndTime must agree; GetDizznessTime, for one, reads
  // the end from the start step.
  buff.End->m_EnterTime = time;
  buff.Start->m_DurationTime = time - buff.Start->m_EnterTime;
  buff.Start->m_Args["buffEndTime"] = time;
  RemoveSteps([&](const LReportStepInfo& step) {
    return !step.m_Done && step.m_EnterTime > time &&
           std::ranges::any_of(buff.Ticks, [&step](const StepPtr& tick) { return tick.get() == &step; });
  });
  SortStepTable();
}

// For a buff that gives way: it is gone before the new one takes effect.
void LHeroPVP::EndNow(Buff& buff, double time) {
  MoveEnd(buff, time);
  if (!buff.IsCounted()) return;  // it has yet to start, and ends right behind that
  // Marked done because it is performed right here; otherwise the battle would detach the buff
  // again.
  buff.End->m_Done = true;
  OnBuffDetach(*buff.End);
}

void LHeroPVP::OnBuffDetach(const LReportStepInfo& end) {
  Buff& buff = BuffOf(end);
  Log::BattleInfo("Detach", buff.Row.Id);
  // The state turns to Over before Undo runs, so that Holds no longer finds this buff there. A
  // buff that was never applied has nothing to undo.
  if (std::exchange(buff.Now, Buff::State::Over) == Buff::State::Applied) Undo(buff, end.m_EnterTime);
}

void LHeroPVP::Undo(const Buff& buff, double time) {
  if (IsShield(buff.Row)) RemoveBuffShield();
  if (EffectOf(buff.Row) == Effect::PropertyCorrect) CorrectAttributeRestore(buff.Row, buff.Level);
  if (m_CountedBonus != m_BuffAccelerate) RecountSpellTime(time);
  if (!m_SkillBan || Holds(Effect::Dizziness)) return;
  m_SkillBan = false;
  // An undone AttackEnd means that a skill is already planned, and LoopSkill would put a second
  // one beside it.
  const bool isPlanned = std::ranges::any_of(
      m_Steps, [](const StepPtr& step) { return step->Is(Enum_Report_Step::AttackEnd) && !step->m_Done; });
  if (isPlanned) return;
  // The next skill can't begin before the stun's end, but a later clock stands: with an end at 15,
  // a clock of 12 becomes 15 and one of 18 stays.
  m_Time_Current = std::max(m_Time_Current, time);
  LoopSkill();
}
