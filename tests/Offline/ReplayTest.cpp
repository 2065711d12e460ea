#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroPVPClient.h"
#include "Battle/PVP/BattleReport.h"
#include "Battle/PVP/LPVPMain.h"
#include "Battle/PVPClient/LPVPClient.h"
#include "Excels/SkillTables.h"
#include "Kit/Battle.h"
#include "Kit/Buffs.h"
#include "Kit/Notes.h"
#include "Kit/PlayerTest.h"
#include "PvpCombat.pb.h"

namespace {

using host::Json;
using kit::Notes;
using testing::ElementsAre;
using Kind = Enum_Report_Step;

constexpr int Plain = 100102;     // holds the others for 0.5 s
constexpr int Ultimate = 100101;  // stops the battle for 1.1 s

int Stun() { return kit::BuffOf(Enum_Buff_Effect_Type::Dizziness); }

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
    m_Began = false;
    return Until([this] { return m_Began; });
  }
  bool UntilOver(double seconds = 30) {
    return Until([] { return GlobleBattleState == Enum_Battlefield_Type::Over; }, seconds);
  }
  static Node Hud(const std::string& path) { return Find("UILayer/NormalRoot/BattleUI/" + path); }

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
  Notes notes;  // from the start of the fight

 private:
  bool m_Began = false;
  Listener m_OnStart = EVENT_BATTLE_START.Add([this](double) {
    m_Began = true;
    notes.Take();  // the enemies' entrance
    notes.StartClock();
  });
};

TEST_F(ReplayTest, TheSamplePlaysToItsEnd) {
  notes.Hear(EVENT_BATTLE_STOP, "stop");
  notes.Hear(EVENT_BATTLE_FINISH, "finish");
  client.RequestBattleLocal(LPVPMain::SampleOwn, LPVPMain::SampleEnemy);
  ASSERT_TRUE(UntilFight());
  for (int shot = 0; shot < 4; ++shot) {
    Advance(1.35);
    Shot("replay-sample-" + std::to_string(shot));
  }
  EXPECT_EQ(Hud("Panel/Panel_TopPvE/Time/Time").Text(), "02:24");
  ASSERT_TRUE(UntilOver(150));
  EXPECT_THAT(notes.Take(), ElementsAre("stop@150", "finish@150"));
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
  Answer<tutorial::PvpCombatRequest>(answer);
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
  EXPECT_TRUE(std::ranges::any_of(bars, [](const auto& bar) { return bar.second < 0.9; }))
      << "no winner was hurt, which shows nothing: take another seed for RunBattle";
}

TEST_F(ReplayTest, StepsKeepTheirGapsAtAnySpeedAndGoOnPastABadOne) {
  Data.SetBattleSpeed(2);
  notes.Hear(EVENT_BUFF_CREATE, "buff");
  notes.Hear(EVENT_BUFF_CLOSE, "unbuff");
  notes.Hear(EVENT_HERO_PLAYANIMATION, [](const std::vector<int>&, const std::string& trigger) { return trigger; });
  notes.Hear(EVENT_HERO_Destroy, "gone");
  notes.Hear(EVENT_BATTLE_FINISH, "finish");
  const auto buff = [](Kind kind, double time, int id = Stun()) {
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
  const double gone = 3 + Data.GetHeroConfigByID(1001).DieDurationTime / 2;  // on game time
  EXPECT_THAT(notes.Take(),
              ElementsAre("buff@0", "unbuff@1.5", "Hurt@3", "Die@3", "gone@" + Notes::Words(gone), "finish@7"));
  EXPECT_EQ(TakeErrors().size(), 3u);
}

TEST_F(ReplayTest, ACastNamesItsHeroAndMarksWhatIsMoreThanPlain) {
  constexpr int Special = 100103;
  notes.Hear(EVENT_SKILL_SPELL_START, [](int hero, int pos) { return Notes::Words("cast", hero, "at", pos); });
  notes.Hear(EVENT_EFFECTS_CREATE, [](const EffectInfo& info) { return Notes::Words("mark", info.resID); });
  const auto cast = [](int pos, int skill, double time) {
    return Step(pos, Kind::Spell, time, 0, {{"skillID", 1.0 * skill}});
  };
  client.Start(Report({Hero(2, {cast(2, Plain, 0), cast(2, Special, 1), cast(2, Ultimate, 2)}),
                       Hero(7, {Step(7, Kind::Idle, 0), cast(7, Ultimate, 3)})}));
  ASSERT_TRUE(UntilFight());
  ASSERT_TRUE(UntilOver());
  EXPECT_THAT(notes.Take(), ElementsAre("cast 1001 at 2@0", "cast 1001 at 2@1",
                                        Notes::Words("mark", g_SkillTypeEffectID) + "@1", "cast 1001 at 2@2",
                                        Notes::Words("mark", g_KillSkillTypeEffectID) + "@2", "cast 1001 at 7@3"));
}

// Hero 1 has stopped the battle and finishes while the attack of hero 6 holds its timers.
TEST_F(ReplayTest, AnAttackHoldsTheOthersAndAFinishedHeroLetsTimeGoOn) {
  notes.Hear(EVENT_SKILL_FREEZE_COMPLETE, [](int pos, bool, bool) { return "thaw" + std::to_string(pos); });
  notes.Hear(EVENT_FREEZE_GLOBLE, [](int, bool on) { return std::string(on ? "stand" : "go"); });
  client.Start(Report({Hero(1, {Attack(1, Plain, 0, 1), Attack(1, Ultimate, 2, 1.2)}),
                       Hero(6, {Step(6, Kind::Idle, 0), Attack(6, Plain, 0.2, 1), Attack(6, Plain, 3, 3)})}));
  ASSERT_TRUE(UntilFight());
  Advance(5);
  EXPECT_THAT(notes.Take(), ElementsAre("thaw6@0.7", "thaw1@1", "thaw1@2", "stand@2", "go@3.3", "thaw6@3.5"));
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

TEST_F(ReplayTest, AQuestionThatOutlivesItsReplayQuitsNoOtherBattle) {
  client.Start(Report({Hero(1, {Step(1, Kind::Idle, 0, 3)})}));
  ASSERT_TRUE(UntilFight());
  Advance(1.5);
  Press(Hud("Panel/Panel_Middle/Suspend/But"));
  Press(Hud("SuspendPanel/QuitGameBut/But"));
  ASSERT_TRUE(UntilOver());
  client.Start(Report({Hero(1, {Step(1, Kind::Idle, 0, 30)})}));
  ASSERT_TRUE(UntilFight());
  Advance(1.5);
  Press("UILayer/PopUpRoot/AlertQuit/Frame/Multi/btnDothing");
  Advance(1);
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::AlertQuit));
  EXPECT_EQ(GlobleBattleState, Enum_Battlefield_Type::Start);
}

TEST_F(ReplayTest, TheOutcomeAndTheHeroesAreAtHand) {
  client.RequestBattleLocal(LPVPMain::SampleOwn, "[{'Pos':8, 'Id':1005, 'HealthMax':305}]");
  EXPECT_EQ(client.m_Win, Enum_Result_Type::TimeOut);
  EXPECT_EQ(client.m_EndTime, 150);
  EXPECT_EQ(client.m_Report.at(8).heroId, 1005);
  EXPECT_EQ(client.GetHeroByPos(7), nullptr);
  LHeroPVPClient& hero = *client.GetHeroByPos(8);
  for (const auto& [points, health] : {std::pair{-5, 300}, {99, 305}, {-999, 0}}) {
    hero.AddHealth(points);
    EXPECT_EQ(hero.m_Health, health);
  }

  client.LeaveBattle();  // so that the view hears nothing
  notes.StartClock();
  notes.Hear(EVENT_EFFECTS_CREATE, [](const EffectInfo& info) { return Notes::Words(info.resID, "on", info.posID); });
  notes.Hear(EVENT_EFFECTS_DESTROY, [](int pos, int id) { return Notes::Words(id, "off", pos); });
  notes.Hear(EVENT_BUFF_CREATE, [](int, const BuffEffectInfo& info) { return Notes::Words("buff", info.effectID); });
  notes.Hear(EVENT_BUFF_CLOSE, [](int, int, int icon) { return Notes::Words("unbuff", icon); });
  const LReportStepInfo step(2, Kind::BuffStart, 0, 0, {{"buffID", 1.0 * Stun()}});
  hero.OnBuffStart(step);
  hero.OnBuffEnd(step);
  const LBuffConfig& row = Data.GetBuffConfigByID(Stun());
  EXPECT_THAT(notes.Take(),
              ElementsAre(Notes::Words(row.Body_Own, "on 2@0"), Notes::Words("buff", row.BuffIconPath) + "@0",
                          Notes::Words(row.Body_Own, "off 2@0"), Notes::Words("unbuff", row.BuffIconPath) + "@0"));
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
