/*
 * Tests the drawing of heroes, first against the server's rules and then through the game's
 * windows. DrawServer sends requests directly and checks prices, odds, doubles and times.
 * AlchemyEvening presses the buttons as a player would and compares what is shown with what is
 * owned. Both set up the player through a practice::Call before they draw.
 */
#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "Excels/HeroTables.h"
#include "Kit/Evening.h"
#include "Kit/ServerTest.h"
#include "Kit/Wire.h"
#include "LuckyDrawGetInfoProto.pb.h"
#include "LuckyDrawProto.pb.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

namespace {

using practice::Call;

constexpr int Solvent = 301014, Stone = 301015, Voucher = 301016, TenVoucher = 301017;
constexpr int LessonHero = 1004;

int RarityOf(int hero) { return practice::RowOf<LHeroConfig>(hero).aptitude; }
// Hero 1004 has the chip 511004.
int ChipOf(int hero) { return 510000 + hero; }

// Takes a hero away from the player; without that hero nothing changes.
void Forget(Call& call, int hero) {
  auto& heroes = *call.Game().mutable_herolist();
  heroes.erase(std::remove_if(heroes.begin(), heroes.end(), [&](auto& each) { return each.heroid() == hero; }),
               heroes.end());
}

class DrawServer : public kit::ServerTest {
 protected:
  DrawServer() {
    // The tests that follow start from a player of level 8.
    Change([](Call& call) { call.Role().set_level(8); });
  }

  auto Draw(int type, int times) {
    tutorial::LuckyDrawRequest request;
    request.set_lunkydrawtype(type);
    request.set_times(times);
    return Ask(request);
  }
  tutorial::LuckyDrawGetInfoResponse Info(int type) {
    tutorial::LuckyDrawGetInfoRequest request;
    request.set_luckydrawtype(type);
    return *Ask(request);
  }
  // Sets the count exactly by granting the difference, which is negative when the player has too
  // many: from 3 to 1 grants -2.
  void Hold(int item, int count) {
    Change([&](Call& call) { call.Grant(item, count - call.Count(item)); });
  }
};

// A draw has to fail without the price, succeed with exactly the price and leave nothing over.
// That zero is also what the next case with the same item relies on for its refusal.
TEST_F(DrawServer, EachDrawTakesItsOwnPrice) {
  struct Case {
    int Type, Times, Item, Price;
  };
  for (const auto [type, times, item, price] :
       {Case{1, 10, Solvent, 10}, {2, 1, Stone, 1}, {2, 10, Stone, 10}, {3, 1, Voucher, 1}, {3, 10, TenVoucher, 1}}) {
    SCOPED_TRACE(item * 100 + times);
    EXPECT_EQ(Draw(type, times).Code, practice::NotEnough);
    Hold(item, price);
    EXPECT_EQ(Draw(type, times)->data_size(), times);
    EXPECT_EQ(Count(item), 0);
  }
  // 10 + 1 + 10 + 1 + 10 = 32, so a ten counts as ten and the refused tries count for nothing.
  Change([](Call& call) { EXPECT_EQ(Tally(call, practice::Deed::Draw), 32); });
  // Plenty of solvent, so that the draws of type 1 below can't fail for want of the price.
  Hold(Solvent, 50);
  for (const auto& [type, times] : {std::pair(1, 0), {1, 2}, {1, -10}, {4, 1}})
    EXPECT_NE(Draw(type, times).Code, practice::Done);
}

// The count must be 1 after the first draw and stay there, so the lesson's hero comes at once and
// not again in the next three.
TEST_F(DrawServer, TheFirstSingleDrawBringsTheHeroOfTheLesson) {
  Hold(Solvent, 20);
  int brought = 0;
  for (int draw = 0; draw < 4; ++draw) {
    // Taken away before each draw, so owning the hero can't be the reason why a later draw brings
    // another.
    Change([](Call& call) { Forget(call, LessonHero); });
    const tutorial::LuckyDrawResult result = Draw(1, 1)->data(0);
    brought += result.heroitem().itemid() == LessonHero;
    EXPECT_EQ(brought, 1) << "draw " << draw;
  }
}

TEST_F(DrawServer, ADoublePaysItsChipsAlsoWithinOneDraw) {
  // Ten draws from nine heroes hold at least one double, whatever the luck.
  Hold(TenVoucher, 1);  // ten of nine heroes, none of whom the player has
  std::map<int, int> times;
  // A copy, because looping over the data of a temporary answer would leave the loop with a dead
  // object.
  const tutorial::LuckyDrawResponse answer = *Draw(3, 10);
  for (const auto& result : answer.data()) {
    const int hero = result.heroitem().itemid();
    // The old count is compared: the first card of a hero sees 0 and is new, the second sees 1 and
    // is a double.
    const bool isDouble = times[hero]++ > 0;
    EXPECT_EQ(result.item().itemcount(), isDouble ? 40 : 0);
    EXPECT_EQ(result.item().itemid(), isDouble ? ChipOf(hero) : 0);
  }
  // A hero drawn three times was new once and a double twice, which makes 80 chips.
  for (const auto [hero, count] : times) EXPECT_EQ(Count(ChipOf(hero)), 40 * (count - 1));
}

// Draws 2000 cards of each type and compares their shares with the expected ones. For type 2 it
// also checks the promise that ten cards in a row are never all of rarity 1.
TEST_F(DrawServer, ManyDrawsKeepTheOddsAndThePromise) {
  constexpr int Tens = 200;
  struct Case {
    int Type, Item;
    double SSR, SR, Featured;  // the last one is the share of hero 1022
  };
  for (const Case each :
       {Case{1, Solvent, 0, 0.15, 0}, {2, Stone, 0.08, 0.32, 0.08 / 9}, {3, TenVoucher, 1, 0, 3.0 / 11}}) {
    SCOPED_TRACE(each.Type);
    // Types 1 and 2 pay one item for each card and use up all 2000; type 3 pays one for ten cards
    // and needs just 200.
    Hold(each.Item, Tens * 10);
    std::map<int, double> shares;  // by rarity, and of the featured hero
    // Declared outside the loop over the tens, as a run of misses goes on from one ten to the
    // next.
    int misses = 0, mostMisses = 0;
    for (int ten = 0; ten < Tens; ++ten) {
      const tutorial::LuckyDrawResponse answer = *Draw(each.Type, 10);
      for (const auto& result : answer.data()) {
        const int hero = result.heroitem().itemid();
        // Each card adds 0.1 / 200 = 0.0005, so 2000 cards add up to 1. Rarities and hero ids can
        // share the map, because ids such as 1022 are far above 3.
        for (const int kind : {RarityOf(hero), hero}) shares[kind] += 0.1 / Tens;
        misses = RarityOf(hero) == 1 ? misses + 1 : 0;
        mostMisses = std::max(mostMisses, misses);
      }
      // The answer tells how many draws remain until the promise: after 9 misses it is 1, right
      // after a better card 10. Type 3 always says 1.
      if (each.Type != 1) ASSERT_EQ(answer.luckydrawtimes(), each.Type == 2 ? 10 - misses : 1);
    }
    EXPECT_NEAR(shares[3], each.SSR, 0.02);
    EXPECT_NEAR(shares[2], each.SR, 0.03);
    EXPECT_NEAR(shares[1022], each.Featured, 0.03);
    if (each.Type != 2) continue;
    // Below 9 the promise would not have been put to the test, and above 9 it would have been
    // broken.
    EXPECT_EQ(mostMisses, 9) << "the promise was needed, and kept";
    // The separate info request must agree with the state after the last ten.
    EXPECT_EQ(Info(2).luckydrawtimes(), 10 - misses);
  }
}

TEST_F(DrawServer, OnlyThePlatinumPoolEndsWithTheWeek) {
  EXPECT_THAT(Info(3).heroidlist(), testing::ElementsAre(1022));
  // Twelve hours are left of Wednesday, then come four full days up to the end of Sunday.
  EXPECT_EQ(Info(3).seconds(), 4 * practice::Day + 12 * practice::Hour);  // from Wednesday noon
  EXPECT_THAT(Info(2).heroidlist(), testing::IsEmpty());
  EXPECT_EQ(Info(2).seconds(), 0);
}

class AlchemyEvening : public kit::Evening {
 protected:
  // Until the reveal's buttons act; greetings are skipped.
  void Watch() {
    // The clock is moved on first, so a greeting that opens in that time is already there to be
    // closed.
    Advance(5.5);
    if (Shown(UISessionID::Story)) CloseWindow(UISessionID::Story);
  }
};

// Goes through a single draw, a ten and a refused draw, then a change of week and a new login. The
// steps build on each other, so their order can't be changed.
TEST_F(AlchemyEvening, ElevenDrawsAndARefusal) {
  using namespace UISessionID;
  EnterAs(8, [](Call& call) {
    Forget(call, LessonHero);
    // Exactly 11 solvents: one for the single draw and ten for the ten, which leaves none for the
    // try after them.
    call.Give(Solvent, 11 - call.Count(Solvent));
  });
  PressOn(Home, "ForgeBut");
  PressOn(AlchemyHome, "Frame/Item1/But");
  PressOn(LiangJin, "Content/btnYiLan");
  PressOn(LiangJinYiLan, "btnClose/Text");

  PressOn(LiangJin, "Content/btnYiCi");
  Watch();
  ASSERT_TRUE(Game().GetSaveHeroData(LessonHero));
  PressOn(LiangJin, "yiCi/SquareHero2");
  PressOn(HeroInfoShow, "Button_Exit");
  PressOn(LiangJin, "yiCi/btnBack");

  PressOn(LiangJin, "Content/btnShiCi");
  Watch();
  // Adds up the chips of the heroes owned now. The comparison below expects that there were none
  // before the ten.
  const auto chips = [] {
    int count = 0;
    for (const auto& [id, hero] : Game().GetSaveHeroList()) count += Game().GetItemCount(ChipOf(id));
    return count;
  };
  int shown = 0;
  // Invisible nodes are left out, as FindAll also returns those of cards that were new.
  for (const Node owned : On(LiangJin, "shiCi").FindAll("you"))
    if (owned.Visible()) shown += std::stoi(owned.Find("NPackItem/Content/Text").Text());
  // Without this check, zero chips shown and zero received would pass as equal.
  EXPECT_GT(shown, 0);
  EXPECT_EQ(chips(), shown);
  const size_t heroes = Game().GetSaveHeroList().size();

  // No solvent is left, so the button opens the sheet with the ways to get it instead of drawing.
  PressOn(LiangJin, "shiCi/btnYiCi");
  ASSERT_TRUE(UntilShown(NItemGetWayInfo));
  CloseWindow(NItemGetWayInfo);
  PressOn(LiangJin, "shiCi/btnBack");
  PressOn(LiangJin, "Content/btnFanHui");
  PressOn(AlchemyHome, "Frame/Item3/But");
  ASSERT_TRUE(Until([] { return Shown(LiangJin) && On(LiangJin, "Content/EventTime3").Visible(); }));
  // Jumps to the moment at which the old week ends, with the window still open.
  practice::SetNow(practice::ThisWeek(0).End);  // the machine has slept
  // The window has to pick up the new week by itself. A little less than seven days remain, so the
  // text reads 6 days and 23 hours.
  EXPECT_TRUE(Until([] { return On(LiangJin, "Content/EventTime3/Text").Text() == "剩余6天23小时"; }, 15));
  PressOn(LiangJin, "Content/btnFanHui");
  PressOn(AlchemyHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(Home));

  // After a new login, heroes and chips must be as they were, and the refused draw must not have
  // changed the solvent.
  LogInAgain();
  EXPECT_EQ(Game().GetSaveHeroList().size(), heroes);
  EXPECT_EQ(chips(), shown);
  EXPECT_EQ(Game().GetItemCount(Solvent), 0);
}

// The answer is cut off after the server has served the draw. The cards shown in the end must
// still be those of the lost answer, and not those of a second draw.
TEST_F(AlchemyEvening, ADrawWhoseAnswerIsLostStillShowsItsCards) {
  using namespace UISessionID;
  EnterAs(8, [](Call& call) { call.Give(TenVoucher, 2); });
  PressOn(Home, "ForgeBut");
  PressOn(AlchemyHome, "Frame/Item3/But");
  ASSERT_TRUE(Until([] { return Shown(LiangJin) && On(LiangJin, "Content/EventTime3").Visible(); }));
  Advance(0.5);
  // A multiset, because one ten can bring the same hero several times.
  std::multiset<int> told;  // the heroes of the answer that does not arrive
  int doubles = 0;
  Press(On(LiangJin, "Content/btnShiCi"));
  // The callback reads the answer on the server's side of the cut; the heroes noted there are the
  // measure for what the window shows later.
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::LuckyDrawRequest>([&](const std::string& body) {
    tutorial::LuckyDrawResponse answer;
    answer.ParseFromString(body);
    for (const auto& result : answer.data()) {
      told.insert(result.heroitem().itemid());
      doubles += result.item().itemcount() > 0;
    }
  })));
  ASSERT_TRUE(Until([] { return On(LiangJin, "shiCi").Visible(); }));
  Watch();
  std::multiset<std::string> expected, shown;
  // Hero 1004 is expected as the picture Card_1004. Both sides are compared as multisets, so the
  // order of the cards doesn't matter.
  for (const int hero : told) expected.insert("Card_" + std::to_string(hero));
  for (const Node card : On(LiangJin, "shiCi").FindAll("SquareHero2"))
    if (card.Visible()) shown.insert(card.Find("Body/Icon").Picture().Name());
  EXPECT_EQ(shown, expected);
  // One visible mark for each double in the lost answer, so the chips are checked as well as the
  // heroes.
  EXPECT_EQ(std::ranges::count_if(On(LiangJin, "shiCi").FindAll("you"), &Node::Visible), doubles);
}

}  // namespace
