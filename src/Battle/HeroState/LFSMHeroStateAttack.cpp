/*
 * Carries a charged skill from the cast queue to its completion. Enter queues the attack, and
 * Attack sets up its freeze, animation, voices, bullets and end as timers. The end of the time or
 * a control status only marks the skill as completed; Exit does the clearing up. The flag
 * attackFreeze is shared by the attacks of different heroes: a normal attack sets it, and while it
 * is set no other attack is taken from the queue. Whoever lifts such a hold must therefore call
 * StartNextAttack afterwards.
 */
#include "Battle/HeroState/LFSMHeroStateAttack.h"

#include "Battle/BattleState.h"
#include "Battle/Bullet/LBulletFactory.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "EventSystem/EventDefine.h"
#include "Excels/SkillTables.h"

void LFSMHeroStateAttack::StartNextAttack() {
  // A call that is refused here is not remembered. The attack stays in the queue until the next
  // call.
  if (host::TimeScale() < 1 || attackFreeze) return;
  if (LFSMHeroStateAttack* next = CurrentBattle().DeQueueForce()) next->Attack();
}

void LFSMHeroStateAttack::Enter() {
  LFSMHeroStateSkill::Enter();
  // The phase stays Idle and nothing is queued, which is how OnSkillBreak knows that there is
  // nothing to undo.
  if (IsControlled()) return;  // the end of the control breaks the skill off
  m_Phase = Phase::Waiting;
  CurrentBattle().EnQueue(*this, m_UniQueSkill);
  Refresh({.StageAP = 1,
           .BuffAccelerate = Held,
           .CardActForce = 0,
           .realityAddSpeed = {},
           .BaseValueToTal = ChargeShare,
           .RatioToTal = AttackShare,
           .IsKillSkill = m_UniQueSkill});
  // Comes last because it may start this very attack at once: Attack then sets the phase to
  // Running and sets the bar moving, which the lines above would undo.
  StartNextAttack();
}

void LFSMHeroStateAttack::Attack() {
  // Set even if the battle is not running, since the attack has already been taken from the queue
  // and LeaveQueue must not look for it there.
  m_Phase = Phase::Running;
  if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
  const int pos = m_Master.m_PosID;
  if (CurrentBattle().IsRecording())
    m_AttackStep = m_Master.WriteStep(Enum_Report_Step::AttackStart, m_Skill->Attack_Time,
                                      {{"skillID", static_cast<double>(m_Skill->SkillId)}});
  EVENT_SKILL_ATTACK_START(pos, m_UniQueSkill);
  Refresh({.StageAP = m_Skill->Attack_Time * 1000,
           .BuffAccelerate = 0,
           .CardActForce = 0,
           .realityAddSpeed = 0,
           .BaseValueToTal = ChargeShare,
           .RatioToTal = AttackShare,
           .IsKillSkill = m_UniQueSkill});
  Freeze();

  if (m_Skill->AttackAnim) {
    // This delay is given in thousandths of a second; those of the voices, bullets and effects
    // below are used as seconds.
    m_Timers.Add(host::Clock::Real, m_Skill->AttackAnim->DelayTime / 1000, [pos, &anim = *m_Skill->AttackAnim] {
      if (GlobleBattleState == Enum_Battlefield_Type::Start) EVENT_HERO_PLAYANIMATION({pos}, anim.AnimName);
    });
  }
  for (const TimedResource& voice : m_Skill->Voice_Attack)
    m_Timers.Add(SkillClock(), voice.DelayTime, [id = voice.ResID] { EVENT_PLAYER_EFFECTMUSIC(id); });
  // Exit cancels these timers, so an attack cut short loses the bullets that have not left yet.
  for (const SkillBullet& bullet : m_Skill->BulletList)
    m_Timers.Add(SkillClock(), bullet.DelayTime, [this, &bullet] { Fire(bullet); });
  const int attachPoint = m_UniQueSkill && m_Master.IsOwn()
                              ? g_BannerPoint + g_KillSkillCount_Own
                              : CurrentBattle().GetDoubleTargetAttackPoints(pos, m_Skill->BulletHurtType);
  ShowEffects(m_Skill->Res_Attack, 1,
              {.posID = pos, .attackerPos = pos, .attachPoint = attachPoint, .isUniqueSkill = m_UniQueSkill});
  // Counted on the game clock even for an ultimate, whose bullets and voices follow the real one.
  m_StateTimer.Once(host::Clock::Game, m_Skill->Attack_Time, [this] {
    if (GlobleBattleState == Enum_Battlefield_Type::Start) CompleteSkill();
  });
}

void LFSMHeroStateAttack::Fire(const SkillBullet& bullet) {
  const BulletCreater creater{.createType = BulletCreater::Skill,
                              .createID = m_Skill->Id,
                              .isUniqueSkill = m_UniQueSkill,
                              .skillType = m_Skill->SkillType};
  LBulletFactory::CreatBullet(CurrentBattle(), creater, m_Master, bullet.BulletId,
                              m_Master.GetCurrentSkill().currentSkillLV, bullet.TargetFormula, bullet.TargetFormulaArgs,
                              m_Skill->BulletHurtType, m_Skill->SkillElementType);
}

// Changes only the state of the skill. The queue, the timers and a running freeze are left to
// OnSkillBreak and Exit.
void LFSMHeroStateAttack::CompleteSkill() {
  m_Master.m_SkillManager->GetCurrentSkill()->ChangeState(Enum_Skill_State::State_Completed);
}

// ---- Freeze and reward ----

void LFSMHeroStateAttack::Freeze() {
  const double seconds = m_UniQueSkill ? m_Skill->Attack_FreezeTime_Globle : m_Skill->Attack_FreezeTime;
  if (m_UniQueSkill && seconds <= 0) return;  // such an ultimate stops nobody and earns nothing
  m_Freezing = true;
  if (m_UniQueSkill) {
    // The battle keeps a balance of freezes, so this 1 needs exactly one -1, which FreezeOver
    // gives.
    CurrentBattle().SetGlobleFreeze(1);
    EVENT_FREEZE_GLOBLE(m_Master.m_PosID, true);
  } else {
    EVENT_SKILL_FREEZE_START(m_Master.m_PosID, false, seconds, false);
    attackFreeze = true;
  }
  m_FreezeTimer.Once(host::Clock::Real, seconds, [this] { FreezeOver(); });
}

void LFSMHeroStateAttack::FreezeOver() {
  // Cleared first, so that Exit does not end the same freeze twice. A freeze cut short by Exit
  // still earns its energy.
  m_Freezing = false;
  m_FreezeTimer.Cancel();
  EarnEnergy();
  if (m_UniQueSkill) {
    CurrentBattle().SetGlobleFreeze(-1);
    EVENT_FREEZE_GLOBLE(m_Master.m_PosID, false);
  } else {
    attackFreeze = false;
    EVENT_SKILL_FREEZE_COMPLETE(m_Master.m_PosID, false, false);
  }
  StartNextAttack();
}

void LFSMHeroStateAttack::EarnEnergy() {
  const auto type = static_cast<Enum_Skill_Type>(m_Skill->SkillType);
  const bool isSpecial = type == Enum_Skill_Type::Special || type == Enum_Skill_Type::Trigger;
  // With a reward of 20 and an addition of 5, a special or triggered skill earns 25 and other
  // types 20. The sum is fixed now and paid out after the delay.
  const double energy = m_Skill->RewardEnergyValue + (isSpecial ? m_Master.GetAdditionEnergyOnSpecialSkill() : 0);
  m_Rewards.Add(host::Clock::Game, g_DelayTimeToAddEnergy, [this, energy, sp = m_Skill->RewardSPValue] {
    m_Master.AddEnergy(energy);
    m_Master.AddSP(sp);
  });
}

void LFSMHeroStateAttack::Pause(bool paused) {
  if (m_Phase != Phase::Running) return;
  // The end of one hold does not release the attack while the battle itself is still paused.
  paused = paused || CurrentBattle().GlobleBattlePause;
  m_Timers.Pause(paused);
  m_StateTimer.SetPaused(paused);
  m_FreezeTimer.SetPaused(paused);
  Refresh({.StageAP = {},
           .BuffAccelerate = paused ? Held : 0,
           .CardActForce = {},
           .realityAddSpeed = {},
           .BaseValueToTal = ChargeShare,
           .RatioToTal = AttackShare,
           .IsKillSkill = m_UniQueSkill});
}

// ---- What cuts an attack short ----

bool LFSMHeroStateAttack::IsControlled() const {
  return m_Master.IsDizziness() || m_Master.IsChangeStone() || m_Master.IsBanMagic() || m_Master.IsChangeSleep() ||
         m_Master.IsChangeSheep() || m_Master.IsPerfectBanish() || m_Master.IsPhysicalBanish(m_Skill->BulletHurtType);
}

void LFSMHeroStateAttack::OnControl(const Change& change, bool (LHeroBattleBase::*status)() const) {
  // Only the step from free to controlled completes the skill. A second stun on a stunned hero, or
  // the end of a stun, does not.
  const bool before = (m_Master.*status)();
  change();
  if (!before && (m_Master.*status)()) CompleteSkill();
}

void LFSMHeroStateAttack::OnDizzinessChanged(const Change& change) { OnControl(change, &LHeroBattleBase::IsDizziness); }
void LFSMHeroStateAttack::OnStoneChanged(const Change& change) { OnControl(change, &LHeroBattleBase::IsChangeStone); }
void LFSMHeroStateAttack::OnSleepChanged(const Change& change) { OnControl(change, &LHeroBattleBase::IsChangeSleep); }
void LFSMHeroStateAttack::OnSheepChanged(const Change& change) { OnControl(change, &LHeroBattleBase::IsChangeSheep); }

void LFSMHeroStateAttack::OnSilenceChanged(bool begun) {
  if (begun) CompleteSkill();
}

void LFSMHeroStateAttack::OnPerfectBanishChanged(bool begun) {
  if (begun) CompleteSkill();
}

void LFSMHeroStateAttack::OnPhysicalBanishChanged(bool begun) {
  if (begun && m_Master.IsPhysicalBanish(m_Skill->BulletHurtType)) CompleteSkill();
}

void LFSMHeroStateAttack::OnSkillBreak() {
  if (m_Phase == Phase::Idle) return;
  // Must come before StartNextAttack, which could otherwise pick the attack that is being broken
  // off.
  LeaveQueue();
  EVENT_SKILL_FREEZE_COMPLETE(m_Master.m_PosID, m_UniQueSkill, false);
  StartNextAttack();
}

void LFSMHeroStateAttack::LeaveQueue() {
  if (m_Phase == Phase::Waiting) CurrentBattle().RemoveFromQueue(*this);
}

void LFSMHeroStateAttack::Exit() {
  // Reads the phase, so it has to run before the phase is reset.
  LeaveQueue();
  m_Phase = Phase::Idle;
  m_Timers.Cancel();
  m_StateTimer.Cancel();
  if (m_Freezing) FreezeOver();
  EVENT_SKILL_ATTACK_COMPLETE(m_Master.m_PosID);
  // The step was written with the planned length. An attack entered at 12.0 and left at 13.2 is
  // corrected to 1.2.
  if (m_AttackStep) m_AttackStep->m_DurationTime = m_Master.GetCurrentStepTime() - m_AttackStep->m_EnterTime;
  m_AttackStep.reset();
}

// The queue refers to this object, so it must not stay there after the hero's end.
void LFSMHeroStateAttack::Close() { LeaveQueue(); }
