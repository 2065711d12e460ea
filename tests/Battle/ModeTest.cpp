#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Excels/DefaultTable.h"
#include "Excels/GuideTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Host/Json.h"
#include "Host/Text.h"
#include "Kit/Battle.h"
#include "Kit/Buffs.h"
#include "Kit/Kit.h"

namespace {

using kit::BattleSetup;
using kit::MakeHero;
using kit::RunBattle;

class Modes : public kit::GameTest {
 protected:
  static std::vector<tutorial::Hero> Team(int level, std::vector<int> heroes = {1001, 1002, 1003, 1004, 1005}) {
    std::vector<tutorial::Hero> team;
    for (const int hero : heroes) team.push_back(MakeHero(hero, level, 3, 3, level));
    return team;
  }
  static BattleSetup Against(int levelType, std::vector<std::vector<tutorial::Hero>> enemies, int level = 60) {
    BattleSetup setup;
    setup.levelType = levelType;
    setup.own = Team(level);
    setup.enemies = std::move(enemies);
    return setup;
  }
  static constexpr int Arena = 3, Tower = 7, Expedition = 9, Snatch = 10;
};

TEST_F(Modes, CampaignBattleRunsFromTheHandOffToItsStars) {
  std::vector<int> waves;
  const Listener listener =
      EVENT_UI_REFRESH_BATTLE_COUNT.Add([&](int wave, int, bool, int, int) { waves.push_back(wave); });
  BattleSetup setup;
  setup.level = 10101;
  setup.own = Team(60);
  const auto outcome = RunBattle(1, setup);
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::Victory);
  EXPECT_EQ(outcome.result->star, 3);
  EXPECT_EQ(static_cast<int>(waves.size()), LBattlePVE::Instance().m_MaxRound);
  EXPECT_TRUE(outcome.result->reportSteps.empty());
  EXPECT_EQ(GlobleBattleState, Enum_Battlefield_Type::Over);
}

// A level of the campaign with changes of the test's own.
class Levels : public Modes {
 protected:
  BattleResultData Fight(int own = 60) {
    host::SeedRandom(1);
    kit::BattleView view;
    std::optional<BattleResultData> end;
    std::map<int, int> places;
    for (const tutorial::Hero& hero : Team(own)) {
      LDataManager::Instance().SetSaveHero(hero);
      places[static_cast<int>(places.size()) + 1] = hero.heroid();
    }
    LBattlePVE::Instance().InitData(level, places, [&](const BattleResultData& result) { end = result; });
    for (int seconds = 0; seconds < 900 && !end; ++seconds) Advance(1);
    return end.value();
  }
  LLevelConfig level = LDataManager::Instance().GetLevelConfigByID(10101);
  const int monster = *std::ranges::find_if(level.Enemys1ID, [](int id) { return id != 0; });
};

TEST_F(Levels, EntranceBuffsReachTheirRows) {
  level.Enemys2ID = level.Enemys3ID = {0, 0, 0, 0, 0};
  const int buff = kit::BuffOf(Enum_Buff_Effect_Type::NotRestore);
  const struct {
    int target;
    std::set<int> places;
    bool front = true, back = true;  // the rows in which an enemy stands
  } cases[] = {{0, {1, 2, 3, 4, 5, 6, 10}},
               {1, {1, 2, 3, 4, 5}},
               {2, {1, 2}},
               {3, {3, 4, 5}},
               {4, {6, 10}},
               {5, {6}},
               {6, {10}},
               {5, {10}, false, true},
               {6, {6}, true, false},
               {7, {}}};
  for (const auto& c : cases) {
    level.Enemys1ID = {c.front ? monster : 0, 0, 0, 0, c.back ? monster : 0};
    level.StarGetBuff = {{1, c.target, buff, 100, 1}, {2, 0, buff, 100, 1}};
    std::set<int> places;
    const Listener listener = EVENT_BUFF_CREATE.Add([&](int pos, const BuffEffectInfo& info) {
      if (info.buffID == buff) places.insert(pos);
    });
    Fight();
    EXPECT_EQ(places, c.places) << "target " << c.target;
  }
}

TEST_F(Levels, TheFallenOfAnEarlierWaveStayDead) {
  level.Enemys1ID = {monster, 0, 0, 0, monster};
  level.Enemys2ID = {monster, 0, 0, 0, 0};
  level.Enemys3ID = {0, 0, 0, 0, 0};
  int wave = 0;
  bool rose = false;
  const Listener start = EVENT_BATTLE_START.Add([&](double) { ++wave; });
  const Listener hit = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo&) {
    if (wave < 2 || GlobleBattleState != Enum_Battlefield_Type::Start) return;
    EVENT_HERO_REVIVE(10, 1);
    const LHeroBattle* fallen = CurrentBattle().GetHeroByPosID(10);
    rose |= !fallen->m_Die || fallen->IsDeadBody();
  });
  EXPECT_EQ(Fight().isWin, Enum_Result_Type::Victory);
  EXPECT_EQ(wave, 2);
  EXPECT_FALSE(rose);
}

// Some have a skill that comes whenever they have lost a third of their health.
TEST_F(Levels, EnemiesAnswerTheirWounds) {
  constexpr int Boss = 25071200, BossSkill = 250704, Rival = 1003, RivalSkill = 100304;
  const auto timesOf = [](int skill) { return CurrentBattle().GetHeroByPosID(6)->GetTriggerSkillTimes(skill); };
  level.Enemys1ID = {Boss, 0, 0, 0, 0};
  level.Enemys2ID = level.Enemys3ID = {0, 0, 0, 0, 0};
  Fight(12);
  EXPECT_GT(timesOf(BossSkill), 0);
  RunBattle(1, Against(Arena, {{MakeHero(Rival, 60, 5)}}));
  EXPECT_GT(timesOf(RivalSkill), 0);
}

TEST_F(Modes, TheFirstBattleIsFoughtByTheGuidesHeroes) {
  const LDataManager& data = LDataManager::Instance();
  const auto heroes = data.GetGuideHeroOwnConfig();
  ASSERT_FALSE(heroes.empty());
  int right = 0;
  const Listener listener = EVENT_BATTLE_START.Add([&](double) {
    for (const auto& [pos, row] : heroes) right += CurrentBattle().GetHeroByPosID(pos)->m_CardCfg.HealthMax == row.hp;
  });
  kit::BattleView view;
  bool ended = false;
  LBattlePVE::Instance().InitData(data.GetLevelConfigByID(data.m_DefCfg.GuideBattleLevelID), heroes,
                                  [&](const BattleResultData&) { ended = true; });
  Advance(600);
  EXPECT_TRUE(ended);
  EXPECT_EQ(right, static_cast<int>(heroes.size()) * LBattlePVE::Instance().m_Round);
}

struct HealthChange {
  int Pos;
  double Health, Moment;
};

// The first change that two battles don't share, in words; "" for none.
std::string Difference(const std::vector<HealthChange>& one, const std::vector<HealthChange>& other) {
  const auto isSame = [](const HealthChange& a, const HealthChange& b) {
    return a.Pos == b.Pos && a.Health == b.Health && std::abs(a.Moment - b.Moment) < 1e-6;
  };
  const auto words = [](auto change, auto end) {
    return change == end ? "nothing" : host::Format("%s has %s at %s s", change->Pos, change->Health, change->Moment);
  };
  const auto [a, b] = std::ranges::mismatch(one, other, isSame);
  return a == one.end() && b == other.end() ? "" : words(a, one.end()) + " or " + words(b, other.end());
}

TEST_F(Modes, SameSeedSameBattle) {
  const auto fight = [](uint64_t seed, double speed) {
    std::vector<HealthChange> course;
    const double start = host::Now(host::Clock::Game);
    const Listener health = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo& info) {
      course.emplace_back(info.posID, info.newValue, host::Now(host::Clock::Game) - start);
    });
    BattleSetup setup = Against(Arena, {Team(58)});
    setup.player.speed = speed;
    EXPECT_TRUE(RunBattle(seed, setup).result);
    return course;
  };
  for (uint64_t seed = 1; seed <= 10; ++seed) {
    const double speed = seed % 2 ? 1 : 1.5;
    const auto first = fight(seed, speed);
    EXPECT_GT(first.size(), 30u);
    Advance(1000.35);  // the clock's reading plays no part
    EXPECT_EQ(Difference(first, fight(seed, speed)), "") << "seed " << seed;
    EXPECT_NE(Difference(first, fight(seed + 100, speed)), "") << "seed " << seed;
  }
}

TEST_F(Modes, TheReportHoldsTheLevelTypeAndTheCards) {
  const host::Json report = host::ReadJson(RunBattle(1, Against(Arena, {Team(1, {1004})})).result.value().reportSteps);
  const LLevelTypeConfig& type = LDataManager::Instance().GetLevelTypeConfig(Arena);
  EXPECT_EQ(report["m_LevelTypeCfg"]["BackgroundRes"], type.BackgroundRes);
  EXPECT_EQ(report["m_LevelTypeCfg"]["ActionPointsOnStart"], host::Json(type.ActionPointsOnStart));
  const host::Json& card = report["HeroDatas"].back()["data"];
  const LHeroConfig& row = LDataManager::Instance().GetHeroConfigByID(1004);
  EXPECT_EQ(card["DieDurationTime"], row.DieDurationTime);
  EXPECT_EQ(card["DeadEffect_Enemy"], row.DeadEffect_Enemy);
}

// However many attack meanwhile, the skill at zero health lasts until its cocoon has healed.
TEST_F(Modes, ACocoonOpensWithNewHealth) {
  int cocoons = 0, healed = 0;
  const Listener begin = EVENT_BUFF_SHAPESHITING_START.Add([&](int, const LBuffConfig&) { ++cocoons; });
  const Listener end = EVENT_BUFF_SHAPESHITING_END.Add([&](int pos) {
    healed += CurrentBattle().GetHeroByPosID(pos)->m_Health > 0 || GlobleBattleState != Enum_Battlefield_Type::Start;
  });
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    BattleSetup setup = Against(Arena, {Team(60)}, 52);
    setup.own[0] = MakeHero(1017, 40, 4, 3, 40);
    setup.player.speed = seed % 2 ? 1 : 2;
    RunBattle(seed, setup);
  }
  EXPECT_GE(cocoons, 10);
  EXPECT_EQ(healed, cocoons);
}

TEST_F(Modes, ServerTeamsStandByPriorityFiveAtMost) {
  std::vector<tutorial::Hero> enemies = Team(10, {1005, 1004, 1003, 1002, 1001, 1006});
  std::vector<int> priorities;
  const Listener listener = EVENT_BATTLE_CREATEHERO.Add([&](const CreateHeroInfo& info) {
    for (const auto& hero : info.serverHeros)
      priorities.push_back(LDataManager::Instance().GetHeroConfigByID(hero->heroId).Priority);
  });
  const auto outcome = RunBattle(1, Against(Arena, {enemies}));
  EXPECT_EQ(priorities.size(), 5u);
  EXPECT_TRUE(std::ranges::is_sorted(priorities));
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::Victory);
  const host::Json report = host::ReadJson(outcome.result->reportSteps);
  EXPECT_EQ(report["HeroDatas"].size(), 10u);
  EXPECT_GT(report["HeroDatas"][0]["steps"].size(), 10u);
  EXPECT_EQ(report["Win"], 1);
}

TEST_F(Modes, TowerCarriesHealthAndEnergy) {
  BattleSetup setup = Against(Tower, {Team(5)});
  setup.carried = HPEnergyInfo{{{1001, 77, 500}}, {}};
  double health = 0, energy = 0;
  const Listener listener = EVENT_BATTLE_START.Add([&](double) {
    health = CurrentBattle().GetHeroByPosID(1)->m_Health;
    energy = CurrentBattle().GetHeroByPosID(1)->m_Energy;
  });
  const Listener end = EVENT_BATTLE_STOP_DONE.Add([] {
    CurrentBattle().GetHeroByPosID(2)->SetHealth(0);
    CurrentBattle().GetHeroByPosID(3)->ToDie();
  });
  const auto outcome = RunBattle(3, setup);
  EXPECT_EQ(health, 77);
  EXPECT_EQ(energy, 500);
  ASSERT_TRUE(outcome.result);
  ASSERT_EQ(outcome.result->hpEnergyInfo.OwnInfo.size(), 5u);
  EXPECT_EQ(outcome.result->hpEnergyInfo.OwnInfo[1].currentHp, 1) << "emptied, he still stands";
  EXPECT_EQ(outcome.result->hpEnergyInfo.OwnInfo[2].currentHp, 0) << "he fell with health left";
  EXPECT_GT(outcome.result->durationTime, 0);
  for (const HeroHPEnergy& enemy : outcome.result->hpEnergyInfo.EnemyInfo) EXPECT_EQ(enemy.currentHp, 0);
}

TEST_F(Modes, ExpeditionFightsTeamAfterTeam) {
  int waves = 0, firstCharges = 0;
  const Listener listener = EVENT_BATTLE_START.Add([&](double) { ++waves; });
  const Listener first = EVENT_SET_SPELL_DATA.Add([&](int pos, auto...) { firstCharges += pos == 1; });
  const auto outcome = RunBattle(1, Against(Expedition, {Team(5, {1001, 1002}), Team(5), Team(5, {1003})}));
  EXPECT_EQ(waves, 3);
  EXPECT_EQ(firstCharges, 3);
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::Victory);
  EXPECT_EQ(outcome.result->enemyHeros.size(), 3u);
}

TEST_F(Modes, NobodyToFight) {
  auto outcome = RunBattle(1, Against(Tower, {{}}));
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::Victory);
  EXPECT_EQ(outcome.result->durationTime, 0);

  BattleSetup setup = Against(Tower, {Team(5)});
  setup.own.clear();
  outcome = RunBattle(1, setup);
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::Failure);

  outcome = RunBattle(1, Against(Expedition, {Team(5), {}, Team(5)}));
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::Victory);
}

TEST_F(Modes, TheEndTellsWhetherItWasWonAndAgainstWhom) {
  std::vector<std::pair<bool, bool>> told;
  const Listener listener =
      EVENT_BATTLE_RESULT_STATISTICS.Add([&](const std::map<int, DamageStatistics>& totals, bool won, bool players) {
        EXPECT_EQ(totals.empty(), !won);
        told.emplace_back(won, players);
      });
  for (const int type : {Arena, Tower, Expedition, Snatch}) RunBattle(1, Against(type, {{}}));
  BattleSetup lost = Against(Tower, {Team(5)});
  lost.own.clear();
  RunBattle(1, lost);
  const std::pair players{true, true}, others{true, false}, defeat{false, false};
  EXPECT_EQ(told, (std::vector{players, others, others, players, defeat}));
}

TEST_F(Modes, QuitsEndAtOnceAtAnyTime) {
  for (const auto& [type, expected] :
       {std::pair{Tower, Enum_Result_Type::Reneging}, {Snatch, Enum_Result_Type::Failure}}) {
    for (const double after : {0.3, 1.5, 4.0, 9.0}) {
      kit::BattleView view;
      int results = 0;
      kit::StartBattle(Against(type, {Team(60)}), [&, expected = expected](const BattleResultData& result) {
        ++results;
        EXPECT_EQ(result.isWin, expected);
      });
      Advance(after);
      EVENT_BATTLE_HALFWAY_QUIT();
      EVENT_BATTLE_CREATEHERO_COMPLETE({6, 7, 8, 9, 10});  // too late
      Advance(30);
      EXPECT_EQ(results, 1) << "after " << after;
      EXPECT_EQ(GlobleBattleState, Enum_Battlefield_Type::Over);
    }
  }
}

// Whatever a logout interrupts, the next battle starts clean.
TEST_F(Modes, LogoutLeavesNothingToTheNextBattle) {
  const std::function<bool()> moments[] = {
      [] { return true; },  // it still loads
      [] { return attackFreeze; },
      [] { return CurrentBattle().GlobleFreeze > 0; },
      [] {
        if (GlobleBattleState == Enum_Battlefield_Type::Start && !CurrentBattle().m_Transitions)
          CurrentBattle().SetGlobleBattlePause(true);
        return CurrentBattle().GlobleBattlePause;
      },
  };
  for (const auto& isMoment : moments) {
    {
      kit::BattleView view;
      kit::StartBattle(Against(Arena, {Team(60)}),
                       [](const BattleResultData&) { ADD_FAILURE() << "a result after all"; });
      for (int frame = 0; frame < 60 * 120 && !isMoment(); ++frame) host::NextFrame();
      ASSERT_TRUE(isMoment());
      CurrentBattle().LeaveBattle();
      host::DestroyAllTimers();
      host::SetTimeScale(1);
    }
    EXPECT_FALSE(attackFreeze);
    EXPECT_FALSE(CurrentBattle().GlobleBattlePause);
    EXPECT_EQ(CurrentBattle().GlobleFreeze, 0);
    int attacks = 0;
    const Listener listener = EVENT_SKILL_ATTACK_START.Add([&](int, bool) { ++attacks; });
    EXPECT_TRUE(RunBattle(2, Against(Arena, {Team(60)})).result);
    EXPECT_GT(attacks, 5);
  }
}

TEST_F(Modes, ARevivedHeroGetsItsAurasBack) {
  BattleSetup setup = Against(Arena, {Team(60)});
  constexpr int WithAura = 1020;
  setup.own = {MakeHero(WithAura, 60, 5), MakeHero(1002, 60, 5)};
  for (auto* team : {&setup.own, &setup.enemies[0]})
    for (tutorial::Hero& hero : *team) hero.set_hp(2000000000);
  bool started = false;
  const Listener listener = EVENT_BATTLE_START.Add([&](double) { started = true; });
  kit::BattleView view;
  kit::StartBattle(setup, {});
  for (int second = 0; second < 30 && !started; ++second) Advance(1);
  Advance(1);

  LHeroBattle& hero = *CurrentBattle().GetHeroByPosID(2);
  const auto auras = CurrentBattle().GetAuraBuffByPos(2);
  ASSERT_FALSE(auras.empty());
  EXPECT_GT(auras[0].bulletLV, 1) << "as strong as its skill";
  const auto hasIt = [&] { return std::ranges::count(hero.GetAllBuffIDList(), auras[0].buffID) == 1; };
  EXPECT_TRUE(hasIt());
  const double life = hero.GetAttribute(Enum_AttributeType::MaxHealth);
  hero.ToDie();
  EXPECT_FALSE(hasIt());
  for (int second = 0; second < 30 && !hero.IsDeadBody(); ++second) Advance(1);
  EVENT_HERO_REVIVE(2, 1);
  EXPECT_FALSE(hero.m_Die);
  EXPECT_TRUE(hasIt());
  EXPECT_DOUBLE_EQ(hero.GetAttribute(Enum_AttributeType::MaxHealth), life) << "they are as strong as before";
  CurrentBattle().LeaveBattle();
}

TEST_F(Modes, MoreMaximumHealthComesFilled) {
  constexpr int WithAura = 1020;
  BattleSetup setup = Against(Arena, {Team(60)});
  setup.own = {MakeHero(WithAura, 60, 5), MakeHero(1002, 60, 5)};
  int begun = 0;
  const Listener listener = EVENT_BATTLE_START.Add([&](double) { ++begun; });
  kit::BattleView view;
  kit::StartBattle(setup, {});
  for (int frame = 0; frame < 1000 && begun == 0; ++frame) host::NextFrame();
  Advance(0.7);  // before the first blow
  for (const int pos : {1, 2}) {
    const LHeroBattle& hero = *CurrentBattle().GetHeroByPosID(pos);
    EXPECT_GT(hero.m_Health, hero.m_CardCfg.HealthMax);
    EXPECT_EQ(hero.m_Health, hero.GetAttribute(Enum_AttributeType::MaxHealth));
  }
  EVENT_BATTLE_STOP();
  for (const int pos : {1, 2}) {
    const LHeroBattle& hero = *CurrentBattle().GetHeroByPosID(pos);
    EXPECT_EQ(hero.m_Health, hero.m_CardCfg.HealthMax);
  }
  CurrentBattle().LeaveBattle();
}

TEST_F(Modes, TimeRunsOutForHeroesThatCannotHurt) {
  BattleSetup setup = Against(Snatch, {Team(60)}, 60);
  for (auto* team : {&setup.own, &setup.enemies[0]})
    for (tutorial::Hero& hero : *team) {
      hero.set_hp(2000000000);
      hero.set_maxenergy(0);
    }
  const auto outcome = RunBattle(1, setup);
  ASSERT_TRUE(outcome.result);
  EXPECT_EQ(outcome.result->isWin, Enum_Result_Type::TimeOut);
  EXPECT_EQ(outcome.result->durationTime, LDataManager::Instance().GetLevelTypeConfig(Snatch).BattleTimeOutSeconds);
}

}  // namespace
