#include "Heroes/Arena.h"

namespace {

using Effect = Enum_Buff_Effect_Type;

class Charges : public ArenaTest {
 protected:
  // The moment from now at which the hero's bar is full, if nothing else happens.
  double FullIn(LHeroBattle& hero, double most = 20) {
    const double start = host::Now(host::Clock::Game);
    while (Is(hero, Enum_HeroState::Spell) && host::Now(host::Clock::Game) - start < most) host::NextFrame();
    return host::Now(host::Clock::Game) - start;
  }
  static constexpr double Frame = 1.0 / 60 + 1e-6;
};

TEST_F(Charges, FollowTheSpeedThatHeldMeanwhile) {
  LHeroBattle& hero = Put(1);
  Put(6, Card({}));
  Start();
  Advance(1);
  Give(hero, Correction(Enum_AttributeType::ActionForceObtainSpeed, 100), 0.25);  // half a second's worth
  EXPECT_NEAR(FullIn(hero), 0.75, Frame);
}

TEST_F(Charges, TheFirstOfAWaveStartsWithItsShareAfterASecond) {
  arena->m_First = {1};
  LHeroBattle& hero = Put(1);
  Put(6, Card({}));
  Start();
  EXPECT_NEAR(FullIn(hero), 2, Frame);
}

TEST_F(Charges, HoldWhileOthersActOrPause) {
  LHeroBattle& hero = Put(1);
  Put(6, Card({}));
  Start();
  EVENT_SKILL_FREEZE_START(6, false, 0.5, false);
  Advance(0.5);
  EVENT_SKILL_FREEZE_COMPLETE(6, false, false);
  Advance(0.5);
  arena->SetGlobleBattlePause(true);
  Advance(3);
  arena->SetGlobleBattlePause(false);
  EXPECT_NEAR(FullIn(hero), 1.5, Frame);
}

// The bullets of an ultimate land during a pause and may change speeds.
TEST_F(Charges, APauseNeitherGivesNorTakesPoints) {
  const LBuffConfig change = Correction(Enum_AttributeType::ActionForceObtainSpeed, 0);
  LHeroBattle& hero = Put(1);
  Put(6, Card({}));
  Start();
  Advance(0.5);
  arena->SetGlobleBattlePause(true);
  Give(hero, change);
  arena->SetGlobleBattlePause(false);
  Advance(0.5);
  EVENT_SKILL_FREEZE_START(6, false, 1.8, false);
  arena->SetGlobleBattlePause(true);
  arena->SetGlobleBattlePause(false);
  Advance(1.8);
  EXPECT_TRUE(Is(hero, Enum_HeroState::Spell));
  EVENT_SKILL_FREEZE_COMPLETE(6, false, false);
  EXPECT_NEAR(FullIn(hero), 1, 2 * Frame);
}

TEST_F(Charges, APauseDoesNotChangeTheFight) {
  const auto pause = [this] {
    arena->SetGlobleBattlePause(true);
    arena->SetGlobleBattlePause(false);
  };
  LHeroBattle& hero = Put(1);
  Put(6, Card({}));
  EVENT_SKILL_FREEZE_START(6, false, 0.7, false);  // the charge begins held
  Start();
  pause();
  Advance(0.7);
  EVENT_SKILL_FREEZE_COMPLETE(6, false, false);
  Advance(1);
  pause();
  EVENT_SKILL_ADDSPELLTIME(1, 800);  // takes only what was booked: nothing
  EXPECT_NEAR(FullIn(hero), 1, Frame);
}

TEST_F(Charges, RunBackWhenKnockedBack) {
  const struct {
    double charged;
    std::vector<double> knocks;  // a tenth of a second apart
    double fullIn;
  } cases[] = {
      {1.0, {800}, 0.1 + 1.8},       // 800 points run back in 0.1 s
      {0.5, {800}, 0.0625 + 2.0},    // not more than there are
      {1.0, {400, 400}, 1.8 + 0.1},  // the second one comes when the first is over
  };
  for (const auto& c : cases) {
    LHeroBattle& hero = Put(1);
    Put(6, Card({}));
    Start();
    Advance(c.charged);
    Give(hero, Correction(Enum_AttributeType::ActionForceObtainSpeed, 0), 0.01);  // books the points so far
    for (const double points : c.knocks) EVENT_SKILL_ADDSPELLTIME(1, points);
    EXPECT_NEAR(FullIn(hero), c.fullIn, 2 * Frame);
    Stop();
  }
}

TEST_F(Charges, AFullBarThatIsHeldRunsBackToo) {
  LHeroBattle& hero = Put(1);
  Put(6, Card({}));
  host::Timer hold;  // armed first, it comes before the attack of that moment
  hold.Once(host::Clock::Game, 2, [] { EVENT_SKILL_FREEZE_START(6, false, 1, false); });
  Start();
  Advance(2.1);
  EVENT_SKILL_ADDSPELLTIME(1, 800);
  Advance(0.9);
  EVENT_SKILL_FREEZE_COMPLETE(6, false, false);
  EXPECT_NEAR(FullIn(hero), 0.8, 2 * Frame);
}

TEST_F(Charges, AControlHoldsTheBarAndItsEndBreaksTheSkillOff) {
  LHeroBattle& hero = Put(1, Card({skill::A, skill::B}));
  Put(6, Card({}));
  for (const Effect control : {Effect::Dizziness, Effect::Stone, Effect::Sleep, Effect::ChangeSheep,
                               Effect::PerfectBanish, Effect::BanMagic, Effect::PhysicalBanish}) {
    Start();
    Advance(0.5);
    Give(hero, Buff(control), 3);
    Give(hero, Buff(control), 4);  // overlapping ones are one control
    Advance(3.9);
    EXPECT_EQ(Casting(hero), skill::A) << static_cast<int>(control);
    Advance(0.2);
    EXPECT_EQ(Casting(hero), skill::B) << static_cast<int>(control);
    Stop();
  }
}

TEST_F(Charges, AControlFromBeforeTheBodyNeverCounts) {
  arena->m_Heros[1] = std::make_shared<LHeroBattle>(Card(), 1);
  LHeroBattle& hero = *arena->m_Heros[1];
  Give(hero, Buff(Effect::Dizziness), 1);
  EVENT_BATTLE_CREATEHERO_COMPLETE({1});
  Advance(2);
  EXPECT_FALSE(hero.IsDizziness());
  Give(hero, Buff(Effect::Dizziness), 1);
  EXPECT_TRUE(hero.IsDizziness());
}

}  // namespace
