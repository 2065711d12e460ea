/*
 * Reads the hero's current skill on entry and offers the derived states two services: moving the
 * action bar, with a copy for the report, and showing effects with a delay.
 */
#include "Battle/HeroState/LFSMHeroStateSkill.h"

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Excels/SkillTables.h"

void LFSMHeroStateSkill::Enter() {
  m_Skill = m_Master.m_SkillManager->GetCurrentSkill()->m_DataCfg;
  m_UniQueSkill = static_cast<Enum_Skill_Type>(m_Skill->SkillType) == Enum_Skill_Type::Super;
}

void LFSMHeroStateSkill::Refresh(const SpellData& bar) {
  EVENT_REFRESH_SPELL_DATA(m_Master.m_PosID, bar);
  if (!CurrentBattle().IsRecording()) return;
  // These four fields must be set by every caller when a report is recorded. The two below may
  // stay empty and are then left out.
  StepArgs args{{"additionSpeed", *bar.BuffAccelerate},
                {"baseValueTotal", *bar.BaseValueToTal},
                {"ratioTotal", *bar.RatioToTal},
                {"isKillSkill", *bar.IsKillSkill}};
  if (bar.StageAP) args["stageAP"] = *bar.StageAP;
  if (bar.CardActForce) args["currentActionPoint"] = *bar.CardActForce;
  m_Master.WriteStep(Enum_Report_Step::SpellSpeedChange, 0.001, std::move(args));
}

void LFSMHeroStateSkill::ShowEffects(const std::vector<TimedResource>& effects, double unit, const EffectInfo& look) {
  for (const TimedResource& effect : effects) {
    // The look is copied because the timer fires after the caller's object is gone. A delay of 500
    // with a unit of 0.001 waits 0.5 seconds.
    const auto show = [look, id = effect.ResID] {
      if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
      EffectInfo info = look;
      info.resID = id;
      EVENT_EFFECTS_CREATE(info);
    };
    if (effect.DelayTime > 0) {
      m_Timers.Add(SkillClock(), effect.DelayTime * unit, show);
    } else {
      show();
    }
  }
}
