#include <bit>
#include <cmath>
#include <cstdlib>

#include "Battle/BattleState.h"
#include "Battle/Buff/LBuffManager.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Excels/GemTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"

namespace {

// How many listen to the events of a battle.
size_t CountListeners() {
  const auto count = [](const auto&... events) { return (events.Count() + ...); };
  return count(EVENT_BATTLE_START, EVENT_BATTLE_STOP, EVENT_BATTLE_STOP_DONE, EVENT_BATTLE_PAUSE, EVENT_BATTLE_FINISH,
               EVENT_BATTLE_NEXT, EVENT_BATTLE_HALFWAY_QUIT, EVENT_BATTLE_EMBATTLE_COMPLETE,
               EVENT_BATTLE_CREATEHERO_COMPLETE, EVENT_BATTLE_AUTOMATIC_NOTIFY_HERO, EVENT_FREEZE_GLOBLE,
               EVENT_HERO_BEATEN, EVENT_HERO_DIE, EVENT_HERO_DEAD, EVENT_HERO_REVIVE, EVENT_HERO_BANISH,
               EVENT_UNIQUESKILL_START, EVENT_USE_THE_SKILL_START, EVENT_SKILL_ATTACK_COMPLETE,
               EVENT_SKILL_FREEZE_START, EVENT_SKILL_FREEZE_COMPLETE, EVENT_SKILL_BREAK_START, EVENT_SKILL_ADDSPELLTIME,
               EVENT_SKILL_BAN, EVENT_SKILL_UNBAN, EVENT_BUFF_SHEEP_START, EVENT_BUFF_SHEEP_END);
}

// A battle of any mode with anybody in it.
class AnyBattle {
 public:
  explicit AnyBattle(uint64_t seed) : m_Dice(seed) {
    setup.own = Team(0);
    setup.player = {.taps = Roll(0, 4) > 0,
                    .pauses = Roll(0, 2) ? 0 : 0.02,
                    .quits = Roll(0, 9) ? 0 : 0.003,
                    .automatic = Roll(0, 3) == 0,
                    .speed = std::array{1.0, 1.5, 2.0}[Roll(0, 2)]};
    if (Roll(0, 1)) {
      setup.level = Pick(LDataManager::Instance().GetLevelTable()).Id;
      return;
    }
    setup.levelType = std::array{3, 7, 9, 10, 12}[Roll(0, 4)];
    for (int waves = setup.levelType == 9 ? Roll(1, 3) : 1; waves > 0; --waves) setup.enemies.push_back(Team(1));
    const LBuffConfig& buff = Pick(LDataManager::Instance().GetBuffTable());
    // Only a bullet can tell the size of an energy shield.
    if (buff.Effect != static_cast<int>(Enum_Buff_Effect_Type::HurtRelationEnergyShield))
      setup.buffs.push_back({buff.Id, Roll(1, 20), Roll(0, 3)});
  }

  kit::BattleSetup setup;

 private:
  int Roll(int lowest, int highest) { return std::uniform_int_distribution<>(lowest, highest)(m_Dice); }
  template <typename Row>
  const Row& Pick(const Table<Row>& table) {
    return *(table.begin() + Roll(0, static_cast<int>(table.size()) - 1));
  }

  std::vector<tutorial::Hero> Team(int least) {
    std::vector<tutorial::Hero> team;
    std::set<int> chosen;
    m_HeroLevel = std::clamp(m_HeroLevel + Roll(-10, 10), 1, 90);
    for (int count = Roll(std::max(least, Roll(0, 9) ? 1 : 0), 5); count > 0; --count) {
      const int id = Pick(LDataManager::Instance().GetHeroTable()).Id;
      if (!chosen.insert(id).second) continue;
      std::vector<int> gems;
      for (int i = Roll(0, 3); i > 0; --i) gems.push_back(Pick(LDataManager::Instance().GetLNuclearEffectConfig()).Id);
      const int star = Roll(1, LDataManager::Instance().GetHeroMaxStar(id));
      team.push_back(kit::MakeHero(id, m_HeroLevel, star, Roll(1, 13), Roll(1, 5), gems));
    }
    return team;
  }

  std::mt19937_64 m_Dice;
  int m_HeroLevel = Roll(1, 80);
};

int FromEnvironment(const char* name, int otherwise) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : otherwise;
}

class RandomBattles : public kit::GameTest {};

// Without its buffs a hero is what its card says, whatever befell it.
void ExpectNothingLeftByBuffs() {
  const auto heroes = CurrentBattle().m_Heros;
  for (const auto& hero : heroes)
    if (hero) hero->m_BuffManager->DeleteBuffsAll();
  for (const auto& hero : heroes) {
    if (!hero) continue;
    for (int type = 1; type < static_cast<int>(Enum_AttributeType::Count); ++type) {
      const auto& left = hero->GetAttributeAddition(static_cast<Enum_AttributeType>(type));
      EXPECT_NEAR(left.Percent, 0, 1e-6) << "attribute " << type << " at " << hero->m_PosID;
      EXPECT_NEAR(left.Param, 0, 1e-6) << "attribute " << type << " at " << hero->m_PosID;
    }
    for (int effect = 0; effect < static_cast<int>(Enum_Buff_Effect_Type::Count); ++effect)
      EXPECT_FALSE(hero->GetBuffFlag(static_cast<Enum_Buff_Effect_Type>(effect))) << effect << " at " << hero->m_PosID;
    EXPECT_NEAR(hero->UseReduceHurt(100), 100, 1e-6);
    EXPECT_NEAR(hero->UsePhysicalVampire(100), 0, 1e-6);
    EXPECT_NEAR(hero->m_BuffAccelerate, 0, 1e-6);
    EXPECT_FALSE(hero->HasBuffShield() || hero->GetImmune(1) || hero->GetImmune(2));
    EXPECT_EQ(hero->m_NotTargetButSelf, 0);
  }
}

// BATTLES tells how many, SEED plays one of them again.
TEST_F(RandomBattles, AllEndWithAResultAndLeaveNothing) {
  const int only = FromEnvironment("SEED", 0);
  const int first = only ? only : 1, last = only ? only : FromEnvironment("BATTLES", 1000);
  std::map<Enum_Result_Type, int> results;
  for (int seed = first; seed <= last && !HasFailure(); ++seed) {
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    AnyBattle battle(seed);
    const size_t timers = host::TimerCount(), listeners = CountListeners();
    std::optional<Listener> end = EVENT_BATTLE_FINISH.Add(ExpectNothingLeftByBuffs);
    const auto outcome = kit::RunBattle(seed, battle.setup);
    end.reset();
    ASSERT_TRUE(outcome.result);
    ++results[outcome.result->isWin];
    EXPECT_EQ(host::TimerCount(), timers);
    EXPECT_EQ(CountListeners(), listeners);
    EXPECT_EQ(host::TimeScale(), 1);
    EXPECT_FALSE(attackFreeze);
    EXPECT_EQ(CurrentBattle().GlobleFreeze, 0);
    for (const std::string& error : TakeErrors()) ADD_FAILURE() << error;
  }
  if (only == 0) {
    EXPECT_GE(results.size(), 3u);
  }
}

// All that happens to the heroes of a battle, as one number.
uint64_t CourseOf(int seed) {
  uint64_t course = 0;
  const double start = host::Now(host::Clock::Game);
  const auto note = [&](int pos, double value) {
    const int64_t moment = std::llround((host::Now(host::Clock::Game) - start) * 6e6);
    for (const uint64_t part : {std::bit_cast<uint64_t>(value), static_cast<uint64_t>(moment), uint64_t(pos)})
      course = (course ^ part) * 1099511628211u + 1;
  };
  const Listener health = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo& info) { note(info.posID, info.newValue); });
  const Listener energy = EVENT_HERO_ENERGY.Add([&](int pos, double, double value, double) { note(pos, value); });
  kit::RunBattle(seed, AnyBattle(seed).setup);
  return course;
}

TEST_F(RandomBattles, AreTheSameWheneverTheyAreFought) {
  for (int seed = 1; seed <= 300; ++seed) {
    const uint64_t course = CourseOf(seed);
    Advance(0.35 + seed / 60.0);
    EXPECT_EQ(CourseOf(seed), course) << "SEED=" << seed;
  }
}

}  // namespace
