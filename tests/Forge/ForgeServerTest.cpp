#include <map>
#include <set>

#include "AddTeamsProto.pb.h"
#include "DeleteTeamsProto.pb.h"
#include "Excels/Formulas/Forge.h"
#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ShopTables.h"
#include "Excels/TextTables.h"
#include "GetTeamsInfoProto.pb.h"
#include "Kit/ServerTest.h"
#include "SmeltGetInfoProto.pb.h"
#include "SmeltGetRewardProto.pb.h"
#include "SmeltProto.pb.h"
#include "SmeltUnlockProto.pb.h"
#include "SmeltUseSpeedToolProto.pb.h"
#include "UpdateTeamsProto.pb.h"
#include "server/Tables.h"

namespace {

using namespace practice;
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

constexpr int Sword = 304101, TwoHours = 304102, GemDrawing = 306000, Tool = item::SpeedUpTool;

TEST(ForgeFormulas, ASpeedUpCostsTheShareThatIsLeftAndOneMore) {
  const SmeltBlueprintCost& cost = *formula::SmeltCost(RowOf<LSmeltConfig>(smelt::Materials), TwoHours);  // four tools
  for (const auto& [seconds, tools] : std::map<int, int>{{7199, 4}, {3600, 3}, {3599, 2}, {0, 1}, {10000, 4}})
    EXPECT_EQ(formula::SpeedUpCost(cost, seconds), tools) << seconds;
}

TEST(ForgeFormulas, SomeTeamYieldsEachGem) {
  std::map<int, std::vector<int>> byCategory;
  for (const LHeroConfig& hero : LoadTable<LHeroConfig>())
    if (hero.Display != hero_display::Never) byCategory[hero.category].push_back(hero.Id);
  std::set<int> gems;
  for (const auto& [category, heroes] : byCategory)
    for (int size = 1; size <= std::min<int>(5, std::ssize(heroes)); ++size)
      for (const int gem : formula::SmeltYield(RowOf<LSmeltConfig>(smelt::Gems), GemDrawing,
                                               {heroes.begin(), heroes.begin() + size}, 28))
        gems.insert(gem);
  for (const LNuclearElementConfig& gem : LoadTable<LNuclearElementConfig>())
    EXPECT_TRUE(gems.contains(gem.Id)) << gem.Id;
}

class ForgeServer : public kit::ServerTest {
 protected:
  ForgeServer() {
    Change([](Call& call) {
      call.Role().set_level(25);
      call.Grant(
          {{Sword, 20}, {TwoHours, 1}, {GemDrawing, 5}, {Tool, 50}, {item::Gold, 500000}, {item::SkillPoints, 50}});
    });
  }

  auto Smelt(int kind, int64_t blueprint, std::vector<int> heroes, bool isInstant = false, int slot = 1) {
    tutorial::SmeltRequest request;
    request.set_smelttype(kind);
    request.set_smeltslot(slot);
    request.set_itemid(blueprint);
    request.set_smeltflag(isInstant);
    for (const int hero : heroes) request.add_heroidlist(Stored().FindHero(hero)->id());
    return Ask(request);
  }
  template <typename Request>
  auto AskOfFirst(Request request) {
    request.set_smelttype(smelt::Materials);
    request.set_smeltslot(1);
    return Ask(request);
  }
  auto Collect() { return AskOfFirst(tutorial::SmeltGetRewardRequest()); }
  auto SpeedUp() { return AskOfFirst(tutorial::SmeltUseSpeedToolRequest()); }
  auto Info() { return *Ask(tutorial::SmeltGetInfoRequest()); }
  int Unlock() {
    tutorial::SmeltUnlockRequest request;
    request.set_smelttype(smelt::Gems);
    return Ask(request).Code;
  }

  template <typename Request = tutorial::AddTeamsRequest>
  int Save(int position, const std::string& name, std::vector<int> heroes) {
    Request request;
    request.mutable_teams()->set_id(position);
    request.mutable_teams()->set_teamsname(name);
    request.mutable_teams()->mutable_teamsheroids()->Add(heroes.begin(), heroes.end());
    return Ask(request).Code;
  }
  auto Teams() { return Ask(tutorial::GetTeamsInfoRequest())->teams(); }
};

TEST_F(ForgeServer, ASmeltHoldsFurnaceAndHeroesUntilItIsCollectedOnce) {
  const int64_t gold = Count(item::Gold);
  EXPECT_NE(Collect().Code, Done);
  EXPECT_THAT(Smelt(smelt::Materials, Sword, {1001, 1002})->itemlist(), IsEmpty());
  EXPECT_EQ(Count(item::Gold), gold - 5000);
  EXPECT_EQ(Count(Sword), 19);
  EXPECT_EQ(Smelt(smelt::Materials, Sword, {1004}).Code, NotAllowed);

  SetNow(Now() + Hour - 1);
  EXPECT_EQ(Info().smeltlist(0).sconds(), 1);
  EXPECT_EQ(Collect().Code, NotAllowed);
  SetNow(Now() + 1);
  EXPECT_EQ(Smelt(smelt::Gems, GemDrawing, {1004, 1002}).Code, NotAllowed);
  const auto yield = Collect();
  double worth = 0;  // in the general shop
  for (const auto& goods : yield->itemlist())
    for (const LShopGoodsConfig& row : LoadTable<LShopGoodsConfig>())
      if (row.GoodsItems == goods.itemid()) worth += 1.0 * row.Price / row.Amount * goods.itemcount();
  EXPECT_THAT(yield->itemlist(), SizeIs(3));
  EXPECT_GT(worth, 5000 + 3000);  // with the blueprint
  EXPECT_EQ(Collect().Code, NotAllowed);
  EXPECT_EQ(Smelt(smelt::Gems, GemDrawing, {1004, 1002}).Code, Done);
}

TEST_F(ForgeServer, AWrongSmeltCostsNothing) {
  for (const int code :
       {Smelt(3, Sword, {1001}).Code, Smelt(smelt::Gems, Sword, {1001}).Code,
        Smelt(smelt::Materials, Sword + (int64_t{1} << 32), {1001}).Code, Smelt(smelt::Materials, 304104, {1001}).Code,
        Smelt(smelt::Materials, Sword, {}).Code, Smelt(smelt::Materials, Sword, {1001, 1001}).Code,
        Smelt(smelt::Materials, Sword, {1001}, false, 2).Code})
    EXPECT_TRUE(code != Done && code != Fault) << code;
  Change([](Call& call) { call.Take(Tool, call.Count(Tool) - 1); });
  EXPECT_EQ(Smelt(smelt::Materials, Sword, {1001}, true).Code, NotEnough);
  EXPECT_EQ(Count(Sword), 20);
  EXPECT_EQ(Info().smelttimes(), 0);
}

TEST_F(ForgeServer, InstantSmeltsOfBothKindsShareTheDaysLimit) {
  const int64_t points = Count(item::SkillPoints);
  const auto gem = Smelt(smelt::Gems, GemDrawing, {1001}, true);
  ASSERT_THAT(gem->itemlist(), SizeIs(1));
  EXPECT_EQ(gem->itemlist(0).itemtype(), 37);
  EXPECT_EQ(Count(item::SkillPoints), points - 10);
  EXPECT_EQ(Count(Tool), 42);
  for (int i = 0; i < 9; ++i) EXPECT_EQ(Smelt(smelt::Materials, Sword, {1001}, true).Code, Done);
  EXPECT_EQ(Smelt(smelt::Materials, Sword, {1001}).Code, LimitReached);
  SetNow(Now() + Day);
  EXPECT_EQ(Smelt(smelt::Materials, Sword, {1001}).Code, Done);
  EXPECT_EQ(Info().smelttimes(), 1);
}

TEST_F(ForgeServer, ASpeedUpCostsNoMoreThanWasShownAndNothingAtTheEnd) {
  EXPECT_EQ(SpeedUp().Code, NotAllowed);
  Smelt(smelt::Materials, TwoHours, {1001});
  SetNow(Now() + Hour);  // the game shows 01:00:00 and counts 3599
  EXPECT_THAT(SpeedUp()->itemlist(), SizeIs(3));
  EXPECT_EQ(Count(Tool), 48);
  Smelt(smelt::Materials, Sword, {1001});
  SetNow(Now() + Hour);
  EXPECT_EQ(SpeedUp().Code, Done);
  EXPECT_EQ(Count(Tool), 48);
}

TEST_F(ForgeServer, FurnacesOpenOneByOneForHeroesAndDiamonds) {
  EXPECT_EQ(Unlock(), NotAllowed);
  Change([](Call& call) {
    for (const LHeroConfig& hero : LoadTable<LHeroConfig>())
      if (hero.Display != hero_display::Never) call.AddHero(hero.Id);
    call.Take(item::Diamonds, call.Count(item::Diamonds));
    call.Give(item::Diamonds, 999);
  });
  EXPECT_EQ(Unlock(), Done);
  EXPECT_EQ(Unlock(), Done);
  EXPECT_EQ(Unlock(), NotEnough);
  Change([](Call& call) { call.Give(item::Diamonds, 1); });
  EXPECT_EQ(Unlock(), Done);
  EXPECT_EQ(Unlock(), LimitReached);
  EXPECT_THAT(Info().smeltlist(), SizeIs(1 + 4));
}

TEST_F(ForgeServer, ATeamIsSavedAtAnyLevelByEitherKeyAndOnlyWhenItIsSound) {
  Change([](Call& call) { call.Role().set_level(1); });
  const std::vector<int> team = {1001, 0, 1002, 0, 0};
  const std::string forbidden = LoadTable<LShieldTextConfig>().begin()->ShieldText;
  for (const int code : {Save(-1, "甲", team), Save(10, "甲", team), Save(0, "", team), Save(0, "一二三四五六", team),
                         Save(0, forbidden, team), Save(0, "甲", {1001}), Save(0, "甲", {0, 0, 0, 0, 0}),
                         Save(0, "甲", {1001, 1001, 0, 0, 0}), Save(0, "甲", {1001, 1007, 0, 0, 0})})
    EXPECT_TRUE(code != Done && code != Fault) << code;
  EXPECT_THAT(Teams(), IsEmpty());

  EXPECT_EQ(Save<tutorial::UpdateTeamsRequest>(9, "  ", {1004, 0, 0, 0, 0}), Done);
  EXPECT_EQ(Save(9, "一二三四五", team), Done);
  ASSERT_THAT(Teams(), SizeIs(1));
  EXPECT_THAT(Teams().at(0).teamsheroids(), ElementsAre(1001, 0, 1002, 0, 0));
  tutorial::DeleteTeamsRequest request;
  request.set_teamsid(9);
  for (int twice = 0; twice < 2; ++twice) EXPECT_EQ(Ask(request).Code, Done);
  EXPECT_THAT(Teams(), IsEmpty());
}

}  // namespace
