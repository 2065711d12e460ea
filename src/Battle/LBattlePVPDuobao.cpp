#include "Battle/LBattlePVPDuobao.h"

#include <algorithm>

#include "Battle/Hero/LHeroBattle.h"
#include "Common/Records/BattleUIData.h"
#include "Data/LDataManager.h"
#include "Excels/LevelTables.h"

LBattlePVPDuobao& LBattlePVPDuobao::Instance() {
  static const auto instance = std::make_shared<LBattlePVPDuobao>();
  return *instance;
}

void LBattlePVPDuobao::InitData(const LLevelTypeConfig& levelType, const std::vector<int>& heroes,
                                std::vector<HeroRecordPtr> enemies, BattleResultCallback onResult,
                                std::optional<HPEnergyInfo> carried) {
  MakeCurrent();
  m_ArgsFromServer = std::move(carried);
  BeginAgainstTeams(levelType, heroes, {std::move(enemies)}, std::move(onResult));
}

void LBattlePVPDuobao::InitEmbattle() {
  EVENT_BATTLE_EMBATTLE_PVP_DUOBAO(MakeEmbattleInfo(ENUM_BattleMode::PVP_DUOBAO));
}

bool LBattlePVPDuobao::IsTower() const { return m_LevelTypeCfg->Id == static_cast<int>(LevelType::BetweenBlack); }

Enum_Result_Type LBattlePVPDuobao::ResultOfQuit() const {
  return IsTower() ? Enum_Result_Type::Reneging : Enum_Result_Type::Failure;
}

const HeroHPEnergy* LBattlePVPDuobao::GetHeroHPEnergyOnStart(int heroId, bool enemy) const {
  if (!m_ArgsFromServer) return nullptr;
  const auto& side = enemy ? m_ArgsFromServer->EnemyInfo : m_ArgsFromServer->OwnInfo;
  const auto found = std::ranges::find_if(side, [=](const auto& entry) { return entry.heroId == heroId; });
  return found == side.end() ? nullptr : &*found;
}

void LBattlePVPDuobao::SetUpHero(LHeroBattle& hero) {
  if (const HeroHPEnergy* carried = GetHeroHPEnergyOnStart(hero.m_HeroId, !hero.IsOwn())) {
    hero.SetHealth(carried->currentHp);
    hero.SetEnergy(carried->currentEnergy);
  }
}

void LBattlePVPDuobao::OnHerosCreated(const CreateHeroInfo& request) {
  for (const int pos : request.positions) {
    GetHeroByPosID(pos)->UpdateHealthView();
    GetHeroByPosID(pos)->UpdateEnergyView();
  }
}

HPEnergyInfo LBattlePVPDuobao::GetHerosHPEnergy() const {
  HPEnergyInfo info;
  for (const auto& hero : m_Heros)
    if (hero)  // who waits at zero health for his last skill still stands; healed meanwhile, he falls with some left
      (hero->IsOwn() ? info.OwnInfo : info.EnemyInfo)
          .push_back({hero->m_HeroId, hero->m_Die ? 0 : std::max(hero->m_Health, 1.0), hero->m_Energy});
  return info;
}

void LBattlePVPDuobao::FillResult(BattleResultData& result) const {
  result.hpEnergyInfo = GetHerosHPEnergy();
  result.durationTime = m_TimeDuration;
}
