#include <algorithm>

#include "Controller/LiangJin/Records.h"
#include "Controller/Story/Records.h"
#include "Host/Pointing.h"
#include "Kit/PlayerTest.h"
#include "LuckyDrawGetInfoProto.pb.h"
#include "LuckyDrawProto.pb.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int Solvent = 301014, Chip = 300001;
constexpr double Brewing = 2.1;  // until the cards have come

// Hears what the screens tell the tutorial.
struct Listening : Guide {
  void CompleteStep(Finish finish) override { Finishes.push_back(finish); }
  std::vector<Finish> Finishes;
};

// The draw's screens before answers that the test writes.
class Draw : public kit::PlayerTest {
 protected:
  struct Result {
    int Hero, Chips = 0, Item = Chip;
  };

  Draw() {
    SetGuide(m_Guide);
    OnServer([](practice::Call& call) {
      for (const int item : {Solvent, 301015, 301016, 301017}) call.Give(item, 30);
    });
    OpenWindow(UISessionID::MainPage);
    Advance(0.2);
  }
  ~Draw() override { SetGuide(std::make_shared<Guide>()); }

  static Node At(const std::string& path) { return On(UISessionID::LiangJin, path); }
  static bool Seen(const std::string& path) { return At(path).Visible(); }
  static bool BarInSight() { return TheUI().Shown(UISessionID::MainPage)->View().Root.Pos().y == 0; }
  static void Open(int type) {
    OpenWindow(LiangJinData{type});
    Advance(0.5);
  }
  static void Tap(const std::string& path, double wait = 0.1) {
    Press(At(path));
    Advance(wait);
  }
  void NextDraw(const std::vector<Result>& results, int untilCertain = 4) {
    tutorial::LuckyDrawResponse answer;
    for (const Result& result : results) {
      auto& card = *answer.add_data();
      card.mutable_heroitem()->set_itemid(result.Hero);
      card.mutable_item()->set_itemid(result.Chips ? result.Item : 0);
      card.mutable_item()->set_itemcount(result.Chips);
    }
    answer.set_luckydrawtimes(untilCertain);
    Answer<tutorial::LuckyDrawRequest>(answer);
  }
  // The slots of a tenfold reveal in which that part is seen.
  static std::vector<int> Slots(const std::string& part) {
    std::vector<int> slots;
    for (int slot = 1; slot <= 10; ++slot)
      if (Seen("shiCi/item" + std::to_string(slot) + "/" + part)) slots.push_back(slot);
    return slots;
  }

  std::shared_ptr<Listening> m_Guide = std::make_shared<Listening>();
};

TEST_F(Draw, ShowsWhatTheServerTellsOfThePool) {
  struct Case {
    int Type, UntilCertain, Seconds;
    std::string HeroIds, Cover, Pity, Time;
  };
  for (const Case& each : std::vector<Case>{
           {1, 5, 0, "", "Cover_1", "", ""},
           {2, 10, -5, "[60930003]", "Cover_3", "再炼9次后，下一次必得SR英雄", ""},
           {2, 1, 3599, "[\"60930001\"]", "Cover_1", "这次必得SR英雄", "剩余0天0小时"},
           {3, 1, 90061 + 3600, "[1022", "Cover_3", "这次必得SSR英雄", "剩余1天2小时"},
           {0, 3, 0, "{\"a\":1}", "Cover_3", "再炼2次后，下一次必得SSR英雄", ""},  // no type: the last one
       }) {
    SCOPED_TRACE(each.HeroIds);
    tutorial::LuckyDrawGetInfoResponse info;
    info.set_heroids(each.HeroIds);
    info.set_seconds(each.Seconds);
    info.set_luckydrawtimes(each.UntilCertain);
    Answer<tutorial::LuckyDrawGetInfoRequest>(info);
    Open(each.Type);
    const std::string type = std::to_string(each.Type ? each.Type : 3);
    EXPECT_TRUE(Seen("Content/LiangJinItem/Img" + type + "/" + each.Cover));
    EXPECT_EQ(Seen("YiCiTips"), !each.Pity.empty());
    EXPECT_EQ(At("YiCiTips/Text").Text(), each.Pity);
    EXPECT_EQ(Seen("Content/EventTime" + type), !each.Time.empty());
    EXPECT_EQ(At("Content/EventTime" + type + "/Text").Text(), each.Time);
    EXPECT_EQ(At("Content/ShiCiCost/Text").Text(), type == "3" ? "1" : "10");
    CloseWindow(UISessionID::LiangJin);
  }
}

TEST_F(Draw, NineSolventsPayOneDrawButNotTen) {
  OnServer([](practice::Call& call) { call.Take(Solvent, call.Count(Solvent) - 9); });
  Open(1);
  Tap("Content/btnShiCi", 0.5);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::NItemGetWayInfo));
  EXPECT_EQ(std::ranges::count(Asked, Wire<tutorial::LuckyDrawRequest>::Key), 0);

  CloseWindow(UISessionID::NItemGetWayInfo);
  NextDraw({{1001, 5}});
  Tap("Content/btnYiCi");
  EXPECT_EQ(std::ranges::count(Asked, Wire<tutorial::LuckyDrawRequest>::Key), 1);
}

TEST_F(Draw, ASingleRevealGoesThroughItsStages) {
  Open(2);
  NextDraw({{1004}});
  Tap("Content/btnYiCi");
  EXPECT_THAT(m_Guide->Finishes, ElementsAre(Finish::Drawn));
  EXPECT_FALSE(BarInSight());
  for (const char* part : {"Content", "YiCiTips", "yiCi/SquareHero2", "yiCi/btnBack"}) EXPECT_FALSE(Seen(part)) << part;

  Advance(Brewing);
  EXPECT_TRUE(Seen("yiCi/SquareHero2"));
  EXPECT_FALSE(Seen("yiCi/Image"));
  EXPECT_FALSE(BarInSight());
  Tap("yiCi/btnBack");
  Tap("yiCi/btnYiCi");
  EXPECT_TRUE(Seen("yiCi/SquareHero2")) << "its buttons don't act yet";

  Advance(0.8);
  EXPECT_TRUE(Seen("yiCi/Image"));
  EXPECT_FALSE(Seen("yiCi/you"));
  EXPECT_TRUE(Seen("YiCiTips"));
  EXPECT_EQ(At("YiCiTips/Text").Text(), "再炼3次后，下一次必得SR英雄");
  EXPECT_TRUE(BarInSight());
  EXPECT_THAT(m_Guide->Finishes, SizeIs(1));
  Advance(0.5);
  EXPECT_THAT(m_Guide->Finishes, ElementsAre(Finish::Drawn, Finish::CardShown));
  Tap("yiCi/SquareHero2");
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::HeroInfoShow));
}

TEST_F(Draw, ACardShowsNothingOfTheDrawBefore) {
  Open(1);
  NextDraw({{1004}});
  Tap("Content/btnYiCi", 4);
  Tap("yiCi/btnBack");
  NextDraw({{1001, 1}});
  Tap("Content/btnYiCi", Brewing + 0.1);
  EXPECT_TRUE(BarInSight()) << "a double brings it back at once";
  EXPECT_FALSE(Seen("yiCi/Image"));
  Advance(1);
  EXPECT_TRUE(Seen("yiCi/you"));
  EXPECT_EQ(At("yiCi/you/NPackItem/Content/Text").Text(), "1");
  EXPECT_FALSE(Seen("YiCiTips"));
  Tap("yiCi/SquareHero2");
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::HeroInfoShow));

  NextDraw({{1004}});
  Tap("yiCi/btnYiCi", 4);
  EXPECT_TRUE(Seen("yiCi/Image"));
  EXPECT_FALSE(Seen("yiCi/you"));
}

TEST_F(Draw, WhoTapsOnToHurryTheCrucibleDoesNotPayForTheNextBrew) {
  Open(2);
  NextDraw(std::vector<Result>(10, {1001, 5}));
  for (const std::string draw : {"Content/btnYiCi", "Content/btnShiCi"}) {
    const std::string reveal = draw == "Content/btnYiCi" ? "yiCi/" : "shiCi/";
    const std::string back = reveal + "btnBack", again = reveal + "btnYiCi";
    for (const std::string& place : {draw, back, again}) {
      for (const double pause : {0.3, place == again ? 0.8 : 1.2}) {  // who taps slowly on "again" means it
        SCOPED_TRACE(place + " every " + std::to_string(pause));
        Asked.clear();
        Tap(draw, pause);
        ClickOn(host::RectOf(At(place)).Middle(), 12, pause);
        Advance(5);
        EXPECT_EQ(std::ranges::count(Asked, Wire<tutorial::LuckyDrawRequest>::Key), 1);
        if (!Seen("Content")) Tap(back);
      }
    }
  }
}

TEST_F(Draw, WhoTapsOnAtTheEntranceBrewsNothing) {
  Open(3);
  const host::Vec2 place = host::RectOf(At("Content/btnYiCi")).Middle();
  CloseWindow(UISessionID::LiangJin);
  OpenWindow(UISessionID::AlchemyHome);
  Advance(1);
  ClickOn(place, 6, 0.6);
  ASSERT_TRUE(TheUI().IsShownScene(UISessionID::LiangJin));
  EXPECT_EQ(std::ranges::count(Asked, Wire<tutorial::LuckyDrawRequest>::Key), 0);
}

TEST_F(Draw, TenCardsComeTogetherAndTheirMarksFromTheLast) {
  Open(2);
  // 1002 comes as no double, but the player has him.
  NextDraw({{1003}, {1003, 15}, {1002}, {1001, 5}, {1001, 5}, {1001, 5}, {1001, 5}, {1001, 5}, {1022}, {1001, 5}});
  Tap("Content/btnShiCi", Brewing + 0.1);
  EXPECT_THAT(Slots("SquareHero2"), SizeIs(10));
  EXPECT_THAT(Slots("you"), IsEmpty());
  Advance(1.15);
  EXPECT_THAT(Slots("you"), ElementsAre(10));
  EXPECT_THAT(Slots("Image"), ElementsAre(9));
  Advance(1.3);
  EXPECT_THAT(Slots("you"), ElementsAre(2, 4, 5, 6, 7, 8, 10));
  EXPECT_THAT(Slots("Image"), ElementsAre(1, 9));
  EXPECT_FALSE(BarInSight());
  Tap("shiCi/btnBack", 0.5);
  ASSERT_TRUE(Seen("shiCi")) << "its buttons did not act yet";

  EXPECT_TRUE(BarInSight());
  EXPECT_FALSE(Seen("YiCiTips"));
  Tap("shiCi/btnBack");
  EXPECT_TRUE(Seen("Content"));
  EXPECT_TRUE(Seen("YiCiTips"));
  EXPECT_THAT(m_Guide->Finishes, ElementsAre(Finish::Drawn));
}

TEST_F(Draw, NewHeroesGreetInTheOrderOfTheirCards) {
  Open(1);
  std::vector<Result> ten(10, {1001, 5});
  ten[2] = {1021};
  ten[4] = {1021, 15};
  ten[6] = {1016};
  NextDraw(ten);
  Tap("Content/btnShiCi", 3);
  Tap("shiCi/item3/SquareHero2", 2.5);
  ASSERT_TRUE(TheUI().IsShownScene(UISessionID::Story));
  const Node details = On(UISessionID::HeroInfoShow);
  EXPECT_NE(details.Pos().y, 0) << "he greets over his own details";
  EXPECT_THAT(std::any_cast<StoryData>(TheUI().Shown(UISessionID::Story)->sessionData.data).Storys,
              ElementsAre("LStory_NewCard1021", "LStory_NewCard1016"));
  EXPECT_FALSE(BarInSight());
  CloseWindow(UISessionID::Story);
  EXPECT_TRUE(BarInSight());
  EXPECT_EQ(details.Pos().y, 0);
}

TEST_F(Draw, WhatCannotBeShownIsLeftOutAndTheRevealEnds) {
  Open(1);
  std::vector<Result> nine(9, {1001, 5});
  nine[2].Hero = 4711;
  NextDraw(nine);
  Tap("Content/btnShiCi", 6);
  EXPECT_THAT(TakeErrors(), SizeIs(2));
  EXPECT_THAT(Slots("SquareHero2"), ElementsAre(1, 2, 4, 5, 6, 7, 8, 9));
  EXPECT_TRUE(BarInSight());
  Tap("shiCi/btnBack");

  NextDraw({{1001, 5, 4711}});
  Tap("Content/btnYiCi", 4);
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  EXPECT_FALSE(Seen("yiCi/SquareHero2"));
  EXPECT_TRUE(BarInSight());
  Tap("yiCi/btnBack");
  EXPECT_TRUE(Seen("Content"));
}

TEST_F(Draw, OneThatNeverReachedTheServerShowsNoCardsAndCanBeTriedAgain) {
  Open(2);
  const auto send = SendToServer;
  SendToServer = [send](int key, const std::string& body, MessageCallback answered) {
    if (key != Wire<tutorial::LuckyDrawRequest>::Key) return send(key, body, answered);
    host::After(0, [answered] { answered({MessageAnswer::Lost, {}}); });
  };
  Tap("Content/btnShiCi", 0.5);
  EXPECT_TRUE(Shown(UISessionID::PromptTips));
  EXPECT_TRUE(Seen("Content") && Seen("YiCiTips") && BarInSight());
  EXPECT_THAT(m_Guide->Finishes, IsEmpty());

  SendToServer = send;
  CloseWindow(UISessionID::PromptTips);
  Tap("Content/btnShiCi", Brewing + 0.5);
  EXPECT_THAT(Slots("SquareHero2"), SizeIs(10));
}

TEST_F(Draw, ThePreviewGreysWhomThePlayerLacks) {
  const auto section = [](const std::string& path) {
    return On(UISessionID::LiangJinYiLan, "Frame/Scroll View/Content/" + path);
  };
  OpenWindow(LiangJinYiLanData{3, {1006, 4711, 1022}, "soon"});
  Advance(0.5);
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  EXPECT_EQ(section("Limit/Title").Text(), "soon");
  const std::vector<Node> tiles = section("Limit/Content").Children();
  ASSERT_THAT(tiles, SizeIs(2));
  EXPECT_EQ(tiles[0].Find("SquareHero2/Body/Icon").Material(), "");
  EXPECT_EQ(tiles[1].Find("SquareHero2/Body/Icon").Material(), "UIGray");
  EXPECT_TRUE(section("SSR").Visible());
  for (const char* lacking : {"Interval2", "SR", "Interval3", "R"}) EXPECT_FALSE(section(lacking).Visible()) << lacking;
  Press(tiles[1]);
  Advance(0.1);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::HeroInfoShow));
}

}  // namespace
