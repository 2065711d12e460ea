#include "Battle/BattleState.h"
#include "Excels/LevelTables.h"
#include "Heroes/Arena.h"
#include "Kit/Buffs.h"
#include "Kit/Notes.h"

namespace {

using kit::Notes;
using testing::ElementsAre;
using Effect = Enum_Buff_Effect_Type;

class Deaths : public ArenaTest {
 protected:
  static void Kill(LHeroBattle& hero) { hero.AddHealth(-5000, false, 0); }
  // Heroes that became dead bodies, in order.
  std::vector<int> fallen;
  Listener deaths = EVENT_HERO_DEAD.Add([this](int pos) { fallen.push_back(pos); });
};

TEST_F(Deaths, TakeTheirTimeAndMayComeAgain) {
  LHeroBattle& hero = Put(1);
  Put(6);
  Start();
  for (int life = 1; life <= 2; ++life) {
    hero.AddEnergy(500);
    Kill(hero);
    EXPECT_TRUE(Is(hero, Enum_HeroState::Die));
    EXPECT_EQ(hero.m_Energy, 0);
    Advance(1.4);
    EXPECT_EQ(fallen.size(), life - 1u);
    Advance(0.2);
    EXPECT_EQ(fallen.size(), static_cast<size_t>(life));
    EVENT_HERO_REVIVE(1, 0.3);
    EXPECT_EQ(hero.m_Health, 300);
    EXPECT_TRUE(Is(hero, Enum_HeroState::Spell));
  }
}

TEST_F(Deaths, FollowTheSpeedButTheirEffectDoesNot) {
  LHeroBattle& hero = Put(1);
  Put(6);
  SetSpeed(2);
  Start();
  Notes notes;
  notes.Hear(EVENT_EFFECTS_CREATE, "effect");
  notes.Hear(EVENT_HERO_DEAD, "dead");
  Kill(hero);
  Advance(1);
  EXPECT_THAT(notes.Take(), ElementsAre("effect@0.3", "dead@0.75"));
}

TEST_F(Deaths, ABanTakesTheLastSkillAway) {
  LHeroBattle& hero = Put(1, Card({skill::A}, {skill::LastStand}));
  Put(6);
  Start();
  hero.m_SkillBanOnHealthZero = true;
  Kill(hero);
  EXPECT_TRUE(hero.m_Die);
}

TEST_F(Deaths, TheLastSkillEndsTheHeroButNotItsNextLife) {
  LHeroBattle& hero = Put(1, Card({skill::A}, {skill::LastStand}));
  LHeroBattle& enemy = Put(6);
  const int aura = kit::BuffOf(Effect::PropertyCorrect);
  arena->SaveAuraBuff(1, {6, aura, 1e6, 1, nullptr});
  Start();
  Kill(hero);
  EXPECT_FALSE(hero.m_Die);
  EXPECT_EQ(Casting(hero), skill::LastStand);
  EXPECT_EQ(hero.RecvAttack(100, enemy, false, 1), 0);
  Advance(1.6);
  EXPECT_TRUE(hero.m_Die);
  Advance(1.6);
  EVENT_HERO_REVIVE(1, 1);
  EXPECT_EQ(hero.GetAllBuffIDList(), std::vector{aura});
  Advance(5);
  EXPECT_FALSE(hero.m_Die);
  EXPECT_EQ(Casting(hero), skill::A);
  Kill(hero);  // the second time it has nothing left
  EXPECT_TRUE(hero.m_Die);
}

TEST_F(Deaths, ACocoonIsNoHelpToWhoIsEmptiedInIt) {
  for (const bool isEmptied : {false, true}) {
    LHeroBattle& hero = Put(1, Card({skill::A}, {skill::Cocoon}));
    Put(6);
    Start();
    Kill(hero);
    hero.AddHealth(400, false, 0);
    if (isEmptied) Kill(hero);
    EXPECT_FALSE(hero.m_Die);
    Advance(1.6);
    EXPECT_EQ(hero.m_Die, isEmptied);
  }
}

TEST_F(Deaths, ACocoonProtectsUntilItOpensAlsoWhenItsSkillIsOver) {
  LBuffConfig cocoon = Buff(Effect::Revive);
  cocoon.AddEvenTargetDead = 1;
  cocoon.EffectParam3.emplace();
  cocoon.EffectParam3->CureProportion = 30;
  cocoon.EffectParam3->DelayTime = 2500;
  LHeroBattle& hero = Put(1, Card({skill::A}, {skill::Cocoon}));
  Put(6);
  Start();
  Kill(hero);
  Give(hero, cocoon, 60);  // as when others' attacks hold it
  Advance(2);              // the skill took 1.5 s
  Kill(hero);
  Advance(0.7);
  EXPECT_EQ(hero.m_Health, 300);
  Advance(0.3);
  EXPECT_EQ(Casting(hero), skill::A);
  Kill(hero);
  EXPECT_TRUE(hero.m_Die);
}

TEST_F(Deaths, HitsOnTheDyingLeaveNoSkillsForTheNextLife) {
  LHeroBattle& hero = Put(1, Card({skill::A}, {skill::Interrupting}));
  Put(2, Card({}));  // the fight goes on
  Put(6);
  Start();
  Kill(hero);
  for (int hit = 0; hit < 3; ++hit) hero.UseSkill(skill::Interrupting);
  Advance(2);
  EVENT_HERO_REVIVE(1, 1);
  EXPECT_EQ(Casting(hero), skill::A);
}

TEST_F(Deaths, AHealInTimeSavesARevivedHero) {
  LHeroBattle& hero = Put(1);
  Put(6);
  Start();
  Kill(hero);
  Advance(2);
  EVENT_HERO_REVIVE(1, 1);
  for (const bool isHealed : {true, false}) {
    hero.SetDieTime((host::Now(host::Clock::Real) + 0.5) * 1000);
    Kill(hero);
    Advance(0.3);
    EXPECT_FALSE(hero.m_Die);
    if (isHealed) hero.AddHealth(400, false, 0);
    Advance(0.3);
    EXPECT_EQ(hero.m_Die, !isHealed);
  }
}

TEST_F(Deaths, BossesTakeTheirMinionsAlong) {
  const auto monster = [](int type) {
    static LMonsterConfig rows[5];
    rows[type].Type = type;
    CardProperty card = Card();
    card.cfg = &rows[type];
    return card;
  };
  Put(1);
  for (const int pos : {6, 7, 8, 9}) Put(pos, monster(pos == 7 ? 3 : pos == 9 ? 1 : 4));
  Start();
  Kill(*arena->GetHeroByPosID(6));
  Advance(0.5);
  Kill(*arena->GetHeroByPosID(7));
  Advance(3);
  EXPECT_EQ(fallen, (std::vector{6, 7, 8}));
}

TEST_F(Deaths, BetweenWavesTheyFallWithTheNext) {
  LHeroBattle& hero = Put(1);
  Put(2);
  Put(6);
  Start();
  Advance(1);
  Stop();
  Kill(hero);
  EXPECT_TRUE(hero.m_Die);
  Advance(3);
  EXPECT_TRUE(fallen.empty());
  Start();
  Advance(2);
  EXPECT_EQ(fallen, std::vector{1});
}

TEST_F(Deaths, EnemiesOfAFormerWaveStayDead) {
  Put(1);
  LHeroBattle& former = Put(6);
  Start();
  Kill(former);
  Advance(2);
  EXPECT_TRUE(former.IsDeadBody());
  Stop();
  Put(7);
  Start();
  EXPECT_FALSE(former.IsDeadBody());
  EVENT_HERO_REVIVE(6, 1);
  EXPECT_TRUE(former.m_Die);
  EXPECT_TRUE(Is(former, Enum_HeroState::DeadBody));
}

// An ultimate's bullets land during a pause as well.
TEST_F(Deaths, APauseHoldsWhatFollowsButLosesNothing) {
  LHeroBattle& hero = Put(1);
  LHeroBattle& last = Put(2, Card({skill::A}, {skill::LastStand}));
  LHeroBattle& waiting = Put(3, Card({skill::Quick, skill::A}));
  Put(6);
  attackFreeze = true;
  Start();
  attackFreeze = false;
  arena->SetGlobleBattlePause(true);
  Kill(hero);
  Kill(last);
  Advance(5);
  EXPECT_TRUE(Is(hero, Enum_HeroState::Spell));
  EXPECT_EQ(Casting(last), skill::LastStand);
  arena->SetGlobleBattlePause(false);
  EXPECT_TRUE(Is(hero, Enum_HeroState::Die));
  EXPECT_TRUE(Is(last, Enum_HeroState::Spell));
  EXPECT_TRUE(attackFreeze);  // the attack that waited runs
  Advance(2);
  EXPECT_TRUE(last.m_Die);
  EXPECT_FALSE(Is(waiting, Enum_HeroState::Attack));
}

TEST_F(Deaths, AClosedHeroLeavesNothing) {
  const size_t timers = host::TimerCount();
  for (int pos = 1; pos <= BattlePlaces; ++pos) Put(pos, Card({skill::Quick, skill::A}, {skill::Clockwork}));
  Start();
  for (int pos = 1; pos <= BattlePlaces; ++pos) {
    LHeroBattle& hero = *arena->GetHeroByPosID(pos);
    Give(hero, Buff(Effect::FixedCure, 10));
    hero.AddHealth(pos % 3 ? -100 : -5000, false, 1);
    hero.AddEnergy(1000);
  }
  Advance(0.3);
  EVENT_BATTLE_FINISH();
  EXPECT_EQ(host::TimerCount(), timers);
  EXPECT_EQ(EVENT_BATTLE_START.Count() + EVENT_SKILL_FREEZE_START.Count() + EVENT_BATTLE_PAUSE.Count() +
                EVENT_HERO_REVIVE.Count() + EVENT_BATTLE_CREATEHERO_COMPLETE.Count(),
            0u);
}

}  // namespace
