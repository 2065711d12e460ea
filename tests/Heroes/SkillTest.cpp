#include "Excels/LevelTables.h"
#include "Heroes/Arena.h"

namespace {

using Effect = Enum_Buff_Effect_Type;

class Skills : public ArenaTest {
 protected:
  // Every skill that the hero at position 1 begins, in order.
  std::vector<int> cast;
  Listener starts = EVENT_SKILL_SPELL_START.Add([this](int, int pos) {
    if (pos == 1) cast.push_back(Casting(*arena->GetHeroByPosID(1)));
  });
};

TEST_F(Skills, PoolInTurnUltimateBetween) {
  LHeroBattle& hero = Put(1, Card({skill::A, skill::B, skill::C}));
  Put(6, Card({}));
  Start();
  Advance(3);
  hero.AddEnergy(1000);
  EXPECT_TRUE(Tap(1));
  EXPECT_FALSE(Tap(1));
  Advance(7);
  EXPECT_EQ(cast, (std::vector<int>{skill::A, skill::B, skill::Ultimate, skill::C, skill::A, skill::B}));
}

TEST_F(Skills, UnlearnedOnesArePassedOver) {
  LHeroBattle& hero = Put(1, Card({skill::Unlearned, skill::B}, {skill::Unlearned}));
  hero.m_CardCfg.KillSkillID = skill::Unlearned;
  LHeroBattle& idle = Put(2, Card({skill::Unlearned}));
  Put(3, Card({}));
  Put(6, Card({}));
  Start();
  Advance(1);
  hero.AddEnergy(1000);
  EXPECT_TRUE(Tap(1));
  Advance(5);
  EXPECT_GE(cast.size(), 3u);
  for (const int id : cast) EXPECT_EQ(id, skill::B);
  EXPECT_TRUE(Is(idle, Enum_HeroState::Idle));
  EXPECT_EQ(TakeErrors().size(), 2u);  // one for each hero
}

TEST_F(Skills, TriggersComeByTheirEvents) {
  const struct {
    int trigger;
    int atOnce;  // what it casts right after a hit
    std::vector<int> expected;
  } cases[] = {
      {skill::Interrupting, skill::Interrupting, {skill::A, skill::Interrupting, skill::B}},
      {skill::Queued, skill::A, {skill::A, skill::Queued, skill::B}},
      {skill::Clockwork, skill::A, {skill::A, skill::B, skill::A, skill::Clockwork}},
  };
  LBulletConfig bullet;
  bullet.AttackType = 1;
  for (const auto& c : cases) {
    LHeroBattle& hero = Put(1, Card({skill::A, skill::B}, {0, c.trigger}));
    Put(6, Card({}));
    hero.m_UseSkills = {c.trigger, 0, skill::Unlearned};  // a 0 ends the list
    cast.clear();
    Start();
    hero.Beaten(bullet);
    EXPECT_EQ(Casting(hero), c.atOnce);
    Advance(c.trigger == skill::Clockwork ? 8 : 4.5);
    cast.resize(std::min(cast.size(), c.expected.size()));
    EXPECT_EQ(cast, c.expected);
    Stop();
  }
}

TEST_F(Skills, OneThatComesByTimeFollowsTheSpeedAndItsCount) {
  Put(1, Card({skill::B}, {skill::Clockwork}));
  Put(6, Card({}));
  SetSpeed(2);
  Start();
  for (const int seconds : {7, 10}) {
    Advance(seconds);
    EXPECT_EQ(std::ranges::count(cast, skill::Clockwork), 3);
  }
}

TEST_F(Skills, LostHealthAddsUpToATriggerUntilItIsUsedUp) {
  LHeroBattle& hero = Put(1, Card({skill::A}, {skill::Wounded}));
  Put(6, Card({}));
  Start();
  for (const auto& [lost, comes] : {std::pair{200, false}, {100, true}, {200, false}, {100, true}, {300, false}}) {
    hero.AddHealth(-lost, false, 6);
    EXPECT_EQ(Casting(hero), comes ? skill::Wounded : skill::A) << hero.m_Health;
    Advance(2);
  }
}

TEST_F(Skills, EnemiesNeedNoTapButMinionsCastNoUltimate) {
  static LMonsterConfig minionRow;
  minionRow.Type = monster_type::Minion;
  minionRow.IsEnergy = 1;
  CardProperty card = Card();
  card.cfg = &minionRow;
  Put(1);
  LHeroBattle& enemy = Put(6, Card({skill::A}, {skill::Button}));
  LHeroBattle& minion = Put(7, card);
  Start();
  enemy.AddSP(4);
  EXPECT_EQ(Casting(enemy), skill::Button);
  minion.AddEnergy(1000);
  EXPECT_EQ(Casting(minion), skill::A);
}

TEST_F(Skills, TheGaugeArmsItsButton) {
  LHeroBattle& hero = Put(1, Card({skill::A}, {skill::Button}));
  Put(6, Card({}));
  Start();
  bool ready = false;
  const Listener listener = EVENT_USE_THE_SKILL_READY.Add([&](int pos, bool on) {
    if (pos == 1) ready = on;
  });
  hero.AddSP(4);
  EXPECT_TRUE(ready);
  Give(hero, Buff(Effect::Dizziness), 0.5);
  bool accepted = true;
  const auto tap = [&] { EVENT_USE_THE_SKILL_START(1, [&](bool yes) { accepted = yes; }); };
  tap();
  EXPECT_FALSE(accepted);
  Advance(0.6);
  tap();
  EXPECT_TRUE(accepted);
  EXPECT_EQ(hero.m_SP, 0);
  EXPECT_EQ(Casting(hero), skill::Button);
  tap();
  EXPECT_FALSE(accepted);
}

TEST_F(Skills, TriggersOfUnknownKindsAreRefused) {
  LHeroBattle& hero = Put(1);
  Put(6);
  Start();
  EXPECT_FALSE(hero.UseSkill(skill::OddType));
  EXPECT_FALSE(hero.UseSkill(skill::OddMode));
  EXPECT_EQ(Casting(hero), skill::A);
}

TEST_F(Skills, AnAttackersGlowComesBackAfterAPause) {
  LHeroBattle& hero = Put(1, Card({skill::Quick}));
  Put(6);
  Start();
  ASSERT_TRUE(Is(hero, Enum_HeroState::Attack));
  bool glows = true;
  const Listener out = EVENT_BUFF_BANSKILL_START.Add([&](int) { glows = false; });
  const Listener on = EVENT_BUFF_BANSKILL_END.Add([&](int) { glows = true; });
  arena->SetGlobleBattlePause(true);
  hero.AddEnergy(1000);
  ASSERT_FALSE(glows);
  arena->SetGlobleBattlePause(false);
  EXPECT_TRUE(glows);
}

TEST_F(Skills, WhoIsStunnedAgainKeepsWhatWaits) {
  Put(1, Card({}));
  LHeroBattle &struck = Put(6, Card({skill::A}, {0, skill::Queued})), &full = Put(7);
  Start();
  LBuffConfig stun = Buff(Effect::Dizziness);
  stun.OverlayType = 0;  // as in the tables, a new one takes the place of the old
  for (LHeroBattle* enemy : {&struck, &full}) Give(*enemy, stun, 1);
  full.AddEnergy(1000);
  struck.UseSkill(skill::Queued);
  for (LHeroBattle* enemy : {&struck, &full}) Give(*enemy, stun, 2);
  EXPECT_EQ(full.m_Energy, 1000);
  EXPECT_EQ(Casting(struck), skill::A);
  LBuffConfig cure = Buff(Effect::Invincible);
  cure.OverlayType = 0;
  cure.RemoveBuffClass = {stun.Class};
  for (LHeroBattle* enemy : {&struck, &full}) Give(*enemy, cure);
  EXPECT_EQ(Casting(full), skill::Ultimate);
  EXPECT_EQ(Casting(struck), skill::Queued);
}

TEST_F(Skills, WhoIsFilledDuringAnUltimateIsOfferedHisAtItsEnd) {
  Put(6);
  LHeroBattle &first = Put(1), &second = Put(2);
  Start();
  first.AddEnergy(1000);
  ASSERT_TRUE(Tap(1));
  Advance(1.5);
  bool ready = false;
  const Listener listener = EVENT_UNIQUESKILL_READY.Add([&](int pos, bool on) { ready = pos == 2 ? on : ready; });
  second.AddEnergy(1000);
  EXPECT_FALSE(ready);
  Advance(0.6);
  EXPECT_TRUE(ready);
}

TEST_F(Skills, WhoIsHealedFromHisLastPointIsOfferedHis) {
  LHeroBattle& hero = Put(1);
  Put(6);
  Start();
  Give(hero, Buff(Effect::NotDie));
  hero.AddHealth(-2000, false, 0);
  ASSERT_EQ(hero.m_Health, 1);
  bool ready = false;
  const Listener listener = EVENT_UNIQUESKILL_READY.Add([&](int pos, bool on) { ready = pos == 1 ? on : ready; });
  hero.AddEnergy(1000);
  EXPECT_FALSE(ready);
  hero.AddHealth(100, false, 0);
  EXPECT_TRUE(ready);
}

TEST_F(Skills, UltimatesAreOfferedWhenTheHeroMay) {
  LHeroBattle& hero = Put(1);
  LHeroBattle& enemy = Put(6);
  Start();
  std::vector<bool> ready;
  const Listener listener = EVENT_UNIQUESKILL_READY.Add([&](int pos, bool on) {
    if (pos == 1 && (ready.empty() ? on : on != ready.back())) ready.push_back(on);
  });
  Give(hero, Buff(Effect::Dizziness), 1);
  hero.AddEnergy(1000);
  EXPECT_TRUE(ready.empty());
  Advance(1.1);
  EXPECT_EQ(ready, std::vector{true});
  enemy.AddEnergy(1000);  // enemies need no tap
  EXPECT_EQ(Casting(enemy), skill::Ultimate);
  EXPECT_FALSE(Tap(1));  // in the other side's black screen
  Advance(1.1);
  EXPECT_EQ(ready, (std::vector{true, false, true}));
  int asked = 0;
  const Listener freed = EVENT_BATTLE_AUTOMATIC_FREED.Add([&](int pos) { asked += pos; });
  Advance(1);
  arena->SetAutoFight(true);
  EXPECT_EQ(asked, 1);
}

}  // namespace
