#include <set>

#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Heroes/Arena.h"
#include "Kit/Notes.h"

namespace {

using kit::Notes;
using testing::ElementsAre;
using Effect = Enum_Buff_Effect_Type;
using Attribute = Enum_AttributeType;

class Attributes : public ArenaTest {
 protected:
  LHeroBattle& hero = Put(1, Card({}));
  LHeroBattle& enemy = Put(6, Card({}));
};

TEST_F(Attributes, FollowTheCorrectionsOfBuffs) {
  const struct {
    Attribute attribute;
    double percent, points;
    Attribute read;
    double value;
  } cases[] = {
      {Attribute::PhysicalAttack, 10, 0, Attribute::PhysicalAttack, 550},
      {Attribute::AttackPhySicalAndMagicFromBuff, 10, 30, Attribute::PhysicalAttack, 580},
      {Attribute::AttackPhySicalAndMagicFromBuff, 10, 30, Attribute::MagicAttack, 580},
      {Attribute::DefensePhysicalVest, 20, 0, Attribute::DefensePhysicalVest, 1400},  // counts twice
      {Attribute::IgnorePhysicalDefence, 50, 40, Attribute::IgnorePhysicalDefence, 40},
      {Attribute::MaxHealth, 0, 200, Attribute::HealthPercent, 1},
  };
  for (const auto& c : cases) {
    const double before = hero.GetAttribute(c.read);
    Give(hero, Correction(c.attribute, c.percent, c.points), 1);
    EXPECT_DOUBLE_EQ(hero.GetAttribute(c.read), c.value);
    Advance(1.1);
    EXPECT_DOUBLE_EQ(hero.GetAttribute(c.read), before);
  }
}

TEST_F(Attributes, ChangeByAsMuchAsTheirBuffsSay) {
  const auto inPercent = [&](Attribute type) {
    switch (type) {
      case Attribute::AttackPhySicalAndMagicFromBuff:
        return hero.GetAttribute(Attribute::MagicAttack) / hero.m_CardCfg.PA * 100;
      case Attribute::Treatment:  // a heal adds that of healer and healed
        return hero.GetAttribute(type) * 2 * 100;
      case Attribute::HurtProbability:
        return hero.GetAttribute(type) * 100;
      case Attribute::ActionForceObtainSpeed:
        return hero.m_BuffAccelerate * 100;
      case Attribute::CritFromBuff:
      case Attribute::AntiCritFromBuff:
      case Attribute::HitPercentFromBuff:
      case Attribute::DodgePercentFromBuff:
        return hero.GetAttributeAddition(type).Percent;
      default:
        return hero.GetAttribute(type) / hero.GetAttributeBase(type) * 100;
    }
  };
  std::set<int> seen;
  for (const LBuffConfig& buff : LoadTable<LBuffConfig>()) {
    if (buff.Effect != static_cast<int>(Effect::PropertyCorrect) || !buff.EffectParam3) continue;
    const auto type = static_cast<Attribute>(buff.EffectParam3->ID);
    const std::string text = LoadTable<LLanguageConfig>().Find(buff.BuffDec)->English;
    const double before = inPercent(type);
    Give(hero, buff, 1);
    EXPECT_NEAR(inPercent(type) - before, std::stod(text) * (buff.Type == 1 ? 1 : -1), 1e-3) << text;
    Advance(1.1);
    seen.insert(buff.EffectParam3->ID);
  }
  EXPECT_EQ(seen.size(), 12u);
}

TEST_F(Attributes, ThatDoNotExistAreZero) {
  const LHeroBattle& hero = Put(1);
  for (const int id : {-1, 27, 100000000}) EXPECT_EQ(hero.GetAttribute(static_cast<Enum_AttributeType>(id)), 0) << id;
}

TEST_F(Attributes, OnlyTheStrongestSpeedBuffsCount) {
  Start();
  const auto give = [&](double percent, double seconds) {
    Give(hero, Correction(Attribute::ActionForceObtainSpeed, percent), seconds);
  };
  give(20, 100);
  give(50, 2);
  give(50, 3);
  give(-10, 100);
  give(-40, 4);
  EXPECT_DOUBLE_EQ(hero.m_BuffAccelerate, 0.1);
  Advance(2.1);
  EXPECT_DOUBLE_EQ(hero.m_BuffAccelerate, 0.1);
  Advance(1);
  EXPECT_DOUBLE_EQ(hero.m_BuffAccelerate, -0.2);
  Advance(1);
  EXPECT_DOUBLE_EQ(hero.m_BuffAccelerate, 0.1);
}

TEST_F(Attributes, ArrowsShowWhatStandsAboveOrBelow) {
  std::vector<std::pair<int, bool>> arrows;
  const Listener listener = EVENT_BUFF_PROPERTY_CREATE.Add(
      [&](const PropertyBuffInfo& info) { arrows.emplace_back(info.buffID, info.isCreate); });
  Give(hero, Correction(Attribute::HitProbability, 0, 5));  // before the fight: no arrow
  Start();
  EXPECT_TRUE(arrows.empty());
  Give(hero, Correction(Attribute::DefensePhysicalVest, -25), 2);
  Give(hero, Correction(Attribute::DefensePhysicalVest, 30.3), 1);
  Advance(3);
  EXPECT_EQ(arrows,
            (std::vector<std::pair<int, bool>>{
                {100003, true}, {100003, false}, {100002, true}, {100002, false}, {100003, true}, {100003, false}}));
}

TEST_F(Attributes, ArrowsGoWithTheWaveAndComeAgain) {
  std::vector<bool> shown;
  const Listener listener =
      EVENT_BUFF_PROPERTY_CREATE.Add([&](const PropertyBuffInfo& info) { shown.push_back(info.isCreate); });
  LBuffConfig untilTheEnd = Correction(Attribute::AttackPhySicalAndMagicFromBuff, 20);
  untilTheEnd.StopType = {1, 4};
  for (int wave = 1; wave <= 2; ++wave) {
    Start();
    Give(hero, untilTheEnd);
    Stop();
  }
  EXPECT_THAT(shown, ElementsAre(true, false, true, false));
}

TEST_F(Attributes, ComeBackAfterADeath) {
  Start();
  Give(hero, Correction(Attribute::AttackPhySicalAndMagicFromBuff, 50));
  Give(hero, Correction(Attribute::ActionForceObtainSpeed, 50));
  hero.AddHealth(-1000, false, 6);
  LBuffConfig late = Correction(Attribute::PhysicalAttack, 50);  // reaches the dying hero, and does nothing
  late.AddEvenTargetDead = 1;
  Give(hero, late, 2);
  Advance(1.8);
  ASSERT_TRUE(hero.IsDeadBody());
  EVENT_HERO_REVIVE(1, 0.5);
  EXPECT_EQ(hero.m_Health, 500);
  EXPECT_DOUBLE_EQ(hero.GetAttribute(Attribute::PhysicalAttack), 500);
  EXPECT_DOUBLE_EQ(hero.m_BuffAccelerate, 0);
  Advance(1);
  EXPECT_DOUBLE_EQ(hero.GetAttribute(Attribute::PhysicalAttack), 500);
}

TEST_F(Attributes, HealthKeepsItsBounds) {
  const struct {
    Effect status;
    double health, points, left, told;
  } cases[] = {
      {Effect::ReduceHurt, 500, -200, 300, -200}, {Effect::ReduceHurt, 900, 200, 1000, 200},
      {Effect::NotRestore, 500, 200, 500, 0},     {Effect::NotRestore, 500, -200, 300, -200},
      {Effect::NotDie, 500, -500, 1, -500},       {Effect::NotDie, 500, -900, 1, -900},
  };
  for (const auto& c : cases) {
    double told = 0;
    const Listener listener = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo& info) { told = info.points; });
    Give(hero, Buff(c.status), 0.1);
    hero.SetHealth(c.health);
    EXPECT_EQ(hero.AddHealth(c.points, false, 0), c.left - c.health);
    EXPECT_EQ(hero.m_Health, c.left);
    EXPECT_EQ(told, c.told);
    Advance(0.2);
  }
}

TEST_F(Attributes, GemEffectsOfOneKindAddUp) {
  CardProperty card = Card();
  card.GemstoneSuitList = {1, 2, 3, 4};
  const LHeroBattle& gemmed = Put(2, card);
  const auto [bonus, threshold] = gemmed.GetAdditionDamageTo80MoreByStone();
  EXPECT_DOUBLE_EQ(bonus, 0.15);
  EXPECT_DOUBLE_EQ(threshold, 0.8);
  EXPECT_EQ(gemmed.GetAdditionHPEnergyOnRecvAttack(), (std::pair{0.3, 20.0}));
  EXPECT_EQ(hero.GetAdditionHPEnergyOnRecvAttack(), (std::pair{0.0, 0.0}));
}

TEST_F(Attributes, RewardBetweenWaves) {
  hero.SetHealth(100);
  hero.RewardOnWonStage();
  EXPECT_EQ(hero.m_Health, 250);
  EXPECT_EQ(hero.m_Energy, 150);
}

// ---- Hits ----

TEST_F(Attributes, ShieldsTakeTheirShare) {
  const struct {
    Effect shield;
    double size;
    int hurtType;
    std::vector<double> hits, changes;
    double health;  // once all is over
  } cases[] = {
      {Effect::PhysicalShield, 500, 2, {300}, {-300}, 700},
      {Effect::PhysicalShield, 500, 1, {300, 250}, {0, -50}, 950},
      {Effect::MagicShield, 500, 2, {500, 100}, {0, -100}, 900},  // an emptied shield still stands
      {Effect::HurtAbsorbShield, 100, 1, {150}, {-50}, 1000},     // heals by its size when it breaks
      {Effect::MagicShield, 0, 2, {9999, 9999}, {0, 0}, 1000},    // endless
  };
  for (const auto& c : cases) {
    hero.SetHealth(1000);
    Give(hero, Buff(c.shield, c.size), 0.1);
    std::vector<double> changes;
    for (const double hit : c.hits) changes.push_back(hero.RecvAttack(hit, enemy, false, c.hurtType));
    EXPECT_EQ(changes, c.changes);
    EXPECT_EQ(hero.m_Health, c.health);
    Advance(0.2);
  }
}

TEST_F(Attributes, TheFirstShieldStays) {
  Give(hero, Buff(Effect::PhysicalShield, 300), 2);
  Give(hero, Buff(Effect::MagicShield, 900), 1);
  Advance(1.5);
  EXPECT_EQ(hero.RecvAttack(200, enemy, false, 1), 0);
  EXPECT_EQ(hero.RecvAttack(200, enemy, false, 2), -200);
}

TEST_F(Attributes, AHitPaysBothSides) {
  Start();
  Give(hero, Buff(Effect::ReduceHurt, 30));
  Give(enemy, Buff(Effect::PhysicalVampire, 10));
  enemy.SetHealth(500);
  EXPECT_DOUBLE_EQ(hero.RecvAttack(100, enemy, false, 1), -70);
  EXPECT_DOUBLE_EQ(enemy.m_Health, 507);
  EXPECT_EQ(hero.m_LastAttackerPos, 6);
  EXPECT_EQ(hero.m_Energy, 0);
  Advance(0.6);
  EXPECT_DOUBLE_EQ(hero.m_Energy, 10 + 0.07 * 1000);
  hero.RecvAttack(5000, enemy, false, 2);
  EXPECT_TRUE(hero.m_Die);
  Advance(0.5);
  EXPECT_EQ(enemy.m_Energy, 0);
  Advance(0.2);
  EXPECT_EQ(enemy.m_Energy, 200);
}

TEST_F(Attributes, BanishedHeroesTakeNothing) {
  int hits = 0;
  const Listener listener = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo&) { ++hits; });
  Give(hero, Buff(Effect::PhysicalBanish));
  EXPECT_EQ(hero.RecvAttack(300, enemy, false, 1), 0);
  EXPECT_EQ(hero.RecvAttack(300, enemy, false, 2), -300);
  EXPECT_EQ(hits, 2);  // an immune hit is shown
  EXPECT_EQ(hero.RecvAttack(0, enemy, false, 2), 0);
  EXPECT_EQ(hits, 2);
  Give(hero, Buff(Effect::PerfectBanish));
  EXPECT_EQ(hero.RecvAttack(300, enemy, false, 2), 0);
}

TEST_F(Attributes, ABombShieldBurstsWhenItBreaks) {
  Start();
  LBuffConfig bomb = Buff(Effect::BombShield, 100);
  bomb.EffectParam3 = BuffEffectParam{
      .Bullets = {{.DelayTime = 0.2, .BulletId = PlainBullet, .TargetFormula = target_formula::AllEnemies}}};
  Give(hero, bomb);
  for (const bool breaks : {false, true}) {
    hero.RecvAttack(60, enemy, false, 1);
    Advance(0.3);
    EXPECT_EQ(enemy.m_Health, breaks ? 900 : 1000);
    EXPECT_EQ(hero.HasBuffShield(), !breaks);
  }
}

TEST_F(Attributes, ACriticalKillHealsTheHeroWithTheGem) {
  CardProperty card = Card();
  card.GemstoneSuitList = {5};
  LHeroBattle& killer = Put(2, card);
  killer.SetHealth(100);
  enemy.RecvAttack(10, killer, true, 1);
  enemy.RecvAttack(5000, killer, false, 1);
  EXPECT_EQ(killer.m_Health, 100);
  Put(7).RecvAttack(5000, killer, true, 1);
  EXPECT_EQ(killer.m_Health, 250);
}

TEST_F(Attributes, NumbersThatComeTogetherAreShownOneAfterTheOther) {
  Advance(1);
  Notes notes;
  notes.Hear(EVENT_HERO_HEALTH_TEXT, [](const HeroHealthInfo& info) { return Notes::Words(info.points); });
  for (const double points : {-10, -20, 5}) hero.AddHealth(points, false, 0);
  hero.AddHealth(-1, false, 0, false);
  Advance(1);
  EXPECT_THAT(notes.Take(), ElementsAre("-10@0", "-20@0.2", "5@0.4"));
}

}  // namespace
