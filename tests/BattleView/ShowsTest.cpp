#include "BattleView/ViewKit.h"
#include "Host/Pointing.h"
#include "Kit/Buffs.h"
#include "Kit/Notes.h"
#include "Kit/Truce.h"
#include "Manager/BattleView/BattleBars.h"
#include "Manager/BattleView/BattlePoints.h"

namespace {

using kit::Notes;
using testing::ElementsAre;
using testing::IsEmpty;
using Hint = Enum_Battle_Hint_Type;

int Stun() { return kit::BuffOf(Enum_Buff_Effect_Type::Dizziness); }

// What the view makes of each event, in a fight in which nobody acts.
class FightShows : public BattleViewTest {
 protected:
  void Fight(int level = 10408) {
    Begin(level);
    ASSERT_TRUE(UntilFight());
  }
  static LHeroBattle& Hero(int pos) { return *CurrentBattle().GetHeroByPosID(pos); }
  static Node Scene(const std::string& path) { return Find("BattleCanvas/BattleScene/" + path); }
  static Node Control(const std::string& path) { return Hud("Panel/Panel_Middle/" + path); }
  static std::string SpeedLabel() {
    std::string labels;
    for (const Node look : Control("Speed/State_Open").Children())
      if (look.Opacity() > 0) labels += look.Find("Text").Text();
    return labels;
  }

  std::string toast;

 private:
  const Listener m_Truce = kit::Truce();
  const Listener m_Toasts = EVENT_MESSAGE_CHANGES.Add([this](int, const std::string& text) { toast = text; });
};

// ---- On the field ----

TEST_F(FightShows, EachNumberAndHintInItsOwnLook) {
  const auto health = [](double points, bool isCrit = false, bool isAdd = false) {
    return [=] { EVENT_HERO_HEALTH_TEXT({.posID = 2, .isCrit = isCrit, .points = points, .isAdd = isAdd}); };
  };
  const struct {
    std::function<void()> event;
    std::string element, text;
  } cases[] = {
      {health(-123.7), "Hurt", "-123"},
      {health(-123.7, true), "Crit", "-123"},
      {health(45), "Recovery", "+45"},
      {health(0, false, true), "Recovery", "0"},
      {health(0), "Hurt", Tid("TID_Des_Battle_0007")},
      {[] { EVENT_HERO_ENERGY_TEXT(2, 20); }, "Kill", "+20"},
      {[] { EVENT_UI_Kill_REWARD(2); }, "Kill", Tid("TID_Des_Battle_0004")},
      {[] { EVENT_CREATE_BATTLE_HINT(2, Hint::Dodge); }, "NotHit", Tid("TID_Des_Battle_0002")},
      {[] { EVENT_CREATE_BATTLE_HINT(2, Hint::NotHit); }, "NotHit", Tid("TID_Des_Battle_0003")},
      {[] { EVENT_SHOW_TEXT(2, "Shield", 1); }, "NotHit", "Shield"},
      {[] { EVENT_SHOW_TEXT(2, "Burning", 2); }, "Deceleration", "Burning"},
  };
  Fight();
  for (const auto& c : cases) {
    c.event();
    std::vector<std::string> shown;
    for (const Node text : Hud("pos/pos2").Children())
      for (const Node group : text.Children())
        for (const Node element : group.Children())
          if (element.Opacity() > 0) shown.push_back(element.Name() + " " + element.Text());
    EXPECT_THAT(shown, ElementsAre(c.element + " " + c.text));
    Advance(3.1);
  }
}

TEST_F(FightShows, TextsAtTheEdgesStayOnTheScreen) {
  Fight();
  for (const int pos : {3, 8}) {
    EVENT_HERO_HEALTH_TEXT({.posID = pos, .points = -123456});
    EVENT_HERO_HEALTH_TEXT({.posID = pos, .isCrit = true, .points = -123456});
    EVENT_SHOW_TEXT(pos, "Less attack and less armour", 2);
    for (int frame = 0; frame < 20; ++frame) {
      for (const char* name : {"Hurt", "Crit", "Deceleration"})
        for (const Node text : Hud("pos/pos" + std::to_string(pos)).FindAll(name)) {
          const host::Rect area = host::RectOf(text);
          EXPECT_TRUE(area.left >= -360 && area.right <= 360) << name << " " << area.left << " " << area.right;
        }
      host::NextFrame();
    }
  }
}

TEST_F(FightShows, TheDamageThatABossHasTaken) {
  Fight(80001);
  for (const auto& [pos, points] : {std::pair{6, -120.5}, {7, -85.5}, {1, -50}, {6, 30}})
    EVENT_HERO_HEALTH({.posID = pos, .points = points});
  EVENT_HERO_HEALTH_TEXT({.posID = 6, .points = -120.5});  // floats up a moment later
  EXPECT_EQ(Hud("Panel/Panel_TopWorldBoss/TotalDamage/Value").Text(), "206");
  EXPECT_TRUE(Hud("Panel/Panel_TopWorldBoss").Active());
}

TEST_F(FightShows, ABossLosesLayerAfterLayer) {
  const struct {
    int layers;
    double life;
    std::vector<double> fills;  // of those in sight, the first to go first
  } cases[] = {{1, 0.4, {0.4}},         {2, 0.75, {0.5, 1}},     {2, 0.2, {0, 0.4}},
               {3, 0.825, {0.5, 1, 1}}, {3, 0.495, {0, 0.5, 1}}, {3, 0.165, {0, 0, 0.5}}};
  for (const auto& c : cases) {
    const Node bar = host::LoadAssetNow("Assets/Res_CN/Prefabs/UI2/BattleUI/Boss_Blood").Form.Create();
    BattleBars bars;
    bars.Add(6, bar, 0, c.layers);
    bars.SetLife(6, c.life);
    for (int frame = 0; frame < 300; ++frame) bars.Update({}, false);
    std::vector<double> fills;
    for (const char* number : {"1", "2", "3"})
      if (const Node fill = bar.Find(std::string("Slider_HP/Real_Fill") + number); fill.Active())
        fills.push_back(fill.Fill());
    EXPECT_THAT(fills, testing::Pointwise(testing::DoubleNear(1e-6), c.fills)) << c.layers << " at " << c.life;
  }
}

TEST_F(FightShows, EffectsOnThePointOfTheirKey) {
  Fight();
  BattlePoints points;
  points.FindScene(Find("BattleCanvas/BattleScene"), Hud("pos").Parent());
  for (const int pos : {1, 2}) points.RegisterBody(pos, Body(pos));
  const struct {
    int key, target;
    Node point;
    bool otherSide = false;
  } cases[] = {{1, 1, Body(1).Find("HitPoint")},
               {2, 1, Body(1).Find("NumPoint")},
               {3, 1, Scene("ScreenHitPoint")},
               {4, 1, Scene("PosOwn/TeamHitPoint1_Own")},
               {5, 6, Scene("PosEnemy/TeamHitPoint2_Enemy")},
               {11, 1, Body(1).Find("BuffPoint_Head")},
               {12, 1, Body(1).Find("BuffPoint_Body")},
               {13, 1, Body(1).Find("BuffPoint_Foot")},
               {14, 1, Hud("BlackPoint")},
               {17, 1, Scene("KillPoint3")},
               {21, 1, Body(2).Find("HitPoint")},  // the attacker's
               {23, 6, Scene("PosEnemy/DoubleHit2_Enemy")},
               {24, 6, Scene("PosOwn/DoubleHit3_Own"), true},
               {26, 6, Hud("pos/pos6")}};
  for (const auto& c : cases)
    EXPECT_TRUE(points.AttachPoints(c.key, c.target, 2, c.otherSide) == std::vector{c.point}) << "key " << c.key;
  EXPECT_THAT(points.AttachPoints(99, 1, 2, false), IsEmpty());

  // Two ultimates darken the screen once.
  for (const int caster : {1, 2})
    EVENT_EFFECTS_CREATE({.posID = g_EffectPosID, .resID = g_KillSkillBgResID, .attackerPos = caster});
  EXPECT_EQ(Scene("ScreenHitPoint").ChildCount(), 1);
  EVENT_EFFECTS_DESTROY(g_EffectPosID, g_KillSkillBgResID);
  Advance(0.2);
  EXPECT_EQ(Scene("ScreenHitPoint").ChildCount(), 0);
}

// On real time an enemy's first blow would be cut off at double speed.
TEST_F(FightShows, EnemiesMoveOnGameTimeFromTheirFirstBlow) {
  Fight();
  const Node body = Scene("PosEnemy/pos1").Child(0).Find("body/body/hero/Turn/Body");
  const double left = host::RectOf(body).left;
  host::SetTimeScale(0);
  EVENT_HERO_PLAYANIMATION({6}, "Attack");
  Advance(0.3);
  EXPECT_NEAR(host::RectOf(body).left, left, 1);
}

TEST_F(FightShows, WhoseAttackAnUltimateBreaksDodgesAtOnce) {
  Fight();
  const Node body = Scene("PosEnemy/pos1").Child(0).Find("body/body/hero/Turn/Body");
  const double left = host::RectOf(body).left;
  CurrentBattle().SetGlobleFreeze(1);
  EVENT_FREEZE_GLOBLE(1, true);
  EVENT_ANIMATION_FREEZE(6, false);
  EVENT_SKILL_FREEZE_COMPLETE(6, false, false);
  EVENT_CREATE_BATTLE_HINT(6, Hint::Dodge);
  Advance(0.15);
  EXPECT_GT(host::RectOf(body).left, left + 20);
  CurrentBattle().SetGlobleFreeze(-1);
}

TEST_F(FightShows, WhoIsStruckWhileHeStrikesComesHomeFromThere) {
  Fight();
  const Node figure = Body(1).Find("body/body/hero/hero/Turn");
  const double home = figure.WorldPos().x;
  EVENT_HERO_PLAYANIMATION({1}, "Attack");
  Advance(0.35);
  const double away = figure.WorldPos().x;
  EXPECT_GT(away, home + 0.5);
  for (const char* call : {"Hurt", "Idle"}) EVENT_HERO_PLAYANIMATION({1}, call);
  host::NextFrame();
  EXPECT_NEAR(figure.WorldPos().x, away, 0.15);
  Advance(0.5);
  EXPECT_NEAR(figure.WorldPos().x, home, 0.01);
}

TEST_F(FightShows, BuffsAShieldADeathAndARevival) {
  Fight();
  const Node icons = Body(1).Find("body/Buff"), shield = Body(1).Find("body/Buff_Blood");
  Hero(1).AddBuff(6, Stun(), 1000, 1, nullptr);
  EVENT_BUFFSHIELD_HPBAR_CREATE(1, true);
  EVENT_BUFFSHIELD_HPBAR_UPDATE(1, 100, 400);
  EXPECT_EQ(icons.ChildCount(), 1);
  Advance(1.1);
  EXPECT_EQ(icons.ChildCount(), 0);
  EXPECT_DOUBLE_EQ(shield.Find("Buff_Blood/Hp/Hp").Fill(), 0.25);
  EXPECT_GE(host::RectOf(Body(1).Find("body/Blood/UIOnOwn/star")).bottom,
            host::RectOf(shield.Find("Buff_Blood/Hp/Hp")).top);
  EVENT_BUFFSHIELD_HPBAR_CREATE(1, false);
  EXPECT_EQ(shield.ChildCount(), 0);
  for (const bool create : {true, false}) {
    EVENT_BUFF_PROPERTY_CREATE({.heroPos = 1,
                                .buffID = 100000,
                                .iconPath = Game().GetBuffPropertyConfigByID(100000).BuffIconPath,
                                .isCreate = create});
    EXPECT_EQ(icons.ChildCount(), create) << "an arrow";
  }
  EVENT_BUFFSHIELD_HPBAR_CREATE(1, true);
  Advance(0.5);
  EXPECT_EQ(shield.Find("Buff_Blood/Hp/Hp").Fill(), 1) << "the next one is whole";

  const Node figure = Body(3).Find("body/body/hero"), bar = Body(3).Find("body/Blood/UIOnOwn");
  Hero(3).AddSP(2);
  Hero(3).ToDie();  // as minions with their boss, without a blow
  Advance(0.6);
  EXPECT_EQ(bar.Find("Slider_HP/Real_Fill").Fill(), 0);
  Advance(2.4);
  EXPECT_EQ(figure.Material(), "UIGray");
  EXPECT_FALSE(bar.Active());
  EVENT_HERO_REVIVE(3, 0.5);
  Advance(1);
  EXPECT_EQ(figure.Material(), "");
  EXPECT_TRUE(bar.Active());
  EXPECT_DOUBLE_EQ(bar.Find("Slider_HP/Real_Fill").Fill(), 0.5);
  EXPECT_TRUE(bar.Find("Slider_SP/SP2/Max").Active()) << "his gauge has outlived him";
}

TEST_F(FightShows, WhoIsStillStoneLooksSo) {
  using Effect = Enum_Buff_Effect_Type;
  Fight();
  int pos = 0;
  for (const Effect shorter : {Effect::Sleep, Effect::PhysicalBanish, Effect::PerfectBanish}) {
    Hero(++pos).AddBuff(6, kit::BuffOf(shorter), 500, 1, nullptr);
    Hero(pos).AddBuff(6, kit::BuffOf(Effect::Stone), 1000, 1, nullptr);
  }
  for (const char* material : {"buff_ForSprite_Petrifact_own", ""}) {
    Advance(0.6);
    for (pos = 1; pos <= 3; ++pos) EXPECT_EQ(Body(pos).Find("body/body/hero").Material(), material) << pos;
  }
}

TEST_F(FightShows, ATriggerSkillGlowsOnceTheUltimatesEnergyIsStolen) {
  Fight();
  const auto glows = [](const char* name) {
    const std::vector<Node> found = Body(1).FindAll(name);
    return !found.empty() && found[0].Visible();
  };
  Hero(1).AddEnergy(1000);
  EVENT_USE_THE_SKILL_READY(1, true);
  EXPECT_TRUE(glows("UltimateReady") && !glows("TriggerReady"));
  Hero(1).AddEnergy(-140);
  EVENT_USE_THE_SKILL_READY(1, true);
  EXPECT_TRUE(!glows("UltimateReady") && glows("TriggerReady"));
}

// ---- The controls ----

TEST_F(FightShows, AHeadRunsOnByItselfAndLeavesWithItsHero) {
  Fight();
  EVENT_SET_SPELL_DATA(2, 500, 2000, 0, 0.76);
  const std::vector<Node> sliders = Control("SpellList").FindAll("ActionSlider");
  const auto found = std::ranges::find_if(sliders, [](Node slider) { return slider.Value() > 0; });
  ASSERT_NE(found, sliders.end());
  const Node slider = *found;
  const struct {
    SpellData data;
    double seconds, value;
  } cases[] = {{{.BuffAccelerate = 0, .RatioToTal = 0.76}, 0.5, 0.38},
               {{.BuffAccelerate = -1, .RatioToTal = 0.76}, 1, 0.38},
               {{.BuffAccelerate = -9, .RatioToTal = 0.76}, 0.1, 0.076},
               {{.StageAP = 1000, .BuffAccelerate = 0, .CardActForce = 0, .BaseValueToTal = 0.76, .RatioToTal = 0.24},
                0.5,
                0.88},
               {{.BaseValueToTal = 0.76, .RatioToTal = 0.24}, 2, 1}};
  for (const auto& c : cases) {
    EVENT_REFRESH_SPELL_DATA(2, c.data);
    Advance(c.seconds);
    EXPECT_NEAR(slider.Value(), c.value, 1e-3);
  }

  const Node marks = slider.Find("Handle/IconPoint");
  const int none = marks.ChildCount();
  Hero(2).AddBuff(6, Stun(), 1000, 1, nullptr);
  EXPECT_EQ(marks.ChildCount(), none + 1);
  Advance(1.5);
  EXPECT_EQ(marks.ChildCount(), none);

  const Node head = slider.Find("Handle/IconForActionBar/Head");
  Hero(2).AddBuff(6, kit::BuffOf(Enum_Buff_Effect_Type::ChangeSheep), 1000, 1, nullptr);
  EXPECT_FALSE(head.Active());
  const Node ball = marks.Children().back().Find("Head");  // in its place
  EXPECT_EQ(ball.Size(), head.Size());
  EXPECT_EQ(ball.WorldPos(), head.WorldPos());
  Advance(1.5);
  EXPECT_TRUE(head.Active());
  EXPECT_FALSE(ball);

  Hero(2).ToDie();
  Advance(0.5);
  EXPECT_TRUE(slider);
  Advance(0.2);
  EXPECT_FALSE(slider);
}

TEST_F(FightShows, TheSpeedsThatThePlayerHasUnlocked) {
  const struct {
    int level;
    std::vector<std::string> steps;  // time scale and label after each press
  } cases[] = {{3, {"1 x1"}}, {4, {"1.5 x2", "1 x1"}}, {24, {"1.5 x2", "2 x3", "1 x1"}}};
  Fight();
  for (const auto& c : cases) {
    Game().GetUserData().player.level = c.level;
    toast.clear();
    for (const std::string& step : c.steps) {
      Press(Control("Speed/But"));
      EXPECT_EQ(Notes::Words(host::TimeScale(), SpeedLabel()), step) << "level " << c.level;
    }
    EXPECT_EQ(toast, c.level == 3 ? "需要等级达到4后解锁" : "");
  }
}

TEST_F(FightShows, NobodyInheritsASpeedThatIsLockedForHim) {
  const struct {
    int level;
    double speed;
    const char* label;  // also before the first blow
  } cases[] = {{24, 2, "x3"}, {4, 1.5, "x2"}, {3, 1, "x1"}};
  for (const auto& [level, speed, label] : cases) {
    Game().GetUserData().player.level = level;
    Game().SetBattleSpeed(2);
    Begin();
    ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::BattleUI); }));
    EXPECT_EQ(SpeedLabel(), label) << "level " << level;
    ASSERT_TRUE(UntilFight());
    EXPECT_EQ(host::TimeScale(), speed) << "level " << level;
    EXPECT_EQ(Control("Speed").Material(), level == 3 ? "UIGray" : "");
    CurrentBattle().LeaveBattle();
  }
}

TEST_F(FightShows, TheAutoButtonByTheKindOfLevel) {
  const struct {
    int autoBattle, unlock;
    std::string looks, toast;  // after a press
    bool switches = false;
  } cases[] = {{0, 0, "State_Lock", Tid("TID_Tips_Battle_0002")},
               {1, 2, "State_Disable", Tid("TID_Tips_Battle_0001")},
               {2, 0, "", ""},
               {1, 0, "State_Open", "", true}};
  Game().SetNewLevel(10408);  // without a star
  Game().SetSaveHero(kit::MakeHero(1002, 9));
  const auto enemy = std::make_shared<const HeroRecord>(ToHeroRecord(kit::MakeHero(1004, 9)));
  static LLevelTypeConfig row;  // the battle points to it
  row = Game().GetLevelTypeConfig(static_cast<int>(LevelType::Ordinary));
  const auto begin = [&] {
    LBattlePVPDuobao::Instance().InitData(row, {1002}, {enemy}, {});
    ASSERT_TRUE(UntilFight());
  };
  const auto isOn = [] { return CurrentBattle().m_AutoFight && Control("Automatic/State_Open/Start").Opacity() == 1; };
  for (const auto& c : cases) {
    row.AutoBattle = c.autoBattle;
    row.AutoBattleUnlock = c.unlock;
    begin();
    toast.clear();
    Press(Control("Automatic/But"));
    std::string looks;
    for (const Node look : Control("Automatic").Children())
      if (look.HasOpacity() && look.Opacity() > 0) looks += look.Name();
    EXPECT_EQ(looks, c.looks);
    EXPECT_EQ(toast, c.toast) << c.looks;
    EXPECT_EQ(isOn(), c.switches) << c.looks;
  }
  Press(Control("Automatic/But"));  // too soon
  begin();
  EXPECT_TRUE(isOn());  // remembered
  Press(Control("Automatic/But"));
  EXPECT_FALSE(CurrentBattle().m_AutoFight);
}

}  // namespace
