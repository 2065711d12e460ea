/*
 * Runs a live bullet: choosing targets, counting hurts and then putting damage, effects and buffs
 * on timers. m_HurtData links these steps: CountDamage fills it, and the later steps schedule
 * callbacks that refer to its entries. It must therefore not grow or shrink once anything is
 * scheduled. Each callback checks the battle's state again when it fires, because the battle may
 * have ended since the launch.
 */
#include "Battle/Bullet/LBulletBase.h"

#include <algorithm>

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Battle/PVP/LReportStepInfo.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/SkillTables.h"

LBulletBase::LBulletBase(const Args& args)
    : LBulletAim(args.battle, *args.attacker, args.cfg, args.order),
      m_Creater(args.creater),
      m_Attacker(args.attacker) {}

// Each step needs the one before: the hurts need targets, and both damage and effects are
// scheduled from m_HurtData. Kinds that alter damage do so in ApplyDamage, before the timers are
// set.
void LBulletBase::Start() {
  GetTargets();
  CountDamage();
  ApplyDamage();
  PlayEffect();
}

// The timer keeps the bullet, and with it its heroes; the battle keeps the timer.
void LBulletBase::After(host::Clock clock, double seconds, std::function<void()> action) {
  // Because the timer owns a share of the bullet, actions may capture a bare this and references
  // into m_HurtData. The bullet must already be held by a shared_ptr, so this cannot be called
  // from a constructor.
  m_Battle.m_BulletTimers.Add(clock, seconds, [bullet = shared_from_this(), action = std::move(action)] { action(); });
}

void LBulletBase::After(double seconds, std::function<void()> action) {
  After(m_Creater.isUniqueSkill ? host::Clock::Real : host::Clock::Game, seconds, std::move(action));
}

// In milliseconds with their fractions, else a battle would depend on the moment at which it began.
double LBulletBase::DieMoment() const { return (host::Now(host::Clock::Real) + m_BulletCfg.HoldonTime) * 1000; }

void LBulletBase::GetTargets() {
  LBulletAim::GetTargets();
  if (m_Creater.isUniqueSkill)
    for (const int pos : m_Targets) EVENT_ANIMATION_FREEZE(pos, false);
}

void LBulletBase::CountDamage() {
  for (TargetHurts& hurts : LBulletAim::CountDamage()) {
    // The position is read before the hurts are moved from. The shared pointer keeps the hero
    // alive until the last timer of the bullet is gone.
    auto target = m_Battle.GetHeroByPosID(hurts.posID)->shared_from_this();
    m_HurtData.push_back({std::move(hurts), std::move(target)});
  }
  // The crit flag is a plain false here, since crits differ by part; Land records the real one
  // with each part.
  if (m_Battle.IsRecording())
    m_Attacker->InsertStep(std::make_shared<LReportStepInfo>(
        m_Attacker->m_PosID, Enum_Report_Step::Bullet, m_Attacker->GetCurrentStepTime(), 0.01,
        StepArgs{{"targets", m_Targets}, {"isCrit", false}, {"skillHurtType", static_cast<double>(m_HurtType)}}));
}

// Parts of a miss are scheduled too, because Land may still heal the target for them. The die time
// is set now, before any part can land.
void LBulletBase::ApplyDamage() {
  for (const HurtData& data : m_HurtData) {
    if (data.hit) data.target->SetDieTime(DieMoment());
    for (const HurtEntry& part : data.hurts) After(part.delayTime, [this, &data, &part] { Land(data, part); });
  }
}

// Negative damage is healing and lands even when the hit failed. Otherwise a hit hurts, and a miss
// may restore a share of full health: with a maximum of 2000 and a share of 0.05, each dodged part
// gives back 100.
void LBulletBase::Land(const HurtData& data, const HurtEntry& part) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
  LHeroBattle& target = *data.target;
  const int attackerPos = m_Attacker->m_PosID;
  if (part.damage < 0) {
    target.AddHealth(-part.damage, part.isCrit, attackerPos);
  } else if (data.hit) {
    target.RecvAttack(part.damage, *m_Attacker, part.isCrit, m_HurtType);
    target.Beaten(m_BulletCfg);
  } else if (const double share = target.GetAdditionHpOnDodge(); share > 0) {
    target.AddHealth(target.GetHealthInfo().HealthMax * share, false, attackerPos);
  }
  if (m_Battle.IsRecording())
    m_Attacker->InsertStep(std::make_shared<LReportStepInfo>(attackerPos, Enum_Report_Step::BulletHurt,
                                                             m_Attacker->GetCurrentStepTime(), 0.01,
                                                             StepArgs{{"targetPos", static_cast<double>(data.posID)},
                                                                      {"damage", part.damage},
                                                                      {"isCrit", part.isCrit},
                                                                      {"hurtType", static_cast<double>(m_HurtType)}}));
  // Reached after healing, hurt and dodge alike, once the part has taken effect.
  target.RecvTryBreak(*m_Attacker);
}

// ---- Effects ----

void LBulletBase::PlayEffect() {
  const auto& effects = m_BulletCfg.Bullets;
  // These pointers lead into the row's own list and are captured by timers, so the row must stay
  // in place while the bullet lives.
  const TimedResource* const first = effects.data();
  const TimedResource* const last = first + effects.size();
  const int mode = m_BulletCfg.EffectPlayMode.value_or(-1);
  const bool isMirror = LBattleBase::IsMirrorByTargets(m_Targets);
  for (size_t i = 0; i < m_HurtData.size(); ++i) {
    const HurtData& data = m_HurtData[i];
    if (mode == static_cast<int>(Enum_EffectPlayMode::NToEveryOne)) PlayEffects(first, last, data.posID, isMirror);
    // Effect i goes to entry i of m_HurtData; with two effects and three targets the third target
    // gets none.
    if (mode == static_cast<int>(Enum_EffectPlayMode::OneToOne) && i < effects.size())
      PlayEffects(first + i, first + i + 1, data.posID, isMirror);
    if (data.hit) {
      // One hit effect per part, with the same delay that Land has for its damage.
      for (const HurtEntry& part : data.hurts)
        After(part.delayTime, [this, pos = data.posID] {
          if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
          EVENT_EFFECTS_CREATE({.posID = pos,
                                .resID = m_BulletCfg.BulletHitRes,
                                .attackerPos = m_Attacker->m_PosID,
                                .attachPoint = LBattleBase::GetDoubleTargetAttackPointByTargetPos(pos),
                                .ignoreTimeScale = m_Creater.isUniqueSkill});
          if (m_BulletCfg.Voice_Hit != 0) PlaySound(m_BulletCfg.Voice_Hit);
        });
    } else if (m_BulletCfg.AttackType == static_cast<int>(Enum_Skill_AttackType::Hurt)) {
      std::vector<double> delays;
      for (const HurtEntry& part : data.hurts) delays.push_back(part.delayTime);
      // A dodge is announced once per target, at the first delay, however many parts the hurt has.
      After(FirstDelay(delays), [pos = data.posID] {
        if (GlobleBattleState == Enum_Battlefield_Type::Start)
          EVENT_CREATE_BATTLE_HINT(pos, Enum_Battle_Hint_Type::Dodge);
      });
    }
  }
  if (mode == static_cast<int>(Enum_EffectPlayMode::OnlyOne) && !m_HurtData.empty())
    PlayEffects(first, last, m_HurtData.front().posID, isMirror);
}

void LBulletBase::PlayEffects(const TimedResource* first, const TimedResource* last, int pos, bool isMirror) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
  for (const TimedResource* effect = first; effect != last; ++effect)
    After(effect->DelayTime, [this, effect, pos, isMirror] {
      if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
      EVENT_EFFECTS_CREATE({.posID = pos,
                            .resID = effect->ResID,
                            .attackerPos = m_Attacker->m_PosID,
                            .attachPoint = LBattleBase::GetDoubleTargetAttackPointByTargetPos(pos),
                            .ignoreTimeScale = m_Creater.isUniqueSkill,
                            .isMirror = isMirror});
    });
}

// ---- Buffs ----

// The earliest delay; one of 0 does not count when a later part has another.
double LBulletBase::FirstDelay(const std::vector<double>& delays) {
  // Here 0 also means that nothing was found yet: 0, 0.3, 0.2 gives 0.2, while 0.3 followed by a
  // final 0 gives 0. An empty list gives 0.
  double first = 0;
  for (const double delay : delays) first = first == 0 ? delay : std::min(first, delay);
  return first;
}

void LBulletBase::AddBuff() {
  for (const HurtData& data : m_HurtData) AddBuffs(data, m_BulletCfg.AddBuff);
}

// Whether the target was hit is not asked here. The delay comes from the row's HurtPart, not from
// the computed hurts, so all buffs of the bullet arrive together.
void LBulletBase::AddBuffs(const HurtData& data, const std::vector<BulletBuff>& buffs) {
  if (buffs.empty()) return;
  std::vector<double> delays;
  for (const BulletHurtPart& part : m_BulletCfg.HurtPart) delays.push_back(part.DelayTime);
  const double delay = FirstDelay(delays);
  for (const BulletBuff& buff : buffs)
    After(delay, [this, &buff, &target = *data.target] {
      if (GlobleBattleState == Enum_Battlefield_Type::Over) return;
      // The condition is tested when the timer fires, so it sees both heroes as they are then. A
      // failure is shown as a hint, except under condition 1, which fails silently.
      if (!LBattleBase::IsAddBuff(buff.UseCondition, buff.ConditionParam, *m_Attacker, buff.BaseLv, m_BulletLevel,
                                  target.m_LV)) {
        if (buff.UseCondition != 1) EVENT_CREATE_BATTLE_HINT(target.m_PosID, Enum_Battle_Hint_Type::NotHit);
        return;
      }
      target.AddBuff(m_Attacker->m_PosID, buff.ID, buff.Time, m_BulletLevel, &m_BulletCfg);
      // Buffs of an aura skill are also handed to the battle, with the same values that the target
      // has just received.
      if (m_Creater.createType == BulletCreater::Skill &&
          m_Creater.skillType == static_cast<int>(Enum_Skill_Type::Halo))
        m_Battle.SaveAuraBuff(target.m_PosID, {m_Attacker->m_PosID, buff.ID, static_cast<double>(buff.Time),
                                               m_BulletLevel, &m_BulletCfg});
    });
}
