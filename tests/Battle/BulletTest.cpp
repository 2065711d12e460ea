#include "Battle/Bullet/LBulletBase.h"
#include "Data/LDataManager.h"
#include "Excels/Table.h"
#include "Field.h"

namespace {

class Bullets : public FieldTest {
 protected:
  Bullets() {
    field->Put(2);
    field->Put(7);
    EVENT_BATTLE_CREATEHERO_COMPLETE({1, 2, 6, 7});
    row.AttackType = 1;
    row.HurtFixed = 100;
    row.HurtHit = 1000;    // never misses
    row.HurtCrit = -1000;  // least crits
    row.HurtPart = {{1, 100, 0.5}};
  }
  void Fire(int type, int formula = 8, const BulletCreater& creater = {}, int level = 1) {
    row.BulletType = type;
    static const std::vector<int> count{1};
    const auto bullet = MakeBullet({*field, creater, attacker.shared_from_this(), row, level, formula, count, 1, 0});
    bullet->Start();
    bullet->AddBuff();
  }
  // The change of health, whatever the crits.
  static double Lost(const LHeroBattle& hero) { return 1000 - hero.m_Health; }

  LHeroBattle& attacker = field->Put(1);
  LHeroBattle& target = field->Put(6);
  LBulletConfig row;
};

TEST_F(Bullets, LandTheirPartsInTime) {
  row.HurtPart = {{1, 20, 0}, {2, 80, 0.5}};
  Fire(1);
  EXPECT_EQ(Lost(target), 0);
  Advance(0.1);
  const double first = Lost(target);
  EXPECT_GE(first, 20);
  Advance(0.5);
  EXPECT_NEAR(Lost(target), 5 * first, 1e-6);
  EXPECT_GT(Lost(*field->GetHeroByPosID(7)), 0);
  EXPECT_GT(target.m_Energy + attacker.m_Energy, -1);
}

TEST_F(Bullets, OfUltimatesIgnoreTheFrozenClock) {
  host::SetTimeScale(0);
  Fire(1, 8, {.isUniqueSkill = true});
  Fire(1);
  Advance(1);
  const double ultimate = Lost(target);
  EXPECT_GT(ultimate, 0);
  host::SetTimeScale(1);
  Advance(1);
  EXPECT_GT(Lost(target), ultimate);
}

TEST_F(Bullets, LandNothingAfterTheWave) {
  Fire(1);
  GlobleBattleState = Enum_Battlefield_Type::Stop;
  Advance(1);
  EXPECT_EQ(Lost(target), 0);
}

TEST_F(Bullets, HealFriendsAndHurtEnemies) {
  row.AttackType = 3;
  row.CureFixed = 70;
  attacker.SetHealth(500);
  field->GetHeroByPosID(2)->SetHealth(500);
  Fire(1, 4);
  Fire(1, 8);
  Advance(1);
  EXPECT_EQ(attacker.m_Health, 570);
  EXPECT_GT(Lost(target), 0);
}

TEST_F(Bullets, DodgedDamageShowsAHint) {
  row.HurtHit = -1000;
  int dodged = 0;
  const Listener listener = EVENT_CREATE_BATTLE_HINT.Add(
      [&](int, Enum_Battle_Hint_Type hint) { dodged += hint == Enum_Battle_Hint_Type::Dodge; });
  for (int i = 0; i < 20; ++i) Fire(1);
  Advance(1);
  EXPECT_GT(dodged, 20);  // a fifth hits all the same
  EXPECT_GT(Lost(target), 0);
}

TEST_F(Bullets, KindsDoTheirOwn) {
  attacker.SetHealth(500);
  row.TypeParam1 = 50;
  Fire(2);  // life steal
  Advance(1);
  EXPECT_NEAR(attacker.m_Health, 500 + (Lost(target) + Lost(*field->GetHeroByPosID(7))) / 2, 1e-6);

  target.SetEnergy(100);
  row.TypeParam1 = 10;
  row.TypeParam2 = 2;
  Fire(6, 14, {}, 3);  // energy to the weakest enemy
  Advance(1);
  const double energy = target.m_Energy + field->GetHeroByPosID(7)->m_Energy;
  EXPECT_GE(energy, 116);

  target.SetHealth(1000);
  row.TypeParam1 = 100;
  Fire(10);  // it pays with its own health
  Advance(1);
  EXPECT_TRUE(attacker.m_Die);
}

TEST_F(Bullets, MultipliersLookAtTheTarget) {
  row.HurtFixed = 10;
  const auto lost = [&](int type, double health) {
    target.SetHealth(health);
    double points = 0;
    const Listener listener = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo& info) {
      if (info.posID == 6) points = info.isCrit ? info.points / 2 : info.points;
    });
    Fire(type, 8);
    Advance(1);
    return -points;
  };
  row.TypeParam1 = 1;
  row.TypeParam2 = 50;
  row.TypeParam3 = 3;
  EXPECT_NEAR(lost(3, 500), 30, 1e-6);
  EXPECT_NEAR(lost(3, 510), 10, 1e-6);
  row.TypeParam4.Chances = {{100, 3}};
  EXPECT_NEAR(lost(7, 1000), 10, 1e-6);
}

TEST_F(Bullets, StolenEnergyIsWhatTheTargetHas) {
  target.SetEnergy(30);
  row.HurtPart = {{1, 50, 0}, {2, 50, 0.1}};
  row.TypeParam1 = 10;
  row.TypeParam2 = 5;
  Fire(8, 8, {}, 3);  // 20 with each part
  Advance(1);
  EXPECT_EQ(target.m_Energy, 0);
  EXPECT_EQ(attacker.m_Energy, 30);
  EXPECT_EQ(Lost(target), 0);
}

TEST_F(Bullets, LeaveOneBuffOnFriendsAndAnotherOnEnemies) {
  const LBuffConfig* buffs[2] = {};
  for (const LBuffConfig& buff : LDataManager::Instance().GetBuffTable()) {
    if (buff.Effect == static_cast<int>(Enum_Buff_Effect_Type::NotDie)) buffs[0] = &buff;
    if (buff.Effect == static_cast<int>(Enum_Buff_Effect_Type::Stone)) buffs[1] = &buff;
  }
  row.AttackType = 3;
  row.TypeParam4.OwnBuff = {{.ID = buffs[0]->Id, .Time = 9000, .BaseLv = 99}};
  row.TypeParam4.EnemyBuff = {{.ID = buffs[1]->Id, .Time = 9000, .BaseLv = 99}};
  Fire(9, 3);  // anybody
  Fire(9, 4);
  Fire(9, 8);
  Advance(1);
  EXPECT_TRUE(attacker.IsNotDie());
  EXPECT_TRUE(target.IsChangeStone());
  EXPECT_FALSE(attacker.IsChangeStone());
}

TEST_F(Bullets, OfABurstShieldOnlyLeaveTheirBuffs) {
  for (const LBuffConfig& buff : LDataManager::Instance().GetBuffTable())
    if (buff.Effect == static_cast<int>(Enum_Buff_Effect_Type::NotRestore))
      row.AddBuff = {{.ID = buff.Id, .Time = 9000, .BaseLv = 99}};
  Fire(11);
  Advance(1);
  EXPECT_EQ(Lost(target), 0);
  EXPECT_TRUE(target.IsNotRestore());
}

TEST_F(Bullets, EmptyTheirTargetsAtOnce) {
  Fire(13, 12);
  EXPECT_EQ(field->GetEnemyLiveNumber(), 1);
  Advance(5);
}

TEST_F(Bullets, ReviveWhoLiesDead) {
  EVENT_BATTLE_START(90);
  LHeroBattle& fallen = *field->GetHeroByPosID(2);
  fallen.AddHealth(-5000, false, 6);
  Advance(3);
  ASSERT_TRUE(fallen.IsDeadBody());
  row.AttackType = 0;
  row.TypeParam1 = 300;
  row.TypeParam2 = 100;
  Fire(12, 20, {}, 2);
  Advance(1);
  EXPECT_FALSE(fallen.m_Die);
  EXPECT_EQ(fallen.m_Health, 500);
}

}  // namespace
