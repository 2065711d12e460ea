#include <gtest/gtest.h>

#include <filesystem>

#include "Host/Host.h"

namespace {

using host::Clock;

class ClockTest : public testing::Test {
 protected:
  ClockTest() { host::Start({.window = false, .home = testing::TempDir() + "pemmix-clock"}); }
  ~ClockTest() override { host::Stop(); }

  std::string m_Seen;
  std::function<void()> Note(char sign) {
    return [this, sign] { m_Seen += sign; };
  }
};

TEST_F(ClockTest, GameTimeFollowsItsScaleAndRealTimeDoesNot) {
  host::SetTimeScale(1.5);
  host::Advance(2);
  EXPECT_DOUBLE_EQ(host::Now(Clock::Game), 3);
  EXPECT_DOUBLE_EQ(host::Now(Clock::Real), 2);
  EXPECT_EQ(host::RealMilliseconds(), 2000);
  EXPECT_EQ(host::FrameCount(), 120);
  host::SetTimeScale(0);
  const double date = host::Date();
  host::Advance(1);
  host::MoveDate(3600);
  EXPECT_DOUBLE_EQ(host::Now(Clock::Game), 3);
  EXPECT_NEAR(host::Date() - date, 3601, 1e-3);
}

TEST_F(ClockTest, TicksKeepToTheirDueTimesAtEveryScale) {
  for (const double scale : {1.0, 1.5, 2.0}) {
    host::SetTimeScale(scale);
    int runs = 0, chained = 0;
    host::Timer fast, chain;
    fast.Endless(Clock::Game, 0.01, 0.01, [&] { ++runs; });
    const std::function<void()> again = [&] {
      ++chained;
      chain.Once(Clock::Game, 0.01, again);
    };
    chain.Once(Clock::Game, 0.01, again);
    int late = 0;
    host::Timer arms, armed;  // inside a frame, so that its first run waits for the next one
    arms.Once(Clock::Game, 0.001, [&] { armed.Endless(Clock::Game, 0, 0.01, [&] { ++late; }); });
    host::Advance(1);
    EXPECT_EQ(runs, 100 * scale);
    EXPECT_EQ(chained, 100 * scale);
    EXPECT_EQ(late, 100 * scale);
  }
}

TEST_F(ClockTest, TimersDueTogetherFireInTheOrderOfArming) {
  host::Timer damage, effect, buff, early;
  damage.Once(Clock::Game, 0.3, Note('d'));
  effect.Once(Clock::Real, 0.3, Note('e'));
  host::Advance(0.1);
  buff.Once(Clock::Game, 0.2, Note('b'));
  early.Once(Clock::Game, 0.199, Note('0'));
  host::Advance(0.2);
  EXPECT_EQ(m_Seen, "0deb");
}

TEST_F(ClockTest, NoDelayMeansALaterPass) {
  host::Timer timer, inner;
  timer.Once(Clock::Game, 0, [&] {
    m_Seen += 'a';
    inner.Once(Clock::Real, -1, Note('b'));
  });
  EXPECT_EQ(m_Seen, "");
  host::NextFrame();
  EXPECT_EQ(m_Seen, "a");
  host::NextFrame();
  EXPECT_EQ(m_Seen, "ab");
}

TEST_F(ClockTest, NothingOfTheGameFiresWhileItStands) {
  host::Timer zero, game, real, stop;
  stop.Once(Clock::Game, 0.1, [] { host::SetTimeScale(0); });
  game.Once(Clock::Game, 0.1, Note('g'));  // due in the same moment, but behind the stop
  host::Advance(0.5);
  zero.Once(Clock::Game, 0, Note('z'));
  real.Once(Clock::Real, 0.1, Note('r'));
  host::Advance(0.5);
  EXPECT_EQ(m_Seen, "r");
  host::SetTimeScale(1);
  host::NextFrame();
  EXPECT_EQ(m_Seen, "rgz");
}

TEST_F(ClockTest, CountsOfNoneMeanNoRun) {
  host::Timer none, three, endless;
  none.Repeat(Clock::Game, 0.1, 0.1, 0, Note('n'));
  three.Repeat(Clock::Game, 0.5, 1, 3, Note('3'));
  endless.Endless(Clock::Game, 0.75, 1, Note('e'));
  EXPECT_FALSE(none.Active());
  EXPECT_DOUBLE_EQ(three.Total(), 0.5);
  host::Advance(4.8);
  EXPECT_EQ(m_Seen, "3e3e3eee");
  EXPECT_FALSE(three.Active());
  EXPECT_NEAR(endless.Left(), 0.95, 1e-6);
}

TEST_F(ClockTest, AHandleIsArmedAgainInsideItsOwnCallback) {
  host::Timer timer;
  timer.Once(Clock::Game, 0.1, [&] {
    EXPECT_FALSE(timer.Active());
    timer.Once(Clock::Game, 0.1, Note('b'));
  });
  host::Advance(0.1);
  EXPECT_TRUE(timer.Active());
  timer.Pause();
  host::Advance(1);
  EXPECT_EQ(m_Seen, "");
  EXPECT_NEAR(timer.Left(), 0.1, 1e-6);
  timer.Once(Clock::Real, 0.2, Note('c'));  // takes the place of the paused run, and is not paused
  host::Advance(0.2);
  EXPECT_EQ(m_Seen, "c");
}

TEST_F(ClockTest, PauseHoldsTheRealClockToo) {
  host::Timer timer;
  timer.Once(Clock::Real, 1, Note('a'));
  host::Advance(0.5);
  timer.Pause();
  host::Advance(5);
  timer.SetLeft(timer.Left() + 0.25);
  EXPECT_NEAR(timer.Left(), 0.75, 1e-6);
  timer.Resume();
  host::Advance(0.7);
  EXPECT_EQ(m_Seen, "");
  timer.SetLeft(-3);
  EXPECT_EQ(m_Seen, "");
  host::NextFrame();
  EXPECT_EQ(m_Seen, "a");
  EXPECT_DOUBLE_EQ(timer.Left(), 0);
}

TEST_F(ClockTest, FiringRunsTheActionNowAndEndsTheTimer) {
  host::Timer timer;
  timer.Endless(Clock::Game, 1, 1, Note('a'));
  timer.Fire();
  EXPECT_EQ(m_Seen, "a");
  timer.Fire();
  host::Advance(3);
  EXPECT_EQ(m_Seen, "a");
}

TEST_F(ClockTest, ACallbackMayCancelOthersAndItsOwnHandle) {
  host::Timer first, second;
  auto owned = std::make_unique<host::Timer>();
  first.Endless(Clock::Game, 0.1, 0.1, [&] {
    m_Seen += '1';
    second.Cancel();
    owned.reset();
    first.Cancel();
  });
  second.Once(Clock::Game, 0.1, Note('2'));
  owned->Once(Clock::Game, 0.1, Note('o'));
  host::Advance(1);
  EXPECT_EQ(m_Seen, "1");
}

TEST_F(ClockTest, DestroyAllSparesTheDelayedCall) {
  host::Timer game, real, fresh;
  game.Endless(Clock::Game, 0.1, 0.1, [&] {
    m_Seen += 'g';
    host::DestroyAllTimers();
    fresh.Once(Clock::Game, 0.1, Note('f'));
  });
  real.Once(Clock::Real, 0.1, Note('r'));
  host::After(0.15, Note('a'));
  host::Advance(1);
  EXPECT_EQ(m_Seen, "gaf");
  EXPECT_EQ(host::TimerCount(), 0u);
}

// The action of a timer may be all that keeps other timers alive.
TEST_F(ClockTest, TimersEndTogetherWithTheirOwners) {
  std::vector<std::shared_ptr<host::Timer>> owners;
  for (int i = 0; i < 50; ++i) {
    auto inner = std::make_shared<host::Timer>();
    inner->Once(Clock::Game, 1);
    host::After(1, [inner] {});
    auto outer = std::make_shared<host::Timer>();
    outer->Once(Clock::Game, 1, [inner] {});
    owners.push_back(std::move(outer));
  }
  host::DestroyAllTimers();
  EXPECT_EQ(host::TimerCount(), 50u);
}

TEST_F(ClockTest, AFailureEndsOnlyItsOwnCallback) {
  std::vector<std::string> logged;
  host::SetLogHook([&](const std::string& text, const std::string&, host::LogType type) {
    if (type == host::LogType::Exception) logged.push_back(text);
  });
  host::Timer bad, good;
  bad.Repeat(Clock::Game, 0.1, 0.1, 2, [] { throw host::GameError("no such hero"); });
  good.Once(Clock::Game, 0.1, Note('g'));
  host::Advance(1);
  host::SetLogHook({});
  EXPECT_EQ(m_Seen, "g");
  EXPECT_EQ(logged, (std::vector<std::string>{"no such hero", "no such hero"}));
  EXPECT_NE(host::ReadLogTail(4000).find("Exception no such hero"), std::string::npos);
}

}  // namespace
