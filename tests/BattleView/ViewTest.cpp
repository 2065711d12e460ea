#include "Battle/BattleEnums.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/LevelTables.h"
#include "Kit/Battle.h"
#include "Kit/ScreenTest.h"
#include "Manager/BattleView/BattleBars.h"
#include "Manager/BattleView/BattleBodies.h"

namespace {

// A level of the game, seen through the real view.
class BattleViewTest : public kit::ScreenTest {
 protected:
  ~BattleViewTest() override {
    LBattlePVE::Instance().LeaveBattle();
    LDataManager::Instance().SetBattleSpeed(1);
    host::SetTimeScale(1);
  }

  void Begin(int level = 10408, int heroLevel = 24) {
    m_Result.reset();
    LDataManager::Instance().SetNewLevel(level);
    kit::BattleSetup setup{.level = level};
    for (const int hero : {1003, 1005, 1010, 1011, 1017}) setup.own.push_back(kit::MakeHero(hero, heroLevel, 4, 6, 10));
    host::SeedRandom(7);
    kit::StartBattle(setup, [this](const BattleResultData& result) { m_Result = result; });
  }
  // Lets the battle run until it is so.
  template <typename Condition>
  bool Until(Condition condition, double seconds = 60) {
    for (int frames = static_cast<int>(seconds * 60); frames > 0 && !condition(); --frames) host::NextFrame();
    return condition();
  }
  bool UntilFight() {
    bool begun = false;
    const Listener start = EVENT_BATTLE_START.Add([&begun](double) { begun = true; });
    return Until([&begun] { return begun; });
  }
  static Node Hud(const std::string& path) { return Find("UILayer/NormalRoot/BattleUI/" + path); }
  static Node Body(int place) {
    const Node slot = Find("BattleCanvas/BattleScene/PosOwn/pos" + std::to_string(place));
    return slot.ChildCount() > 0 ? slot.Child(0) : Node();
  }

  std::optional<BattleResultData> m_Result;
};

TEST_F(BattleViewTest, ALevelIsFoughtToItsEnd) {
  Begin();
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
  Press(Hud("Panel/Panel_Middle/Speed/But"));
  EXPECT_EQ(host::TimeScale(), LDataManager::Instance().GetBattleSpeed());
  Press(Hud("Panel/Panel_Middle/Suspend/But"));
  EXPECT_EQ(host::TimeScale(), 0);
  const std::string time = Hud("Panel/Panel_TopPvE/Time/Time").Text();
  Advance(5);
  Shot("battle-pause");
  EXPECT_EQ(Hud("Panel/Panel_TopPvE/Time/Time").Text(), time);
  Press(Hud("SuspendPanel/ContinueGameBut/But"));
  EXPECT_GT(host::TimeScale(), 0);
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
  ASSERT_TRUE(Until([&fights] { return fights == 1; }));
  Press(Hud("Panel/Panel_Middle/Automatic/But"));  // leads on to the next waves by itself
  ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::HeroInfoShow); }, 200));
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
  EasedFill sliver(Node::Create("sliver"), 1);
  for (int frame = 0; frame < 100; ++frame) sliver.Lead(0.005);
  EXPECT_EQ(sliver.Fill(), 0.05);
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
