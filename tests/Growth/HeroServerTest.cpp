#include <functional>
#include <map>
#include <vector>

#include "Excels/Formulas/Heroes.h"
#include "Growth/HeroKit.h"
#include "HeroComposeProto.pb.h"
#include "HeroEquipLevelUpProto.pb.h"
#include "HeroEquipOneKeyUpProto.pb.h"
#include "HeroEquipQualityUpProto.pb.h"
#include "HeroLevelUpProto.pb.h"
#include "HeroQualityUpProto.pb.h"
#include "HeroResetConfirmProto.pb.h"
#include "HeroResetPreviewProto.pb.h"
#include "HeroSkillUpProto.pb.h"
#include "HeroStarUpProto.pb.h"
#include "HeroUniversalStoneProto.pb.h"
#include "server/Rules/Deeds.h"

using namespace practice;
using namespace tutorial;

namespace {

// Asks what no screen would.
class HeroServerTest : public HeroTest {
 protected:
  HeroServerTest() { Stock({{item::SkillPoints, 99}, {item::ArenaCoins, 999}, {AdasChip, 15}, {300006, 9999}}); }

  template <typename Message>
  MessageAnswer Ask(const Message& request) {
    MessageAnswer got;
    SendToServer(Wire<Message>::Key, request.SerializeAsString(), [&](const MessageAnswer& answer) { got = answer; });
    Advance(0.05);
    return got;
  }
  template <typename Message>
  static Message ForAda() {
    Message request;
    request.set_heroid(Hero().id);
    return request;
  }
  template <typename Message>
  int ForPiece(int type, const std::vector<Goods>& units = {}, int wearer = Ada) {
    auto request = ForAda<Message>();
    request.set_equipid(Game().GetSaveEquipmentForType(wearer, type)->id);
    if constexpr (requires { request.add_item(); })
      for (const Goods& unit : units) *request.add_item() = unit.Listed();
    return Ask(request).Result;
  }
  int Feed(int item, int count) {
    auto request = ForAda<HeroLevelUpRequest>();
    request.set_itemid(item);
    request.set_itemcount(count);
    return Ask(request).Result;
  }
  int Convert(int chip, int stones) {
    auto request = ForAda<HeroUniversalStoneRequest>();
    request.set_herochipitemid(chip);
    request.set_universalstonecount(stones);
    return Ask(request).Result;
  }
  int Skill(int id) {
    auto request = ForAda<HeroSkillUpRequest>();
    request.set_skillid(id);
    return Ask(request).Result;
  }
  int Summon(int chip) {
    HeroComposeRequest request;
    request.set_herochipid(chip);
    return Ask(request).Result;
  }
  std::map<int, int64_t> Preview() {
    HeroResetPreviewResponse answer;
    Ask(ForAda<HeroResetPreviewRequest>()).Decode(answer);
    std::map<int, int64_t> returned;
    for (const ItemChild& item : answer.itemlist()) returned[item.itemid()] += item.itemcount();
    return returned;
  }
  int Confirm() { return Ask(HeroResetConfirmRequest()).Result; }
};

TEST_F(HeroServerTest, WhatTheRulesForbidIsRefused) {
  using Level = HeroEquipLevelUpRequest;
  using Quality = HeroEquipQualityUpRequest;
  constexpr int Ring = slot::AttackAccessory, Weapon = slot::Weapon;
  const grown::Stage ripe{.Level = 20, .PieceLevel = 99};
  struct Case {
    grown::Stage Stage;
    std::function<int()> Ask;
    int Code;
  };
  const std::vector<Case> cases = {
      {{}, [&] { return Feed(304100, 1); }, Unknown},
      {{}, [&] { return Feed(Tonic, -1); }, Unknown},
      {{}, [&] { return Feed(Tonic, 2000000000); }, NotEnough},
      {{.Level = 30}, [&] { return Feed(Tonic, 1); }, LimitReached},
      {{}, [&] { return Ask(ForAda<HeroStarUpRequest>()).Result; }, NotEnough},
      {{.Star = 6}, [&] { return Ask(ForAda<HeroStarUpRequest>()).Result; }, LimitReached},
      {{}, [&] { return Convert(511002, 1); }, Unknown},
      {{}, [&] { return Convert(AdasChip, 6); }, LimitReached},
      {{}, [&] { return Ask(ForAda<HeroQualityUpRequest>()).Result; }, NotAllowed},
      {{.Quality = 13}, [&] { return Ask(ForAda<HeroQualityUpRequest>()).Result; }, LimitReached},
      {ripe, [&] { return Skill(100104); }, Unknown},
      {ripe, [&] { return Skill(100102); }, NotAllowed},
      {{}, [&] { return Skill(100101); }, LimitReached},
      {{}, [&] { return Summon(Tonic); }, Unknown},
      {{}, [&] { return Summon(AdasChip); }, AlreadyTaken},
      {{}, [&] { return ForPiece<Level>(Weapon, {}, Ben); }, Unknown},
      {{}, [&] { return ForPiece<Level>(Weapon, {{304100, 1}}); }, Unknown},
      {ripe, [&] { return ForPiece<Level>(Weapon); }, LimitReached},
      {{}, [&] { return ForPiece<Level>(Ring); }, Unknown},
      {{}, [&] { return ForPiece<Level>(Ring, {{304200, 1}}); }, Unknown},
      {{}, [&] { return ForPiece<Level>(Ring, std::vector<Goods>(7, {304100, 1})); }, Unknown},
      {{}, [&] { return ForPiece<HeroEquipOneKeyUpRequest>(Ring); }, NotAllowed},
      {{.Level = 20}, [&] { return ForPiece<Quality>(Weapon); }, NotAllowed},
      {{.Level = 20, .PieceQuality = 2, .PieceLevel = 99}, [&] { return ForPiece<Quality>(Weapon); }, NotAllowed},
      {{.Level = 8, .Quality = 3, .PieceQuality = 3, .PieceLevel = 99},
       [&] { return ForPiece<Quality>(Ring); },
       NotAllowed},
      {{.Quality = 13, .PieceQuality = 13}, [&] { return ForPiece<Quality>(Weapon); }, LimitReached},
      {ripe, [&] { return Confirm(); }, NotAllowed},
      {{.Level = 19}, [&] { return Preview(), Confirm(); }, NotAllowed},
      {ripe, [&] { return SetLevel(21), ForPiece<Quality>(Ring); }, LevelTooLow},
      {{}, [&] { return SetLevel(2), ForPiece<Level>(Weapon); }, Done}};  // the advice after a defeat leads there
  for (const Case& each : cases) {
    Make(Ada, each.Stage);
    EXPECT_EQ(each.Ask(), each.Code) << "case " << &each - cases.data();
  }
}

TEST_F(HeroServerTest, ToTheTopBuysWhatTheGoldAllowsAndCountsEachLevel) {
  Make(Ada, {});
  Stock({{item::Gold, 120 + 130 + 139}});
  EXPECT_EQ(ForPiece<HeroEquipOneKeyUpRequest>(slot::Weapon), Done);
  EXPECT_EQ(Worn(slot::Weapon).level, 3);
  EXPECT_EQ(ForPiece<HeroEquipOneKeyUpRequest>(slot::Weapon), NotEnough);
  OnServer([](Call& call) { EXPECT_EQ(Tally(call, Deed::EquipmentLevelUp), 2); });
}

TEST_F(HeroServerTest, ASkillLevelCountsForTheMissions) {
  Make(Ada, {.Level = 2});
  Stock({{item::Gold, 9999}});
  EXPECT_EQ(Skill(100101), Done);
  OnServer([](Call& call) { EXPECT_EQ(Tally(call, Deed::SkillUp), 1); });
}

TEST_F(HeroServerTest, TheSixthSkillLendsItsLevelToTwoOthers) {
  Make(Ada, {.Star = 6, .SkillLevel = 4});
  std::vector<int> lent;
  for (const auto& skill : Hero().skillList) lent.push_back(skill.extraLevel);
  EXPECT_THAT(lent, testing::ElementsAre(4, 0, 4, 0, 0, 0));
}

TEST_F(HeroServerTest, ABattleAddsNothingToASurplusAndTakesNothingOfIt) {
  SetLevel(2);
  Make(Ada, {});
  ASSERT_EQ(Feed(302002, 1), Done);
  OnServer([](Call& call) { call.Teach(*call.FindHero(Ada), 50); });
  EXPECT_EQ(Hero().currentExp, 560);
  SetLevel(3);
  OnServer([](Call& call) { call.Teach(*call.FindHero(Ada), 50); });
  EXPECT_EQ(Hero().level, 3);
  EXPECT_EQ(Hero().currentExp, 440);
}

TEST_F(HeroServerTest, AResetReturnsSevenTenthsAndHappensOnceForEachPreview) {
  // Level 3 took 160 experience, and quality 2 took 20 and 4. Each garment took 550 gold for its levels, and 1100 with
  // 2, 1 and 1 materials for its quality; each accessory 46 experience, and 1100 gold with 15 coins.
  grown::Stage stage{.Level = 3, .Quality = 2, .SkillLevel = 3, .PieceQuality = 2};
  std::map<int, int64_t> expected = {{Tonic, 2},
                                     {300006, 14},
                                     {300007, 2},
                                     {item::Gold, 6160},
                                     {300001, 5},
                                     {303000, 2},
                                     {303001, 2},
                                     {item::ArenaCoins, 10},
                                     {304101, 1},
                                     {304201, 1},
                                     {item::ExpeditionCoins, 10}};
  Make(Ada, stage);
  EXPECT_EQ(Preview(), expected);
  ASSERT_EQ(ForPiece<HeroEquipLevelUpRequest>(slot::AttackAccessory, std::vector<Goods>(3, {304100, 1})), Done);
  OnServer([](Call& call) { call.Teach(*call.FindHero(Ada), 60); });
  expected[item::Gold] += 128;  // of the 183 that the feeding took
  auto withBegunLevels = expected;
  withBegunLevels[Tonic] = 3, withBegunLevels[304100] = 2;
  EXPECT_EQ(Preview(), withBegunLevels);
  stage.SkillLevel = 4;  // twelve levels in all: now the 3 x 630 gold and 3 x 39 points count
  expected[item::Gold] += 1323;
  expected[item::SkillPoints] = 81;
  Make(Ada, stage);
  EXPECT_EQ(Preview(), expected);

  stage.Level = 20;
  Make(Ada, stage);
  EXPECT_EQ(Confirm(), Done);
  EXPECT_EQ(Hero().qualityLevel + Hero().skillList[0].level + Worn(slot::Shoes).qualityLevel, 3);
  Make(Ada, stage);
  EXPECT_EQ(Confirm(), NotAllowed);
  EXPECT_EQ(Preview()[item::Gold], 6160 + 1323) << "the feeding is paid back once";
}

}  // namespace
