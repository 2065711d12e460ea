/*
 * Plays back one hero's share of a battle whose course is already laid down: it walks a list of
 * timed steps and turns them into events for animation, effects, sliders and health. StartBattle
 * sets the chain going, PlayFrom performs a step and sets a timer for the next, and after the last
 * one Finish reports to the LPVPClient. What a step sets off for later, such as attack effects and
 * the ends of freezes, runs on separate timers, which the freezes of other heroes hold while the
 * chain itself goes on. Stop cuts all of it short without a report.
 */
#include "Battle/Hero/LHeroPVPClient.h"

#include <algorithm>

#include "Battle/BattleState.h"
#include "Battle/PVPClient/LPVPClient.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/SkillTables.h"

using host::Clock;

namespace {

// The row that a step names; none for a step without a skill.
const LSkillConfig* SkillOf(const LReportStepInfo& step) {
  return step.Find("skillID") ? &LDataManager::Instance().GetSkillConfigByID(step.Whole("skillID")) : nullptr;
}

const LBuffConfig& BuffOf(const LReportStepInfo& step) {
  return LDataManager::Instance().GetBuffConfigByID(step.Whole("buffID"));
}

int BodyEffect(const LBuffConfig& buff, int pos) { return IsOwnPlace(pos) ? buff.Body_Own : buff.Body_Enemy; }

Enum_Skill_Type TypeOf(const LSkillConfig& skill) { return static_cast<Enum_Skill_Type>(skill.SkillType); }

}  // namespace

// The base takes card.Id before the body moves the card away; from then on only m_CardCfg may be
// read.
LHeroPVPClient::LHeroPVPClient(CardProperty card, int pos, StepList steps, LPVPClient& client)
    : LHeroBattleBase(card.Id, pos), m_PVPClient(client) {
  m_CardCfg = std::move(card);
  m_Health = m_CardCfg.HealthMax;
  m_Steps = std::move(steps);
}

// ---- The chain of steps ----

void LHeroPVPClient::StartBattle() {
  // PlayFrom gives up after a step unless m_Playing is set, and the listeners must be there before
  // a first step can raise a freeze. With no steps the hero finishes at once.
  m_Playing = true;
  AddStepTimersListener();
  m_Steps.empty() ? Finish() : PlayFrom(0);
}

// Nothing is counted: the first freeze that ends lets the timers go on.
void LHeroPVPClient::AddStepTimersListener() {
  // The hero's own freeze is left out: the timer that ends it is among m_StateTimers, and holding
  // these would keep it from ending.
  const auto hold = [this](int pos, bool held) {
    if (pos != m_PosID) m_StateTimers.Pause(held);
  };
  m_Listeners.push_back(EVENT_SKILL_FREEZE_START.Add([hold](int pos, bool, double, bool) { hold(pos, true); }));
  m_Listeners.push_back(EVENT_SKILL_FREEZE_COMPLETE.Add([hold](int pos, bool, bool) { hold(pos, false); }));
  m_Listeners.push_back(EVENT_FREEZE_GLOBLE.Add(hold));
}

// The steps must be in order of time, and the index must exist. Steps at 1.0, 1.0 and 1.5 play as
// two in one pass, then a timer of 0.5 seconds brings the third.
void LHeroPVPClient::PlayFrom(size_t index) {
  constexpr double NoGap = 1e-6;  // seconds; a timer would wait a whole frame for it
  for (;; ++index) {
    const Step& step = *m_Steps[index];
    host::Guard([&] { OnStep(step); });  // a bad step must not end the chain
    // The step's events may have led to Stop; a timer set after that would bring the chain back to
    // life.
    if (!m_Playing) return;
    if (index + 1 == m_Steps.size()) return m_StepTimer.Once(Clock::Real, step.m_DurationTime, [this] { Finish(); });
    const double gap = m_Steps[index + 1]->m_EnterTime - step.m_EnterTime;
    if (gap > NoGap) return m_StepTimer.Once(Clock::Real, gap, [this, index] { PlayFrom(index + 1); });
  }
}

// The timers aren't cancelled, so effects and a death already set off can play out after the
// report.
void LHeroPVPClient::Finish() {
  m_StateTimers.Pause(false);  // it won't hear the end of a freeze that holds them now
  m_Listeners.clear();
  m_PVPClient.OnHeroFinish(m_PosID);
}

void LHeroPVPClient::Stop() {
  m_Playing = false;
  m_Listeners.clear();
  m_StepTimer.Cancel();
  m_StateTimers.Cancel();
  m_DieTimers.Cancel();
}

// Kinds without a case, such as AttackEnd, show nothing, yet they keep their place in the timing
// of the chain.
void LHeroPVPClient::OnStep(const Step& step) {
  switch (step.m_Enum_Report_Step) {
    case Enum_Report_Step::Idle:
      return Animate(Enum_AnimTrigger::Idle);
    case Enum_Report_Step::Spell:
      return EnterSpell(step);
    case Enum_Report_Step::SpellSpeedChange:
      return OnSpellSpeedChange(step);
    case Enum_Report_Step::AttackStart:
      return EnterAttack(step);
    case Enum_Report_Step::HPChange:
      return OnHealthChange(step);
    case Enum_Report_Step::EPChange:
      return EVENT_HERO_ENERGY(m_PosID, step.Number("oldValue"), step.Number("newValue"), step.Number("maxValue"));
    case Enum_Report_Step::BattleHint:
      return EVENT_CREATE_BATTLE_HINT(m_PosID, static_cast<Enum_Battle_Hint_Type>(step.Whole("hint")));
    case Enum_Report_Step::BuffStart:
      return EnterBuff(step);
    case Enum_Report_Step::BuffEnd:
      return EndBuff(step);
    case Enum_Report_Step::SpellIcon_Create:
      return EVENT_CREATE_SLIDER(step.Whole("heroID"), step.Whole("posID"));
    case Enum_Report_Step::SpellIcon_Over:
      return EVENT_SLIDER_OVER(step.Whole("posID"), step.Whole("iconArg"));
    case Enum_Report_Step::Die:
      return OnDie();
    case Enum_Report_Step::Break_Low:
      return EnterBreakLow(step);
    case Enum_Report_Step::Bullet:
      return OnBulletStart(step);
    case Enum_Report_Step::BuffAction:
      return OnBuffAction(step);
    default:
      return;
  }
}

void LHeroPVPClient::Animate(const std::string& trigger) const { EVENT_HERO_PLAYANIMATION({m_PosID}, trigger); }

// ---- Skills ----

void LHeroPVPClient::EnterSpell(const Step& step) {
  Animate(Enum_AnimTrigger::Idle);
  const LSkillConfig* skill = SkillOf(step);
  if (!skill) return Log::Warning("LHeroPVPClient:EnterSpell=>_skillCfg==nil");
  EVENT_SKILL_SPELL_START(m_CardCfg.Id, m_PosID);
  if (TypeOf(*skill) == Enum_Skill_Type::Special)
    EVENT_EFFECTS_CREATE({.posID = m_PosID, .resID = g_SkillTypeEffectID});
  if (TypeOf(*skill) == Enum_Skill_Type::Super && IsOwn())
    EVENT_EFFECTS_CREATE({.posID = m_PosID, .resID = g_KillSkillTypeEffectID});
}

void LHeroPVPClient::OnSpellSpeedChange(const Step& step) {
  // Values that the step lacks are passed on as absent, not as zero.
  EVENT_REFRESH_SPELL_DATA(step.m_PosID, {.StageAP = step.Find("stageAP"),
                                          .BuffAccelerate = step.Find("additionSpeed"),
                                          .CardActForce = step.Find("currentActionPoint"),
                                          .BaseValueToTal = step.Find("baseValueTotal"),
                                          .RatioToTal = step.Find("ratioTotal"),
                                          .IsKillSkill = step.Flag("isKillSkill")});
}

void LHeroPVPClient::EnterAttack(const Step& step) {
  const LSkillConfig* skill = SkillOf(step);
  if (!skill) return Log::BattleInfo("LHeroPVPClient:EnterAttack=>");
  const bool isUltimate = TypeOf(*skill) == Enum_Skill_Type::Super;
  EVENT_SKILL_ATTACK_START(step.m_PosID, isUltimate);
  // Freeze has to come before the effects: for an own ultimate it raises g_KillSkillCount_Own,
  // which the attach point below uses. The first gets g_BannerPoint + 1, a second one during its
  // freeze + 2.
  Freeze(step.m_PosID, *skill);

  // This delay is in milliseconds, those in Res_Attack are in seconds. The timer keeps a pointer
  // to the row, which must outlive it.
  if (skill->AttackAnim)
    m_StateTimers.Add(Clock::Game, skill->AttackAnim->DelayTime / 1000,
                      [this, skill] { Animate(skill->AttackAnim->AnimName); });
  EffectInfo effect{.posID = m_PosID,
                    .attackerPos = m_PosID,
                    .attachPoint = isUltimate && IsOwn() ? g_BannerPoint + g_KillSkillCount_Own : 0,
                    .isUniqueSkill = isUltimate,
                    .isMirror = LBattleBase::IsMirrorByTargets(step.List("targets"))};
  for (const TimedResource& resource : skill->Res_Attack) {
    effect.resID = resource.ResID;
    // An effect due at or after the attack's end is dropped: in an attack of 1.2 seconds, a delay
    // of 0.8 is kept and one of 1.2 isn't. The lambda copies effect, since the loop goes on to
    // change resID.
    if (resource.DelayTime < step.m_DurationTime)
      m_StateTimers.Add(Clock::Game, resource.DelayTime, [effect] { EVENT_EFFECTS_CREATE(effect); });
  }
}

// The attack holds the other attacks; an own ultimate also darkens the screen meanwhile.
void LHeroPVPClient::Freeze(int pos, const LSkillConfig& skill) {
  const bool isUltimate = TypeOf(skill) == Enum_Skill_Type::Super, darkens = isUltimate && IsOwnPlace(pos);
  EVENT_SKILL_FREEZE_START(pos, isUltimate, skill.Attack_FreezeTime, false);
  if (darkens) {
    ++g_KillSkillCount_Own;
    EVENT_BATTLEUI_SHOW(false);
    EVENT_EFFECTS_CREATE({.posID = g_EffectPosID, .resID = g_KillSkillBgResID, .attackerPos = m_PosID});
  }
  // The captured darkens makes the end undo just what the start did. A global freeze follows only
  // after the attack's own freeze is over.
  m_StateTimers.Add(Clock::Real, skill.Attack_FreezeTime, [this, pos, isUltimate, darkens, &skill] {
    EVENT_SKILL_FREEZE_COMPLETE(pos, isUltimate, false);
    if (darkens) {
      --g_KillSkillCount_Own;
      EVENT_BATTLEUI_SHOW(true);
      EVENT_EFFECTS_DESTROY(g_EffectPosID, g_KillSkillBgResID);
    }
    if (skill.Attack_FreezeTime_Globle > 0) FreezeGlobally(skill.Attack_FreezeTime_Globle);
  });
}

void LHeroPVPClient::FreezeGlobally(double seconds) {
  // The 1 here and the -1 in the timer belong together, as do the two events. Because the events
  // carry this hero's position, its own timers run on and can end the freeze.
  CurrentBattle().SetGlobleFreeze(1);
  EVENT_FREEZE_GLOBLE(m_PosID, true);
  m_StateTimers.Add(Clock::Real, seconds, [this] {
    CurrentBattle().SetGlobleFreeze(-1);
    EVENT_FREEZE_GLOBLE(m_PosID, false);
  });
}

// ---- Health, buffs and death ----

void LHeroPVPClient::OnHealthChange(const Step& step) {
  // The numbers come from the step; m_Health plays no part. A fall from 500 to 400 plays Hurt,
  // while a heal or an unchanged value doesn't.
  const HeroHealthInfo info{.posID = m_PosID,
                            .oldValue = step.Number("oldValue"),
                            .newValue = step.Number("newValue"),
                            .maxValue = step.Number("maxValue"),
                            .isCrit = step.Flag("isCrit"),
                            .points = step.Find("showNum").value_or(0)};
  EVENT_HERO_HEALTH(info);
  if (info.newValue < info.oldValue) Animate(Enum_AnimTrigger::Hurt);
}

// A buff that starts twice is shown once, until its second end.
void LHeroPVPClient::EnterBuff(const Step& step) {
  const LBuffConfig& row = BuffOf(step);
  // Start, start, end, end creates the buff at the first step and closes it at the last.
  int& count = m_BuffsOverLayNum[row.Id];
  Log::BattleInfo("startbuff=========", row.Id, count, m_PosID);
  if (count++ == 0) EVENT_BUFF_CREATE(m_PosID, {.buffID = row.Id, .effectID = BodyEffect(row, m_PosID)});
}

void LHeroPVPClient::EndBuff(const Step& step) {
  const int buff = step.Whole("buffID");
  int& count = m_BuffsOverLayNum[buff];
  Log::BattleInfo("endbuff=========", buff, count, m_PosID);
  // An end without a start is ignored, so the count can't fall below zero.
  if (count > 0 && --count == 0) EVENT_BUFF_CLOSE(m_PosID, buff, BuffOf(step).IconOnSlider);
}

void LHeroPVPClient::OnBuffStart(const Step& step) const {
  const LBuffConfig& row = BuffOf(step);
  EVENT_EFFECTS_CREATE({.posID = step.m_PosID, .resID = BodyEffect(row, step.m_PosID)});
  EVENT_BUFF_CREATE(step.m_PosID, {.buffID = row.Id, .effectID = row.BuffIconPath});
}

void LHeroPVPClient::OnBuffEnd(const Step& step) const {
  // The effect to destroy is found by the same row and position that OnBuffStart used; the two
  // must derive it alike.
  const LBuffConfig& row = BuffOf(step);
  EVENT_EFFECTS_DESTROY(step.m_PosID, BodyEffect(row, step.m_PosID));
  EVENT_BUFF_CLOSE(step.m_PosID, row.Id, row.BuffIconPath);
}

void LHeroPVPClient::AddHealth(double points) {
  // With a maximum of 1000, 950 plus 100 stops at 1000, and 50 minus 80 stops at 0.
  m_Health = std::max(0.0, std::min(m_Health + points, m_CardCfg.HealthMax));
}

void LHeroPVPClient::OnDie() {
  EVENT_HERO_DIE(m_PosID, m_CardCfg.DieDurationTime);
  Animate(Enum_AnimTrigger::Die);
  // Freezes pause only m_StateTimers, so a death plays on through those of other heroes. Both
  // delays count from this moment, not one after the other.
  m_DieTimers.Add(Clock::Game, m_CardCfg.DieEffectDelay,
                  [this] { EVENT_EFFECTS_CREATE({.posID = m_PosID, .resID = GetDieEffectRes()}); });
  m_DieTimers.Add(Clock::Game, m_CardCfg.DieDurationTime, [this] { EVENT_HERO_Destroy(m_PosID); });
}
