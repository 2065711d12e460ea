#include "Battle/BattleState.h"
#include "Heroes/Arena.h"
#include "Kit/Notes.h"

namespace {

using kit::Notes;
using testing::ElementsAre;
using Effect = Enum_Buff_Effect_Type;

class Attacks : public ArenaTest {
 protected:
  // Who attacked, in order.
  std::vector<int> order;
  Listener starts = EVENT_SKILL_ATTACK_START.Add([this](int pos, bool) { order.push_back(pos); });
};

TEST_F(Attacks, RunOneAtATimeUltimatesFirst) {
  for (const int pos : {1, 2, 3, 6}) Put(pos, Card({skill::Quick, skill::A}));
  Start();
  EXPECT_EQ(order, std::vector{1});
  arena->GetHeroByPosID(3)->AddEnergy(1000);
  EXPECT_TRUE(Tap(3));  // black screen for 1 s: the others wait
  Advance(0.9);
  EXPECT_EQ(order, std::vector{1});
  Advance(0.2);
  EXPECT_EQ(order, (std::vector{1, 3}));
  EXPECT_EQ(host::TimeScale(), 0);
  Advance(1);
  EXPECT_EQ(host::TimeScale(), 1);
  EXPECT_EQ(order, (std::vector{1, 3, 2}));
  Advance(0.2);
  EXPECT_EQ(order, (std::vector{1, 3, 2, 6}));
}

TEST_F(Attacks, EarnEnergyAfterTheirFreeze) {
  LHeroBattle& hero = Put(1, Card({skill::Quick, skill::A}));
  Put(6);
  Start();
  Advance(0.65);
  EXPECT_EQ(hero.m_Energy, 0);
  Advance(0.1);
  EXPECT_EQ(hero.m_Energy, 100);
  EXPECT_EQ(hero.m_SP, 1);
}

TEST_F(Attacks, CutShortWhileWaitingTheyRunOnce) {
  LHeroBattle& hero = Put(2, Card({skill::Quick}));
  Put(1, Card({skill::Quick, skill::A}));
  Put(6);
  EVENT_SKILL_FREEZE_START(6, false, 1, false);
  attackFreeze = true;
  Start();
  // Broken off, the hero queues its next attack at once.
  hero.m_SkillManager->AbortCurrentSkill();
  Give(hero, Buff(Effect::Dizziness), 0.1);
  Advance(0.2);
  EXPECT_TRUE(order.empty());
  attackFreeze = false;
  LFSMHeroStateAttack::StartNextAttack();
  Advance(0.45);
  EXPECT_EQ(order, (std::vector{1, 2}));
}

TEST_F(Attacks, StopForAPauseAndForUltimatesOfOthers) {
  LHeroBattle& hero = Put(1, Card({skill::Quick, skill::A}));
  LHeroBattle& other = Put(2);
  Put(6);
  Start();
  Advance(0.1);
  arena->SetGlobleBattlePause(true);
  Advance(5);
  EXPECT_TRUE(attackFreeze);
  arena->SetGlobleBattlePause(false);
  Advance(0.05);
  EXPECT_TRUE(attackFreeze);
  Advance(0.1);
  EXPECT_FALSE(attackFreeze);
  other.AddEnergy(1000);
  ASSERT_TRUE(Tap(2));
  Advance(1.9);  // black screen and the ultimate's own freeze
  EXPECT_TRUE(Is(hero, Enum_HeroState::Attack));
  Advance(0.5);
  EXPECT_FALSE(Is(hero, Enum_HeroState::Attack));
}

TEST_F(Attacks, AControlEndsThem) {
  LHeroBattle& hero = Put(1, Card({skill::Quick, skill::A}));
  Put(6);
  Start();
  EXPECT_TRUE(attackFreeze);
  Give(hero, Buff(Effect::Stone), 1);
  EXPECT_FALSE(attackFreeze);
  EXPECT_EQ(Casting(hero), skill::A);
  Advance(0.6);
  EXPECT_EQ(hero.m_Energy, 100);  // what it earned still comes
}

TEST_F(Attacks, BreakOthersByStrength) {
  const struct {
    int skill;
    bool isBroken, isPushed;
  } cases[] = {{skill::Strong, true, false}, {skill::Pusher, false, true}, {skill::B, false, false}};
  for (const auto& c : cases) {
    LHeroBattle& hero = Put(1, Card({skill::A, skill::B}));
    LHeroBattle& enemy = Put(6, Card({c.skill}));
    double pushed = 0;
    const Listener listener = EVENT_SKILL_ADDSPELLTIME.Add([&](int, double points) { pushed = points; });
    Start();
    hero.RecvTryBreak(enemy);
    EXPECT_EQ(Casting(hero), c.isBroken ? skill::B : skill::A);
    EXPECT_EQ(pushed, c.isPushed ? 1000 : 0);
    Give(hero, Buff(Effect::Invincible));
    hero.RecvTryBreak(enemy);
    EXPECT_EQ(Casting(hero), c.isBroken ? skill::B : skill::A);
    Stop();
  }
}

// Hero 1 shoots once and has a volley for its ultimate; the enemy only charges.
class Shots : public ArenaTest {
 protected:
  Shots() {
    hero.m_CardCfg.KillSkillID = skill::Volley;
    notes.Hear(EVENT_HERO_PLAYANIMATION,
               [](const auto&, const std::string& name) { return name == "Shoot" ? name : ""; });
    notes.Hear(EVENT_EFFECTS_CREATE, [](const EffectInfo& info) { return info.resID == 11 ? "effect" : ""; });
    notes.Hear(EVENT_HERO_HEALTH,
               [](const HeroHealthInfo& info) { return Notes::Words(info.points, "on", info.posID); });
  }
  void CastTheVolley() {
    hero.m_CardCfg.SkillPool = {skill::A};
    Start();
    hero.AddEnergy(1000);
    ASSERT_TRUE(Tap(1));
  }

  LHeroBattle& hero = Put(1, Card({skill::Shot, skill::A}));
  LHeroBattle& enemy = Put(6, Card({skill::A, skill::B}));
  Notes notes;
};

TEST_F(Shots, FollowTheBattlesSpeedAndBreakWhatTheyHit) {
  SetSpeed(2);
  Start();
  Advance(0.5);
  EXPECT_THAT(notes.Take(), ElementsAre("Shoot@0.05", "effect@0.1", "-100 on 6@0.2"));
  EXPECT_EQ(Casting(enemy), skill::B);
}

TEST_F(Shots, OfAnUltimateComeWhileTheBattleStands) {
  notes.Hear(EVENT_SLIDERICON_CREATE, [](int, int mark, bool on) { return Notes::Words(mark, on ? "on" : "off"); });
  notes.Hear(EVENT_EFFECTS_CREATE,
             [](const EffectInfo& info) { return info.resID == g_KillSkillBgResID ? "dark" : ""; });
  notes.Hear(EVENT_EFFECTS_DESTROY, [](int, int id) { return id == g_KillSkillBgResID ? "light" : ""; });
  notes.Hear(EVENT_BATTLEUI_SHOW, [](bool show) { return show ? "controls" : "no controls"; });
  SetSpeed(2);
  CastTheVolley();
  Advance(2.5);
  EXPECT_THAT(notes.Take(), ElementsAre("60102004 on@0", "dark@0", "no controls@0", "light@1", "controls@1",
                                        "Shoot@1.05", "effect@1.2", "-100 on 6@1.4", "60102004 off@2.25"));
  EXPECT_EQ(host::TimeScale(), 2);
}

TEST_F(Shots, OfAnUltimateWaitInAPause) {
  CastTheVolley();
  Advance(1.1);
  arena->SetGlobleBattlePause(true);
  Advance(2);
  arena->SetGlobleBattlePause(false);
  Advance(0.5);
  EXPECT_THAT(notes.Take(), ElementsAre("Shoot@1.05", "effect@3.2", "-100 on 6@3.4"));
}

TEST_F(Shots, EndWithTheirSkill) {
  Start();
  Advance(0.1);
  hero.m_SkillManager->AbortCurrentSkill();
  Advance(1);
  EXPECT_THAT(notes.Take(), ElementsAre("Shoot@0.05"));
}

// Points of the stage, speed bonus, points so far, and where on the bar the stage begins.
TEST_F(Attacks, TellTheActionBarEveryStage) {
  Notes notes;
  notes.Hear(EVENT_REFRESH_SPELL_DATA, [](int, const SpellData& bar) {
    return Notes::Words(*bar.StageAP, *bar.BuffAccelerate, *bar.CardActForce, *bar.BaseValueToTal);
  });
  arena->m_First = {1};
  Put(1);
  Put(6, Card({}));
  SetSpeed(2);  // the second before the first charge is a real one
  Start();
  Advance(2);
  EXPECT_THAT(notes.Take(), ElementsAre("2000 0 1000 0@1", "1 -1 0 0.76@1.5", "500 0 0 0.76@1.5", "2000 0 0 0@1.75"));
}

}  // namespace
