#include <string>
#include <vector>

#include "Common/Records/CardUpgradeData.h"
#include "Controller/CardUpgrade/Records.h"
#include "Controller/Emblem/EmblemBag.h"
#include "Excels/Formulas/Gear.h"
#include "Gear/Pieces.h"
#include "GemstoneTakeOffProto.pb.h"
#include "Kit/WatchedPlayer.h"
#include "Manager/QualityColor.h"
#include "Manager/ReEntry.h"

namespace {

namespace id = UISessionID;
using pieces::Emblem, pieces::Gem;
using testing::ElementsAre, testing::ElementsAreArray, testing::IsEmpty, testing::SizeIs, testing::UnorderedElementsAre;
using Ids = std::vector<int64_t>;

constexpr int Ada = 1001, Ben = 1002;

// A player with empty bags, in front of Ada's gem or emblem page.
class GearScreens : public kit::WatchedPlayer {
 protected:
  ~GearScreens() override {  // the way back resets what outlives these screens
    for (const std::string_view screen : {id::Emblem, id::EmblemUpgrade, id::EmblemCompose})
      if (Shown(screen)) On(screen, "LeaveBut").Press();
  }

  // Both bags as the server has them.
  void Sync(const std::function<void(practice::Call&)>& change) {
    OnServer(change);
    OnServer([this](practice::Call& call) { Data.InitGear(call.Game()); });
  }
  template <typename Piece>
  int64_t Add(const Piece& piece) {
    int64_t added = 0;
    Sync([&](practice::Call& call) { added = pieces::Add(call, piece); });
    return added;
  }
  template <typename Piece>
  Ids Add(int count, const Piece& piece) {
    Ids ids;
    while (count-- > 0) ids.push_back(Add(piece));
    return ids;
  }

  // Presses that on the hero screen; the screen that opens becomes the one that At and Do mean.
  void Enter(NewType tab, const std::string& path, std::string_view screen) {
    Data.SetCardUpgradeType(static_cast<int>(tab));
    if (!Shown(id::CardUpgrade))
      Open(id::StudentsRegister), CloseWindow(id::StudentsRegister), Open(CardUpgradeData{Ada});
    Tap(id::CardUpgrade, path);
    m_Screen = screen;
  }
  void OpenGems(int emptySlot = 1) { Enter(NewType::Gem, "Gem/Frame/Gem" + std::to_string(emptySlot), id::Gem); }
  void OpenUpgradeOfWornGem() {
    Enter(NewType::Gem, "Gem/Frame/Gem1", id::GemUpgrade);
    Tap(id::GemInfoTwo, "Frame/Buttons/UpgradeBtn");
  }
  void OpenEmblems() {
    Enter(NewType::Emblem,
          Data.GetSaveHeroData(Ada)->tattooObj.empty() ? "Emblem/Frame/ChooseBtn" : "Emblem/Frame/ChangeBtn",
          id::Emblem);
  }
  void OpenEmblemUpgrade() { Enter(NewType::Emblem, "Emblem/UpgradeBtn", id::EmblemUpgrade); }
  void OpenMix() { Enter(NewType::Emblem, "Emblem/ComposeBtn", id::EmblemCompose); }

  Node At(const std::string& path) const { return On(m_Screen, path); }
  std::string Says(const std::string& path) const { return At(path).Text(); }
  void Do(const std::string& path) { Tap(At(path)); }
  Node Cell(int64_t piece) const { return At("List/Scroll/Content/" + std::to_string(piece)); }
  void Pick(int64_t piece) { Tap(Cell(piece)); }
  bool IsMarked(int64_t piece, const char* mark = "SelectImage") const { return Cell(piece).Find(mark).Active(); }
  Ids Listed() const {
    Ids ids;
    for (int place = 1; const Node cell = At("List/Scroll").Cell(place); ++place)
      ids.push_back(std::stoll(cell.Name()));
    return ids;
  }
  void Sort(std::string_view popup, int mode) {
    Do("SelectBtn");
    Tap(popup, "Frame/Type" + std::to_string(mode));
  }
  static std::vector<std::string> Buttons(std::string_view popup) {
    std::vector<std::string> names;
    for (const Node button : On(popup, "Frame/Buttons").Children())
      if (button.Visible()) names.push_back(button.Name());
    return names;
  }
  static bool BarShows(const char* amount) { return On(id::MainPage, "Wealth").Find(amount).Opacity() > 0; }
  static bool SeesStrip() { return On(id::OwnDownCard, "Own").Visible(); }

  std::string_view m_Screen;
};

// ---- Gems ----

TEST_F(GearScreens, GemsAreListedByShapeOrBySetAndASlotNarrowsASet) {
  const int64_t square = Add(Gem{1, 2}), other = Add(Gem{2, 2}), triangle = Add(Gem{1, 1});
  OpenGems(2);
  EXPECT_THAT(Listed(), ElementsAre(square, other));
  EXPECT_FALSE(SeesStrip());
  Do("ModeBut");
  EXPECT_TRUE(At("ProFrame").Visible());
  EXPECT_EQ(Says("SetList/Scroll/Content/1/Count/Text"), "2");
  Do("SetList/Scroll/Content/1");
  EXPECT_THAT(Listed(), ElementsAre(square, triangle));
  EXPECT_FALSE(At("Shapes/Shape2/Select").Active());
  Do("Frame/Gem1");
  EXPECT_THAT(Listed(), ElementsAre(triangle));
  Do("Frame/Gem2");
  Do("ModeBut");
  EXPECT_THAT(Listed(), ElementsAre(square, other));
  Do("LeaveBut");
  EXPECT_TRUE(SeesStrip());
  EXPECT_TRUE(BarShows("Gold") && BarShows("Gem") && !BarShows("Linghe"));
  EXPECT_EQ(On(id::CardUpgrade, "Gem/Frame/Gem2/Icon/Image").Opacity(), 1);
}

TEST_F(GearScreens, AComparisonShowsBothGemsAndGoesWithATapOnAnotherShapeOrAnotherHero) {
  Add(Gem{1, 1, 18, 3, false, Ada});
  Add(Gem{1, 3, 1, 1, false, Ada});
  const int64_t rival = Add(Gem{1, 1, 12}), square = Add(Gem{1, 2});
  OpenGems(2);
  Do("ModeBut");
  Do("SetList/Scroll/Content/1");
  Pick(rival);
  EXPECT_THAT(Buttons(id::GemInfo), ElementsAre("UpgradeBtn", "ChangeBtn"));
  EXPECT_THAT(Buttons(id::GemInfoTwo), ElementsAre("UpgradeBtn"));
  const Node upper = On(id::GemInfoTwo, "Frame"), lower = On(id::GemInfo, "Frame");
  EXPECT_GE(upper.WorldPos().y - upper.Size().y / 100, lower.WorldPos().y) << "they overlap";
  EXPECT_EQ(lower.Find("AddPro/MasterProItem").Text(), "攻击 +195");
  EXPECT_EQ(lower.Find("SetText_2").Text(), "2件：生命 +1500");
  EXPECT_EQ(lower.Find("SetText_2").Tint(), BlueColor);
  EXPECT_NE(lower.Find("SetText_4").Tint(), BlueColor);
  EXPECT_NE(upper.Find("SetText_2").Tint(), BlueColor);
  Tap(id::GemInfoTwo, "Frame/Buttons/UpgradeBtn");
  EXPECT_EQ(Toast, "已达满级");

  Pick(square);
  EXPECT_THAT(Buttons(id::GemInfo), ElementsAre("UpgradeBtn", "EquipBtn"));
  EXPECT_FALSE(Shown(id::GemInfoTwo));
  Pick(rival);
  host::PressAt(490, 960);  // what the comparison leaves of the hero's picture
  host::ReleaseAt(490, 960);
  On(id::OwnDownCard, "Own").SetScrollPos({-90, 0});
  Tap(id::OwnDownCard, "Own/Own/" + std::to_string(Ben) + "/But");
  EXPECT_FALSE(Shown(id::GemInfo) || Shown(id::GemInfoTwo) || SeesStrip());
  EXPECT_EQ(At("Frame/Gem1/Icon/GemIcon").Opacity(), 0);
  EXPECT_TRUE(At("SetList").Visible());
  EXPECT_TRUE(BarShows("Linghe") && !BarShows("Gold"));
}

TEST_F(GearScreens, AFullBagTakesNoGemBack) {
  Add(Gem{.Wearer = Ada});
  Sync(pieces::FillBags);
  Enter(NewType::Gem, "Gem/Frame/Gem1", id::GemInfoTwo);
  Do("Frame/Buttons/DownBtn");
  EXPECT_EQ(Toast, Tid("TID_Tips_Gem_0001"));
  EXPECT_THAT(Asked, IsEmpty());
}

TEST_F(GearScreens, TheGemPreviewFollowsThePicksAndALockDropsOne) {
  Add(Gem{.Wearer = Ada});
  const int64_t small = Add(Gem{.Set = 3}), big = Add(Gem{3, 2, 2, 2}), locked = Add(Gem{.Level = 5, .Locked = true});
  OpenUpgradeOfWornGem();
  const auto preview = [&] {
    return Says("Preview/Exp/Value") + " " + Says("Preview/Level/NewValue") + " " +
           Says("Preview/MasterProItem/NewValue") + " " + Says("Gold/Value") + (At("SpTips").Active() ? " hint" : "");
  };
  EXPECT_EQ(preview(), "0/50 1/18 30 0");
  Do("GoBut");
  EXPECT_EQ(Toast, "请选择要被吞噬的宝石");
  Pick(locked);
  EXPECT_THAT(Buttons(id::GemInfo), IsEmpty());
  Pick(small);
  EXPECT_EQ(preview(), "0+120/50 3/18 60 1370 hint");
  Pick(big);
  EXPECT_EQ(preview(), "0+280/50 5/18 90 3620 hint");

  Refuse<tutorial::GemstoneLockRequest>(practice::NotAllowed);
  Tap(id::GemInfo, "Frame/Head/LockBtn");
  CloseWindow(id::PromptTips);
  EXPECT_TRUE(IsMarked(big) && !IsMarked(big, "LockIcon"));
  Tap(id::GemInfo, "Frame/Head/LockBtn");
  EXPECT_TRUE(!IsMarked(big) && IsMarked(big, "LockIcon"));
  EXPECT_EQ(preview(), "0+120/50 3/18 60 1370 hint");
  Stock(item::Gold, 1369);
  Do("GoBut");
  EXPECT_EQ(Toast, "合金珠不足");

  Sort(id::GemUpSelectType, 3);
  EXPECT_THAT(Listed(), ElementsAre(locked, big, small));
  EXPECT_EQ(preview(), "0+0/50 1/18 30 0");
  Sort(id::GemUpSelectType, 1);
  EXPECT_EQ(Listed().front(), big);
  OnServer([](practice::Call& call) { TakeReEntry(call.Game()); });
  EXPECT_EQ(Listed().front(), big) << "the order outlasts a re-entry";
}

TEST_F(GearScreens, APieceAtItsLastLevelOrStarDevoursNothingMore) {
  Add(Gem{.Level = 17, .Star = 3, .Wearer = Ada});
  const int64_t fodder = Add(Gem{});
  OpenUpgradeOfWornGem();
  Pick(fodder);
  Sync([&](practice::Call& call) {
    practice::RaiseGem(*call.FindHero(Ada)->mutable_gemstonelist(0), formula::GemTopLevel);
    call.Changed(*call.FindHero(Ada));
  });
  EVENT_REENTERED();
  Pick(fodder);
  EXPECT_EQ(Toast, Tid("TID_Gear_ThisGemAtTop"));
  Do("LeaveBut");
  CloseWindow(id::CardUpgrade);

  Add(Emblem{.Star = 5, .Wearer = Ada});
  const int64_t locked = Add(Emblem{.Star = 5, .Locked = true}), other = Add(Emblem{.Star = 5});
  OpenEmblemUpgrade();
  Pick(locked);
  EXPECT_EQ(Toast, Tid("TID_Gear_EmblemIsLocked"));
  Do("UpStarBtn");
  Pick(other);
  EXPECT_EQ(Toast, Tid("TID_Gear_StarAtLimit"));
}

TEST_F(GearScreens, AGemThatGainsNoLevelStaysAndTwoWaysBackLeadToTheRoster) {
  Add(Gem{1, 1, 10, 3, false, Ada});
  const Ids fodder = Add(3, Gem{.Set = 3});
  OpenUpgradeOfWornGem();
  Pick(fodder[0]);
  Do("GoBut");
  EXPECT_EQ(Says("Preview/Exp/Value"), "120+0/209");
  EXPECT_THAT(Listed(), ElementsAre(fodder[1], fodder[2]));
  Pick(fodder[1]);
  Do("GoBut");
  Advance(0.5);
  Tap(id::GemUpFinish, "Tips");
  Do("LeaveBut");
  EXPECT_EQ(On(id::CardUpgrade, "Attribute2/Attack/Value").Text(), std::to_string(Data.GetSaveHeroData(Ada)->atk));
  EXPECT_EQ(On(id::CardUpgrade, "Gem/Frame/Gem1/Lv/Text").Text(), "lv 11");
  Tap(id::CardUpgrade, "LeaveBut");
  EXPECT_THAT(TheUI().ReturnNowScene(), UnorderedElementsAre(id::MainPage, id::StudentsRegister));
}

TEST_F(GearScreens, TheShopLeavesNoGearScreenBehind) {
  Add(Gem{.Wearer = Ada});
  const int64_t fodder = Add(Gem{});
  OpenUpgradeOfWornGem();
  Pick(fodder);
  Tap(id::MainPage, "Wealth/Gold/GoldAdd");
  EXPECT_THAT(TheUI().ReturnNowScene(), UnorderedElementsAre(id::MainPage, id::Shop));
  Advance(1);
  Tap(TheUI().Shown(id::Shop)->View().Root.FindAll("LeaveBut").at(0));
  EXPECT_THAT(TheUI().ReturnNowScene(), UnorderedElementsAre(id::MainPage, id::CardUpgrade, id::OwnDownCard));
  EXPECT_TRUE(SeesStrip());
}

TEST_F(GearScreens, APieceThatCannotBeDrawnCostsItselfAndOneLine) {
  const Ids gems = Add(2, Gem{}), emblems = Add(2, Emblem{});
  Data.GetGemstoneListById(gems[0])->gemstoneId = 7;
  TattooRecord strange = *FindEmblem(emblems[0]), garbled = *FindEmblem(emblems[1]);
  strange.tattooId = 7;
  garbled.tattooSkillEffectStr = R"({"ID":1})";
  Data.SetTattooItem(strange);
  Data.SetTattooItem(garbled);
  OpenGems();
  Do("Shapes/Shape1");
  EXPECT_THAT(Listed(), ElementsAre(gems[1]));
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  Do("LeaveBut");
  CloseWindow(id::CardUpgrade);

  OpenEmblems();
  EXPECT_THAT(Listed(), ElementsAre(emblems[1]));
  Pick(emblems[1]);
  EXPECT_TRUE(At("ProFrame/Effects/NoSkill").Visible());
  Do("LeaveBut");
  EXPECT_FALSE(Shown(id::Emblem));
  EXPECT_THAT(TakeErrors(), SizeIs(1));
}

TEST_F(GearScreens, AWornGemThatCannotBeDrawnStillComesOff) {
  Add(Gem{.Wearer = Ada});
  Enter(NewType::Gem, "Gem/ProFrame/LeftBtn", id::GemInfoTwo);
  Data.GetSaveHeroData(Ada)->gemstoneList.at(0).gemstoneId = 7;
  Tap(id::CardUpgrade, "Gem/Frame/Gem1");
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  EXPECT_TRUE(At("BGButton").Visible());
  Answer<tutorial::GemstoneTakeOffRequest>();  // without the push of the changed hero
  Do("Frame/Buttons/DownBtn");
  EXPECT_THAT(Data.GetSaveHeroData(Ada)->gemstoneList, IsEmpty());
  EXPECT_FALSE(Shown(id::GemInfoTwo));
}

TEST_F(GearScreens, APressOnAGemsCardStaysThereAndOneBesideItClosesIt) {
  const int64_t gem = Add(Gem{});
  OpenGems();
  Pick(gem);
  const auto pressAt = [](double x, double y) { host::PressAt(x, y), host::ReleaseAt(x, y), Advance(0.3); };
  pressAt(60, 680);  // the mode button lies below
  EXPECT_TRUE(Shown(id::GemInfo) && At("Shapes").Visible());
  pressAt(200, 100);
  EXPECT_FALSE(Shown(id::GemInfo));
}

// ---- Emblems ----

TEST_F(GearScreens, EmblemsHaveFourOrdersWithTheLockedOnesLast) {
  const int64_t locked = Add(Emblem{4, 20, 1, true}), best = Add(Emblem{3, 2}), highest = Add(Emblem{1, 9}),
                plain = Add(Emblem{1, 2}), later = Add(Emblem{.Quality = 1, .Level = 2, .Kind = 3});
  OpenEmblems();
  const std::vector<Ids> orders = {{best, highest, later, plain, locked},
                                   {plain, later, highest, best, locked},
                                   {highest, best, later, plain, locked},
                                   {plain, later, best, highest, locked}};
  for (int mode = 1; mode <= 4; ++mode) {
    Pick(best);
    Sort(id::EmblemCtrlSelectType, mode);
    EXPECT_THAT(Listed(), ElementsAreArray(orders[mode - 1])) << mode;
  }
  Do("EquipBtn");
  EXPECT_EQ(Toast, "请选择圣痕");
  Do("LeaveBut");
  OpenEmblems();
  EXPECT_EQ(Says("SelectBtn/Text"), "品质由高到低");
}

TEST_F(GearScreens, ASelectedEmblemIsComparedWithTheWornOne) {
  Add(Emblem{.Wearer = Ada});
  const int64_t rival = Add(Emblem{.Kind = 3});
  OpenEmblems();
  Pick(rival);
  const auto line = [&](int row) {
    const Node values = At("ProFrame/AddPro").Child(row);
    return std::pair(values.Find("OldValue").Text() + values.Find("NewValue").Text(), values.Find("NewValue").Tint());
  };
  EXPECT_EQ(line(0), std::pair(std::string("1%1.2%"), ThinBlueColor));
  EXPECT_EQ(line(1), std::pair(std::string("1.4%0.8%"), RedColor));
  EXPECT_EQ(line(2), std::pair(std::string("0.8%0.8%"), host::Color{}));
  Pick(rival);
  EXPECT_EQ(line(0).first, "1%");
}

TEST_F(GearScreens, ARefusedLockIsNoLockOnEitherScreen) {
  Add(Emblem{.Wearer = Ada});
  for (const bool upgrading : {false, true}) {
    const int64_t emblem = Add(Emblem{});
    upgrading ? OpenEmblemUpgrade() : OpenEmblems();
    Pick(emblem);
    Refuse<tutorial::TattooLockOrUnlockRequest>(practice::NotAllowed);
    Do("LockBtn");
    CloseWindow(id::PromptTips);
    EXPECT_EQ(Says("LockBtn/Text"), "未锁定");
    EXPECT_FALSE(FindEmblem(emblem)->tattooIsLock);
    Do("LockBtn");
    EXPECT_EQ(Says("LockBtn/Text"), "已锁定");
    EXPECT_TRUE(FindEmblem(emblem)->tattooIsLock && IsMarked(emblem, "LockIcon"));
    EXPECT_EQ(IsMarked(emblem), !upgrading) << "a locked one is not devoured";
    Do("LeaveBut");
  }
}

TEST_F(GearScreens, TheEmblemPreviewFollowsThePicksAndTheLockFindsItsTargetById) {
  Add(Emblem{.Quality = 2, .Wearer = Ada});
  const int64_t best = Add(Emblem{4});
  const Ids plain = Add(20, Emblem{});
  OpenEmblemUpgrade();
  const auto preview = [&] {
    return Says("ProFrame/Exp/Value") + " " + Says("ProFrame/Level/NewValue") + " " +
           Says("ProFrame/AddPro/ProItem2/NewValue") + " " + Says("Gold/Value") + " " + Says("SelectTips/SelectCount");
  };
  Do("UpgradeGoBtn");
  EXPECT_EQ(Toast, "请选择要被吞噬的圣痕");
  for (const auto& [id, hero] : Game().GetSaveHeroList()) {
    if (hero->tattooObj.empty()) continue;
    const auto worn = std::exchange(hero->tattooObj, {});
    Do("UpgradeGoBtn");
    hero->tattooObj = worn;
  }
  EXPECT_EQ(Toast, "请装备要升级的圣痕");
  Pick(best);
  EXPECT_EQ(preview(), "0+160/160 2 2.4% 364 1/8");
  for (int i = 0; i < 8; ++i) Pick(plain[i]);
  EXPECT_EQ(Toast, "圣痕数量已达上限");
  Pick(best);
  for (int i = 1; i < 7; ++i) Pick(plain[i]);
  EXPECT_EQ(preview(), "0+40/160   54 1/8");

  Pick(plain[2]);
  Do("LockBtn");
  Pick(plain[1]);
  Do("UpgradeGoBtn");
  EXPECT_EQ(preview(), "80/160   0 0/8");
  EXPECT_EQ(Listed().at(1), plain[2]) << "a locked one keeps its place until the next sort";
  Do("LockBtn");
  EXPECT_EQ(Toast, "请选择圣痕") << "its target is devoured";
  Pick(best);
  Sort(id::EmblemCtrlSelectType, 2);
  Do("LockBtn");
  EXPECT_TRUE(FindEmblem(best)->tattooIsLock) << "its target is out of sight";
}

TEST_F(GearScreens, NoMoreIsPickedThanTheLimitsAllow) {
  Add(Emblem{.Quality = 2, .Level = 19, .Wearer = Ada});
  const Ids fit = Add(5, Emblem{4, 5});
  Add(Emblem{1, 5});
  Add(Emblem{2, 4});
  OpenEmblemUpgrade();
  for (const int64_t emblem : fit) Pick(emblem);
  EXPECT_EQ(Toast, "圣痕等级已达上限");
  EXPECT_EQ(Says("ProFrame/Level/NewValue") + " " + Says("SelectTips/SelectCount"), "20 4/8");
  Pick(fit[0]);
  EXPECT_FALSE(IsMarked(fit[0]));
  EXPECT_THAT(Sounds, IsEmpty());

  Do("UpStarBtn");
  EXPECT_EQ(Says("ProFrame1/Requirement"), "[紫色品质 1星 5级 圣痕]*2");
  EXPECT_THAT(Listed(), ElementsAreArray(fit));
  for (const char* refusal : {"请需要选择吞噬的圣痕", "所需圣痕数量不足", "玩家等级不足"}) {
    Do("UpStarGoBtn");
    EXPECT_EQ(Toast, refusal);
    Pick(fit[std::stoi(Says("SelectTips/SelectCount"))]);
  }
  EXPECT_EQ(Toast, "选择圣痕已达上限");
}

TEST_F(GearScreens, TheMixTakesFiveOfOneQualityAndFillsItselfWithTheCheapest) {
  const Ids blue = Add(4, Emblem{});
  const int64_t locked = Add(Emblem{.Locked = true}), grown = Add(Emblem{2, 9});
  const Ids purple = Add(5, Emblem{2});
  OpenMix();
  EXPECT_EQ(Says("Tabs/Type1Btn/Count") + Says("Tabs/Type2Btn/Count"), "56");
  Pick(locked);
  EXPECT_EQ(Toast, "圣痕已锁定");
  for (const int64_t emblem : blue) Pick(emblem);
  Do("ComposeBtn");
  EXPECT_EQ(Toast, "至少选择五个圣痕");
  Do("Tabs/Type2Btn");
  Pick(grown);
  Pick(purple[0]);
  EXPECT_EQ(Toast, "圣痕位已满，请开始熔炼");
  Do("ComposeBtn");
  EXPECT_EQ(Toast, "请选择相同品质的圣痕");

  Do("Frame/Slots/Item2/Cell");
  EXPECT_THAT(Listed(), ElementsAre(blue[0], blue[1], blue[2], blue[3], locked));
  EXPECT_FALSE(IsMarked(blue[1]) || At("Frame/Slots/Item2/Cell").Active() || At("Tabs/Type1Btn/Dim").Active());
  Do("OneChooseBtn");
  EXPECT_TRUE(IsMarked(purple[4]) && !IsMarked(grown));
  Do("ComposeBtn");
  Advance(1);
  Tap(id::AwardBox, "BGBut/Tips");
  EXPECT_THAT(Listed(), ElementsAre(grown));
  EXPECT_EQ(Says("Tabs/Type3Btn/Count"), "1");
  Do("OneChooseBtn");
  EXPECT_EQ(Toast, "没有可以合成的圣痕");
}

}  // namespace
