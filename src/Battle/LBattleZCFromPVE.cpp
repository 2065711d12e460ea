/*
 * Runs an expedition battle on top of the ordinary PVE flow, using what the server sent for teams,
 * buffs, background and music. InitData stores those arguments and starts the base class; the
 * overrides then read them when the line-up opens and when the buffs are granted.
 */
#include "Battle/LBattleZCFromPVE.h"

#include "Common/Records/BattleUIData.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"

namespace {
// Two minutes: 120 * 1000.
constexpr double BuffMilliseconds = 120000;
}

LBattleZCFromPVE& LBattleZCFromPVE::Instance() {
  static const auto instance = std::make_shared<LBattleZCFromPVE>();
  return *instance;
}

void LBattleZCFromPVE::InitData(const LLevelTypeConfig& levelType, const std::vector<int>& heroes,
                                std::vector<std::vector<HeroRecordPtr>> enemies, BattleResultCallback onResult,
                                ExpeditionArgs args) {
  MakeCurrent();
  // Stored before the battle begins, because the overrides read m_ArgsFromServer.
  m_ArgsFromServer = std::move(args);
  // Without enemies one team with no heroes is passed on, so the list of teams is not empty.
  if (enemies.empty()) enemies.emplace_back();
  BeginAgainstTeams(levelType, heroes, std::move(enemies), std::move(onResult));
}

void LBattleZCFromPVE::InitEmbattle() {
  EmbattleInfo info = MakeEmbattleInfo(ENUM_BattleMode::EXPEDITION);
  info.backgroundRes = m_ArgsFromServer.backgroundRes;
  for (const ExpeditionArgs::Buff& buff : m_ArgsFromServer.buffs) info.buffIds.push_back(buff.ID);
  EVENT_BATTLE_EMBATTLE_EXPEDITION(info);
}

// Enemies of an expedition appear before the player's eyes.
void LBattleZCFromPVE::OnHerosCreated(const CreateHeroInfo& request) {
  if (request.serverHeros.empty()) return;
  for (size_t i = 0; i < request.positions.size(); ++i) {
    // Positions and serverHeros run in parallel: index i must mean the same hero in both.
    const LHeroConfig& row = Game().GetHeroConfigByID(request.serverHeros[i]->heroId);
    EVENT_EFFECTS_CREATE({.posID = request.positions[i], .resID = row.AppearEffect_Own});
  }
  EVENT_HERO_PLAYANIMATION(request.positions, Enum_AnimTrigger::Appear);
}

void LBattleZCFromPVE::SetBuffByFireBefore() {
  // A level type with its own StarGetBuff leaves the granting to the base class, and the server's
  // buffs are then not granted here.
  if (!m_LevelTypeCfg->StarGetBuff.empty()) {
    LBattlePVE::SetBuffByFireBefore();
    return;
  }
  enum Target { None, Own, Enemy, Both };
  for (const ExpeditionArgs::Buff& buff : m_ArgsFromServer.buffs) {
    if (buff.ID == 0 || buff.Target < Own || buff.Target > Both) continue;
    // The first two arguments span the places: Target 1 gives 1 to SidePlaces, 2 gives
    // FirstEnemyPlace to BattlePlaces, 3 gives 1 to BattlePlaces.
    GrantBuff(buff.Target == Enemy ? FirstEnemyPlace : 1, buff.Target == Own ? SidePlaces : BattlePlaces, buff.ID,
              BuffMilliseconds, buff.Lv);
  }
}
