#include <deque>

#include "Data/LDataManager.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "Field.h"

namespace {

using Effect = Enum_Buff_Effect_Type;

LBuffConfig Row(Effect effect, double param1 = 0, double param2 = 0) {
  LBuffConfig row;
  row.Id = 1;
  row.OverlayType = 5;
  row.StopType = {1};
  row.Class = 1;
  row.Effect = static_cast<int>(effect);
  row.EffectParam1 = param1;
  row.EffectParam2 = param2;
  return row;
}

class Buffs : public FieldTest {
 protected:
  Buffs() {
    EVENT_BATTLE_CREATEHERO_COMPLETE({1, 2, 6});  // their bodies stand
  }
  void Give(const LBuffConfig& row, double seconds, int lv = 1, int from = 6) {
    static std::deque<LBuffConfig> rows;  // a buff points to its row
    hero.m_BuffManager->CreateBuff(from, rows.emplace_back(row), seconds * 1000, lv, nullptr);
  }
  size_t Held() { return hero.m_BuffManager->m_Buffs.size(); }

  LHeroBattle& hero = field->Put(1);
  LHeroBattle& friendly = field->Put(2);
  LHeroBattle& enemy = field->Put(6);
};

TEST_F(Buffs, GiveTheirAmountInTicks) {
  const struct {
    Effect effect;
    double param1, param2;
    int interval;
    double seconds;
    int level;
    std::vector<double> changes;
  } cases[] = {
      {Effect::FixedCure, 100, 10, 1000, 5, 3, {24, 24, 24, 24, 24}},
      {Effect::FixedCure, 100, 10, 0, 5, 3, {120}},
      {Effect::FixedHurt, 100, 0, 2000, 4, 1, {-50, -50}},
      {Effect::ProportionHurt, 0.1, 0, 0, 1, 1, {-100}},
      {Effect::FixedHurt, 100, 0, 2000, 0.5, 1, {}},  // not one tick fits
  };
  for (const auto& c : cases) {
    hero.SetHealth(500);
    std::vector<double> changes;
    const Listener listener =
        EVENT_HERO_HEALTH.Add([&](const HeroHealthInfo& info) { changes.push_back(info.points); });
    LBuffConfig row = Row(c.effect, c.param1, c.param2);
    row.IntervalTime = c.interval;
    Give(row, c.seconds, c.level);
    Advance(c.seconds + 1);
    EXPECT_EQ(changes, c.changes);
    EXPECT_EQ(Held(), 0u);
  }
}

TEST_F(Buffs, PermanentOnesTickUntilTheyEnd) {
  LBuffConfig row = Row(Effect::FixedEnergy, 10);
  row.StopType = {0, 4};
  row.IntervalTime = 1000;
  Give(row, 0.1);
  Advance(3.5);
  EXPECT_EQ(hero.m_Energy, 40);
  EVENT_BATTLE_STOP();
  Advance(3);
  EXPECT_EQ(hero.m_Energy, 40);
  EXPECT_EQ(Held(), 0u);
}

TEST_F(Buffs, EndByTheirRules) {
  LBuffConfig row = Row(Effect::NotRestore);
  row.StopType = {1, 2, 3, 4};
  row.AttackTimes = 2;
  const std::function<void()> ends[] = {
      [] { Advance(10); },          [] { EVENT_HERO_BEATEN(2), EVENT_HERO_BEATEN(1), EVENT_HERO_BEATEN(1); },
      [] { EVENT_HERO_DIE(6, 1); }, [] { EVENT_HERO_DIE(1, 1); },
      [] { EVENT_BATTLE_STOP(); },
  };
  for (const auto& end : ends) {
    Give(row, 9);
    EXPECT_EQ(Held(), 1u);
    EXPECT_TRUE(hero.IsNotRestore());
    end();
    EXPECT_EQ(Held(), 0u);
    EXPECT_FALSE(hero.IsNotRestore());
  }
}

TEST_F(Buffs, WaitWhileOthersAttack) {
  Give(Row(Effect::Dizziness), 1);
  EXPECT_TRUE(hero.IsDizziness());
  EVENT_SKILL_FREEZE_START(1, false, 1, false);  // its own attack does not hold it
  Advance(0.5);
  EVENT_SKILL_FREEZE_START(6, false, 1, false);
  Advance(2);
  EXPECT_TRUE(hero.IsDizziness());
  EVENT_SKILL_FREEZE_COMPLETE(6, false, false);
  Advance(0.6);
  EXPECT_FALSE(hero.IsDizziness());
}

// Else a hero's short boost would end the aura of another, or what a place promises.
TEST_F(Buffs, NoBoostEndsAnother) {
  const auto isBoost = [](const LBuffConfig& row) {
    return row.Effect == static_cast<int>(Effect::PropertyCorrect) &&
           row.Type == static_cast<int>(Enum_Buff_Type::Benefit);
  };
  const auto& rows = LoadTable<LBuffConfig>();
  for (const LBuffConfig& row : rows)
    if (isBoost(row)) Give(row, 9);
  for (const LBuffConfig& row : rows)
    if (isBoost(row)) EXPECT_EQ(hero.m_BuffManager->GetBuffsByID(row.Id).size(), 1u) << row.Id;
}

TEST_F(Buffs, StackReplaceResistAndRemove) {
  LBuffConfig row = Row(Effect::ReduceHurt, 10);
  row.OverlayType = 2;
  for (int i = 0; i < 3; ++i) Give(row, 9);
  EXPECT_EQ(Held(), 2u);
  EXPECT_DOUBLE_EQ(hero.UseReduceHurt(100), 80);
  hero.m_BuffManager->DeleteBuffsAll();
  EXPECT_DOUBLE_EQ(hero.UseReduceHurt(100), 100);

  row.OverlayType = 0;
  row.ReplaceCondition = 1;  // only when larger, by duration
  for (const double seconds : {5, 3, 5, 7}) Give(row, seconds);
  ASSERT_EQ(Held(), 1u);
  EXPECT_EQ(hero.m_BuffManager->m_Buffs[0]->GetValue(), 7000);

  row.ReplaceCondition = 0;  // always
  Give(row, 2);
  ASSERT_EQ(Held(), 1u);
  EXPECT_EQ(hero.m_BuffManager->m_Buffs[0]->GetValue(), 2000);

  LBuffConfig guard = Row(Effect::Invincible);
  guard.Id = 2;
  guard.Class = 2;
  guard.RemoveBuffClass = {1};
  guard.ResistBuffClass = {1};
  Give(guard, 9);
  EXPECT_EQ(Held(), 1u);
  Give(row, 9);  // resisted
  EXPECT_EQ(Held(), 1u);

  Give(Row(Effect::Disarm), 9);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(Held(), 1u);
}

TEST_F(Buffs, TheDeadTakeOnlyThoseMadeForThem) {
  hero.ToDie();
  LBuffConfig row = Row(Effect::Invincible);
  Give(row, 9);
  EXPECT_EQ(Held(), 0u);
  row.AddEvenTargetDead = 1;
  Give(row, 9);
  EXPECT_EQ(Held(), 1u);
}

TEST_F(Buffs, LastAsLongAsTheGemsOfBothHeroesSay) {
  constexpr int Longer = 1014, LessHarm = 1004, LessControl = 1001;  // by 30, 20 and 25 per cent
  const struct {
    Effect effect;
    Enum_Buff_Type type;
    double seconds;
  } cases[] = {{Effect::Invincible, Enum_Buff_Type::Benefit, 13},
               {Effect::NotRestore, Enum_Buff_Type::Debuff, 10.4},
               {Effect::BanMagic, Enum_Buff_Type::Debuff, 7.8}};
  field->Put(7, Field::Card({Longer}));
  LHeroBattle& holder = field->Put(3, Field::Card({LessHarm, LessControl}));
  for (const auto& c : cases) {
    LBuffConfig row = Row(c.effect);
    row.Type = static_cast<int>(c.type);
    holder.m_BuffManager->CreateBuff(7, row, 10000, 1, nullptr);
    Advance(c.seconds - 0.1);
    EXPECT_TRUE(holder.GetBuffFlag(c.effect)) << c.seconds;
    Advance(0.2);
    EXPECT_FALSE(holder.GetBuffFlag(c.effect)) << c.seconds;
    holder.m_BuffManager->DeleteBuffsAll();
  }
}

TEST_F(Buffs, TheRowMayNameALevelImmunitiesAndAText) {
  enemy.m_CardCfg.SkillLVs = {{77, 4}};
  LBuffConfig row = Row(Effect::ReduceHurt, 10, 10);
  row.LevelOrigin = 77;
  row.ImmuneHurtTypes = {2};
  row.BuffGetText = "TID_Des_Battle_0007";
  std::string shown;
  const Listener listener = EVENT_SHOW_TEXT.Add([&](int, const std::string& text, int) { shown = text; });
  Give(row, 1, 9);
  EXPECT_EQ(shown, "无伤害");
  EXPECT_DOUBLE_EQ(hero.RecvAttack(100, enemy, false, 1), -60);
  EXPECT_EQ(hero.RecvAttack(100, enemy, false, 2), 0);
  Advance(1.1);
  EXPECT_EQ(hero.RecvAttack(100, enemy, false, 2), -100);
}

TEST_F(Buffs, AnEnergyShieldHasTheSizeOfItsBulletAndPaysByQuarters) {
  static const LBuffConfig row = Row(Effect::HurtRelationEnergyShield, 25, 30);
  LBulletConfig bullet;
  bullet.HurtGrowBase = 200;
  bullet.HurtGrowUp = 100;
  hero.m_BuffManager->CreateBuff(1, row, 9000, 3, &bullet);
  EXPECT_EQ(hero.RecvAttack(250, enemy, false, 1), 0);
  Advance(0.6);
  EXPECT_EQ(hero.m_Energy, 60);
  EXPECT_EQ(hero.RecvAttack(200, enemy, false, 1), -50);
  EXPECT_EQ(Held(), 0u);
}

TEST_F(Buffs, MonstersComeWithTheirTalentAndPassiveBuffs) {
  int passives = 0;
  for (const LMonsterConfig& monster : LoadTable<LMonsterConfig>()) {
    EXPECT_TRUE(LHeroBattle(monster, 7).IsTalent(monster.Category.value_or(0))) << monster.Id;
    for (const int skill : monster.SkillListEnemy) {
      const auto& growth = Game().GetSkillUpgradeConfigByID(Game().GetSkillConfigByID(skill).SkillClassID);
      if (growth.SkillType != static_cast<int>(Enum_Skill_Type::PassiveBuff)) continue;
      passives += static_cast<int>(growth.AddBuff.size());
      EXPECT_THAT(LHeroBattle(monster, 7).GetAllBuffIDList(), testing::IsSupersetOf(growth.AddBuff)) << monster.Id;
    }
  }
  EXPECT_GT(passives, 0);
}

TEST_F(Buffs, ClosePicturesWithTheLastOfTheirKind) {
  int closed = 0;
  const Listener listener = EVENT_BUFF_CLOSE.Add([&](int, int, int) { ++closed; });
  for (int i = 0; i < 3; ++i) Give(Row(Effect::NotDie), i + 1);
  Advance(2.5);
  EXPECT_EQ(closed, 0);
  Advance(1);
  EXPECT_GE(closed, 1);
}

// A buff that kills its holder as it starts must not be found on the body.
TEST_F(Buffs, LeaveNothingOnAHeroTheyKill) {
  const size_t timers = host::TimerCount();
  Give(Row(Effect::ProportionHurt, 1), 5);
  EXPECT_TRUE(hero.m_Die);
  EXPECT_EQ(Held(), 0u);
  Advance(10);
  EXPECT_EQ(host::TimerCount(), timers);
  hero.Revive(0.5);
  Advance(5);
  EXPECT_EQ(hero.m_Health, 500);
}

TEST_F(Buffs, TakeTheirCorrectionBackFromADyingHero) {
  LBuffConfig row = Row(Effect::PropertyCorrect);
  row.EffectParam3 = BuffEffectParam{.ID = 1, .PercentBase = 50};
  Give(row, 60);
  EXPECT_DOUBLE_EQ(hero.GetAttribute(Enum_AttributeType::PhysicalAttack), 150);
  hero.AddHealth(-5000, false, 6);
  EXPECT_TRUE(hero.m_Die);
  hero.Revive(1);
  EXPECT_DOUBLE_EQ(hero.GetAttribute(Enum_AttributeType::PhysicalAttack), 100);

  hero.m_Die = true;  // one that comes too late is neither applied nor taken back
  row.AddEvenTargetDead = 1;
  Give(row, 60);
  hero.m_BuffManager->DeleteBuffsAll();
  hero.m_Die = false;
  EXPECT_DOUBLE_EQ(hero.GetAttribute(Enum_AttributeType::PhysicalAttack), 100);
}

TEST_F(Buffs, StolenAttackIsPaidBackByTheThiefAlone) {
  LBuffConfig row = Row(Effect::TheftFC);
  row.EffectParam3 = BuffEffectParam{.PercentBase = 0.5, .ParamBase = 10};
  const auto attack = [](const LHeroBattle& of) { return of.GetAttribute(Enum_AttributeType::PhysicalAttack); };
  Give(row, 5);
  EXPECT_DOUBLE_EQ(attack(hero), 40);
  EXPECT_DOUBLE_EQ(attack(enemy), 160);
  LHeroBattle& next = field->Put(6);  // of the next wave
  Advance(6);
  EXPECT_DOUBLE_EQ(attack(hero), 100);
  EXPECT_DOUBLE_EQ(attack(next), 100);

  row.EffectParam3->ParamBase = 1000;  // it leaves at least 1
  Give(row, 5);
  EXPECT_DOUBLE_EQ(attack(hero), 1);
}

TEST_F(Buffs, AHeroKeepsItsFirstShield) {
  LBuffConfig first = Row(Effect::HurtAbsorbShield, 300, 100), second = Row(Effect::PhysicalShield, 900);
  second.Id = 2;
  Give(first, 9, 2);
  Give(second, 9);
  EXPECT_EQ(Held(), 1u);
  EXPECT_DOUBLE_EQ(hero.UseBuffShield(1, 100).damage, 0);
  EXPECT_DOUBLE_EQ(hero.UseBuffShield(2, 350).damage, 50);
  hero.m_BuffManager->DeleteBuffsAll();
  EXPECT_DOUBLE_EQ(hero.UseBuffShield(1, 100).damage, 100);

  Give(Row(Effect::HurtRelationEnergyShield, 25, 10), 9);  // no bullet gives its size
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(Held(), 0u);
}

TEST_F(Buffs, RevivalChangesTheBodyOnce) {
  std::vector<std::string> events;
  const Listener start = EVENT_BUFF_SHAPESHITING_START.Add([&](int, const LBuffConfig&) { events.push_back("start"); });
  const Listener end = EVENT_BUFF_SHAPESHITING_END.Add([&](int) { events.push_back("end"); });
  hero.SetHealth(100);
  LBuffConfig row = Row(Effect::Revive);
  row.EffectParam3 = BuffEffectParam{.CureProportion = 20, .CureGrowBase = 50, .DelayTime = 1000};
  Give(row, 5);
  Advance(2);
  EXPECT_EQ(hero.m_Health, 350);
  Advance(5);
  EXPECT_EQ(events, (std::vector<std::string>{"start", "end"}));
}

// The heal comes to nothing, and the holder's death deletes the buff inside its own timer.
TEST_F(Buffs, RevivalMayEndItsHolder) {
  int ends = 0;
  const Listener end = EVENT_BUFF_SHAPESHITING_END.Add([&](int) { ++ends; });
  LBuffConfig row = Row(Effect::Revive);
  row.EffectParam3 = BuffEffectParam{.CureProportion = 20, .DelayTime = 1000};
  Give(row, 5);
  Give(Row(Effect::NotRestore), 5);
  hero.SetHealth(0);
  Advance(1.1);
  EXPECT_TRUE(hero.m_Die);
  EXPECT_EQ(ends, 1);
}

TEST_F(Buffs, ElementsRaiseTheDamageOfTheirKind) {
  LBuffConfig row = Row(Effect::ElementType, 2, 20);
  Give(row, 0.18);
  Advance(10);
  EXPECT_DOUBLE_EQ(hero.m_BuffManager->GetBuffsElementValueBySkillElementType(2), 0.4);
  EXPECT_EQ(hero.m_BuffManager->GetBuffsElementValueBySkillElementType(3), 0);
  hero.m_BuffManager->DeleteBuffsAll();
  EXPECT_DOUBLE_EQ(hero.m_BuffManager->GetBuffsElementValueBySkillElementType(2), 0.2);
}

}  // namespace
