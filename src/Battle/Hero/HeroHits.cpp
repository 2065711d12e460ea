// What a hit does to a live hero, and what the hero and its attacker gain by it.

#include "Battle/BattleState.h"
#include "Battle/Buff/LBuffManager.h"
#include "Battle/Bullet/LBulletFactory.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/SkillTables.h"

double LHeroBattle::RecvAttack(double damage, LHeroBattle& attacker, bool isCrit, int hurtType) {
  if (!LBattleBase::IsSameTeamByPos(attacker.m_PosID, m_PosID)) m_LastAttackerPos = attacker.m_PosID;
  if (m_Die || !attacker.m_SkillManager || damage == 0) return 0;

  const double old = m_Health;
  if (GetImmune(hurtType) || IsPerfectBanish() || IsPhysicalBanish(hurtType)) damage = 0;
  const ShieldResult shield = UseBuffShield(hurtType, damage);
  damage = UseReduceHurt(shield.damage);
  if (hurtType == static_cast<int>(Enum_Bullet_Hurt_Type::Physical)) {
    const double regained = attacker.UsePhysicalVampire(damage);
    if (regained > 0) attacker.AddHealth(regained, false, 0);
  }
  const double change = AddHealth(-damage, isCrit, attacker.m_PosID);
  UseShield(shield);
  RewardForHit(change, isCrit, old > 0 && m_Health <= 0, attacker);
  return change;
}

// A hit that empties the hero takes the shield with all other buffs, and nothing of this happens.
void LHeroBattle::UseShield(const ShieldResult& result) {
  if (m_BuffShield && result.isLaunchBullet && m_BuffShield->cfg->EffectParam3) {
    const LBuffConfig& cfg = *m_BuffShield->cfg;
    for (const BuffBullet& bullet : cfg.EffectParam3->Bullets) {
      m_Timers.Add(host::Clock::Game, bullet.DelayTime, [this, &cfg, bullet, lv = m_BuffShield->lv] {
        LBulletFactory::CreatBullet(CurrentBattle(), {.createType = BulletCreater::Buff, .createID = cfg.Id}, *this,
                                    bullet.BulletId, lv, bullet.TargetFormula, bullet.TargetFormulaArgs,
                                    bullet.BulletHurtType, bullet.BulletElementType);
      });
    }
  }
  if (m_BuffShield && result.isAddEnergy) {
    for (auto& part : m_BuffShield->AddEnergyInfoList) {
      if (part.mark || part.threshold < m_BuffShield->Val) continue;
      part.mark = true;
      m_Timers.Add(host::Clock::Game, g_DelayTimeToAddEnergy,
                   [this, energy = m_BuffShield->cfg->EffectParam2] { AddEnergy(energy); });
    }
  }
  if (m_BuffShield && result.isAddHealth) AddHealth(m_BuffShield->MaxVal, false, 0);
  if (m_BuffShield && result.isDeleteBuff) m_BuffManager->DeleteBuffsByID(m_BuffShield->cfg->Id);
}

void LHeroBattle::RewardForHit(double change, bool isCrit, bool killed, LHeroBattle& attacker) {
  if (change < 0 && !m_Die) {
    m_Timers.Add(host::Clock::Game, g_DelayTimeToAddEnergy, [this, change, isCrit] {
      AddEnergy(LBattleBase::RewardOnHeroDamage(-change, GetAttribute(Enum_AttributeType::MaxHealth),
                                                isCrit ? GetAdditionEnergyOnBeCrit() : 0));
    });
  }
  if (!killed) return;
  m_Timers.Add(host::Clock::Game, 0.6, [killer = attacker.weak_from_this()] {
    if (const auto hero = killer.lock()) LBattleBase::RewardOnKill(*hero);
  });
  const double regained = isCrit ? attacker.GetAdditionHpOnKillwithCrit() : 0;
  if (regained > 0) attacker.AddHealth(attacker.m_CardCfg.HealthMax * regained, false, attacker.m_PosID);
}

// The blows of a bullet that also heals don't count: no skill answers them, and no buff ends after some of them.
void LHeroBattle::Beaten(const LBulletConfig& bullet) {
  if (bullet.AttackType != static_cast<int>(Enum_Skill_AttackType::Hurt)) return;
  if (const int skill = CountTriggerSkill(Enum_SkillTrigger_Event::BeHitRandom, m_UseSkills)) UseSkill(skill);
  EVENT_HERO_BEATEN(m_PosID);
}

void LHeroBattle::RecvTryBreak(LHeroBattle& attacker) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start || CurrentBattle().GlobleBattlePause) return;
  if (IsInvincible() || IsDizziness() || IsChangeSleep() || IsChangeSheep() || IsPerfectBanish() || IsChangeStone())
    return;
  const LSkillBase* own = m_SkillManager ? m_SkillManager->GetCurrentSkill() : nullptr;
  const LSkillBase* other = attacker.m_SkillManager ? attacker.m_SkillManager->GetCurrentSkill() : nullptr;
  if (!own || !other) return;

  const LSkillConfig& skill = *other->m_DataCfg;
  const Enum_Break_Level level = LBattleBase::CountSkillBreak(skill.Id, own->m_DataCfg->Id);
  const bool isRecording = CurrentBattle().IsRecording();
  if (level == Enum_Break_Level::HighLevel) {
    if (isRecording)
      WriteStep(Enum_Report_Step::SpellIcon_Over, 0.001, {{"posID", static_cast<double>(m_PosID)}, {"iconArg", 3.0}});
    m_SkillManager->AbortCurrentSkill();
  } else if (level == Enum_Break_Level::LowLevel && skill.BreakRemoveAP > 0) {
    EVENT_SKILL_ADDSPELLTIME(m_PosID, skill.BreakRemoveAP * (1 + attacker.GetAdditionTimeOnBeatBackOrSilent().first));
    EVENT_SLIDERICON_ONSKILLBREAK(m_PosID, 60102000);
    if (isRecording)
      WriteStep(Enum_Report_Step::Break_Low, 0.001, {{"breakRemoveAP", skill.BreakRemoveAP}}, attacker.m_PosID);
  }
}
