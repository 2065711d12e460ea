#pragma once
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"

namespace kit {

// While the listener lives, the heroes of every battle come without their skills: only what the test does happens.
inline Listener Truce() {
  return EVENT_BATTLE_CREATEHERO.Add([](const CreateHeroInfo& info) {
    for (const int pos : info.positions) {
      LHeroBattle& hero = *CurrentBattle().GetHeroByPosID(pos);
      CardProperty& card = hero.m_CardCfg;
      card.SkillPool = card.SkillPoolEnemy = card.AuraSkillID = hero.m_UseSkills = {};
      card.KillSkillID = card.KillSkillIDEnemy = 0;
    }
  });
}

}  // namespace kit
