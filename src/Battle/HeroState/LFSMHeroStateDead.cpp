#include "Battle/HeroState/LFSMHeroStateDead.h"

#include "Battle/Hero/LHeroBattle.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "EventSystem/BattleEvents.h"

void LFSMHeroStateDead::Enter() {
  m_Master.Dead();
  EVENT_HERO_DEAD(m_Master.m_PosID);
  if (CurrentBattle().IsRecording()) m_Master.WriteStep(Enum_Report_Step::Dead, 0.01);
}

void LFSMHeroStateDead::OnHeroRevive(double healthRatio) {
  m_Master.Revive(healthRatio);
  m_Master.SetNoDamageFlag(false);  // left by a skill that it died of; the auras would be refused
  const auto auras = CurrentBattle().GetAuraBuffByPos(m_Master.m_PosID);
  for (const AuraBuffEntry& aura : auras)
    m_Master.AddBuff(aura.attackerPos, aura.buffID, aura.buffTime, aura.bulletLV, aura.bulletCfg);
  EVENT_HERO_PLAYANIMATION({m_Master.m_PosID}, Enum_AnimTrigger::Appear);
  m_Master.m_FSM->ChangeStateByAction(Enum_ResponseAction::ToIdle);
  m_Master.m_SkillManager->OnRevive();
  m_Master.AddSP(0);  // his death has put its marks out
}
