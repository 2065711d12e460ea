#pragma once
#include <algorithm>
#include <map>
#include <optional>
#include <random>
#include <set>
#include <vector>

#include "Battle/BattleState.h"
#include "Battle/LBattlePVE.h"
#include "Battle/LBattlePVPDuobao.h"
#include "Battle/LBattlePVPFromPVE.h"
#include "Battle/LBattleZCFromPVE.h"
#include "Common/Records/BattleUIData.h"
#include "CommonProto.pb.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Host/Host.h"
#include "Host/Random.h"
#include "server/Rules/Growth.h"

namespace kit {

// A hero as the game server makes it. `gems` are active set effects.
inline tutorial::Hero MakeHero(int id, int level, int star = 1, int quality = 1, int pieceLevel = 1,
                               const std::vector<int>& gems = {}) {
  tutorial::Hero hero;
  hero.set_id(100000 + id);
  hero.set_heroid(id);
  hero.set_level(level);
  hero.set_starlevel(star);
  hero.set_qualitylevel(quality);
  hero.set_currentexp(0);
  hero.set_maxenergy(1000);
  for (const int piece : LDataManager::Instance().GetHeroConfigByID(id).equip_list) {
    auto& equip = *hero.add_equiplist();
    equip.set_id(hero.id() * 100 + hero.equiplist_size());
    equip.set_equipid(piece);
    equip.set_level(pieceLevel);
    equip.set_qualitylevel(quality);
    equip.set_starlevel(0);
    equip.set_heroid(hero.id());
  }
  practice::TeachSkills(hero);
  for (auto& skill : *hero.mutable_skilllist()) skill.set_level(std::max(level - 5, 1));
  practice::WorkOutHero(hero);
  for (const int gem : gems) hero.add_gemstonesuitlist(gem);
  return hero;
}

// How the player behaves. All chances are for a tenth of a second.
struct Player {
  bool taps = true;   // casts what is ready, after a moment
  double pauses = 0;  // pauses, and goes on within two seconds
  double quits = 0;
  bool automatic = false;
  double speed = 1;
};

// Answers for the battle view, so that a battle runs without one: it says that scene and bodies are there, leads on to
// the next wave and taps for the player.
class BattleView {
 public:
  explicit BattleView(uint64_t seed = 0, Player player = {}) : m_Player(player), m_Choice(seed) {
    const auto load = [this](const EmbattleInfo&) {
      m_Answer.Once(host::Clock::Real, 0, [] { EVENT_BATTLE_EMBATTLE_COMPLETE(); });
    };
    Hear(EVENT_BATTLE_EMBATTLE, load);
    Hear(EVENT_BATTLE_EMBATTLE_EXPEDITION, load);
    Hear(EVENT_BATTLE_EMBATTLE_PVP_FROMPVE, load);
    Hear(EVENT_BATTLE_EMBATTLE_PVP_DUOBAO, load);
    Hear(EVENT_BATTLE_CREATEHERO, [this](const CreateHeroInfo& info) {
      m_Answer.Once(host::Clock::Real, 0,
                    [positions = info.positions] { EVENT_BATTLE_CREATEHERO_COMPLETE(positions); });
    });
    Hear(EVENT_BATTLE_START, [this](double) {
      LDataManager::Instance().SetBattleSpeed(m_Player.speed);
      host::SetTimeScale(m_Player.speed);
      if (m_Player.automatic) CurrentBattle().SetAutoFight(true);
      m_Hand.Endless(host::Clock::Real, 0.1, 0.1, [this] { Play(); });
    });
    Hear(EVENT_CREATE_NEXT_BATTLE, [this] { m_Answer.Once(host::Clock::Game, 1, [] { EVENT_BATTLE_NEXT(); }); });
    Hear(EVENT_UNIQUESKILL_READY, [this](int pos, bool ready) { Ready(m_Ultimates, pos, ready); });
    Hear(EVENT_USE_THE_SKILL_READY, [this](int pos, bool ready) { Ready(m_Triggers, pos, ready); });
    Hear(EVENT_BATTLE_AUTOMATIC_FREED, [](int pos) {
      if (GlobleBattleState != Enum_Battlefield_Type::Start || !IsOwnPlace(pos)) return;
      CurrentBattle().m_AutoFreeing = true;
      EVENT_UNIQUESKILL_START(pos, [](bool) {});
      EVENT_USE_THE_SKILL_START(pos, [](bool) {});
      CurrentBattle().m_AutoFreeing = false;
    });
    Hear(EVENT_BATTLE_STOP, [this] { Rest(); });
    Hear(EVENT_BATTLE_FINISH, [this] {
      Rest();
      m_Answer.Cancel();
    });
  }

  int m_Taps = 0;  // that a hero took

 private:
  template <typename Event, typename Action>
  void Hear(const Event& event, Action action) {
    m_Listeners.push_back(event.Add(std::move(action)));
  }

  static void Ready(std::set<int>& buttons, int pos, bool ready) {
    if (IsOwnPlace(pos)) ready ? (void)buttons.insert(pos) : (void)buttons.erase(pos);
  }
  void Rest() {
    m_Hand.Cancel();
    m_Ultimates.clear();
    m_Triggers.clear();
  }
  bool Chance(double chance) { return chance > 0 && std::uniform_real_distribution<>(0, 1)(m_Choice) < chance; }

  void Play() {
    if (CurrentBattle().GlobleBattlePause) {
      if (Chance(0.1) || ++m_Paused > 20) CurrentBattle().SetGlobleBattlePause(false);
      return;
    }
    m_Paused = 0;
    if (Chance(m_Player.quits)) {
      host::SetTimeScale(1);
      EVENT_BATTLE_HALFWAY_QUIT();
      return;
    }
    if (Chance(m_Player.pauses)) return CurrentBattle().SetGlobleBattlePause(true);
    if (!m_Player.taps || !Chance(0.3)) return;
    const auto tap = [this](std::set<int>& buttons, const auto& event) {
      for (const int pos : std::vector<int>(buttons.begin(), buttons.end()))
        event(pos, [this](bool accepted) { m_Taps += accepted; });
    };
    tap(m_Ultimates, EVENT_UNIQUESKILL_START);
    tap(m_Triggers, EVENT_USE_THE_SKILL_START);
  }

  Player m_Player;
  std::mt19937_64 m_Choice;
  host::Timer m_Answer, m_Hand;
  int m_Paused = 0;
  std::set<int> m_Ultimates, m_Triggers;  // lit buttons
  std::vector<Listener> m_Listeners;
};

// A battle of any mode. Own heroes enter the player's collection, as they would by a push.
struct BattleSetup {
  int levelType = static_cast<int>(LevelType::Arena);
  int level = 0;                                     // campaign and its like: the level with its monsters
  std::vector<tutorial::Hero> own;                   // from the first place on
  std::vector<std::vector<tutorial::Hero>> enemies;  // the other modes: a team for each wave
  Player player;
  std::vector<ExpeditionArgs::Buff> buffs;  // of an expedition
  std::optional<HPEnergyInfo> carried;      // of the tower
};

struct BattleOutcome {
  std::optional<BattleResultData> result;  // none when the battle had no end within its time
  double seconds = 0;                      // on the player's clock
  int taps = 0;
};

inline void StartBattle(const BattleSetup& setup, BattleResultCallback onResult) {
  LDataManager& data = LDataManager::Instance();
  std::vector<int> own;
  std::map<int, int> places;
  for (const tutorial::Hero& hero : setup.own) {
    data.SetSaveHero(hero);
    own.push_back(hero.heroid());
    places[static_cast<int>(own.size())] = hero.heroid();
  }
  std::vector<std::vector<HeroRecordPtr>> waves;
  for (const auto& team : setup.enemies) {
    waves.emplace_back();
    for (const tutorial::Hero& hero : team)
      waves.back().push_back(std::make_shared<const HeroRecord>(ToHeroRecord(hero)));
  }
  if (setup.level != 0) {
    LBattlePVE::Instance().InitData(data.GetLevelConfigByID(setup.level), places, std::move(onResult));
    return;
  }
  const LLevelTypeConfig& type = data.GetLevelTypeConfig(setup.levelType);
  switch (static_cast<LevelType>(setup.levelType)) {
    case LevelType::BetweenBlack:
    case LevelType::IndianaBattle:
      return LBattlePVPDuobao::Instance().InitData(type, own, waves.at(0), std::move(onResult), setup.carried);
    case LevelType::ExpeditionaryCombat:
      return LBattleZCFromPVE::Instance().InitData(type, own, waves, std::move(onResult), {.buffs = setup.buffs});
    default:
      return LBattlePVPFromPVE::Instance().InitData(type, own, waves.at(0), std::move(onResult));
  }
}

// Fights it out. The same seed and setup give the same battle to the last number.
inline BattleOutcome RunBattle(uint64_t seed, const BattleSetup& setup, double longest = 3600) {
  host::SeedRandom(seed);
  BattleView view(seed, setup.player);
  BattleOutcome outcome;
  const double start = host::Now(host::Clock::Real);
  StartBattle(setup, [&](const BattleResultData& result) { outcome.result = result; });
  while (!outcome.result && host::Now(host::Clock::Real) - start < longest) host::NextFrame();
  outcome.seconds = host::Now(host::Clock::Real) - start;
  outcome.taps = view.m_Taps;
  if (!outcome.result) CurrentBattle().LeaveBattle();  // it must not outlive this call
  return outcome;
}

// Fights it so many times. Each level has seeds of its own, or one lucky seed would count on all of them.
inline std::vector<BattleOutcome> RunBattles(const BattleSetup& setup, int fights) {
  std::vector<BattleOutcome> outcomes;
  for (int fight = 1; fight <= fights; ++fight) outcomes.push_back(RunBattle(setup.level * 1000 + fight, setup));
  return outcomes;
}

inline int CountWins(const BattleSetup& setup, int fights) {
  return static_cast<int>(std::ranges::count_if(RunBattles(setup, fights), [](const BattleOutcome& outcome) {
    return outcome.result && outcome.result->isWin == Enum_Result_Type::Victory;
  }));
}

// The level of a campaign level's strongest monster.
inline int EnemyLevel(const LLevelConfig& level) {
  int highest = 1;
  for (const int monster : LBattlePVE::GetLevelMonsters(level)) {
    if (monster != 0) highest = std::max(highest, LDataManager::Instance().GetLMonsterConfigByID(monster).Level);
  }
  return highest;
}

}  // namespace kit
