#include <cmath>
#include <deque>

#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Field.h"

namespace {

class Formulas : public FieldTest {};

TEST_F(Formulas, RoundsByTheNextDigitAlone) {
  EXPECT_DOUBLE_EQ(LBattleBase::AfterTwoDecimal(0.1249), 0.12);
  EXPECT_DOUBLE_EQ(LBattleBase::AfterTwoDecimal(0.125), 0.13);
  EXPECT_DOUBLE_EQ(LBattleBase::AfterTwoDecimal(100 * std::pow(0.98, 10)), 81.71);
  EXPECT_DOUBLE_EQ(LBattleBase::AfterThreeDecimal(0.80336), 0.803);
}

TEST_F(Formulas, HitChances) {
  const struct {
    double hit, dodge;
    int level;
    double bulletHit, attackerBuff, targetBuff, percent;
  } cases[] = {
      {100, 100, 10, 0, 0, 0, 90.3}, {0, 100, 10, 0, 0, 0, 20},       {0, 0, 1, 0, 0, 0, 20},
      {100, 0, 1, 0, 0, 0, 100},     {100, 100, 10, -30, 0, 0, 60.3}, {100, 100, 10, 0, 5, 45, 50.3},
  };
  for (const auto& c : cases)
    EXPECT_NEAR(
        LBattleBase::HitChance({1, c.level, c.hit, c.attackerBuff}, c.bulletHit, {6, c.level, c.dodge, c.targetBuff}),
        c.percent, 1e-6)
        << c.hit << " against " << c.dodge;
  // Each value fades with the other hero's level: 54.55 against 81.71.
  EXPECT_NEAR(LBattleBase::HitChance({1, 10, 100, 0}, 0, {6, 30, 100, 0}), 63.6, 1e-6);
  for (int i = 0; i < 50; ++i) EXPECT_TRUE(LBattleBase::CountSkillHit({3, 1, 0, 0}, 0, {3, 1, 1000, 0}));  // itself
}

TEST_F(Formulas, CritChances) {
  LBulletConfig bullet;
  AttackerSnapshot attacker{.m_PosID = 1, .bulletCfg = &bullet, .m_LV = 10, .CRI = 100};
  TargetSnapshot target{.posID = 6, .m_LV = 10, .AntiCRI = 100};
  EXPECT_DOUBLE_EQ(LBattleBase::CritChance(attacker, target), 20);  // 14.8, raised
  attacker.CRI = 300;
  target.AntiCRI = 50;
  EXPECT_NEAR(LBattleBase::CritChance(attacker, target), 87.9, 1e-6);
  attacker.CRIAddition = -40;
  EXPECT_NEAR(LBattleBase::CritChance(attacker, target), 47.9, 1e-6);
  target.m_LV = 20;  // 200.28 against 40.85
  EXPECT_NEAR(LBattleBase::CritChance(attacker, target), 31.8, 1e-6);
}

TEST_F(Formulas, DamageAndHealing) {
  LBulletConfig bullet;
  bullet.HurtModulus = 60;
  bullet.HurtGrowBase = 7;
  bullet.HurtGrowUp = 9.4;
  bullet.CureModulus = 50;
  bullet.CureGrowBase = 10;
  bullet.CureGrowUp = 5;
  bullet.CureFixed = 3;
  AttackerSnapshot attacker{.m_PosID = 1,
                            .bulletCfg = &bullet,
                            .skillLV = 1,
                            .m_LV = 10,
                            .PA = 1000,
                            .MA = 1000,
                            .Restore = 100,
                            .bulletHurtType = 1};
  TargetSnapshot target{.posID = 6, .m_LV = 10, .ARM = 500, .MR = 0, .Restore = 60};

  // Nobody stands there, so a crit changes nothing.
  const auto count = [&](Enum_Skill_AttackType type) {
    bullet.AttackType = static_cast<int>(type);
    return field->CountSkillDamage(attacker, target).damage;
  };
  EXPECT_NEAR(count(Enum_Skill_AttackType::Hurt), 0.6 * 1000000 / 2503 + 7, 1e-9);
  attacker.IgnorePD = 2000;  // beyond the armour
  EXPECT_NEAR(count(Enum_Skill_AttackType::Hurt), 0.6 * 1000000 / 1003 + 7, 1e-9);
  attacker.bulletHurtType = 2;
  attacker.skillLV = 3;
  attacker.HurtProbability = 0.5;
  target.AvoidHurtProbability = 0.2;
  EXPECT_NEAR(count(Enum_Skill_AttackType::Hurt), (0.6 * 1000000 / 1003 + 7 + 2 * 9.4) * 1.3, 1e-9);
  EXPECT_NEAR(count(Enum_Skill_AttackType::Cure), -((0.5 * 160 + 20) + 3), 1e-9);
  EXPECT_GT(count(Enum_Skill_AttackType::HurtOrCure), 0);
  target.posID = 2;
  EXPECT_LT(count(Enum_Skill_AttackType::HurtOrCure), 0);
  EXPECT_EQ(count(Enum_Skill_AttackType::None), 0);

  bullet = {};
  bullet.AttackType = 1;
  EXPECT_EQ(count(Enum_Skill_AttackType::Hurt), 10);  // never below the attacker's level
}

TEST_F(Formulas, CritsMultiplyOnAHero) {
  field->Put(6);
  LBulletConfig bullet;
  bullet.AttackType = 1;
  bullet.HurtFixed = 100;
  bullet.HurtCrit = 100;  // always
  const AttackerSnapshot attacker{.m_PosID = 1, .bulletCfg = &bullet, .m_LV = 1, .CritHurt = 0.5, .bulletHurtType = 1};
  const SkillDamage counted = field->CountSkillDamage(attacker, {.posID = 6});
  EXPECT_TRUE(counted.isCrit);
  EXPECT_DOUBLE_EQ(counted.damage, 250);
}

// A set effect of that kind.
const LNuclearEffectConfig& Gem(Enum_AttributeType_From_Stone kind) {
  return *std::ranges::find_if(LDataManager::Instance().GetLNuclearEffectConfig(),
                               [kind](const auto& row) { return row.SetEffectType == static_cast<int>(kind); });
}

TEST_F(Formulas, BothHeroesAndTheTargetsGemRaiseAHeal) {
  const auto& gem = Gem(Enum_AttributeType_From_Stone::Addi_Cure);
  field->Put(2, Field::Card({gem.Id}));
  LBulletConfig bullet;
  bullet.AttackType = 2;
  bullet.CureGrowBase = 100;
  const SkillDamage heal =
      field->CountSkillDamage({.m_PosID = 1, .bulletCfg = &bullet, .Treatment = 0.1}, {.posID = 2, .Treatment = 0.4});
  EXPECT_NEAR(heal.damage, -(150 + *gem.SetEffectParam1), 1e-9);
}

TEST_F(Formulas, GemsAndElementsChangeTheDamage) {
  using Kind = Enum_AttributeType_From_Stone;
  const auto& strong = Gem(Kind::Addi_Damage_On80More);
  const auto& weak = Gem(Kind::Addi_Damage_On30Less);
  const auto& helpless = Gem(Kind::Addi_OnDizzinessOrSleepOrStone);
  const auto& guard = Gem(Kind::Sub_Damage_OnBeCrit);
  const double onStrong = *strong.SetEffectParam2, onWeak = *weak.SetEffectParam2;
  const double onHelpless = *helpless.SetEffectParam1;

  CardProperty card = Field::Card();
  card.GemstoneSuitList = {strong.Id, weak.Id, helpless.Id};
  field->Put(1, card);
  card.GemstoneSuitList = {guard.Id};
  LHeroBattle& target = field->Put(6, card);
  EVENT_BATTLE_CREATEHERO_COMPLETE({1, 6});
  LBulletConfig bullet;
  bullet.AttackType = 1;
  bullet.HurtGrowBase = 100;
  const auto count = [&](int hurtType, bool isCrit = false) {
    const AttackerSnapshot attacker{
        .m_PosID = 1, .bulletCfg = &bullet, .m_LV = 1, .bulletHurtType = hurtType, .skillProperty = 2};
    SkillDamage counted;
    do counted = field->CountSkillDamage(attacker, {.posID = 6});
    while (counted.isCrit != isCrit);
    return counted.damage;
  };
  const auto give = [&](Enum_Buff_Effect_Type effect, double percent) {
    static std::deque<LBuffConfig> rows;  // a buff points to its row
    LBuffConfig& row = rows.emplace_back();
    row.OverlayType = 9;
    row.Effect = static_cast<int>(effect);
    row.EffectParam1 = 2;
    row.EffectParam2 = percent;
    target.m_BuffManager->CreateBuff(6, row, 1000, 1, nullptr);
  };

  EXPECT_NEAR(count(1), 100 + onStrong, 1e-9);
  EXPECT_NEAR(count(2), 100 + onStrong, 1e-9);
  target.SetHealth(500);
  EXPECT_NEAR(count(1), 100, 1e-9);
  EXPECT_NEAR(count(1, true), 100 * (2 - *guard.SetEffectParam1 / 100), 1e-9);
  target.SetHealth(100);
  EXPECT_NEAR(count(1), 100 + onWeak, 1e-9);
  EXPECT_NEAR(count(2), 100, 1e-9);  // for physical hits only
  give(Enum_Buff_Effect_Type::Dizziness, 0);
  EXPECT_NEAR(count(2), 100 + onHelpless, 1e-9);
  give(Enum_Buff_Effect_Type::ElementType, 50);  // a held one counts twice
  EXPECT_NEAR(count(2), 200 + onHelpless, 1e-9);
  give(Enum_Buff_Effect_Type::ElementType, 900);
  EXPECT_NEAR(count(2), 400 + onHelpless, 1e-9);  // at most three times more
}

TEST_F(Formulas, DamageComesBackToTheHeroWithTheGem) {
  const auto& gem = Gem(Enum_AttributeType_From_Stone::Add_Physics_Magic);
  CardProperty card = Field::Card();
  card.GemstoneSuitList = {gem.Id};
  LHeroBattle& attacker = field->Put(1, card);
  attacker.SetHealth(500);
  LBulletConfig bullet;
  bullet.AttackType = 3;
  bullet.HurtFixed = 100;
  bullet.CureFixed = 100;
  const auto hurts = field->CountTargetsDamages({.m_PosID = 1, .bulletCfg = &bullet, .bulletHurtType = 2},
                                                {{.posID = 2}, {.posID = 6}, {.posID = 7}});
  EXPECT_EQ(hurts.size(), 3u);
  Advance(0.9);
  EXPECT_EQ(attacker.m_Health, 500);
  Advance(0.2);
  EXPECT_NEAR(attacker.m_Health, 500 + 2 * *gem.SetEffectParam1, 1e-9);  // healing has no part in it
  EXPECT_EQ(attacker.m_Energy, *gem.SetEffectParam2);                    // once for the bullet

  bullet.AttackType = 0;  // one that only leaves buffs
  field->CountTargetsDamages({.m_PosID = 1, .bulletCfg = &bullet}, {{.posID = 2}});
  Advance(1.1);
  EXPECT_EQ(attacker.m_Energy, 2 * *gem.SetEffectParam2);
}

TEST_F(Formulas, PartsOfOneAmount) {
  LBulletConfig bullet;
  bullet.AttackType = 1;
  bullet.HurtFixed = 100;
  bullet.HurtPart = {{1, 20, 0}, {2, 80, 0.5}};
  const AttackerSnapshot attacker{.m_PosID = 1, .bulletCfg = &bullet, .m_LV = 1, .bulletHurtType = 1};
  const std::vector<TargetSnapshot> targets{{.posID = 6}, {.posID = 7}, {.posID = 8}};

  auto hurts = field->CountTargetsDamages(attacker, targets);
  ASSERT_EQ(hurts.size(), 3u);
  ASSERT_EQ(hurts[2].hurts.size(), 2u);
  EXPECT_DOUBLE_EQ(hurts[2].hurts[1].damage, 80);
  EXPECT_DOUBLE_EQ(hurts[2].hurts[1].delayTime, 0.5);

  bullet.HurtPartType = 1;
  hurts = field->CountTargetsDamages(attacker, targets);
  ASSERT_EQ(hurts[0].hurts.size(), 1u);
  EXPECT_DOUBLE_EQ(hurts[0].hurts[0].damage, 20);
  EXPECT_DOUBLE_EQ(hurts[1].hurts[0].damage, 80);
  EXPECT_TRUE(hurts[2].hurts.empty());  // more targets than parts
}

TEST_F(Formulas, BuffsEnergyAndKnockBack) {
  EXPECT_EQ(LBattleBase::BuffChance(1, 5, 10), 50);
  EXPECT_EQ(LBattleBase::BuffChance(1, 5, 5), 100);
  EXPECT_EQ(LBattleBase::BuffChance(99, 1, 10), 100);
  EXPECT_DOUBLE_EQ(LBattleBase::RewardOnHeroDamage(100, 1000, 0), 110);
  EXPECT_DOUBLE_EQ(LBattleBase::RewardOnHeroDamage(100, 1000, 0.5), 165);
  EXPECT_EQ(LBattleBase::CountSkillBreak(0, 0), Enum_Break_Level::None);
}

TEST_F(Formulas, ABuffTakesByChanceAndMayNeedASkill) {
  constexpr int NeedsSkill = 1, Known = 77;
  CardProperty card = Field::Card();
  card.SkillLVs = {{Known, 1}};
  const LHeroBattle& attacker = field->Put(1, card);
  int taken = 0;
  for (int i = 0; i < 1000; ++i) taken += LBattleBase::IsAddBuff(0, 0, attacker, 1, 3, 10);
  EXPECT_NEAR(taken, 300, 50);
  EXPECT_TRUE(LBattleBase::IsAddBuff(NeedsSkill, Known, attacker, 99, 1, 10));
  EXPECT_FALSE(LBattleBase::IsAddBuff(NeedsSkill, Known + 1, attacker, 99, 1, 10));
}

// ---- Targets ----

using namespace target_formula;

class Targets : public FieldTest {
 protected:
  std::vector<int> Choose(int formula, int param, int attacker = 1, int last = 0) {
    return field->GetSkillTargetByAttacker({formula, param, attacker, last, 1});
  }
  void Only(const std::vector<int>& living) {
    field->m_Heros = {};
    for (const int pos : living) field->Put(pos);
  }
};

TEST_F(Targets, FollowTheirFormulas) {
  const std::vector<int> all{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
  const struct {
    std::vector<int> living;
    int attacker, formula, param;
    std::vector<int> targets;
  } cases[] = {
      {all, 3, Self, 0, {3}},
      {{1, 8}, 1, EnemiesRepeated, 3, {8, 8, 8}},
      {{2, 4, 5, 6}, 4, AllOwn, 0, {2, 4, 5}},
      {{1, 6, 8, 10}, 1, AllEnemies, 0, {6, 8, 10}},
      {{1, 4, 6}, 6, AllEnemies, 0, {1, 4}},
      {{1, 6, 7, 8, 10}, 1, EnemiesFromFront, 4, {6, 7, 8}},
      {{1, 7, 8, 9}, 1, EnemiesFromFront, 4, {7}},
      {{1, 8, 9, 10}, 1, EnemiesFromBack, 3, {10, 9, 8}},
      {{1, 6, 7, 8}, 1, EnemiesFromBack, 3, {8}},
      {{1, 7, 9}, 1, Foremost, 0, {7}},
      {{1, 8, 9}, 1, Foremost, 0, {8, 9}},
      {{1, 8, 10}, 1, Foremost, 0, {8}},
      {{1, 9}, 1, RandomColumn, 0, {9}},
      {{2, 6, 8}, 2, FacingColumn, 0, {6, 8}},
      {{2, 7, 9}, 2, FacingColumn, 0, {7, 9}},
      {{1, 6, 8, 9, 10}, 1, FacingColumn, 0, {6, 8, 9}},
      {{1, 6, 9}, 1, HighestEnemy, 1, {9}},  // equal attack: the last is the highest
      {{1, 6, 9}, 1, LowestEnemy, 1, {6}},
      {{1}, 1, RandomEnemies, 3, {}},
      {{1, 6}, 1, FallenOwn, 3, {}},
      {{1, 6}, 1, FallenOwn + 1, 3, {}},  // no formula
  };
  for (const auto& c : cases) {
    Only(c.living);
    EXPECT_EQ(Choose(c.formula, c.param, c.attacker), c.targets) << "formula " << c.formula << " from " << c.attacker;
  }
  EXPECT_EQ(Choose(LastAttacker, 0, 1, 7), std::vector<int>{7});
}

TEST_F(Targets, HighestAndLowestOfEitherSide) {
  Only({1, 2, 3, 6, 7, 8});
  for (const auto& [pos, attack] : {std::pair{1, 50}, {2, 300}, {7, 20}, {6, 400}})
    field->GetHeroByPosID(pos)->m_CardCfg.PA = attack;
  for (const auto& [formula, target] : {std::pair{HighestOwn, 2}, {HighestEnemy, 6}, {LowestOwn, 1}, {LowestEnemy, 7}})
    EXPECT_EQ(Choose(formula, static_cast<int>(Enum_AttributeType::PhysicalAttack)), std::vector{target}) << formula;
}

TEST_F(Targets, EffectsStandOnTheirRow) {
  std::vector<int> points;
  for (int pos = 1; pos <= BattlePlaces; ++pos)
    points.push_back(LBattleBase::GetDoubleTargetAttackPointByTargetPos(pos));
  EXPECT_EQ(points, (std::vector{22, 22, 23, 24, 24, 22, 22, 23, 24, 24}));
}

TEST_F(Targets, DrawnAtRandomStayOnTheirSide) {
  Only({1, 2, 3, 8, 9, 10});
  for (int i = 0; i < 200; ++i) {
    for (const int pos : Choose(SomeOfFrontRow, 3, 8)) EXPECT_LE(pos, 2);  // the front stands
    std::vector<int> drawn = Choose(RandomEnemies, 0);
    std::ranges::sort(drawn);
    EXPECT_EQ(drawn, (std::vector<int>{8, 9, 10}));
    EXPECT_EQ(Choose(Anyone, 4).size(), 4u);
    for (const int pos : Choose(SomeOfFrontRow, 2)) EXPECT_GE(pos, 8);  // the front has fallen
    for (const int pos : Choose(SomeOwn, 2)) EXPECT_LE(pos, 3);
    EXPECT_GE(Choose(SomeEnemies, 3).size(), 1u);
  }
}

TEST_F(Targets, NoneLeftWhenAllHide) {
  Only({1, 6, 7});
  std::vector<bool> told;
  const Listener listener = EVENT_KILLSKILL_BANALL.Add([&](bool none) { told.push_back(none); });
  EXPECT_FALSE(field->IsNoTargetToAttack(1, 1));
  for (const int pos : {6, 7}) field->GetHeroByPosID(pos)->SetNotTargetBufSelf(true);
  EXPECT_TRUE(field->IsNoTargetToAttack(1, 1));
  EXPECT_FALSE(field->IsNoTargetToAttack(6, 1));  // an enemy tells nobody
  EXPECT_EQ(told, (std::vector<bool>{false, true}));
}

}  // namespace
