#include "Battle/BattleState.h"
#include "Battle/Bullet/LBulletBase.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/Table.h"
#include "Field.h"
#include "Kit/Altered.h"
#include "Kit/Buffs.h"
#include "Kit/Notes.h"

namespace {

using namespace bullet_type;
using namespace target_formula;

using Effect = Enum_Buff_Effect_Type;
using kit::BuffOf;

class Bullets : public FieldTest {
 protected:
  Bullets() {
    field->Put(2);
    field->Put(7);
    EVENT_BATTLE_CREATEHERO_COMPLETE({1, 2, 6, 7});
    row.AttackType = 1;
    row.HurtFixed = 100;
    row.HurtHit = 1000;  // never misses
    row.CritHurt = -1;   // a crit counts once
    row.HurtPart = {{1, 100, 0.5}};
  }
  void Fire(int type, int formula = AllEnemies, const BulletCreater& creater = {}, int level = 1) {
    row.BulletType = type;
    static const std::vector<int> count{1};
    const auto bullet = MakeBullet({*field, creater, attacker.shared_from_this(), row, {level, formula, count, 1}});
    bullet->Start();
    bullet->AddBuff();
  }
  static double Lost(const LHeroBattle& hero) { return 1000 - hero.m_Health; }

  LHeroBattle& attacker = field->Put(1);
  LHeroBattle& target = field->Put(6);
  LBulletConfig row;
};

TEST_F(Bullets, LandTheirPartsInTime) {
  row.HurtPart = {{1, 20, 0}, {2, 80, 0.5}};
  Fire(Plain);
  EXPECT_EQ(Lost(target), 0);
  Advance(0.1);
  EXPECT_EQ(Lost(target), 20);
  Advance(0.5);
  EXPECT_EQ(Lost(target), 100);
  EXPECT_EQ(Lost(*field->GetHeroByPosID(7)), 100);
  EXPECT_DOUBLE_EQ(target.m_Energy, 30);  // for each blow, half a second later
  Advance(0.5);
  EXPECT_DOUBLE_EQ(target.m_Energy, 30 + 90);
}

TEST_F(Bullets, ShowAndRecordAllThatTheyDo) {
  using kit::Notes;
  row.HurtFixed = 0;
  row.HurtGrowBase = 50;
  row.HurtGrowUp = 10;
  attacker.SetCurrentSkill(0, 4);
  row.EffectPlayMode = 0;
  row.Bullets = {{.ResID = 11, .DelayTime = 0.2}};
  row.BulletHitRes = 12;
  row.Voice_Hit = 13;
  row.AddBuff = {{.ID = BuffOf(Effect::NotRestore), .Time = 9000, .BaseLv = 99},
                 {.ID = BuffOf(Effect::NotDie), .Time = 9000, .BaseLv = 0}};
  Notes notes;
  notes.Hear(EVENT_EFFECTS_CREATE, [](const EffectInfo& info) { return Notes::Words(info.resID, "on", info.posID); });
  notes.Hear(EVENT_HERO_HEALTH, [](const HeroHealthInfo& info) { return Notes::Words(info.points); });
  notes.Hear(EVENT_HERO_BEATEN, "beaten");
  notes.Hear(EVENT_PLAYER_EFFECTMUSIC, [](int voice) { return Notes::Words("voice", voice); });
  notes.Hear(EVENT_BUFF_CREATE, "buff");
  notes.Hear(EVENT_CREATE_BATTLE_HINT,
             [](int, Enum_Battle_Hint_Type hint) { return hint == Enum_Battle_Hint_Type::NotHit ? "no buff" : ""; });
  field->Record();
  Fire(Plain, Foremost);  // at the first in front
  Advance(1);
  EXPECT_THAT(notes.Take(), testing::ElementsAre("11 on 6@0.2", "-80@0.5", "beaten@0.5", "12 on 6@0.5", "voice 13@0.5",
                                                 "buff@0.5", "no buff@0.5"));
  ASSERT_EQ(attacker.m_Steps.size(), 2u);
  EXPECT_EQ(attacker.m_Steps[0]->List("targets"), std::vector{6});
  EXPECT_EQ(attacker.m_Steps[1]->Number("damage"), 80);
}

// Only who has been at zero health before waits for that.
TEST_F(Bullets, KeepTheirVictimStandingWhileTheyLast) {
  target.m_HealthZero = true;
  row.HurtFixed = 5000;
  row.HoldonTime = 1;
  Fire(Plain, Foremost);
  Advance(0.9);
  EXPECT_EQ(target.m_Health, 0);
  EXPECT_FALSE(target.m_Die);
  Advance(0.2);
  EXPECT_TRUE(target.m_Die);
}

TEST_F(Bullets, OfUltimatesIgnoreTheFrozenClock) {
  host::SetTimeScale(0);
  Fire(Plain, AllEnemies, {.isUniqueSkill = true});
  Fire(Plain);
  Advance(1);
  const double ultimate = Lost(target);
  EXPECT_GT(ultimate, 0);
  host::SetTimeScale(1);
  Advance(1);
  EXPECT_GT(Lost(target), ultimate);
}

TEST_F(Bullets, LandNothingAfterTheWave) {
  Fire(Plain);
  GlobleBattleState = Enum_Battlefield_Type::Stop;
  Advance(1);
  EXPECT_EQ(Lost(target), 0);
}

TEST_F(Bullets, HealFriendsAndHurtEnemies) {
  row.AttackType = 3;
  row.CureFixed = 70;
  for (const int type : {Plain, InjuryOrTreatment}) {
    for (LHeroBattle* hero : {&attacker, &target}) hero->SetHealth(500);
    Fire(type, AllOwn);
    Fire(type, AllEnemies);
    Advance(1);
    EXPECT_EQ(attacker.m_Health, 570) << type;
    EXPECT_EQ(target.m_Health, 400) << type;
  }
}

TEST_F(Bullets, DodgedOnesShowAHintAndDoNoHarm) {
  constexpr int Shots = 12, HealOnDodge = 1010;  // a set effect: 5 per cent
  LHeroBattle& gemmed = field->Put(7, Field::Card({HealOnDodge}));
  gemmed.SetHealth(300);
  attacker.m_CardCfg.HIT = 1000;  // never misses one of his own level
  target.m_LV = gemmed.m_LV = 200;
  row.HurtFixed = 10;
  row.HurtHit = -1000;  // a fifth hits all the same
  std::map<int, int> dodged;
  const Listener listener = EVENT_CREATE_BATTLE_HINT.Add(
      [&](int pos, Enum_Battle_Hint_Type hint) { dodged[pos] += hint == Enum_Battle_Hint_Type::Dodge; });
  for (int i = 0; i < Shots; ++i) Fire(Plain);
  Advance(1);
  EXPECT_GT(std::min(dodged[6], dodged[7]), Shots / 2);
  EXPECT_EQ(Lost(target), 10 * (Shots - dodged[6]));
  EXPECT_DOUBLE_EQ(gemmed.m_Health, 300 + 50 * dodged[7] - 10 * (Shots - dodged[7]));
}

TEST_F(Bullets, KindsDoTheirOwn) {
  attacker.SetHealth(500);
  row.TypeParam1 = 50;
  Fire(Vampire);
  Advance(1);
  EXPECT_DOUBLE_EQ(attacker.m_Health, 600);

  Advance(1);  // the energy for those blows has come
  target.SetEnergy(100);
  row.TypeParam1 = 10;
  row.TypeParam2 = 2;
  Fire(AddEnergy, AllEnemies, {}, 3);
  Advance(2);
  EXPECT_EQ(target.m_Energy, 116);
  EXPECT_EQ(Lost(target), 100);

  target.SetHealth(1000);
  row.TypeParam1 = 100;
  Fire(LossOfBlood);  // it pays with its own health
  Advance(1);
  EXPECT_TRUE(attacker.m_Die);
}

TEST_F(Bullets, MultipliersLookAtTheTarget) {
  row.HurtFixed = 10;
  const auto lost = [&](int type, double health) {
    target.SetHealth(health);
    double points = 0;
    const Listener listener = EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo& info) {
      if (info.posID == 6) points = info.points;
    });
    Fire(type, AllEnemies);
    Advance(1);
    return -points;
  };
  row.TypeParam1 = 1;
  row.TypeParam2 = 50;
  row.TypeParam3 = 3;
  EXPECT_NEAR(lost(DoubleByHealth, 500), 30, 1e-6);
  EXPECT_NEAR(lost(DoubleByHealth, 510), 10, 1e-6);

  row.TypeParam4.Values = {1, 3};
  for (const auto& [talent, damage] : {std::pair{2, 10}, {3, 30}}) {
    target.m_CardCfg.Category = talent;
    EXPECT_NEAR(lost(DoubleByTalent, 1000), damage, 1e-6);
  }

  row.TypeParam4.Values = {Game().GetBuffConfigByID(BuffOf(Effect::NotRestore)).Class};
  for (const auto& [buff, damage] : {std::pair{BuffOf(Effect::NotDie), 10}, {BuffOf(Effect::NotRestore), 30}}) {
    target.AddBuff(1, buff, 9000, 1, nullptr);
    EXPECT_NEAR(lost(DoubleByState, 1000), damage, 1e-6);
  }

  for (const auto& [threshold, damage] : {std::pair{100.0, 10}, {-1.0, 30}}) {  // a draw from 0 to 100 must pass it
    row.TypeParam4.Chances = {{threshold, 3}};
    EXPECT_NEAR(lost(Crit, 1000), damage, 1e-6);
  }
}

TEST_F(Bullets, StolenEnergyIsWhatTheTargetHas) {
  target.SetEnergy(30);
  row.HurtPart = {{1, 50, 0}, {2, 50, 0.1}};
  row.TypeParam1 = 10;
  row.TypeParam2 = 5;
  Fire(EnergyToSteal, AllEnemies, {}, 3);  // 20 with each part
  Advance(1);
  EXPECT_EQ(target.m_Energy, 0);
  EXPECT_EQ(attacker.m_Energy, 30);
  EXPECT_EQ(Lost(target), 0);
}

TEST_F(Bullets, LeaveOneBuffOnFriendsAndAnotherOnEnemies) {
  row.AttackType = 3;
  row.TypeParam4.OwnBuff = {{.ID = BuffOf(Effect::NotDie), .Time = 9000, .BaseLv = 99}};
  row.TypeParam4.EnemyBuff = {{.ID = BuffOf(Effect::Stone), .Time = 9000, .BaseLv = 99}};
  Fire(InjuryOrTreatment, Anyone);
  Fire(InjuryOrTreatment, AllOwn);
  Fire(InjuryOrTreatment, AllEnemies);
  Advance(1);
  EXPECT_TRUE(attacker.IsNotDie());
  EXPECT_TRUE(target.IsChangeStone());
  EXPECT_FALSE(attacker.IsChangeStone());
}

TEST_F(Bullets, OfABurstShieldOnlyLeaveTheirBuffs) {
  row.AddBuff = {{.ID = BuffOf(Effect::NotRestore), .Time = 9000, .BaseLv = 99}};
  Fire(ShieldExplosive);
  Advance(1);
  EXPECT_EQ(Lost(target), 0);
  EXPECT_TRUE(target.IsNotRestore());
}

TEST_F(Bullets, EmptyTheirTargetsAtOnce) {
  Fire(ZeroHealth, HighestEnemy);
  EXPECT_EQ(field->GetEnemyLiveNumber(), 1);
  Advance(5);
}

TEST_F(Bullets, ForPVPEmptyNobody) {
  const LBulletConfig& stored = *LoadTable<LBulletConfig>().begin();
  row.BulletType = ZeroHealth;
  const int id = row.Id = stored.Id;
  const kit::Altered altered(stored, row);
  LBulletFactory::CreatBulletForPVP(*field, {}, attacker, id, 1, AllEnemies, {1}, 1);
  Advance(5);
  EXPECT_EQ(Lost(target), 100);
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
  Fire(Resurrection, FallenOwn, {}, 2);
  Advance(1);
  EXPECT_FALSE(fallen.m_Die);
  EXPECT_EQ(fallen.m_Health, 500);
}

}  // namespace
