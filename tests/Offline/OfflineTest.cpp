/*
 * Plays a PVP battle without a server and checks the timeline it produces, in which each hero has
 * a list of steps with an enter time and a duration. The fixture puts one hero against two and
 * performs steps up to a chosen moment; the tests then add hits, buffs or freezes and read the
 * steps back. Steps that lie ahead are in the list already, so a test can see them move, shorten
 * or vanish before they are performed. Many expected times contain two small gaps: 0.001 s between
 * spell and attack, and 0.01 s between an attack's end and the next spell.
 */
#include "Battle/Bullet/BulletPVP/LBulletBasePVP.h"
#include "Battle/Hero/LHeroPVP.h"
#include "Battle/PVP/LBattlePVP.h"
#include "Battle/PVP/LPVPMain.h"
#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"
#include "Kit/Kit.h"

namespace {

using host::Json;
using testing::DoubleNear;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pointwise;
using Effect = Enum_Buff_Effect_Type;
using Kind = Enum_Report_Step;

// Hero 1001 casts these two in turn: 2.4 s of spell and 0.9 s of attack, then 3 s and 1.1 s. Both shoot at 0.25 s.
constexpr int Plain = 100102, Special = 100103, Ultimate = 100101;
constexpr int Smashing = 100201;  // breaks the plain skill off; the special one knocks it back by 0.3 s

// Pointwise compares the lengths too, so a missing or surplus step fails like a wrong time.
auto Near(std::vector<double> values) { return Pointwise(DoubleNear(1e-6), values); }

// A place given twice is passed on as it is; one test needs that.
std::string Team(std::initializer_list<int> places) {
  Json team = Json::array();
  for (const int pos : places)
    team.push_back({{"Pos", pos}, {"Id", 1001}, {"HealthMax", 1000}, {"EnergyMax", 1000}, {"PA", 100}, {"HIT", 1000}});
  return team.dump();
}

// The class equals the id, so rows with different ids do not meet in one class unless a test names
// the other's class.
LBuffConfig Row(int id, Effect effect, double amount = 0) {
  LBuffConfig row;
  row.Id = row.Class = id;
  row.Effect = static_cast<int>(effect);
  row.EffectParam1 = amount;
  return row;
}

// One hero against two, stopped wherever the test wants to step in.
class OfflineTest : public kit::GameTest {
 protected:
  OfflineTest() { battle.PlaceTeams(Team({1}), Team({6, 7})); }

  LHeroPVP& Hero(int pos = 1) { return *battle.GetHero(pos); }
  // Performs all steps up to that time.
  void RunTo(double time) {
    // Asked anew after each performed step, since a step can plan or move others. A step that
    // enters exactly at the given time is still performed.
    const auto isDue = [&](int pos) {
      const auto* step = Hero(pos).GetNextStep();
      return step && (*step)->m_EnterTime <= time;
    };
    while (battle.IsRunning() && (isDue(1) || isDue(6) || isDue(7))) battle.PerformStep();
  }
  // Of the hero's steps of one kind: an argument, or else the enter time.
  std::vector<double> Of(Kind kind, const char* argument = nullptr, int pos = 1) {
    // Counts planned steps as well as performed ones: after RunTo(1) the attack at 2.701 can
    // already be read.
    std::vector<double> values;
    for (const auto& step : Hero(pos).m_Steps)
      if (step->Is(kind)) values.push_back(argument ? step->Number(argument) : step->m_EnterTime);
    return values;
  }
  // The time may lie ahead of the battle; the buff then takes hold when a later run reaches it.
  // Hero 6 counts as the one who cast it.
  void Buff(double time, const LBuffConfig& row, double seconds, int level = 1) {
    Hero().CreateBuff(time, row, seconds, 6, Plain, level);
  }
  void Strike(double time, double damage, int hurtType = 1) {
    // The first run brings the hero to the state in which the hit finds him, the second performs
    // what the hit has planned for the same moment.
    RunTo(time);
    Hero().OnReceiverBullet({6, Kind::Bullet, time, 0, {{"damage", damage}, {"skillHurtType", 1.0 * hurtType}}}, time);
    RunTo(time);
  }
  static LReportStepInfo Attack(int skill, double time) {
    return {6, Kind::AttackStart, time, 1, {{"skillID", 1.0 * skill}}};
  }

  LBattlePVP battle;
};

// ---- The battle ----

TEST_F(OfflineTest, TheSampleRunsToTheTimeLimitAndAlwaysAlike) {
  const std::string text = LPVPMain::Main(LPVPMain::SampleOwn, LPVPMain::SampleEnemy);
  EXPECT_EQ(text, LPVPMain::Main(LPVPMain::SampleOwn, LPVPMain::SampleEnemy));
  const Json report = host::ReadJson(text);
  EXPECT_EQ(report["Win"], 3);
  EXPECT_EQ(report["EndTime"], 150);
  ASSERT_EQ(report["HeroDatas"].size(), 10u);
  // Index 7 is the enemy's third, so five entries stand before the enemy's first.
  EXPECT_EQ(report["HeroDatas"][7]["data"], host::ReadJson(LPVPMain::SampleEnemy)[2]);
  EXPECT_EQ(report["Report"]["8"], Json({{"heroId", 1005}, {"damage", 0}, {"addHealth", 0}, {"PosID", 8}}));
  for (const Json& hero : report["HeroDatas"]) {
    double enter = 0, end = 0;
    for (const Json& json : hero["steps"]) {
      const auto step = LReportStepInfo::FromJson(json);
      EXPECT_TRUE(step.m_Done);
      // The exchange hands back the previous enter time while storing this one, so the steps must
      // be in order of time.
      EXPECT_GE(step.m_EnterTime, std::exchange(enter, step.m_EnterTime));
      end = std::max(end, step.EndTime());
    }
    // The tolerance accepts ends from 149.9879 to 150.0001, and so nothing that runs noticeably
    // past 150.
    EXPECT_NEAR(end, 149.994, 0.0061) << hero["pos"];  // what ran past the limit is cut
  }
}

TEST_F(OfflineTest, BattlesThatCannotBeFoughtStillEnd) {
  battle.m_Time_Ending = 0;
  const Json noTime = host::ReadJson(battle.StartBattleFunc());
  EXPECT_EQ(noTime["Win"], 3);
  EXPECT_EQ(noTime["EndTime"], 0);

  // An enemy with Id 0 counts as nobody: the battle is decided without being run, which is why
  // steps and end time are absent.
  const Json noEnemy = host::ReadJson(LPVPMain::Main(Team({2}), "[{'Pos':6,'Id':0}]"));
  EXPECT_EQ(noEnemy["Win"], 2);
  EXPECT_FALSE(noEnemy.contains("EndTime"));
  ASSERT_EQ(noEnemy["HeroDatas"].size(), 1u);
  EXPECT_FALSE(noEnemy["HeroDatas"][0].contains("steps"));

  EXPECT_THROW(LPVPMain::Main(Team({2, 2}), Team({6})), host::GameError);
}

TEST_F(OfflineTest, TheDeathThatEmptiesASideDecides) {
  RunTo(2.5);
  // The attack began at 2.401 and its bullet is due at 2.651, so at 2.5 its damage can still be
  // set. 1500 is more than the 1000 health of either target; the report therefore counts 2 x 1000,
  // while the number shown stays -1500.
  for (const int target : {6, 7}) Hero().SetBulletsTarget(target, 2.5, 1500, true);
  const Json report = host::ReadJson(battle.StartBattleFunc());
  EXPECT_EQ(report["Win"], 1);
  EXPECT_NEAR(report["EndTime"].get<double>(), 2.651 + 3.6, 1e-6);
  EXPECT_EQ(report["Report"]["1"]["damage"], 2000);  // what they had, not what was dealt
  EXPECT_THAT(Of(Kind::HPChange, "showNum", 7), ElementsAre(-1500));
  EXPECT_THAT(Of(Kind::Die, nullptr, 7), Near({2.651 + Hero(7).m_CardCfg.DieDurationTime}));
  // Death takes the steps that were still planned out of the list, and healing no longer works.
  EXPECT_THAT(Of(Kind::AttackEnd, nullptr, 7), IsEmpty());
  EXPECT_THAT(Of(Kind::EPChange, nullptr, 7), IsEmpty());
  EXPECT_EQ(Hero(7).AddHealth(10, 3), 0);
}

TEST_F(OfflineTest, FreezesHoldTheOthers) {
  // The cast under way keeps its times, and only the next spell waits, from 3.311 to 5.
  battle.SetFreezeTime(6, 5);
  RunTo(4);
  EXPECT_THAT(Of(Kind::Spell), Near({0, 5}));
  EXPECT_THAT(Of(Kind::Spell, nullptr, 7), Near({0, 3.311}));  // the attacker's side goes on

  // Adds 2 s for everyone but hero 6. Hero 7's attack moves from 6.312 to 8.312; hero 1's spell
  // moves from 5 to 7, and its attack follows at 7 + 3 + 0.001.
  battle.AddFreezeTimeWithoutAttacker(6, 4, 2);
  RunTo(7);
  EXPECT_THAT(Of(Kind::AttackStart), Near({2.401, 10.001}));  // its spell had not begun, and stays as long
  EXPECT_THAT(Of(Kind::AttackStart, nullptr, 7), Near({2.401, 8.312}));
  EXPECT_THAT(Of(Kind::AttackStart, nullptr, 6), Near({2.401, 6.312}));

  // This one holds hero 6 as well, whose next spell would have come at 7.422.
  battle.SetFreezeTimeGloble(6, 20);
  RunTo(12);
  EXPECT_THAT(Of(Kind::Spell, nullptr, 6), Near({0, 3.311, 20}));
}

// ---- The timeline ----

TEST_F(OfflineTest, SkillsFollowEachOtherThroughThePool) {
  RunTo(8);
  EXPECT_THAT(Of(Kind::Spell, "skillID"), ElementsAre(Plain, Special, Plain));
  // 2.4 + 0.001 + 0.9 + 0.01 gives 3.311, and 3.311 + 3 + 0.001 + 1.1 + 0.01 gives 7.422.
  EXPECT_THAT(Of(Kind::Spell), Near({0, 3.311, 7.422}));
  EXPECT_THAT(Of(Kind::Bullet), Near({2.651, 6.562, 10.073}));
  EXPECT_THAT(Of(Kind::AttackEnd), Near({3.301, 7.412, 10.723}));
}

TEST_F(OfflineTest, StepsAreFoundByTimeAndKind) {
  const LHeroPVP& hero = Hero();
  const StepList& all = hero.m_Steps;  // spell, attack from 2.401, bullet from 2.651, end at 3.301
  EXPECT_THAT(hero.GetCurrentStep(3), ElementsAre(all[1], all[2]));
  EXPECT_THAT(hero.GetCurrentStepsByStepType(3, Kind::Bullet), ElementsAre(all[2]));
  EXPECT_THAT(hero.GetStepByEnterTimeAndStepType(2.401, Kind::AttackStart), ElementsAre(all[1]));
  EXPECT_THAT(hero.GetStepByEnterTimeAndStepType(2.5, Kind::AttackStart), IsEmpty());
  EXPECT_THAT(hero.GetBulletsByAttackTime(2.401, 0.9), ElementsAre(all[2]));
  // The bullet at 2.651 would lie within 0.8 s too, so the duration has to be that of the attack
  // itself.
  EXPECT_THAT(hero.GetBulletsByAttackTime(2.401, 0.8), IsEmpty());
  // The bullet does not count here: the answer is the end of the spell.
  EXPECT_NEAR(hero.GetCurrentTimeFromStep({all[0], all[2]}), 2.4, 1e-9);
  EXPECT_NEAR(Hero().GetCurrentTime(1), 3.311, 1e-9);
  EXPECT_NEAR(hero.GetCurrentTimeFromStep({}), 4.311, 1e-9);
}

TEST_F(OfflineTest, ASpellThatIsBrokenAtItsStartStaysBroken) {
  // The full bar breaks the spell off at its own enter time. It keeps a duration of 0, and the
  // ultimate's attack takes the place of the one planned for 2.401.
  Hero().AddEnergy(1000, 0);
  RunTo(0.1);
  EXPECT_EQ(Hero().m_Steps[0]->m_DurationTime, 0);
  EXPECT_THAT(Of(Kind::AttackStart), Near({0.001}));
}

TEST_F(OfflineTest, AttacksKnockBackOrBreakOff) {
  RunTo(1);
  Hero().OnReceiveSkillAttack(Attack(Special, 1));
  EXPECT_THAT(Of(Kind::Spell, "skillSpellTime"), Near({2.7}));
  EXPECT_THAT(Of(Kind::AttackStart), Near({2.701}));
  EXPECT_EQ(Hero().m_Steps[1]->m_PosID, 6);  // the knock-back stands under the attacker's name

  // The spell now ends at 2.7 and the attack starts at 2.701, so at this time there is nothing to
  // break off.
  EXPECT_FALSE(Hero().AbortCurrentSkill(2.7005));  // between spell and attack
  Hero().OnReceiveSkillAttack(Attack(Smashing, 2));
  RunTo(3);
  EXPECT_TRUE(Hero().m_Steps[0]->Flag("breaked"));
  EXPECT_EQ(Hero().m_Steps[0]->m_DurationTime, 2);
  EXPECT_THAT(Of(Kind::AttackStart, "skillID"), ElementsAre(Special));
  // The next skill's spell starts at the break itself, without the usual 0.01 s: 2 + 3 + 0.001.
  EXPECT_THAT(Of(Kind::AttackStart), Near({5.001}));
}

TEST_F(OfflineTest, AFullBarCastsTheUltimate) {
  Strike(1, 100);
  EXPECT_THAT(Of(Kind::EPChange, "newValue"), Near({110}));
  // 110 + 890 fills the bar to its 1000, and the cast empties it at once.
  Strike(2, 890);
  EXPECT_THAT(Of(Kind::EPChange, "newValue"), Near({110, 1000, 0}));
  RunTo(3);
  EXPECT_THAT(Of(Kind::AttackStart, "skillID"), ElementsAre(Ultimate, Special));
  EXPECT_THAT(Of(Kind::AttackStart), Near({2.001, 5.512}));
}

TEST_F(OfflineTest, SpeedCountsFromTheMomentItChanges) {
  LBuffConfig haste = Row(1, Effect::PropertyCorrect);
  haste.EffectParam3 = BuffEffectParam{.ID = 15, .PercentBase = 100};
  Buff(1, haste, 4);  // the 1.4 s that are left take 0.7; its own end moves up with the attack
  RunTo(1);
  EXPECT_THAT(Of(Kind::AttackStart), Near({1.701}));
  RunTo(2.7);  // the next spell takes half its time, and draws the buff's end nearer still if that lies behind it
  // Only spells are hastened, the attack keeps its 0.9 s: 1.701 + 0.9 + 0.01 + 1.5 + 0.001.
  EXPECT_THAT(Of(Kind::AttackStart), Near({1.701, 4.112}));
  RunTo(6);
  // Planned for 1 + 4 = 5, and moved up by the 0.7 s that the spell saved. The third spell starts
  // after that and takes its full 2.4 s.
  EXPECT_THAT(Of(Kind::BuffEnd), Near({4.3}));
  EXPECT_THAT(Of(Kind::Spell, "skillSpellTime"), Near({1.7, 1.5, 2.4}));
}

TEST_F(OfflineTest, TheLastStunThatEndsLetsTheHeroGoOn) {
  const LBuffConfig first = Row(1, Effect::Dizziness), second = Row(2, Effect::Dizziness);
  // The stuns last from 3 to 5 and from 4 to 7. The spell due at 3.311 must not start at 5, when
  // only the first has ended.
  Buff(3, first, 2);
  Buff(4, second, 3);
  RunTo(6);
  Hero().AddEnergy(1000, 6);  // the ultimate has to wait
  EXPECT_THAT(Of(Kind::Spell), Near({0}));
  RunTo(7);
  EXPECT_THAT(Of(Kind::Spell), Near({0, 7}));
  EXPECT_THAT(Of(Kind::Spell, "skillID"), ElementsAre(Plain, Special));
}

// ---- Buffs and hits ----

TEST_F(OfflineTest, TicksShareTheAmountAndEndWithTheirBuff) {
  LBuffConfig poison = Row(1, Effect::FixedHurt, 40), mending = Row(2, Effect::ProportionCure, 0.02);
  // Each level above the first adds this much: 40 + 2 x 5 = 50, shared over 5 s, is 10 a tick. The
  // ticks at 0 and at 5 both count, so six of them take 60.
  poison.EffectParam2 = 5;
  poison.IntervalTime = mending.IntervalTime = 1000;
  Buff(0, poison, 5, 3);
  RunTo(5);
  EXPECT_THAT(Of(Kind::HPChange), Near({0, 1, 2, 3, 4, 5}));
  EXPECT_DOUBLE_EQ(Hero().m_Health, 940);
  EXPECT_DOUBLE_EQ(battle.m_TotalOutPutDamages[6].damage, 60);

  Buff(6, mending, 4);
  RunTo(7.5);
  // The mending gives 2% of 1000, which is 5 a tick over 4 s. Only the ticks at 6 and 7 come
  // before the abort, hence 950 and 6 + 2 actions.
  Hero().AbortBuff(7.5, mending.Id);
  RunTo(12);
  EXPECT_DOUBLE_EQ(Hero().m_Health, 950);
  EXPECT_EQ(Of(Kind::BuffAction).size(), 8u);
}

TEST_F(OfflineTest, StacksAreRefusedReplacedResistedAndRemoved) {
  const auto armour = [&] { return Hero().GetAttributeAddition(Enum_AttributeType::DefensePhysicalVest).Param; };
  LBuffConfig plate = Row(1, Effect::PropertyCorrect);
  plate.EffectParam3 = BuffEffectParam{.ID = 2, .ParamBase = 10};
  // Two may lie on each other, for 20 armour; the third is refused.
  plate.OverlayType = 2;
  Buff(0, plate, 10);
  Buff(1, plate, 10);
  Buff(2, plate, 1);
  RunTo(2);
  EXPECT_EQ(armour(), 20);
  RunTo(3);  // the end of the refused one takes nothing away
  EXPECT_EQ(armour(), 20);

  LBuffConfig rust = Row(2, Effect::BanMagic);
  rust.RemoveBuffClass = rust.ResistBuffClass = {plate.Class};
  Buff(4, rust, 2);
  Buff(4.5, plate, 0.25);
  Buff(5, rust, 2);  // in place of the first
  // At 4 both plates are removed, at 4.5 a new one is resisted, and at 6.5 the second rust holds
  // although the first would have ended at 6.
  for (const double time : {4.0, 4.5, 6.5}) {
    RunTo(time);
    EXPECT_EQ(armour(), 0) << time;
    EXPECT_TRUE(Hero().Holds(Effect::BanMagic)) << time;
  }
  RunTo(7);
  EXPECT_FALSE(Hero().Holds(Effect::BanMagic));
  // Refused and resisted buffs still leave an end step, at 3 and 4.75. A replaced one ends 0.01 s
  // before its successor starts, at 4.99.
  EXPECT_THAT(Of(Kind::BuffEnd), Near({3, 4, 4, 4.75, 4.99, 7}));
}

TEST_F(OfflineTest, AShieldTakesItsKindOfHitsAndTellsNoView) {
  const Listener view = EVENT_BUFFSHIELD_HPBAR_CREATE.Add([](int, bool) { ADD_FAILURE() << "shown"; });
  const LBuffConfig shield = Row(1, Effect::PhysicalShield, 50), other = Row(2, Effect::HurtAbsorbShield, 500);
  Buff(0, shield, 9);
  Buff(0.1, shield, 9);   // a fresh one
  Buff(0.2, other, 0.1);  // finds no room, and its end leaves the first alone
  // Hurt type 2 passes the physical shield and costs 10. The next 30 leave the shield 20, a hit of
  // 0 only gives the dodge hint, and of the following 30 the shield takes 20 and breaks, so 10 get
  // through.
  Strike(0.5, 10, 2);
  Strike(0.6, 30);
  Strike(0.7, 0);
  Strike(0.8, 30);
  Strike(0.9, 30);
  EXPECT_THAT(Of(Kind::HPChange, "newValue"), ElementsAre(990, 990, 980, 950));
  EXPECT_THAT(Of(Kind::BuffEnd), Near({0.09, 0.3, 0.8}));
  EXPECT_THAT(Of(Kind::BattleHint, "hint"), ElementsAre(static_cast<int>(Enum_Battle_Hint_Type::Dodge)));
}

TEST_F(OfflineTest, APermanentBuffEndsWithItsLastHit) {
  LBuffConfig guard = Row(1, Effect::Disarm);
  guard.StopType = {0, 2};
  guard.AttackTimes = 3;
  Buff(0, guard, 1);
  Strike(1, 1);
  Strike(2, 1);
  // The one second given to the buff is not used; without a third hit the end stays planned far
  // ahead.
  EXPECT_THAT(Of(Kind::BuffEnd), Near({180}));
  Strike(3, 1);
  EXPECT_THAT(Of(Kind::BuffEnd), Near({3}));
  EXPECT_FALSE(Hero().Holds(Effect::Disarm));
}

TEST_F(OfflineTest, ABulletPlansItsPartsForEveryTarget) {
  LBulletConfig row;
  row.AttackType = 1;
  row.HurtFixed = 200;
  row.CritHurt = -1;  // a crit counts once
  row.HoldonTime = 1;
  row.HurtPart = {{.HurtPer = 25, .DelayTime = 0.1}, {.HurtPer = 75, .DelayTime = 0.4}};
  // Starting the bullet only plans steps, which stay in the hero's list after this temporary is
  // gone. The 200 are split into 25% at 1.1 and 75% at 1.4, for each target in turn.
  LBulletBasePVP(battle, Hero(), row, 1, target_formula::AllEnemies, {}, 1).Start(1);
  EXPECT_THAT(Of(Kind::BulletHurt), Near({1.1, 1.1, 1.4, 1.4}));
  EXPECT_THAT(Of(Kind::BulletHurt, "targetPos"), ElementsAre(6, 7, 6, 7));
  EXPECT_THAT(Of(Kind::BulletHurt, "damage"), Near({50, 50, 150, 150}));
  // A part lasts until the next one begins, and the last until the bullet's hold-on time is over,
  // at 1 + 1.
  EXPECT_NEAR(Hero().m_Steps[1]->EndTime(), 1.4, 1e-9);
  EXPECT_NEAR(Hero().m_Steps[3]->EndTime(), 2, 1e-9);
}

}  // namespace
