#include "Battle/BattleEnums.h"
#include "BattleView/ViewKit.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Kit/Buffs.h"
#include "Kit/Truce.h"
#include "Manager/BattleView/BattleBars.h"
#include "Manager/BattleView/BattleBodies.h"
#include "Manager/LBattleManagement.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

TEST_F(BattleViewTest, ALevelIsFoughtToItsEnd) {
  Begin(kit::Setting("LEVEL", 10408));
  ASSERT_TRUE(UntilFight());
  Shot("battle-00");
  EXPECT_EQ(Hud("Panel/Panel_TopPvE/Checkpoint/Text").Text(), "1/3");
  int ultimates = 0;
  const Listener cast = EVENT_HERO_ENERGY_REMOVE.Add([&](int) { ++ultimates; });
  for (int i = 1; !m_Result && i < 90; ++i) {
    Advance(2);
    if (i < 40) Shot((i < 10 ? "battle-0" : "battle-") + std::to_string(i));
    if (m_Result) break;
    // Taps what is ready, as an eager player does.
    for (int place = 1; place <= 5; ++place)
      if (const Node strike = Body(place).TryFind("body/StrokesBut"); strike.Visible()) Press(strike);
    if (const Node next = Hud("Panel/Panel_Middle/Clearance"); next.Visible()) Press(next);
  }
  ASSERT_TRUE(m_Result);
  EXPECT_EQ(m_Result->isWin, Enum_Result_Type::Victory);
  EXPECT_GT(ultimates, 0);
  Until([] { return !TheUI().IsShownScene(UISessionID::BattleUI); });
  EXPECT_FALSE(host::FindAny("BattleCanvas/BattleScene"));
}

TEST_F(BattleViewTest, ThePlayerPausesGoesOnAndQuits) {
  Begin();
  ASSERT_TRUE(UntilFight());
  Advance(3);
  Game().GetUserData().player.level = 8;
  Press(Hud("Panel/Panel_Middle/Speed/But"));
  EXPECT_EQ(host::TimeScale(), 1.5);
  Press(Hud("Panel/Panel_Middle/Suspend/But"));
  EXPECT_EQ(host::TimeScale(), 0);
  const std::string time = Hud("Panel/Panel_TopPvE/Time/Time").Text();
  Advance(5);
  Shot("battle-pause");
  EXPECT_EQ(Hud("Panel/Panel_TopPvE/Time/Time").Text(), time);
  Press(Hud("SuspendPanel/ContinueGameBut/But"));
  EXPECT_EQ(host::TimeScale(), 1.5);
  Advance(3);
  EXPECT_NE(Hud("Panel/Panel_TopPvE/Time/Time").Text(), time);

  Press(Hud("Panel/Panel_Middle/Suspend/But"));
  Press(Hud("SuspendPanel/QuitGameBut/But"));
  ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::AlertQuit); }, 2));
  Advance(0.5);
  Shot("battle-quit");
  Press("UILayer/PopUpRoot/AlertQuit/Frame/Multi/btnDothing");
  ASSERT_TRUE(Until([&] { return m_Result.has_value(); }));
  EXPECT_EQ(m_Result->isWin, Enum_Result_Type::Failure);
}

// Decoration has dice of its own, and no rule waits for a picture.
TEST_F(BattleViewTest, AFightIsTheSameWithoutItsView) {
  const kit::BattleSetup setup{.levelType = static_cast<int>(LevelType::Arena),
                               .own = {kit::MakeHero(1002, 40), kit::MakeHero(1017, 40), kit::MakeHero(1015, 40)},
                               .enemies = {{kit::MakeHero(1011, 40), kit::MakeHero(1013, 40), kit::MakeHero(1008, 40)}},
                               .player = {.taps = false}};
  std::vector<double> numbers;
  const Listener health =
      EVENT_HERO_HEALTH.Add([&numbers](const HeroHealthInfo& info) { numbers.push_back(info.newValue); });
  host::SeedRandom(7);
  kit::StartBattle(setup, [this](const BattleResultData& result) { m_Result = result; });
  ASSERT_TRUE(Until([this] { return m_Result.has_value(); }, 300));
  const std::vector<double> seen = std::exchange(numbers, {});
  FWFacade::Instance().RemoveAllMgr();
  kit::RunBattle(7, setup);
  EXPECT_GT(seen.size(), 10u);
  EXPECT_EQ(numbers, seen);
}

// Battles that are left at any moment, also while they load, leave nothing behind and do not touch the next one.
TEST_F(BattleViewTest, LeftBattlesLeaveNothingBehind) {
  size_t nodes = 0, timers = 0;
  for (int i = 0; i < 24; ++i) {
    Begin();
    Advance(0.25 * i);
    LBattlePVE::Instance().LeaveBattle();
    CloseWindow(UISessionID::BattleUI);
    CloseWindow(UISessionID::LocalLoad);
    Advance(6);
    if (i == 11) nodes = host::NodeCount(), timers = host::TimerCount();
  }
  EXPECT_LE(host::NodeCount(), nodes + 60);  // pooled effects
  EXPECT_LE(host::TimerCount(), timers);
  Begin();
  EXPECT_TRUE(UntilFight());
}

// An enemy whom the player meets for the first time is introduced; the last wave waits until the player has read it.
TEST_F(BattleViewTest, ANewHeroIsIntroduced) {
  Begin(10203, 60);
  int fights = 0;
  const Listener start = EVENT_BATTLE_START.Add([&fights](double) { ++fights; });
  std::vector<int> entrances;  // what the view tells of them
  const Listener enter = EVENT_HERO_PLAYANIMATION.Add([&](const std::vector<int>& places, const std::string& trigger) {
    if (trigger == Enum_AnimTrigger::Appear) entrances.push_back(places.at(0));
  });
  bool isCardTold = false;
  const Listener effect =
      EVENT_EFFECTS_CREATE.Add([&](const EffectInfo& info) { isCardTold |= info.resID == 10101011; });
  ASSERT_TRUE(Until([&fights] { return fights == 1; }));
  EXPECT_FALSE(entrances.empty());
  Press(Hud("Panel/Panel_Middle/Automatic/But"));  // leads on to the next waves by itself
  ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::HeroInfoShow); }, 200));
  EXPECT_TRUE(isCardTold);
  Advance(5);
  Shot("battle-new-hero");
  EXPECT_EQ(fights, 2);
  Press(TheUI().Shown(UISessionID::HeroInfoShow)->View().Root.Find("Button_Exit"));
  EXPECT_TRUE(Until([&fights] { return fights == 3; }));
}

// What an earlier battle still loads does not count for the next one, which would begin half built.
TEST_F(BattleViewTest, ABattleBeginsRightAfterOneThatStillLoaded) {
  for (int frames = 0; frames < 8; ++frames) {
    Begin();
    for (int i = 0; i < frames; ++i) host::NextFrame();
    LBattlePVE::Instance().LeaveBattle();
    Begin();
    EXPECT_TRUE(UntilFight()) << frames;
    EXPECT_TRUE(Body(1)) << frames;
    LBattlePVE::Instance().LeaveBattle();
  }
}

TEST_F(BattleViewTest, BarsRunTowardsTheirTargets) {
  struct Case {
    double target;
    int front, back;  // frames until the fills have arrived
  };
  for (const auto& [target, front, back] : {Case{0, 32, 64}, Case{0.5, 25, 53}}) {
    EasedFill lead(Node::Create("front"), 1), trail(Node::Create("back"), 1);
    int led = 0, trailed = 0;
    for (int frame = 1; frame <= 100; ++frame) {
      lead.Lead(target);
      trail.Trail(lead.Fill());
      if (!led && lead.Fill() == target) led = frame;
      if (!trailed && trail.Fill() == target) trailed = frame;
    }
    EXPECT_EQ(led, front) << target;
    EXPECT_EQ(trailed, back) << target;
  }
  const Node bar = host::LoadAssetNow("Assets/Res_CN/Prefabs/UI2/BattleUI/UIOnOwn").Form.Create();
  BattleBars bars;
  bars.Add(1, bar, 0);
  bars.SetEnergy(1, 0.03);
  for (const auto& [left, shown] : {std::pair(0.005, 0.05), {0.03, 0.03}, {0.001, 0.05}, {0, 0}}) {
    bars.SetLife(1, left);
    for (int frame = 0; frame < 100; ++frame) bars.Update({}, false);
    EXPECT_EQ(bar.Find("Slider_HP/Real_Fill").Fill(), shown) << "who lives never has an empty bar";
    EXPECT_EQ(bar.Find("Slider_EP/Fill").Fill(), 0.05) << "nor who has some energy";
  }
}

// Whoever comes hurt into a battle shows it from the first moment, also when the bar stands later than the body.
TEST_F(BattleViewTest, CarriedHealthShowsFromTheStart) {
  const tutorial::Hero own = kit::MakeHero(1003, 24, 4, 6, 10), enemy = kit::MakeHero(1012, 24, 4, 6, 10);
  kit::BattleSetup setup{.levelType = static_cast<int>(LevelType::BetweenBlack), .own = {own}, .enemies = {{enemy}}};
  setup.carried.emplace();
  setup.carried->EnemyInfo.push_back({.heroId = 1012, .currentHp = 100, .currentEnergy = 0});
  kit::StartBattle(setup, [](const BattleResultData&) {});
  ASSERT_TRUE(UntilFight());
  const Node body = Find("BattleCanvas/BattleScene/PosEnemy/pos1").Child(0);
  EXPECT_LE(body.Find("Canvas/Monster_Blood/Slider_HP/Real_Fill").Fill(), 0.05);
  LBattlePVPDuobao::Instance().LeaveBattle();
}

// A sheep that is exiled meanwhile becomes itself again, and stays exiled for as long as that lasts.
TEST_F(BattleViewTest, AShapeEndsBelowAStrongerLook) {
  const auto form = [](const std::string& name) {
    return host::LoadAssetNow("Assets/Res_CN/Prefabs/Body/Body_" + name + "_Own").Form;
  };
  const Node body = form("1001").Create();
  const auto slot = [&body] { return body.Find("body/body"); };
  BattleBodies bodies;
  bodies.Add(1, body);
  bodies.Transform(1, BodyLook::Sheep, form("Cocoon"));
  EXPECT_EQ(slot().ChildCount(), 2);
  bodies.SetLook(1, BodyLook::Exiled);
  bodies.EndTransform(1, BodyLook::Sheep);
  EXPECT_EQ(slot().ChildCount(), 1);
  EXPECT_EQ(slot().Find("hero").Material(), "buff_ForSprite_Exile_own");
  bodies.EndLook(1, BodyLook::Exiled);
  EXPECT_EQ(slot().Find("hero").Material(), "");
}

// ---- Single moments ----

TEST_F(BattleViewTest, ABattleBeginsInsideTheResultOfTheLast) {
  kit::StartBattle({.levelType = static_cast<int>(LevelType::IndianaBattle),
                    .own = {kit::MakeHero(1002, 60, 6)},
                    .enemies = {{kit::MakeHero(1004, 1)}}},
                   [this](const BattleResultData&) { Begin(); });
  ASSERT_TRUE(UntilFight());
  ASSERT_TRUE(UntilFight());
  EXPECT_TRUE(Hud("Panel/Panel_TopPvE").Visible());  // controls of its own, not the snatch's
  EXPECT_TRUE(Body(5));
}

TEST_F(BattleViewTest, AnExpeditionStandsOnItsOwnScene) {
  constexpr int Scene = 50200009;
  const int stun = kit::BuffOf(Enum_Buff_Effect_Type::Dizziness);
  const auto picture = [] { return Find("BattleCanvas/BattleScene/changjing/Picture").Picture(); };
  const auto loaded = [](int id) { return static_cast<bool>(GetMgr(mgr_name::BattleView).GetResourceByResID(id)); };
  const auto begin = [=, this](int scene) {
    Game().SetNewLevel(0);
    Game().SetSaveHero(kit::MakeHero(1002, 10));
    LBattleZCFromPVE::Instance().InitData(Game().GetLevelTypeConfig(static_cast<int>(LevelType::ExpeditionaryCombat)),
                                          {1002}, {}, {}, {.buffs = {{.ID = stun}}, .backgroundRes = scene});
    return Until([] { return CurrentBattle().m_Round == 1; });
  };
  ASSERT_TRUE(begin(Scene));  // against nobody, and without a level
  EXPECT_TRUE(picture());
  EXPECT_TRUE(loaded(Scene));
  EXPECT_TRUE(loaded(Game().GetBuffConfigByID(stun).Body_Own));

  EVENT_UI_REFRESH_BATTLE_COUNT(1, 1, false, 50200001, 0);  // one that nobody announced
  EXPECT_FALSE(picture());
  Advance(0.1);
  EXPECT_TRUE(picture());

  EXPECT_TRUE(begin(77));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(BattleViewTest, AWaveBeginsOnlyANewTune) {
  Begin();
  ASSERT_TRUE(UntilFight());
  std::vector<int> begun;
  const Listener tunes =
      EVENT_PLAYER_BGMUSIC.Add([&begun](std::optional<int> tune) { begun.push_back(tune.value_or(0)); });
  for (const int tune : std::vector<int>{music::Arena, music::Arena, 0, music::Hunt}) {
    EVENT_UI_REFRESH_BATTLE_COUNT(1, 4, false, 50200001, tune);
    Advance(0.2);
  }
  EXPECT_EQ(begun, (std::vector<int>{music::Arena, music::Hunt}));
}

TEST_F(BattleViewTest, HeadsRunBesideTheLineAndBesideEachOther) {
  Begin();
  ASSERT_TRUE(UntilFight());
  Advance(0.5);
  CurrentBattle().SetGlobleBattlePause(true);
  for (int pos = 1; pos <= BattlePlaces; ++pos)
    EVENT_SET_SPELL_DATA(pos, IsOwnPlace(pos) ? 1 : 0, 1, 0, 0.76);  // all on two spots
  EVENT_SLIDERICON_CREATE(1, 60102003, true);
  EVENT_SLIDERICON_CREATE(2, 60102004, true);
  Advance(2);
  Shot("moment-heads");
  const Node bar = Hud("Panel/Panel_Middle/SpellList");
  std::vector<host::Vec2> heads;
  for (const Node head : bar.FindAll("Head")) {
    const host::Vec2 at = (head.WorldPos() - bar.Find("Line").WorldPos()) * 100;
    EXPECT_NEAR(at.y, head.Parent().Parent().Find("Own").Active() ? -37 : 35, 0.01);
    EXPECT_LE(std::abs(at.x), 300.01);
    for (const host::Vec2 other : heads) EXPECT_GE(std::hypot(at.x - other.x, at.y - other.y), 49);
    heads.push_back(at);
  }
  EXPECT_GE(heads.size(), 7u);
}

TEST_F(BattleViewTest, TextsTakeALineEachAndStayWhileTimeStands) {
  const Listener truce = kit::Truce();
  Begin();
  ASSERT_TRUE(UntilFight());
  const auto tell = [](const std::vector<const char*>& words) {
    for (const char* word : words) EVENT_SHOW_TEXT(2, word, 2);
  };
  const auto lines = [](const char* element) {
    std::multimap<double, std::string> found;  // by height
    for (const Node text : Hud("pos/pos2").FindAll(element))
      if (text.Visible() && text.Opacity() == 1) found.emplace(text.Parent().Parent().Pos().y, text.Text());
    return found;
  };
  tell({"Silence", "Attack up", "Burning", "Stun"});
  for (const double points : {-120, -85}) EVENT_HERO_HEALTH_TEXT({.posID = 2, .points = points});
  CurrentBattle().SetGlobleBattlePause(true);
  Advance(4);
  Shot("moment-texts");
  EXPECT_THAT(lines("Deceleration"),
              ElementsAre(Pair(-60, "Stun"), Pair(-30, "Burning"), Pair(0, "Attack up"), Pair(30, "Silence")));
  EXPECT_THAT(lines("Hurt"), ElementsAre(Pair(0, "-120"), Pair(38, "-85")));
  CurrentBattle().SetGlobleBattlePause(false);
  Advance(2);
  EXPECT_THAT(lines("Hurt"), testing::IsEmpty());
  tell({"Burning", "Undying"});  // renewed, and in the place of the oldest
  EXPECT_THAT(lines("Deceleration"),
              ElementsAre(Pair(-60, "Stun"), Pair(-30, "Burning"), Pair(0, "Attack up"), Pair(30, "Undying")));
  Advance(1.1);
  tell({"Shelter"});  // where one has gone
  EXPECT_THAT(lines("Deceleration"), ElementsAre(Pair(-30, "Burning"), Pair(0, "Shelter"), Pair(30, "Undying")));
}

TEST_F(BattleViewTest, ReadyHeroesGlowAndTheBannerHidesTheBoss) {
  Begin(80001);
  ASSERT_TRUE(UntilFight());
  CurrentBattle().GetHeroByPosID(1)->AddEnergy(1000);
  EVENT_USE_THE_SKILL_READY(2, true);
  EVENT_EFFECTS_CREATE({.posID = 3, .resID = 20100060});  // a cast, which stands on its attacker
  EXPECT_GT(Body(3).Find("HitPoint").ChildCount(), 0);
  Advance(0.3);
  Shot("moment-ready");
  EXPECT_EQ(Body(1).Find("body/Blood/UIOnOwn/EnergyFull_Own/Body").Scale().x, 1);  // the bar is scaled already

  Press(Body(1).Find("body/StrokesBut"));
  Advance(0.6);
  Shot("moment-banner");
  const Node health = Find("BattleCanvas/BattleScene/PosEnemy").FindAll("Real_Fill1").at(0).Parent();
  for (const Node fill : health.Children()) EXPECT_EQ(fill.Depth(), 0);
}

TEST_F(BattleViewTest, ABossShowsTheLayerThatRunsOutInFront) {
  const Node bar = host::LoadAssetNow("Assets/Res_CN/Prefabs/UI2/BattleUI/Boss_Blood").Form.Create();
  BattleBars bars;
  bars.Add(6, bar, 0, 10);
  for (const double life : {0.95, 0.85, 0.75, 0.65}) {
    bars.SetLife(6, life);
    for (int frame = 0; frame < 60; ++frame) bars.Update({}, false);
    EXPECT_NEAR(bar.Find("Slider_HP").Children().back().Fill(), 0.5, 1e-6) << life;
  }
}

TEST_F(BattleViewTest, AShotTurnsFurtherFromWhereItPoints) {
  Begin();
  ASSERT_TRUE(UntilFight());
  const auto bolt = std::ranges::find_if(Game().GetResTable(), [](const LResConfig& row) {
    return row.FaceToTarget == 1 && GetMgr(mgr_name::BattleView).GetResourceByResID(row.Id);
  });
  ASSERT_NE(bolt, Game().GetResTable().end());
  auto& offsets = const_cast<LResConfig&>(*bolt).RotationOffset;  // no row has any
  offsets = {{.PosID = 6, .z = 20}};
  EVENT_EFFECTS_CREATE({.posID = 6, .resID = bolt->Id, .attackerPos = 2});
  offsets.clear();
  EVENT_EFFECTS_CREATE({.posID = 6, .resID = bolt->Id, .attackerPos = 2});
  const std::vector<Node> shots = Body(2).Find("FirePoint").Children();
  ASSERT_EQ(shots.size(), 2u);
  EXPECT_NE(shots[1].Turn(), 0);
  EXPECT_NEAR(shots[0].Turn(), shots[1].Turn() + 20, 1e-6);
}

// An ultimate can stop a bolt in the air for seconds.
TEST_F(BattleViewTest, ABoltDoesNotFadeWhileItFlies) {
  std::vector<Node> bolts;
  for (const LResConfig& row : Game().GetResTable())
    if (row.IsFly == 1) bolts.push_back(host::LoadAssetNow(row.ResName).Form.Create(Find("BattleCanvas")));
  EXPECT_FALSE(bolts.empty());
  Advance(3);
  for (const Node bolt : bolts)
    for (const Node part : bolt.Find("Body").Children())
      EXPECT_EQ(host::scene::Record::Of(part)->pose.opacity, 1) << bolt.Name() << " " << part.Name();
}

TEST_F(BattleViewTest, TheClockBlinksOnAfterAnUltimate) {
  Begin();
  ASSERT_TRUE(UntilFight());
  EVENT_BATTLE_START(20);
  Advance(1);
  EVENT_BATTLEUI_SHOW(false);
  Advance(0.5);
  EVENT_BATTLEUI_SHOW(true);
  Advance(0.25);
  EXPECT_GT(host::scene::Record::Of(Hud("Panel/Panel_TopPvE/Time/Icon"))->pose.brightness, 1.1);
}

TEST_F(BattleViewTest, TheSnatchsPauseButtonLiesClearOfTheEnemysHead) {
  kit::StartBattle({.levelType = static_cast<int>(LevelType::IndianaBattle),
                    .own = {kit::MakeHero(1002, 9)},
                    .enemies = {{kit::MakeHero(1004, 9)}}},
                   {});
  ASSERT_TRUE(UntilFight());
  Shot("moment-snatch");
  const Node pause = Hud("Panel/Panel_Middle/Suspend/But"), enemy = Hud("Panel/Panel_TopPvP/Defender/Icon");
  EXPECT_GT((enemy.WorldPos().y - pause.WorldPos().y) * 100, (enemy.Size().y + pause.Size().y) / 2);
}

TEST(BodyLookTest, AStrongerLookStays) {
  // Entering: petrified, exiled, sheep, physically exiled, zero-health form.
  const std::array<std::array<bool, 5>, 6> replaces{
      {{1, 1, 1, 1, 1}, {1, 1, 1, 1, 1}, {0, 1, 0, 0, 1}, {0, 1, 1, 1, 1}, {0, 1, 1, 1, 1}, {0, 1, 0, 0, 1}}};
  for (int now = 0; now <= 5; ++now)
    for (int entering = 1; entering <= 5; ++entering)
      EXPECT_EQ(BattleBodies::GetIsBuffReplace(BodyLook(now), BodyLook(entering)), replaces[now][entering - 1])
          << now << " " << entering;
}

}  // namespace
