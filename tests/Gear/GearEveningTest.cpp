#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "Battle/Hero/LHeroBattle.h"
#include "Campaign/CampaignKit.h"
#include "Controller/Emblem/Records.h"
#include "Controller/Gem/Records.h"
#include "Gear/Pieces.h"
#include "Kit/WatchedPlayer.h"
#include "Kit/Wire.h"
#include "Manager/QualityColor.h"
#include "Manager/ReEntry.h"
#include "server/Dice.h"

namespace {

using namespace UISessionID;
using namespace std::string_literals;
using Places = std::multiset<std::string>;

constexpr int Ada = 1001, Ben = 1002, GemDrawing = 306000;

// "gem 17 on 1001 as 4, lv 3+20, 2 stars, locked"; hero 0 is the bag.
std::string Place(const char* kind, int64_t id, int hero, int64_t wearer, int level, int exp, int stars, bool locked) {
  return host::Format("%s %s on %s as %s, lv %s+%s, %s stars%s", kind, id, hero, wearer, level, exp, stars,
                      locked ? ", locked" : "");
}

class GearEvening : public CampaignPlay {
 protected:
  static HeroData Hero() { return *Game().GetSaveHeroData(Ada); }
  void OpenAda() {
    PressOn(Home, "HeroBut");
    PressOn(StudentsRegister, "Content/ScrollView/Content/1001/Button");
    ASSERT_TRUE(UntilShown(CardUpgrade));
  }
  void Pick(std::string_view screen, int64_t piece) { PressOn(screen, "List/Scroll/Content/" + std::to_string(piece)); }
  void Button(std::string_view popup, const std::string& name) { PressOn(popup, "Frame/Buttons/" + name); }

  static Places InTheGame() {
    Places places;
    const auto note = [&](int hero, const auto& gems, const auto& emblems) {
      for (const GemstoneRecord& g : gems)
        places.insert(Place("gem", g.id, hero, g.heroId, g.level, g.exp, g.starLevel, g.gemstonIsLock));
      for (const TattooRecord& e : emblems)
        places.insert(Place("emblem", e.id, hero, e.heroId, e.tattooLevel, e.tattooExp, e.tattooStar, e.tattooIsLock));
    };
    note(0, Game().GetGemstoneList(), Game().GetTattooList());
    for (const auto& [id, hero] : Game().GetSaveHeroList()) note(id, hero->gemstoneList, hero->tattooObj);
    return places;
  }
  // It also checks that no piece lies in two places there.
  Places OnTheServer() {
    Places places;
    std::set<int64_t> ids;
    const auto note = [&](int hero, const auto& gems, const auto& emblems) {
      for (const tutorial::GemstoneInfo& g : gems) {
        ids.insert(g.id());
        places.insert(Place("gem", g.id(), hero, g.heroid(), g.level(), g.exp(), g.starlevel(), g.gemstonislock()));
      }
      for (const tutorial::Tattoo& e : emblems) {
        ids.insert(e.id());
        places.insert(Place("emblem", e.id(), hero, e.heroid(), e.tattoolevel(), e.tattooexp(), e.tattoostar(),
                            e.tattooislock()));
      }
    };
    BehindHisBack([&](practice::Call& call) {
      note(0, call.Game().gemstonelist(), call.Game().tattoolist());
      for (const auto& hero : call.Game().herolist()) note(hero.heroid(), hero.gemstonelist(), hero.tattooobj());
    });
    EXPECT_EQ(ids.size(), places.size());
    return places;
  }
  void ExpectTheSameAfterANewLogin() {
    const Places before = InTheGame();
    const int health = Hero().hp;
    LogInAgain();
    EXPECT_EQ(InTheGame(), before);
    EXPECT_EQ(Hero().hp, health);
  }

  // The server does what that press asks, and the line is cut before its answer; before its pushes too, or after them.
  void PressAndCut(Node button, bool pushesArrive) {
    bool isServed = false;
    m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
      const bool isAnswer = frame.Key >= 2700 && frame.Key <= 2805 && frame.Key != 2704;
      isServed |= isAnswer;
      return isAnswer || !pushesArrive ? std::vector<kit::Wire::Frame>() : std::vector{frame};
    };
    Press(button);
    Until([&] { return isServed; }, 0.5);
    m_Wire->ToGame = {};
    if (!isServed) return;  // the screen itself has refused
    m_Wire->Cut();
    m_IsCut = true;
    UntilShown(PromptTips);
    CloseWindow(PromptTips);
  }
  void ComeBack() {
    ASSERT_TRUE(Until([this] { return !m_IsCut; }));
    UntilAnswered();
  }

  bool m_IsCut = false;
  Listener m_ReEntry = EVENT_REENTERED.Add([this] { m_IsCut = false; });
};

TEST_F(GearEvening, AGemIsSmeltedItsSetIsWornGrownAndFoughtWith) {
  EnterAs(28, [](practice::Call& call) {
    call.Grant({{GemDrawing, 1}, {item::SpeedUpTool, 9}, {item::SkillPoints, 10}, {item::Gold, 9000}});
  });
  PressOn(Home, "FatoryBut");
  PressOn(FactoryHome, "ScrollViewInfo/Content/Terminal");
  ASSERT_TRUE(UntilShown(Forge));
  Advance(1);
  PressOn(Forge, "GemScroll View/Viewport/Content/1/CreateBut");
  PressOn(ForgeOperate, "TargetBut");
  PressOn(ForgeOperateSelItem, "Frame/Scroll View/Content/" + std::to_string(GemDrawing));
  PressOn(ForgeOperate, kit::RosterCell(Ben));
  PressOn(ForgeOperate, "InstantBut");
  ASSERT_TRUE(UntilShown(AwardBox));
  Advance(1.5);
  const GemstoneRecord smelted = Game().GetGemstoneList().at(0);
  Hold(On(AwardBox).FindAll("Button").at(0));
  ASSERT_TRUE(UntilShown(GemConfig));
  EXPECT_EQ(On(GemConfig, "Frame/Head/GemName").Text(), Tid("TID_Gem_Name_" + std::to_string(smelted.gemstoneId)));
  LetGo();
  EXPECT_FALSE(Shown(GemConfig));
  PressOn(AwardBox, "BGBut/Tips");

  std::vector<int64_t> set;
  int64_t fodder = 0;
  LogInAgain([&](practice::Call& call) {
    for (const int shape : {1, 2, 3, 4, 4}) set.push_back(pieces::Add(call, pieces::Gem{1, shape}));
    fodder = pieces::Add(call, pieces::Gem{3});
  });
  const HeroData bare = Hero();
  OpenAda();
  PressOn(CardUpgrade, "GemBut");
  PressOn(CardUpgrade, "Gem/Frame/Gem1");
  for (int shape = 1; shape <= 4; ++shape) {
    PressOn(Gem, "Shapes/Shape" + std::to_string(shape));
    Pick(Gem, set[shape - 1]);
    Button(GemInfo, "EquipBtn");
  }
  Hold(On(Gem, "ProFrame/SetPro/Set1/Btn"));
  ASSERT_TRUE(UntilShown(GemSetInfo));
  EXPECT_EQ(On(GemSetInfo, "Frame/SetText_4").Text(), "4件：眩晕、沉睡与沉默时间缩短25%");
  EXPECT_EQ(On(GemSetInfo, "Frame/SetText_4").Tint(), BlueColor);
  LetGo();
  Pick(Gem, set[4]);
  Button(GemInfo, "ChangeBtn");
  PressOn(Gem, "Frame/Gem2");
  PressOn(GemInfo, "Frame/Head/LockBtn");
  EXPECT_TRUE(On(GemInfo, "Frame/Head/LockBtn/Lock").Visible());

  PressOn(Gem, "Frame/Gem1");
  Button(GemInfo, "UpgradeBtn");
  Pick(GemUpgrade, fodder);
  PressOn(GemUpgrade, "GoBut");
  ASSERT_TRUE(UntilShown(GemUpFinish));
  Press(On(GemUpFinish, "BGBut"));
  EXPECT_EQ(On(GemUpFinish, "Rows/1/NewValue").Text() + " " + On(GemUpFinish, "Rows/2/NewValue").Text(), "3 60");
  EXPECT_TRUE(On(GemUpFinish, "Rows/3/New").Active() && On(GemUpFinish, "Rows/3/OldValue").Visible());
  PressOn(GemUpFinish, "BGBut");
  PressOn(GemUpgrade, "LeaveBut");
  EXPECT_NE(On(CardUpgrade).Pos().y, 0) << "it stays out of sight below the gem screen";
  PressOn(Gem, "LeaveBut");
  PressOn(CardUpgrade, "Gem/Frame/Gem3");
  Button(GemInfoTwo, "DownBtn");
  EXPECT_EQ(On(MainPage, "Wealth/Linghe/Text").Text(), Game().GetLinghe());
  EXPECT_EQ(On(CardUpgrade, "Gem/ProFrame/SetPro/Set1/4Set/Activate").Opacity(), 0);
  PressOn(CardUpgrade, "Gem/ChangeBtn");
  PressOn(GemCtrlSelectType, "SetBut");
  PressOn(Gem, "SetList/Scroll/Content/1");
  Pick(Gem, set[2]);
  Button(GemInfo, "EquipBtn");
  PressOn(Gem, "SetFrame/ReturnBut");
  EXPECT_EQ(On(Gem, "SetList/Scroll/Content/1/Count/Text").Text(), "1");
  PressOn(Gem, "LeaveBut");

  PressOn(CardUpgrade, "Gem/PokedexBtn");
  PressOn(GemPokedex, "Frame/Scroll/Content/15");
  PressOn(GemPokedexInfo, "Frame/Branches/Type5");
  PressOn(GemPokedexInfo, "Frame/GetWay_Btn");
  ASSERT_TRUE(UntilShown(NItemGetWayInfo));
  EXPECT_THAT(On(NItemGetWayInfo, "Frame/Name").Text(), testing::HasSubstr("双生·七角"));
  Tap(On(NItemGetWayInfo).FindAll("GetWayItem").at(0));
  PressOn(Forge, "LeaveBut");
  ASSERT_TRUE(UntilShown(CardUpgrade));
  EXPECT_EQ(On(CardUpgrade, "Gem").Opacity(), 1);
  EXPECT_EQ(InTheGame(), OnTheServer());
  ExpectTheSameAfterANewLogin();

  OpenMap();
  PressLevel(Game().GetPVEProgress(campaign::Main).dungeonId);
  if (Until([] { return Shown(Story); }, 1)) SkipStory();
  BeginFight(PvELevelInformation);
  int adorned = 0;
  for (int pos = 1; pos <= SidePlaces; ++pos) {
    const LHeroBattle* hero = CurrentBattle().GetHeroByPosID(pos);
    if (!hero || hero->GetSubTimeOnDizzinessOrSleepOrSilent() != 0.25) continue;
    ++adorned;
    EXPECT_EQ(hero->GetAttributeBase(Enum_AttributeType::PhysicalAttack), bare.atk + 60 + 3 * 30);
    EXPECT_GE(hero->GetAttributeBase(Enum_AttributeType::MaxHealth), bare.hp + 1500);
  }
  EXPECT_EQ(adorned, 1);
}

TEST_F(GearEvening, AnEmblemIsWornGainsALevelAndAStarAndFiveAreMixed) {
  std::vector<int64_t> plain, fit, best;
  EnterAs(35, [&](practice::Call& call) {
    call.Give(item::Gold, 40000);
    call.FindHero(Ada)->set_level(30);
    call.Changed(*call.FindHero(Ada));
    for (int i = 0; i < 15; ++i) plain.push_back(pieces::Add(call, pieces::Emblem{}));
    for (int i = 0; i < 2; ++i) fit.push_back(pieces::Add(call, pieces::Emblem{2, 5}));
    for (int i = 0; i < 3; ++i) best.push_back(pieces::Add(call, pieces::Emblem{2}));
  });
  const int health = Hero().hp;
  OpenAda();
  OpenWindow(EmblemData{Ada});
  PressOn(Emblem, "SelectBtn");
  PressOn(EmblemCtrlSelectType, "Frame/Type4");
  Pick(Emblem, plain[0]);
  PressOn(Emblem, "LockBtn");
  PressOn(Emblem, "EquipBtn");
  EXPECT_EQ(On(Emblem, "EquipBtn/Text").Text(), "替换");
  PressOn(Emblem, "SelectBtn");
  PressOn(EmblemCtrlSelectType, "Frame/Type1");
  Pick(Emblem, best[0]);
  PressOn(Emblem, "EquipBtn");
  PressOn(Emblem, "LeaveBut");

  OpenWindow(EmblemUpgradeData{Ada});
  for (const int64_t emblem : {best[1], best[2]}) Pick(EmblemUpgrade, emblem);
  const std::string promised = On(EmblemUpgrade, "ProFrame/AddPro/ProItem2/NewValue").Text();
  PressOn(EmblemUpgrade, "UpgradeGoBtn");
  ASSERT_TRUE(UntilShown(EmblemUpgradeFinish));
  EXPECT_EQ(On(EmblemUpgradeFinish, "Rows/3/OldValue").Text(), "2.1%");
  EXPECT_EQ(On(EmblemUpgradeFinish, "Rows/3/NewValue").Text(), promised);
  EXPECT_EQ(On(EmblemUpgradeFinish, "Effects/2/NewValue").Text(), "2%");
  PressOn(EmblemUpgradeFinish, "BGBut");
  EXPECT_EQ(On(EmblemUpgrade, "ProFrame/AddPro/ProItem2/OldValue").Text(), promised);
  PressOn(EmblemUpgrade, "UpStarBtn");
  for (const int64_t emblem : fit) Pick(EmblemUpgrade, emblem);
  PressOn(EmblemUpgrade, "UpStarGoBtn");
  ASSERT_TRUE(UntilShown(EmblemUpStarFinish));
  EXPECT_EQ(On(EmblemUpStarFinish, "Rows/2/OldValue").Text() + On(EmblemUpStarFinish, "Rows/2/NewValue").Text(),
            "2030");
  PressOn(EmblemUpStarFinish, "BGBut");
  EXPECT_TRUE(On(EmblemUpgrade, "UpStarGoBtn").Visible());
  PressOn(EmblemUpgrade, "LeaveBut");

  OpenWindow(EmblemCompose);
  PressOn(EmblemCompose, "OneChooseBtn");
  PressOn(EmblemCompose, "ComposeBtn");
  PressOn(AwardBox, "BGBut/Tips");
  PressOn(EmblemCompose, "LeaveBut");
  EXPECT_GT(Hero().hp, health);
  EXPECT_EQ(On(CardUpgrade, "Attribute2/Life/Value").Text(), std::to_string(Hero().hp));
  PressOn(CardUpgrade, "LeaveBut");
  EXPECT_TRUE(UntilShown(StudentsRegister));
  EXPECT_EQ(Game().GetTattooList().size(), 20u - 1 - 2 - 2 - 4);
  EXPECT_EQ(std::ranges::count(Game().GetTattooList(), true, &TattooRecord::tattooIsLock), 1);
  ExpectTheSameAfterANewLogin();
}

TEST_F(GearEvening, TheReEntryShowsWhatBecameOfALostExchange) {
  int64_t worn = 0, rival = 0, first = 0, second = 0;
  EnterAs(35, [&](practice::Call& call) {
    worn = pieces::Add(call, pieces::Gem{.Wearer = Ada});
    rival = pieces::Add(call, pieces::Gem{.Level = 2});
    first = pieces::Add(call, pieces::Emblem{});
    second = pieces::Add(call, pieces::Emblem{});
  });
  OpenAda();
  PressOn(CardUpgrade, "GemBut");
  PressOn(CardUpgrade, "Gem/ChangeBtn");
  PressOn(GemCtrlSelectType, "ShapeBut");
  Pick(Gem, rival);
  Advance(0.5);
  PressAndCut(On(GemInfo, "Frame/Buttons/ChangeBtn"), true);
  ComeBack();
  EXPECT_EQ(InTheGame(), OnTheServer());
  EXPECT_FALSE(Shown(GemInfo) || Shown(GemInfoTwo));
  EXPECT_EQ(On(Gem, "List/Scroll").Cell(1).Name(), std::to_string(worn));
  EXPECT_EQ(On(Gem, "Frame/Gem1/Lv/Text").Text(), "lv 2");
  PressOn(Gem, "LeaveBut");

  // A request that is made before the re-entry is sent after it, and meets a hero who wears what the game did not know
  // of.
  OpenWindow(EmblemData{Ada});
  Pick(Emblem, first);
  PressAndCut(On(Emblem, "EquipBtn"), false);
  ASSERT_FALSE(Shown(Load)) << "the re-entry has begun already";
  Press(On(Emblem, "List/Scroll/Content/" + std::to_string(second)));
  Press(On(Emblem, "EquipBtn"));
  ComeBack();
  EXPECT_TRUE(Until([&] { return Hero().tattooObj.at(0).id == second; }));
  UntilAnswered();
  EXPECT_EQ(InTheGame(), OnTheServer());
}

// A player presses at random on the gear screens of two heroes, and every fifth request loses its answer.
TEST_F(GearEvening, EveryPieceIsInOnePlaceWhateverHappens) {
  EnterAs(60, [](practice::Call& call) {
    call.Give(item::Gold, 9000000);
    for (int i = 0; i < 60; ++i) {
      pieces::Add(call, pieces::Gem{1 + i % 2, 1 + i % 3});
      pieces::Add(call, pieces::Emblem{1 + i % 2, 1 + i % 3 * 5});
    }
  });
  OpenAda();
  const char* seed = std::getenv("SEED");
  practice::Dice dice(seed ? std::stoi(seed) : 1);
  int cuts = 0;
  const auto pick = [&](std::string_view screen) {
    if (const Node cell = On(screen, "List/Scroll").Cell(dice.Roll(1, 4))) Press(cell);
    Advance(0.3);
  };
  const auto ask = [&](std::string_view screen, const std::string& path) {
    if (!Shown(screen) || !On(screen, path).Visible()) return;
    dice.Chance(0.2) ? PressAndCut(On(screen, path), dice.Chance(0.5)) : Press(On(screen, path));
    cuts += m_IsCut;
    ComeBack();
    Advance(0.4);
  };
  const auto open = [&](const Destination& screen) {
    for (const std::string_view shown : TheUI().ReturnNowScene())
      if (shown.find("/Gem/") != shown.npos || shown.find("/Emblem/") != shown.npos || shown == AwardBox ||
          shown == PromptTips)
        CloseWindow(shown);
    OpenWindow(screen);
    Advance(0.3);
  };

  m_Wire->Sent.clear();
  for (int step = 0; step < 150; ++step) {
    const int hero = dice.Chance(0.7) ? Ada : Ben, shape = dice.Roll(1, 3), deed = dice.Roll(0, 9);
    if (deed <= 3) {
      open(GemData{GemData::ByShape, hero, shape});
      if (deed % 2) Press(On(Gem, "Frame/Gem" + std::to_string(shape))), Advance(0.3);
      if (!Shown(GemInfo)) pick(Gem);
      if (dice.Chance(0.2)) ask(GemInfo, "Frame/Head/LockBtn");
      if (deed <= 1) {
        for (const char* button : {"EquipBtn", "ChangeBtn", "DownBtn"}) ask(GemInfo, "Frame/Buttons/"s + button);
      } else if (Shown(GemInfo)) {
        Press(On(GemInfo, "Frame/Buttons/UpgradeBtn"));
        Advance(0.3);
        if (Shown(GemUpgrade)) pick(GemUpgrade), ask(GemUpgrade, "GoBut");
      }
    } else if (deed <= 6 || Game().GetSaveHeroData(hero)->tattooObj.empty()) {
      open(EmblemData{hero});
      pick(Emblem);
      ask(Emblem, deed == 4 ? "DownBtn" : dice.Chance(0.2) ? "LockBtn" : "EquipBtn");
    } else if (deed <= 8) {
      open(EmblemUpgradeData{hero});
      if (Shown(EmblemUpgrade)) Press(On(EmblemUpgrade, deed == 7 ? "UpgradeBtn" : "UpStarBtn"));
      for (int i = 0; i < 2 && Shown(EmblemUpgrade); ++i) pick(EmblemUpgrade);
      ask(EmblemUpgrade, deed == 7 ? "UpgradeGoBtn" : "UpStarGoBtn");
    } else {
      open(EmblemCompose);
      Press(On(EmblemCompose, "OneChooseBtn"));
      ask(EmblemCompose, "ComposeBtn");
    }
    ASSERT_EQ(InTheGame(), OnTheServer()) << "step " << step << ", deed " << deed;
  }
  open(EmblemUpgradeData{Game().GetSaveHeroData(Ada)->tattooObj.empty() ? Ben : Ada});
  if (Shown(EmblemUpgrade)) PressOn(EmblemUpgrade, "LeaveBut");  // the next test finds its first tab
  EXPECT_GT(cuts, 10);
  EXPECT_THAT(m_Wire->Sent, testing::IsSupersetOf({2700, 2701, 2702, 2705, 2800, 2801, 2802, 2803, 2804, 2805}));
}

}  // namespace
