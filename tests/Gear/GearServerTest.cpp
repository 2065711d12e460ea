#include <cmath>
#include <set>
#include <utility>
#include <vector>

#include "Excels/Formulas/Gear.h"
#include "Gear/Pieces.h"
#include "GemstonePutOnProto.pb.h"
#include "GemstoneTakeOffProto.pb.h"
#include "GemstoneUpgradeProto.pb.h"
#include "Kit/ServerTest.h"
#include "TattooGetItemsProto.pb.h"
#include "TattooMixProto.pb.h"
#include "TattooPutOffProto.pb.h"
#include "TattooPutOnProto.pb.h"
#include "TattooStarUpProto.pb.h"
#include "TattooUpgradeProto.pb.h"

namespace {

using namespace practice;
using pieces::Emblem, pieces::Gem;
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;
using Ids = std::vector<int64_t>;

constexpr int Ada = 1001, Ben = 1002;

class GearServer : public kit::ServerTest {
 protected:
  GearServer() {
    Change([](Call& call) {
      call.Role().set_level(35);
      for (const int hero : {Ada, Ben}) call.AddHero(hero);
    });
    SetGold(1000000);
  }
  void SetGold(int gold) {
    Change([&](Call& call) { call.Role().set_gold(gold); });
  }
  template <typename Piece>
  int64_t Add(const Piece& piece) {
    int64_t id = 0;
    Change([&](Call& call) { id = pieces::Add(call, piece); });
    return id;
  }
  template <typename Piece>
  Ids Add(int count, const Piece& piece) {
    Ids ids;
    while (count-- > 0) ids.push_back(Add(piece));
    return ids;
  }
  tutorial::Hero Hero(int id = Ada) { return *Stored().FindHero(id); }

  int PutOnGem(int64_t gem, int shape, int64_t off) {
    tutorial::GemstonePutOnRequest request;
    request.set_heroid(Hero().id());
    request.set_ongemstoneid(gem);
    request.set_shape(shape);
    request.set_offgemstoneid(off);
    return Ask(request).Code;
  }
  int TakeOffGem(int64_t gem) {
    tutorial::GemstoneTakeOffRequest request;
    request.set_heroid(Hero().id());
    request.set_id(gem);
    return Ask(request).Code;
  }
  auto FeedGem(int64_t gem, const Ids& fodder) {
    tutorial::GemstoneUpgradeRequest request;
    request.set_id(gem);
    request.mutable_gemstoneidlist()->Add(fodder.begin(), fodder.end());
    return Ask(request);
  }
  int PutOnEmblem(int64_t emblem) {
    tutorial::TattooPutOnRequest request;
    request.set_heroid(Hero().id());
    request.set_ontattooid(emblem);
    return Ask(request).Code;
  }
  int TakeOffEmblem() {
    tutorial::TattooPutOffRequest request;
    request.set_heroid(Hero().id());
    return Ask(request).Code;
  }
  auto FeedEmblem(int64_t emblem, const Ids& fodder) {
    tutorial::TattooUpgradeRequest request;
    request.set_heroid(Hero().id());
    request.set_id(emblem);
    request.mutable_tattooidlist()->Add(fodder.begin(), fodder.end());
    return Ask(request);
  }
  int StarUp(int64_t emblem, const Ids& fodder) {
    tutorial::TattooStarUpRequest request;
    request.set_heroid(Hero().id());
    request.set_id(emblem);
    request.mutable_gemstoneidlist()->Add(fodder.begin(), fodder.end());
    return Ask(request).Code;
  }
  auto Mix(const Ids& emblems) {
    tutorial::TattooMixRequest request;
    request.mutable_tattooidlist()->Add(emblems.begin(), emblems.end());
    return Ask(request);
  }
};

Ids With(Ids ids, int64_t more) {
  ids.push_back(more);
  return ids;
}

TEST_F(GearServer, GemsTheirSetsAndAnEmblemCountInTheHerosNumbers) {
  const tutorial::Hero bare = Hero();
  for (const int shape : {1, 2, 3}) ASSERT_EQ(PutOnGem(Add(Gem{1, shape}), shape, 0), Done);
  EXPECT_THAT(Hero().gemstonesuitlist(), ElementsAre(204));
  ASSERT_EQ(PutOnGem(Add(Gem{1, 4, 2}), 4, 0), Done);
  for (const int shape : {5, 6}) ASSERT_EQ(PutOnGem(Add(Gem{9, shape}), shape, 0), Done);
  EXPECT_THAT(Hero().gemstonesuitlist(), ElementsAre(204, 1001, 209));
  EXPECT_EQ(Hero().hp(), bare.hp() + 1500);
  EXPECT_EQ(Hero().atk(), bare.atk() + 5 * 30 + 45);
  EXPECT_EQ(Hero().damrange(), 4);
  EXPECT_EQ(Hero().fc(), bare.fc() + 7 * 8 + 6 * 10);

  const int power = Hero().fc();
  ASSERT_EQ(PutOnEmblem(Add(Emblem{.Quality = 3, .Level = 43, .Star = 4, .Locked = true})), Done);
  EXPECT_EQ(Hero().hp(), bare.hp() + 1500 + std::lround(bare.hp() * 0.12)) << "its percent is of the base alone";
  EXPECT_EQ(Hero().basehp(), bare.hp());
  EXPECT_EQ(Hero().damrange(), 4 + 9);
  EXPECT_EQ(Hero().defrange(), 9);
  EXPECT_EQ(Hero().fc(), power + 43 * 8 + 4 * 60);
}

TEST_F(GearServer, APieceMovesOnlyFromWhereItIsAndToWhereThereIsRoom) {
  const int64_t worn = Add(Gem{.Wearer = Ada}), bens = Add(Gem{.Wearer = Ben}), free = Add(Gem{});
  EXPECT_EQ(PutOnGem(free, 1, 0), Unknown) << "the slot is taken";
  EXPECT_EQ(PutOnGem(free, 2, 0), Unknown) << "another shape";
  EXPECT_EQ(PutOnGem(bens, 1, worn), Unknown);
  EXPECT_EQ(PutOnGem(worn, 1, worn), Unknown);
  EXPECT_EQ(TakeOffGem(bens), Unknown);
  EXPECT_EQ(TakeOffEmblem(), Unknown);
  EXPECT_EQ(PutOnEmblem(Add(Emblem{.Wearer = Ben})), Unknown);

  Add(Emblem{.Wearer = Ada});
  const int64_t emblem = Add(Emblem{});
  Change(pieces::FillBags);
  EXPECT_EQ(TakeOffGem(worn), BagFull);
  EXPECT_EQ(TakeOffEmblem(), BagFull);
  EXPECT_EQ(PutOnGem(free, 1, worn), Done) << "an exchange needs no room";
  EXPECT_EQ(PutOnEmblem(emblem), Done);
  EXPECT_THAT(Pushed<tutorial::TattooGetItemsResponse>(), IsEmpty());
  EXPECT_EQ(Stored().Game().gemstonelist().rbegin()->heroid(), 0);
  EXPECT_EQ(PutOnGem(Stored().Game().gemstonelist(3).id(), 2, 0), Done);
  EXPECT_EQ(TakeOffGem(free), Done) << "the last place";
}

TEST_F(GearServer, NothingLockedWornOrNamedTwiceIsEverDevoured) {
  const int64_t gem = Add(Gem{}), emblem = Add(Emblem{.Wearer = Ada});
  const int64_t gemFodder = Add(Gem{}), lockedGem = Add(Gem{.Locked = true}), bensGem = Add(Gem{.Wearer = Ben});
  const Ids four = Add(4, Emblem{.Level = 5});
  const int64_t locked = Add(Emblem{.Level = 5, .Locked = true}), bens = Add(Emblem{.Level = 5, .Wearer = Ben});
  for (const auto& [bad, code] :
       {std::pair{lockedGem, NotAllowed}, {bensGem, Unknown}, {gem, Unknown}, {gemFodder, Unknown}})
    EXPECT_EQ(FeedGem(gem, {gemFodder, bad}).Code, code) << bad;
  for (const auto& [bad, code] :
       {std::pair{locked, NotAllowed}, {bens, Unknown}, {emblem, Unknown}, {four[0], Unknown}}) {
    EXPECT_EQ(FeedEmblem(emblem, {four[0], bad}).Code, code) << bad;
    EXPECT_EQ(StarUp(emblem, {four[0], bad}), code) << bad;
    EXPECT_EQ(Mix(With(four, bad)).Code, code) << bad;
  }
  EXPECT_EQ(FeedGem(gem, {}).Code, NotAllowed);
  EXPECT_EQ(FeedEmblem(emblem, {}).Code, NotAllowed);
  EXPECT_EQ(FeedEmblem(bens, {four[0]}).Code, Unknown);
}

TEST_F(GearServer, AGemGainsASubAttributeEachThirdLevelUpToFourAndStopsAtTheTop) {
  const int64_t gem = Add(Gem{.Wearer = Ada}), small = Add(Gem{.Set = 3});
  SetGold(1369);
  EXPECT_EQ(FeedGem(gem, {small}).Code, NotEnough);
  SetGold(1370);
  const auto third = FeedGem(gem, {small});
  EXPECT_EQ(std::pair(third->gemstone().level(), third->gemstone().exp()), std::pair(3, 120 - 50 - 55));
  EXPECT_EQ(third->gemstone().attrivalue(), 60);
  ASSERT_THAT(third->gemstone().gemstoneattlist(), SizeIs(1));
  EXPECT_EQ(Hero().gemstonelist(0).level(), 3);
  EXPECT_EQ(Count(item::Gold), 0);

  SetGold(1000000);
  const auto top = FeedGem(gem, Add(12, Gem{.Set = 2}));
  EXPECT_EQ(std::pair(top->gemstone().level(), top->gemstone().exp()), std::pair(18, 0));
  std::set<int> ids, types{top->gemstone().attritype()};
  int levels = 0;
  for (const auto& part : top->gemstone().gemstoneattlist()) {
    ids.insert(part.id()), types.insert(part.attritype()), levels += part.level();
    EXPECT_GT(part.attrivalue(), 0);
  }
  EXPECT_THAT(ids, SizeIs(4));
  EXPECT_THAT(types, SizeIs(5));
  EXPECT_EQ(levels, 6);
  EXPECT_EQ(FeedGem(gem, {Add(Gem{})}).Code, NotAllowed);
}

TEST_F(GearServer, AnEmblemGrowsToItsStarsLimitAndThenByAStar) {
  const int64_t emblem = Add(Emblem{.Quality = 2, .Level = 19, .Wearer = Ada});
  Ids nine = Add(9, Emblem{.Quality = 4});
  EXPECT_EQ(FeedEmblem(emblem, nine).Code, NotAllowed);
  const int64_t ninth = nine.back();
  nine.pop_back();
  const auto grown = FeedEmblem(emblem, nine);
  EXPECT_EQ(std::pair(grown->tattoo().tattoolevel(), grown->tattoo().tattooexp()), std::pair(20, 0));
  EXPECT_EQ(grown->tattoo().tattoattrilist(0).attrivalue(), 4.9);
  EXPECT_EQ(Count(item::Gold), 1000000 - 8 * 364);
  EXPECT_EQ(FeedEmblem(emblem, {ninth}).Code, NotAllowed);

  const Ids fit = {Add(Emblem{2, 5}), Add(Emblem{3, 9, 2})};
  for (const Ids& wrong :
       {Ids{fit[0]}, With(fit, Add(Emblem{2, 5})), {fit[0], Add(Emblem{1, 5})}, {fit[0], Add(Emblem{2, 4})}})
    EXPECT_EQ(StarUp(emblem, wrong), NotAllowed);
  SetGold(30000);
  EXPECT_EQ(StarUp(emblem, fit), Done);
  EXPECT_EQ(Count(item::Gold), 0);
  EXPECT_EQ(std::pair(Hero().tattooobj(0).tattoostar(), Hero().tattooobj(0).tattoolevel()), std::pair(2, 20));
  EXPECT_EQ(StarUp(emblem, Add(3, Emblem{2, 10})), LevelTooLow);

  const int64_t last = Add(Emblem{.Level = 19, .Star = 5});
  PutOnEmblem(last);
  EXPECT_EQ(StarUp(last, {}), NotAllowed);
  SetGold(9999);
  const int once = FeedEmblem(last, {Add(Emblem{})})->tattoo().tattooexp();
  EXPECT_EQ(FeedEmblem(last, {Add(Emblem{})})->tattoo().tattooexp(), 2 * once);
}

TEST_F(GearServer, FiveOfOneQualityBelowTheBestMixIntoOneOfTheNext) {
  const Ids four = Add(4, Emblem{3});
  for (const Ids& wrong : {four, With(four, Add(Emblem{2})), Add(5, Emblem{4})}) EXPECT_EQ(Mix(wrong).Code, NotAllowed);
  const auto mixed = Mix(With(four, Add(Emblem{3})));
  const auto pushed = Pushed<tutorial::TattooGetItemsResponse>();
  ASSERT_THAT(pushed, SizeIs(1));
  EXPECT_EQ(pushed[0].tattoolist(0).tattooquality(), 4);
  EXPECT_EQ(pushed[0].tattoolist(0).tattooid(), mixed->tattooid());
  EXPECT_EQ(Stored().Game().tattoolist_size(), 1 + 5 + 1);
}

TEST_F(GearServer, AnEmblemsAttributeIsCutToATenthButNeverByAWholeOne) {
  EXPECT_EQ(formula::EmblemAttribute(810001, 1, 1, 1), 1.4);
  EXPECT_EQ(formula::EmblemAttribute(810001, 3, 43, 0), 12);
  EXPECT_EQ(formula::EmblemAttribute(810001, 2, 42, 1), 12.4) << "12.45";
}

}  // namespace
