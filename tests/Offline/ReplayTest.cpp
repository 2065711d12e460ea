#include "Battle/PVP/BattleReport.h"
#include "Battle/PVP/LPVPMain.h"
#include "Battle/PVPClient/LPVPClient.h"
#include "Kit/Battle.h"
#include "Kit/PlayerTest.h"
#include "PvpCombat.pb.h"

namespace {

using host::Json;
using testing::ElementsAre;
using Kind = Enum_Report_Step;

constexpr int Plain = 100102;     // holds the others for 0.5 s
constexpr int Ultimate = 100101;  // stops the battle for 1.7 s
constexpr int Stun = 10001;

Json Step(int pos, Kind kind, double time, double duration = 0, StepArgs args = {}) {
  return LReportStepInfo(pos, kind, time, duration, std::move(args)).ToJson();
}
Json Attack(int pos, int skill, double time, double duration) {
  return Step(pos, Kind::AttackStart, time, duration, {{"skillID", 1.0 * skill}});
}
Json Hero(int pos, std::vector<Json> steps) { return {{"id", 1001}, {"pos", pos}, {"steps", steps}}; }
std::string Report(std::vector<Json> heroes) { return Json({{"HeroDatas", heroes}}).dump(); }

// Reports played through the real view.
class ReplayTest : public kit::PlayerTest {
 protected:
  ~ReplayTest() override {
    client.LeaveBattle();
    Data.SetBattleSpeed(1);
  }

  template <typename Condition>
  static bool Until(Condition condition, double seconds = 30) {
    for (int frames = static_cast<int>(seconds * 60); frames > 0 && !condition(); --frames) host::NextFrame();
    return condition();
  }
  bool UntilFight() {
    m_Began = -1;
    return Until([this] { return m_Began >= 0; });
  }
  bool UntilOver(double seconds = 30) {
    return Until([] { return GlobleBattleState == Enum_Battlefield_Type::Over; }, seconds);
  }
  double Elapsed() const { return host::Now(host::Clock::Real) - m_Began; }
  static Node Hud(const std::string& path) { return Find("UILayer/NormalRoot/BattleUI/" + path); }

  // Writes down "what@tenths of a second" whenever the event comes.
  template <typename... Args, typename Name>
  void Note(const Event<Args...>& event, Name name) {
    m_Listeners.push_back(event.Add([this, name](const auto&... args) {
      notes.push_back(name(args...) + "@" + std::to_string(std::lround(Elapsed() * 10)));
    }));
  }

  static kit::BattleSetup Arena() {
    kit::BattleSetup setup{.enemies = {{}}};
    for (const int hero : {1003, 1005, 1010}) setup.own.push_back(kit::MakeHero(hero, 26, 4, 6, 10));
    for (const int hero : {1001, 1002, 1004, 1012}) setup.enemies[0].push_back(kit::MakeHero(hero, 18, 3, 4, 5));
    return setup;
  }
  void ExpectALiveBattleRuns() {
    std::optional<BattleResultData> result;
    kit::StartBattle({.levelType = static_cast<int>(LevelType::BetweenBlack),
                      .own = {kit::MakeHero(1002, 60, 6)},
                      .enemies = {{kit::MakeHero(1004, 1)}}},
                     [&result](const BattleResultData& data) { result = data; });
    ASSERT_TRUE(Until([&result] { return result.has_value(); }));
    EXPECT_EQ(result->isWin, Enum_Result_Type::Victory);
  }

  LPVPClient& client = LPVPClient::Instance();
  std::vector<std::string> notes;

 private:
  double m_Began = -1;
  Listener m_OnStart = EVENT_BATTLE_START.Add([this](double) { m_Began = host::Now(host::Clock::Real); });
  std::vector<Listener> m_Listeners;
};

TEST_F(ReplayTest, TheSamplePlaysToItsEnd) {
  Note(EVENT_BATTLE_STOP, [] { return std::string("stop"); });
  Note(EVENT_BATTLE_FINISH, [] { return std::string("finish"); });
  client.RequestBattleLocal(LPVPMain::SampleOwn, LPVPMain::SampleEnemy);
  ASSERT_TRUE(UntilFight());
  for (int shot = 0; shot < 4; ++shot) {
    Advance(1.35);
    Shot("replay-sample-" + std::to_string(shot));
  }
  EXPECT_EQ(Hud("Panel/Panel_TopPvE/Time/Time").Text(), "02:24");
  ASSERT_TRUE(UntilOver(150));
  EXPECT_THAT(notes, ElementsAre("stop@1500", "finish@1500"));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::BattleUI));
  EXPECT_FALSE(host::FindAny("BattleCanvas/BattleScene"));
}

TEST_F(ReplayTest, AnArenaFightFromTheServerEndsAsItWasFought) {
  std::map<int, double> health;  // shares, by position
  Listener live = EVENT_HERO_HEALTH.Add([&](const auto& info) { health[info.posID] = info.newValue / info.maxValue; });
  FWFacade::Instance().RemoveAllMgr();  // it is fought unseen
  const std::optional<BattleResultData> fought = kit::RunBattle(3, Arena()).result;
  ASSERT_EQ(fought.value().isWin, Enum_Result_Type::Victory);
  live.Remove();
  FWStartcommand::RegisterManagers();

  tutorial::PvpCombatResponse answer;
  answer.set_report(fought->reportSteps);
  Answers[500] = answer.SerializeAsString();
  std::map<int, double> bars;
  std::set<int> dead;
  const Listener die = EVENT_HERO_DIE.Add([&dead](int pos, double) { dead.insert(pos); });
  const Listener stop = EVENT_BATTLE_STOP.Add([&] {
    for (int pos = 1; pos <= 3; ++pos)
      if (!dead.contains(pos))
        bars[pos] = Find("BattleCanvas/BattleScene/PosOwn/pos" + std::to_string(pos)).FindAll("Real_Fill").at(0).Fill();
  });
  client.RequestBattle("[]", 7);
  ASSERT_TRUE(UntilFight());
  for (int shot = 0; shot < 60 && !UntilOver(2.5); ++shot) Shot("replay-arena-" + std::to_string(10 + shot));

  ASSERT_FALSE(bars.empty());
  for (const auto& [pos, share] : health) EXPECT_EQ(dead.contains(pos), share == 0) << pos;
  for (const auto& [pos, fill] : bars) EXPECT_NEAR(fill, health.contains(pos) ? health[pos] : 1, 0.05) << pos;
  EXPECT_TRUE(std::ranges::any_of(bars, [](const auto& bar) { return bar.second < 0.9; }));
}

TEST_F(ReplayTest, StepsKeepTheirGapsAtAnySpeedAndGoOnPastABadOne) {
  Data.SetBattleSpeed(2);
  Note(EVENT_BUFF_CREATE, [](int, const BuffEffectInfo&) { return std::string("buff"); });
  Note(EVENT_BUFF_CLOSE, [](int, int, int) { return std::string("unbuff"); });
  Note(EVENT_HERO_PLAYANIMATION, [](const std::vector<int>&, const std::string& trigger) { return trigger; });
  Note(EVENT_HERO_Destroy, [](int) { return std::string("gone"); });
  Note(EVENT_BATTLE_FINISH, [] { return std::string("finish"); });
  const auto buff = [](Kind kind, double time, int id = Stun) {
    return Step(1, kind, time, 0, {{"buffID", 1.0 * id}});
  };
  const auto health = [](double time, double from, double to) {
    return Step(1, Kind::HPChange, time, 0, {{"oldValue", from}, {"newValue", to}, {"maxValue", 9.0}});
  };
  client.Start(Report(
      {Hero(1, {buff(Kind::BuffEnd, 2), buff(Kind::BuffStart, 2), buff(Kind::BuffStart, 2.5), buff(Kind::BuffEnd, 3),
                buff(Kind::BuffStart, 3, 77), Attack(1, 77, 3, 1), Step(1, Kind::HPChange, 3), buff(Kind::BuffEnd, 3.5),
                health(4, 5, 9), health(5, 9, 0), Step(1, Kind::Die, 5, 4)}),
       Hero(6, {})}));
  ASSERT_TRUE(UntilFight());
  ASSERT_TRUE(UntilOver());
  const long gone = std::lround(30 + Data.GetHeroConfigByID(1001).DieDurationTime * 10 / 2);  // on game time
  EXPECT_THAT(notes,
              ElementsAre("buff@0", "unbuff@15", "Hurt@30", "Die@30", "gone@" + std::to_string(gone), "finish@70"));
  EXPECT_EQ(TakeErrors().size(), 3u);
}

// Hero 1 has stopped the battle and finishes while the attack of hero 6 holds its timers.
TEST_F(ReplayTest, AnAttackHoldsTheOthersAndAFinishedHeroLetsTimeGoOn) {
  Note(EVENT_SKILL_FREEZE_COMPLETE, [](int pos, bool, bool) { return "thaw" + std::to_string(pos); });
  Note(EVENT_FREEZE_GLOBLE, [](int, bool on) { return std::string(on ? "stand" : "go"); });
  client.Start(Report({Hero(1, {Attack(1, Plain, 0, 1), Attack(1, Ultimate, 2, 1.2)}),
                       Hero(6, {Step(6, Kind::Idle, 0), Attack(6, Plain, 0.2, 1), Attack(6, Plain, 3, 3)})}));
  ASSERT_TRUE(UntilFight());
  Advance(5);
  EXPECT_THAT(notes, ElementsAre("thaw6@7", "thaw1@10", "thaw1@20", "stand@20", "thaw6@35", "go@39"));
  EXPECT_EQ(host::TimeScale(), 1);
}

TEST_F(ReplayTest, EveryEndingLeavesTheGameAsItWas) {
  const auto pause = [] { Press(Hud("Panel/Panel_Middle/Suspend/But")); };
  const std::map<std::string, std::function<void()>> endings{
      {"runs out in a pause", [&] { pause(), UntilOver(); }},
      {"quit",
       [&] {
         pause();
         Press(Hud("SuspendPanel/QuitGameBut/But"));
         Advance(0.5);
         Press("UILayer/PopUpRoot/AlertQuit/Frame/Multi/btnDothing");
       }},
      {"logout", [] { CurrentBattle().LeaveBattle(); }},
      {"another replay", [&] { client.Start(Report({Hero(2, {})})), UntilOver(); }}};
  for (const auto& [name, end] : endings) {
    SCOPED_TRACE(name);
    Data.SetBattleSpeed(2);
    client.Start(
        Report({Hero(1, {Step(1, Kind::Idle, 0), Attack(1, Ultimate, 1.5, 0.5), Attack(1, Ultimate, 3, 0.5)})}));
    ASSERT_TRUE(UntilFight());
    Advance(2);
    ASSERT_EQ(client.GlobleFreeze, 1);
    end();
    const Listener late = EVENT_FREEZE_GLOBLE.Add([](int, bool) { ADD_FAILURE() << "a hero still plays"; });
    Advance(2);
    EXPECT_EQ(GlobleBattleState, Enum_Battlefield_Type::Over);
    EXPECT_EQ(host::TimeScale(), 1);
    EXPECT_FALSE(client.GlobleBattlePause);
    EXPECT_EQ(client.GlobleFreeze, 0);
    EXPECT_FALSE(TheUI().IsShownScene(UISessionID::BattleUI));
    ExpectALiveBattleRuns();
  }
}

TEST_F(ReplayTest, BrokenTextsGiveOneErrorAndChangeNothing) {
  const auto changed = [](const char* member, Json value) {
    Json hero = Hero(1, {});
    hero[member] = std::move(value);
    return Report({hero});
  };
  const auto expectRefusal = [this](const std::string& text) {
    EXPECT_EQ(TakeErrors().size(), 1u) << text;
    EXPECT_EQ(GlobleBattleState, Enum_Battlefield_Type::Over) << text;
    EXPECT_FALSE(TheUI().IsShownScene(UISessionID::BattleUI)) << text;
  };
  for (const std::string& report :
       {std::string("{"), std::string("[]"), Report({}), Report({Hero(1, {}), Hero(1, {})}), changed("pos", 0),
        changed("pos", 11), changed("pos", 1.5), changed("id", 77), changed("id", 1e30), changed("steps", "many"),
        changed("steps", Json::array({7})), changed("steps", Json::array({Step(12, Kind::Idle, 0)})),
        changed("data", {{"Star", 9}}), changed("data", {{"Star", 101}})}) {
    client.Start(report);
    expectRefusal(report);
  }
  for (const char* team : {"", "{}", "[7]", "[{'Id':1001}]", "[{'Id':1001,'Pos':6}]", "[{'Id':77,'Pos':1}]",
                           "[{'Id':1001,'Pos':1},{'Id':1002,'Pos':1}]", "[{'Id':1001,'Pos':1,'PA':'much'}]"}) {
    client.RequestBattleLocal(team, LPVPMain::SampleEnemy);
    expectRefusal(team);
  }
  client.RequestBattle("[]", 7);  // the practice server has no report to give
  Advance(1);
  EXPECT_EQ(Asked.back(), 500);
  EXPECT_EQ(GlobleBattleState, Enum_Battlefield_Type::Over);
  ExpectALiveBattleRuns();
}

}  // namespace
