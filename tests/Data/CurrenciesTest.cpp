#include "Common/Ids.h"
#include "Common/UISessionID.h"
#include "Data/CurrencyItems.h"
#include "Data/DataKit.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Tower.h"
#include "Excels/HeroTables.h"

using testing::ElementsAre;

namespace {

TEST_F(DataTest, ACurrencyTellsHowLongItTakesToFill) {
  EnterGame();
  const LDefaultConfig& constants = Data.m_DefCfg;
  Data.SetAxis(constants.MaxBattleActionPoint - 1);
  Data.SetAxisTime(45);
  EXPECT_EQ(Data.GetAxisTime(), 45);
  Data.SetActionPower(constants.MaxActionPoint - 10);
  Data.SetActionPowerTime(100);
  EXPECT_EQ(Data.GetActionPowerTime(), 100 + 9 * 60 * constants.action_point_refresh);
  Data.SetAreaPower(constants.MaxVitality);
  Data.SetAreaPowerTime(30);
  EXPECT_EQ(Data.GetAreaPowerTime(), 0);
  EXPECT_THAT(m_Changes, ElementsAre(Wealth::Axis, Wealth::XinDongli, Wealth::Vigor));
}

TEST_F(DataTest, TheNextPointIsAskedForWhenItsTimeHasCome) {
  EnterGame();
  Data.SetVit(1);
  Data.SetVitTime(2);
  Advance(2.4);  // ticks at 0.5, 1.5
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 0);
  Advance(0.2);
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 1);
  Advance(5);
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 1);  // and only once
  Data.SetVitTime(1);
  m_Shown.insert(std::string(UISessionID::BattleUI));
  Advance(5);
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 1);  // never during a battle
  m_Shown.clear();
  Advance(1);
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 2);  // but after it
}

// A paused fight and a sleeping machine have no ticks, and a fast fight has too many.
TEST_F(DataTest, CountdownsFollowTheDate) {
  EnterGame();
  Data.SetAxis(1);
  Data.SetAxisTime(1000);
  const int64_t before = Data.GetAxisTime();
  const auto gone = [&] { return before - Data.GetAxisTime(); };
  Advance(1);
  host::SetTimeScale(2);
  Advance(100);
  EXPECT_NEAR(gone(), 101, 1);
  host::SetTimeScale(0);
  Advance(100);
  host::SetTimeScale(1);
  Advance(1);
  EXPECT_NEAR(gone(), 202, 1);
  host::MoveDate(700);
  Data.SetAxisTime(1000 - 902);  // an answer that comes before the next tick
  Advance(1);
  EXPECT_NEAR(gone(), 903, 1);
  host::MoveDate(10 * 3600.0);
  Advance(2);
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 1);
  Data.SetAxisTime(1000);
  host::MoveDate(-10 * 3600.0);  // the clock is put back
  Advance(2);
  EXPECT_EQ(Waiting<tutorial::PushSinglePropertyRequest>(), 2);
}

TEST_F(DataTest, ScreensRegisterTicksAndTakeThemBack) {
  EnterGame();
  int first = 0, second = 0;
  const int a = Data.AddLoopTimerfunction([&] { ++first; });
  const int b = Data.AddLoopTimerfunction([&] {
    ++second;
    Data.RemoveLoopTimerfunction(a);
  });
  EXPECT_NE(a, b);
  Data.RemoveLoopTimerfunction({});
  Advance(3);
  EXPECT_EQ(first, 1);
  EXPECT_EQ(second, 3);
  EXPECT_NE(Data.AddLoopTimerfunction([] {}), b);
}

TEST_F(DataTest, SomeItemsAreCurrencies) {
  EnterGame();
  Data.SetGold(5);
  EXPECT_TRUE(ItemIsCurrencies(200001));
  EXPECT_EQ(GetCurrenciesNumber(200001), 5);
  EXPECT_FALSE(ItemIsCurrencies(201008));  // axis, which has an amount all the same
  EXPECT_EQ(GetCurrenciesNumber(201008), 0);
  EXPECT_EQ(GetCurrenciesNumber(300004), std::nullopt);
}

TEST_F(DataTest, OneFunctionCountsWhateverThePlayerHas) {
  EnterGame();
  Data.SetPkCoin(500);
  Data.SetActionPower(7);
  EXPECT_EQ(AmountOf(item::ChallengeCoins), 500);
  EXPECT_EQ(AmountOf(item::ActionPower), 7);
  EXPECT_EQ(AmountOf(511021), Data.GetItemCount(511021));
  constexpr int Gem = 600001;
  for (int i = 0; i < 2; ++i) Data.AddGemstoneItem({.gemstoneId = Gem});
  EXPECT_EQ(AmountOf(Gem), 2);
}

TEST_F(DataTest, ASweepOfTheTowerEndsBelowTheHighestFloor) {
  const LDefaultConfig& constants = Data.m_DefCfg;
  const auto sweep = formula::BabelHomeCen(38);
  EXPECT_EQ(sweep.floors, 35);
  EXPECT_EQ(sweep.shownFloor, 36);
  EXPECT_EQ(sweep.minutes, sweep.floors * constants.DarkSpace_AutoParam_Base);
  EXPECT_EQ(formula::BabelHomeCen(38, 61.0 * constants.DarkSpace_AutoParam_Speed).speedUpItems, 2);
}

}  // namespace
