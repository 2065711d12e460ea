/*
 * Charges the hero's current skill until it can attack. An ultimate first holds its black screen;
 * then Prepare places the head on the bar, BeginCharge starts the charge, and the state timer
 * leads on to the attack. The charge is kept as points booked up to m_TimePos plus a timer for the
 * rest, and ChangedTimer brings both up to date when the speed changes. Calls made on the way can
 * end this state, so m_Entry is compared before and after them.
 */
#include "Battle/HeroState/LFSMHeroStateSpell.h"

#include <algorithm>
#include <string>

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFSMHeroStateAttack.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Battle/TimerList.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/SkillTables.h"
#include "Host/Node.h"

namespace {
constexpr double BackSpeed = 8;        // a knocked back bar runs back at this many times the base speed
constexpr double FirstChargeWait = 1;  // seconds in which the hero's head appears on the action bar
constexpr int Banners = 5;             // places for the banners of ultimates

// The first banner that no ultimate uses; when all are in use, the next in turn.
int NextBanner() {
  const host::Node scene = host::FindAny("BattleCanvas/BattleScene");
  for (int banner = 1; banner <= Banners; ++banner)
    if (scene.TryFind("KillPoint" + std::to_string(banner)).ChildCount() == 0) return banner;
  return std::min(g_KillSkillCount_Own1 + 1, Banners);
}
}  // namespace

void LFSMHeroStateSpell::Enter() {
  LFSMHeroStateSkill::Enter();
  // Exit raises it too, so a differing number tells a callback that the state it began in is over.
  ++m_Entry;
  m_UniQueSkill ? StartBlackScreen() : Prepare();
}

// ---- Black screen ----

void LFSMHeroStateSpell::StartBlackScreen() {
  const int pos = m_Master.m_PosID;
  const double seconds = m_Skill->BlackScreenTime / 1000.0;
  m_BlackScreen = true;
  EVENT_SKILL_FREEZE_START(pos, true, seconds, true);
  ++g_KillSkillCount_Own;
  // Chosen before the effects are shown, since ShowSkillEffects attaches those of an own ultimate
  // to this banner.
  g_KillSkillCount_Own1 = NextBanner();
  CurrentBattle().SetGlobleFreeze(1);
  g_BlackScreenHeroPos = pos;
  // Black screens can overlap. The first brings the background and hides the battle's controls,
  // which return only when the count is back at 0.
  if (g_KillSkillCount_Own == 1) {
    EVENT_EFFECTS_CREATE({.posID = g_EffectPosID, .resID = g_KillSkillBgResID, .attackerPos = pos});
    EVENT_BATTLEUI_SHOW(false);
  }
  ShowSkillEffects(m_Skill->Res_BlackScreen);
  for (const TimedResource& voice : m_Skill->Voice_BlackScreen)
    m_Timers.Add(host::Clock::Real, voice.DelayTime, [id = voice.ResID] { EVENT_PLAYER_EFFECTMUSIC(id); });
  if (CurrentBattle().IsRecording())
    m_Master.WriteStep(Enum_Report_Step::BlackScreen, 0.01,
                       {{"skillID", static_cast<double>(m_Skill->SkillId)}, {"blackTime", seconds}});
  // Needs the real clock, because the black screen itself has frozen the battle.
  m_BlackScreenTimer.Once(host::Clock::Real, seconds, [this] {
    const int entry = m_Entry;
    EndBlackScreen();
    // The events of EndBlackScreen may have thrown the hero out of this state; a charge must not
    // begin then.
    if (entry == m_Entry) Prepare();
    // Attacks that came up meanwhile waited for the battle to go on.
    LFSMHeroStateAttack::StartNextAttack();
  });
}

void LFSMHeroStateSpell::EndBlackScreen() {
  const int pos = m_Master.m_PosID;
  // Cleared first, so that an Exit caused by the events below does not lower the counts a second
  // time.
  m_BlackScreen = false;
  m_BlackScreenTimer.Cancel();
  --g_KillSkillCount_Own;
  CurrentBattle().SetGlobleFreeze(-1);
  // A later ultimate may have put its own place here, which has to stay.
  if (g_BlackScreenHeroPos == pos) g_BlackScreenHeroPos = 0;
  EVENT_EFFECTS_DESTROY(g_EffectPosID, g_KillSkillBgResID);
  if (g_KillSkillCount_Own == 0) EVENT_BATTLEUI_SHOW(true);
  EVENT_SKILL_FREEZE_COMPLETE(pos, true, true);
}

// ---- Charge ----

void LFSMHeroStateSpell::Prepare() {
  const int pos = m_Master.m_PosID;
  LBattleBase& battle = CurrentBattle();
  m_Ready = true;
  m_CardActForce = 0;
  EVENT_HERO_PLAYANIMATION({pos}, Enum_AnimTrigger::Idle);
  EVENT_SKILL_SPELL_START(m_Master.m_CardCfg.Id, pos);
  if (!battle.IsFirstSpell(pos)) return BeginCharge();

  // Only a first charge has a head start: a share of 0.25 with 2000 points to charge puts the head
  // at 500.
  m_CardActForce = battle.GetActionPointsOnStartByPos(pos) * m_Skill->SpellAP;
  EVENT_SET_SPELL_DATA(pos, m_CardActForce, m_Skill->SpellAP, 0, ChargeShare);
  m_EndingTimer.Once(host::Clock::Real, FirstChargeWait, [this] { BeginCharge(); });
  // The wait runs on the real clock, so a pause of the battle has to be applied by hand.
  if (battle.GlobleBattlePause) m_EndingTimer.Pause();
}

void LFSMHeroStateSpell::BeginCharge() {
  // Nothing to charge, so the attack follows at once and m_Charging stays false.
  if (m_Skill->SpellAP <= 0) {
    m_Master.m_FSM->ChangeStateByAction(Enum_ResponseAction::ToAttack);
    return;
  }
  m_Charging = true;
  m_TimePos = host::Now(host::Clock::Game);
  m_OldSpeed = m_Master.IsFreezeSpell() ? Held : GetSpeedAdd();
  RefreshCharge();
  const double left = LHeroBattle::RemainTime(m_Skill->SpellAP, m_CardActForce,
                                              LHeroBattle::CardActForceSpeed(m_Master.m_BuffAccelerate));
  if (CurrentBattle().IsRecording()) {
    m_SpellStep = m_Master.WriteStep(Enum_Report_Step::Spell, left,
                                     {{"skillID", static_cast<double>(m_Skill->SkillId)},
                                      {"skillSpellTime", left},
                                      {"breaked", false},
                                      {"spellAp", static_cast<double>(m_Skill->SpellAP)}});
    // The entry time is known only once the step has been written.
    m_SpellStep->m_Args["lastRecountTime"] = m_SpellStep->m_EnterTime;
  }
  if (left > 0) ShowSkillEffects(m_Skill->Res_SpellScreen);
  m_StateTimer.Once(host::Clock::Game, left, [this] {
    if (GlobleBattleState == Enum_Battlefield_Type::Start)
      m_Master.m_FSM->ChangeStateByAction(Enum_ResponseAction::ToAttack);
  });
  // A held charge still gets its timer with the full time left, so that ChangedTimer or the end of
  // a pause finds something to run on.
  if (m_OldSpeed == Held) m_StateTimer.Pause();
}

// The speed bonus that holds now: it also says whether the bar stands or runs back.
double LFSMHeroStateSpell::GetSpeedAdd() {
  m_AskedInPause = CurrentBattle().GlobleBattlePause;
  // The bonus is added to a base of 1: -8 - 1 = -9 gives -8 times the base speed, as Held gives 0.
  // It is asked first, so a knocked back bar runs back even while the hero is frozen.
  if (m_Backing) return -BackSpeed - 1;
  if (m_Master.IsFreezeState() || m_Freeze || m_GloblePause) return Held;
  return m_Master.m_BuffAccelerate;
}

// Every change of the bar's speed passes through here: the points so far count at the old speed, the time left is
// reckoned at the new one.
void LFSMHeroStateSpell::ChangedTimer(const Change& change) {
  // The change itself must be carried out even when there is no charge to reckon.
  if (!m_Charging) return change();
  const double now = host::Now(host::Clock::Game);
  // Running back may overshoot the start, hence the floor at 0.
  m_CardActForce = std::max(0.0, m_CardActForce + LHeroBattle::CardAp(Between(m_TimePos, now), m_OldSpeed));
  m_TimePos = now;
  const int entry = m_Entry;
  change();
  // The change has ended this state and Exit has cleared it; going on would set a cancelled timer
  // again.
  if (entry != m_Entry) return;
  m_OldSpeed = GetSpeedAdd();
  RefreshCharge();
  // Reckoned with the hero's own speed even when the bar stands or runs back. The timer is then
  // paused with this time on it.
  m_StateTimer.SetLeft(LHeroBattle::RemainTime(m_Skill->SpellAP, m_CardActForce,
                                               LHeroBattle::CardActForceSpeed(m_Master.m_BuffAccelerate)));
  m_StateTimer.SetPaused(m_OldSpeed == Held || m_Backing);
}

void LFSMHeroStateSpell::RefreshCharge() {
  Refresh({.StageAP = m_Skill->SpellAP,
           .BuffAccelerate = m_OldSpeed,
           .CardActForce = m_CardActForce,
           .realityAddSpeed = {},
           .BaseValueToTal = 0,
           .RatioToTal = ChargeShare,
           .IsKillSkill = m_UniQueSkill});
}

void LFSMHeroStateSpell::OnDizzinessChanged(const Change& change) {
  const bool wasStunned = m_Master.IsDizziness();
  ChangedTimer(change);
  if (!wasStunned && m_Master.IsDizziness()) DeleteSpellEffect();
}

void LFSMHeroStateSpell::OnSkillFreeze(bool on) {
  if (m_Charging) ChangedTimer([this, on] { m_Freeze = on; });
}

void LFSMHeroStateSpell::OnGloblePaused(bool on) {
  // Noted from Prepare on, not only while charging, so that a stop which begins during the first
  // wait is found by BeginCharge.
  if (m_Ready) ChangedTimer([this, on] { m_GloblePause = on; });
}

void LFSMHeroStateSpell::OnBattlePause(bool paused) {
  if (!m_Ready) return;
  m_EndingTimer.SetPaused(paused);
  if (paused) return m_StateTimer.Pause();
  // A pause changes nothing, so the bar goes on as it was. Only a change in the pause has taken that for a hold.
  if (m_AskedInPause) return ChangedTimer([] {});
  if (m_OldSpeed != Held && !m_Backing) m_StateTimer.Resume();
}

void LFSMHeroStateSpell::OnKnockBack(double points) {
  points = std::min(points, m_CardActForce);
  if (!m_Charging || points <= 0) return;
  ChangedTimer([this, points] {
    // A second knock back adds to what is left of the first. At a base speed of 100 points a
    // second, 400 points take 400 / 800 = 0.5 seconds.
    const double before = m_Backing ? m_BackingTimer.Left() : 0;
    m_Backing = true;
    m_BackingTimer.Once(host::Clock::Game, before + points / (BackSpeed * LHeroBattle::CardActForceSpeed(0)),
                        [this] { ChangedTimer([this] { m_Backing = false; }); });
  });
}

// ---- Effects ----

void LFSMHeroStateSpell::ShowSkillEffects(const std::vector<TimedResource>& effects) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
  const int pos = m_Master.m_PosID;
  const int attachPoint = m_UniQueSkill && m_Master.IsOwn() ? g_BannerPoint + g_KillSkillCount_Own1 : 0;
  constexpr double Milliseconds = 0.001;
  ShowEffects(effects, Milliseconds,
              {.posID = pos, .attackerPos = pos, .attachPoint = attachPoint, .ignoreTimeScale = true});
}

void LFSMHeroStateSpell::DeleteSpellEffect() {
  for (const TimedResource& effect : m_Skill->Res_SpellScreen) EVENT_EFFECTS_DESTROY(m_Master.m_PosID, effect.ResID);
}

void LFSMHeroStateSpell::Exit() {
  // Raised before the events below, so that a ChangedTimer still under way sees that it must stop.
  ++m_Entry;
  m_Ready = m_Charging = m_Backing = m_Freeze = m_GloblePause = m_AskedInPause = false;
  m_CardActForce = 0;
  m_StateTimer.Cancel();
  m_BackingTimer.Cancel();
  m_EndingTimer.Cancel();
  // Cancelled before DeleteSpellEffect, or a delayed effect could appear after the others were
  // removed.
  m_Timers.Cancel();
  EVENT_SKILL_SPELL_COMPLETE(m_Master.m_PosID);
  // Left in the middle of the black screen: its freeze is given back, and only then can waiting
  // attacks start.
  if (m_BlackScreen) {
    EndBlackScreen();
    LFSMHeroStateAttack::StartNextAttack();
  }
  DeleteSpellEffect();
  // Replaces the forecast from BeginCharge with the time really spent.
  if (m_SpellStep) m_SpellStep->m_DurationTime = m_Master.GetCurrentStepTime() - m_SpellStep->m_EnterTime;
  m_SpellStep.reset();
}
