#include <memory>

#include "Common/Records/RoleAttributeData.h"
#include "Controller/CardReset/Records.h"
#include "Excels/DefaultTable.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"
#include "Growth/HeroKit.h"
#include "Host/Pointing.h"
#include "UIScripts/BattleResults.h"
#include "UIScripts/HeroLooks.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// ---- The roster ----

class RosterTest : public HeroTest {
 protected:
  RosterTest() {
    OnServer([](practice::Call& call) {
      for (const LStarConfig& star : LoadTable<LStarConfig>())
        if (star.ChipItem) grown::Stock(call, star.ChipItem, 0);
    });
    Stock({{511009, 10}, {511007, 10}, {511013, 25}, {511014, 9}});
    Show(UISessionID::StudentsRegister);
  }
  static Node Roster(const std::string& path) { return On(UISessionID::StudentsRegister, "Content/" + path); }
  static Node Card(const std::string& path) { return Roster("ScrollView/Content/" + path); }
};

TEST_F(RosterTest, ListsWhoCanBeSummonedThenTheOwnByPowerThenTheOthersByChips) {
  const std::vector<int> listed = Data.CardTable;
  const size_t own = Data.GetSaveHeroList().size();
  EXPECT_THAT(std::vector(listed.begin(), listed.begin() + 3), ElementsAre(1013, 1007, 1009));
  for (size_t i = 4; i < 3 + own; ++i) EXPECT_GE(Hero(listed[i - 1]).fc, Hero(listed[i]).fc);
  EXPECT_EQ(listed[3 + own], 1014);
  EXPECT_EQ(listed[4 + own], 1003);
  for (const int id : listed) EXPECT_NE(Data.GetHeroConfigByID(id).Display, hero_display::Never);
  EXPECT_EQ(Card("1013/imgSuiPian/Text").Text(), "10/10");
  EXPECT_EQ(Card("1014/imgSuiPian/Text").Text(), "9/10");
  EXPECT_FALSE(Card("1014/DianJiChaXun").Visible());
  EXPECT_FALSE(Card("1014/Star/imgStar1").Visible());
}

TEST_F(RosterTest, ShownAgainItListsNobodyTwice) {
  Tap(Roster("btnTough"));
  const std::vector<int> tough = Data.CardTable;
  for (const int id : tough) EXPECT_EQ(Data.GetHeroConfigByID(id).category, 1);
  Tap(Card("1001/Button"));
  Tap("LeaveBut");
  EXPECT_FALSE(Shown(UISessionID::OwnDownCard));
  Tap(Roster("btnTough"));
  EXPECT_EQ(Data.CardTable, tough);
}

TEST_F(RosterTest, ASummonThatIsRefusedCanBeRepeatedAndOneWhoseAnswerWasLostIsNotPaidTwice) {
  Refuse<tutorial::HeroComposeRequest>(practice::Fault);
  Tap(Card("1013/DianJiChaXun"));
  EXPECT_FALSE(Data.HasTheCard(1013));
  CloseWindow(UISessionID::PromptTips);
  Lose<tutorial::HeroComposeRequest>();
  Tap(Card("1013/DianJiChaXun"));
  CloseWindow(UISessionID::PromptTips);
  Tap(Card("1013/DianJiChaXun"));
  EXPECT_TRUE(Shown(UISessionID::GetCard));
  EXPECT_EQ(Data.GetItemCount(511013), 15);
}

// ---- Tabs ----

TEST_F(HeroTest, ShownAgainItKeepsTheHeroThatItShowedLast) {
  Open(Ada, NewType::Attribute);
  Switch(Ben);
  CloseWindow(UISessionID::CardUpgrade);
  TheUI().ShowTop();
  EXPECT_EQ(Says("Attribute2/Life/Value"), std::to_string(Hero(Ben).hp));
}

TEST_F(HeroTest, ALockedTabRefusesButMayBeTheFirstOneAndHiddenPanelsTakeNoPresses) {
  SetLevel(2);
  Open(Ada, NewType::Equipment);
  EXPECT_TRUE(Lit("EquipmentDataPlane"));
  EXPECT_TRUE(Lit("EquipmentBut/UnLock"));
  Tap("Equipment1/5/But");
  Tap("UpStarBut");
  Tap("SpEQBut");
  EXPECT_THAT(Toasts, ElementsAre(Tid("TID_UI_Common_0101", 22), Tid("TID_Data_UnlockTips_01", 6), "暂未开放"));
  EXPECT_FALSE(Lit("Star"));

  Tap("AttributeBut");
  Tap("Attribute/ResetBut");  // the buttons of the equipment and of the gems lie over it
  EXPECT_EQ(Toasts.size(), 4u);
  Tap("Attribute/SkillBut");
  EXPECT_TRUE(Lit("Skill"));
  EXPECT_FALSE(Lit("Attribute"));
}

TEST_F(HeroTest, TheAdviceAfterADefeatLeadsToItsTab) {
  for (const auto& [advice, panel] : {std::pair("EqGuideBut", "Equipment1"), std::pair("StarGuideBut", "Star")}) {
    Show(SettlementData{.DungeonId = 10101});
    Advance(3);
    Tap(TheUI().Shown(UISessionID::Settlement)->View().Root.FindAll(advice).at(0));
    EXPECT_FALSE(Shown(UISessionID::Settlement));
    EXPECT_TRUE(Lit(panel)) << advice;
  }
}

TEST_F(HeroTest, TheTutorialHearsOfTabsSlotsAndRaisedPieces) {
  struct Ears : Guide {
    void CheckGuideForce(Trigger trigger, std::string_view screen, int, int) override {
      if (screen == UISessionID::CardUpgrade) Triggers.push_back(trigger);
    }
    void CompleteStep(Finish finish) override { Finishes.push_back(finish); }
    std::vector<Trigger> Triggers;
    std::vector<Finish> Finishes;
  };
  const auto ears = std::make_shared<Ears>();
  Make(Ada, {.Level = 5});
  Stock({{300001, 2}});
  SetGuide(ears);
  Open(Ada, NewType::Attribute);
  Tap("EquipmentBut");
  Tap("EquipmentBut");
  Tap("Equipment1/1/But");
  Tap("EquipmentDataPlane/Down/UpDown/LeftBut");
  Tap("EquipmentDataPlane/Down/MaterialsDown/MiddleBut");
  Advance(1.5);
  SetGuide(std::make_shared<Guide>());
  std::erase(ears->Triggers, Trigger::Lesson);
  EXPECT_THAT(ears->Triggers, ElementsAre(Trigger::Redrawn, Trigger::Opened, Trigger::Redrawn, Trigger::Ready));
  EXPECT_THAT(ears->Finishes, ElementsAre(Finish::EquipmentLevelUp, Finish::EquipmentQualityUp));
}

TEST_F(HeroTest, WhatALostAnswerDidIsShownAndAnAnswerToAClosedScreenOpensNothing) {
  const std::string raise = "EquipmentDataPlane/Down/UpDown/RightBut",
                    level = "EquipmentDataPlane/Attribute/LV/Pro/Value";
  Open(Ada, NewType::Equipment);
  Tap("Equipment1/2/But");
  Lose<tutorial::HeroEquipLevelUpRequest>();
  Tap(raise);
  EXPECT_EQ(Says(level), "2/5");
  EXPECT_TRUE(Lit("Equipment1/2/Choice"));

  CloseWindow(UISessionID::PromptTips);
  Press(At(raise));
  CloseWindow(UISessionID::CardUpgrade);
  Advance(0.3);
  EXPECT_EQ(Worn(slot::Top).level, 3);
  EXPECT_THAT(TheUI().ReturnNowScene(), ElementsAre(UISessionID::MainPage));
}

// ---- Levels ----

class LevelTest : public HeroTest {
 protected:
  void Begin(int tonics, int level = 1) {
    Make(Ada, {.Level = level});
    Stock({{Tonic, tonics}});
    Open(Ada, NewType::Upgrade);
  }
  static void Feed(double seconds, int slot = 1) {
    Hold(At("EXPProps/Frame/EXPProp" + std::to_string(slot) + "/Button"));
    Advance(seconds);
    LetGo();
    Advance(0.5);
  }
  // Level, experience and tonics, as the page shows them.
  static std::string Page() {
    return Says("RoleExp/HeroLV") + " " + Says("RoleExp/EXPtxt") + " " + Says("EXPProps/Frame/EXPProp1/Text");
  }
};

TEST_F(LevelTest, AHoldFeedsOnAndOnAndSendsOneRequest) {
  Begin(30);
  Feed(0.4);
  EXPECT_EQ(Page(), "2 10/120 29");
  Feed(1.5);
  EXPECT_EQ(Asked, std::vector(2, Wire<tutorial::HeroLevelUpRequest>::Key));
  EXPECT_NEAR(Data.GetItemCount(Tonic), 20, 1);
  Feed(4);  // to the last one
  EXPECT_EQ(Asked, std::vector(3, Wire<tutorial::HeroLevelUpRequest>::Key));
  EXPECT_EQ(Page(), "6 300/640 0");
  EXPECT_EQ(Hero().currentExp, 300);
  Feed(0);
  EXPECT_TRUE(Shown(UISessionID::NItemGetWayInfo));
}

TEST_F(LevelTest, ItStopsAtThePlayersLevelKeepsTheSurplusAndTheProfileFollows) {
  SetLevel(3);
  Stock({{302002, 5}});
  Begin(1, 2);
  Feed(2, 3);
  EXPECT_EQ(Page(), "3 480/220 1");
  EXPECT_EQ(Hero().currentExp, 480);
  EXPECT_EQ(Data.GetItemCount(302002), 4);
  Feed(0);
  EXPECT_THAT(Toasts, ElementsAre(Tid("TID_Tips_CardUpgrade_003")));
  Tap("RoleExp/TopPanle/LeaveBut");
  Tap("Attribute/InfoBut");
  EXPECT_EQ(Says("Index/Info/Name/NiName"), Hero().Name);
  EXPECT_EQ(Says("Index/Attribute/Lv/Value"), "3");
  EXPECT_EQ(Says("Index/Attribute/Life/Value"), std::to_string(Hero().hp));
}

TEST_F(LevelTest, ARefusedRunIsTakenBackAndTheNextOnesStartFromTheRecord) {
  Begin(10);
  Refuse<tutorial::HeroLevelUpRequest>(practice::Fault);
  Feed(1);
  EXPECT_EQ(Page(), "1 0/40 10");
  CloseWindow(UISessionID::PromptTips);
  Feed(0);
  Feed(0);
  EXPECT_EQ(Page(), "2 60/120 8");
  EXPECT_EQ(Data.GetItemCount(Tonic), 8);
}

TEST_F(LevelTest, ARunThatEndsUnderAnotherSpinnerIsTakenBack) {
  Begin(10);
  Hold(At("EXPProps/Frame/EXPProp1/Button"));
  OpenWindow(UISessionID::Load);
  Advance(0.3);
  LetGo();
  Advance(0.5);
  EXPECT_EQ(Page(), "1 0/40 10");
}

// ---- Skills ----

TEST_F(HeroTest, ASlotKeepsNothingOfTheHeroBefore) {
  Make(Ada, {.Level = 30, .Star = 6, .SkillLevel = 3});
  Open(Ada, NewType::Skill);
  EXPECT_EQ(Says("Skill/Skill1/Lv"), "Lv 3<color=#33D1FF>+3</color>");
  Switch(Ben);
  Hold(At("Skill/Skill5/Button"));
  Advance(0.2);
  EXPECT_TRUE(Shown(UISessionID::SkillIntroduce));
  LetGo();
  Advance(0.3);
  EXPECT_FALSE(Shown(UISessionID::SkillIntroduce));
  EXPECT_EQ(At("Skill/Skill5/Icon").Picture(), At("Skill/Skill4/Icon").Picture()) << "it was selected";
  EXPECT_FALSE(Lit("SkillDataPlane"));
  EXPECT_EQ(Says("Skill/Skill5/Lv"), Tid("TID_Des_Card_0112", 5));
}

TEST_F(HeroTest, ADescriptionTellsWhatTheSkillsOwnLevelDoes) {
  Make(Ada, {.Level = 30, .Star = 6, .SkillLevel = 3});
  Open(Ada, NewType::Skill);
  Tap("Skill/Skill1/Button");
  const int skill = Game().GetMaxSkillList(Ada)->SkillList[0];
  EXPECT_EQ(Says("SkillDataPlane/Introduce"), SkillText(Game().GetSkillUpgradeConfigByID(skill).SkillDes, 3));
  Shot("skill-lent");
  Tap("Skill/But");
  EXPECT_FALSE(Lit("SkillDataPlane"));
  Tap("Skill/Skill1/Button");
  EXPECT_TRUE(Lit("SkillDataPlane")) << "what was closed opens again";
}

TEST_F(HeroTest, ASkillAtItsLimitKeepsItsPriceAndTellsWhatItWaitsFor) {
  Stock({{item::SkillPoints, 99}, {item::Gold, 9999}});
  Make(Ada, {.Level = 3, .SkillLevel = 2});
  Open(Ada, NewType::Skill);
  Tap("Skill/Skill1/Button");
  Tap("SkillDataPlane/Button");
  Advance(1);
  EXPECT_EQ(Says("SkillDataPlane/Lv"), "Lv 3/3");
  EXPECT_EQ(At("SkillDataPlane/Button").Material(), "UIGray");
  EXPECT_TRUE(At("SkillDataPlane/Gold").Visible());
  EXPECT_EQ(Says("SkillDataPlane/Gold"), std::to_string(Game().GetLCostConfig(3).SkillUpgrade1));
  Tap("SkillDataPlane/Button");
  EXPECT_THAT(Toasts, ElementsAre(Tid("TID_Tips_SkillUpgrade_003")));
  Shot("skill-limit");
}

TEST_F(HeroTest, AfterASuccessTheButtonOfASkillIsGreyUntilItTakesPressesAgain) {
  Stock({{item::SkillPoints, 99}, {item::Gold, 9999}});
  Make(Ada, {.Level = 9});
  Open(Ada, NewType::Skill);
  Tap("Skill/Skill1/Button");
  const Node button = At("SkillDataPlane/Button");
  Tap(button);
  EXPECT_EQ(button.Material(), "UIGray");
  Shot("skill-raised");
  Tap(button);
  EXPECT_EQ(Says("SkillDataPlane/Lv"), "Lv 2/9");
  Advance(0.5);
  EXPECT_EQ(button.Material(), "");
  Tap(button);
  EXPECT_EQ(Says("SkillDataPlane/Lv"), "Lv 3/9");
}

// ---- What the pages refuse ----

TEST_F(HeroTest, WhatCannotBeDoneIsRefusedWithItsReasonAndNothingIsSent) {
  const std::string down = "EquipmentDataPlane/Down/", quality = down + "MaterialsDown/MiddleBut";
  const std::vector<std::string> skill1 = {"Skill/Skill1/Button", "SkillDataPlane/Button"},
                                 ring = {"Equipment1/5/But", down + "AccessoryUpDown/MiddleBut"};
  const grown::Stage ripe{.Level = 20, .PieceLevel = 99};
  struct Case {
    NewType Tab;
    grown::Stage Stage;
    std::map<int, int64_t> Short;
    std::vector<std::string> Taps;
    std::string Reason;
    bool TellsSources = false;
  };
  using enum NewType;
  const std::vector<Case> cases = {
      {Skill, {.Level = 9}, {}, {"Skill/Skill3/Button", skill1[1]}, Tid("TID_Des_SkillUpgrade_003", 3)},
      {Skill,
       {.Level = 9, .Star = 4, .SkillLevel = 6},
       {},
       {"Skill/Skill4/Button", skill1[1]},
       Tid("TID_Tips_SkillUpgrade_003")},
      {Skill, ripe, {{item::SkillPoints, 9}, {item::Gold, 0}}, skill1, Lacking(item::SkillPoints), true},
      {Skill, ripe, {{item::Gold, 189}}, skill1, Lacking(item::Gold), true},
      {UpStar, {.Star = 6}, {}, {"Consume/DetermineBut"}, Tid("TID_Tips_StarUpgrade_001")},
      {UpStar, {}, {{AdasChip, 19}}, {"Consume/DetermineBut"}, Hero().Name + "碎片不足"},
      {UpStar, {}, {{item::Gold, 4999}}, {"Consume/DetermineBut"}, Lacking(item::Gold)},
      {UpStar, {.Star = 6}, {}, {"Consume/ChangeBut"}, Tid("TID_Tips_StarUpgrade_002")},
      {UpStar, {}, {}, {"Consume/ChangeBut"}, Tid("TID_Tips_StarUpgrade_003")},
      {Equipment, {}, {{item::Gold, 119}}, {down + "UpDown/RightBut"}, Lacking(item::Gold)},
      {Equipment, {.Quality = 13, .PieceQuality = 13}, {}, {quality}, "装备品质已达最高品质"},
      {Equipment,
       {.Level = 30, .Quality = 4, .PieceQuality = 5, .PieceLevel = 99},
       {},
       {quality},
       Tid("TID_Tips_EQQualityUpgrade_001", 5)},
      {Equipment,
       {.Level = 21, .Quality = 5, .PieceQuality = 5, .PieceLevel = 99},
       {},
       {quality},
       Tid("TID_Tips_EQQualityUpgrade_002", 22)},
      {Equipment, ripe, {{item::Gold, 1099}}, {quality}, Lacking(item::Gold)},
      {Equipment, ripe, {{300001, 1}}, {quality}, Tid("TID_Des_Common_0201")},
      {Equipment, ripe, {{item::ArenaCoins, 14}, {item::Gold, 0}}, ring, Lacking(item::ArenaCoins), true},
      {Equipment, ripe, {{item::Gold, 1099}}, ring, Lacking(item::Gold), true},
      {Equipment, {}, {}, {ring[0], down + "MaterialsDown/RightBut"}, Tid("TID_Des_Common_0201")}};
  for (const Case& each : cases) {
    SCOPED_TRACE(&each - cases.data());
    Stock({{item::Gold, 99999}, {item::SkillPoints, 99}, {item::ArenaCoins, 15}, {AdasChip, 20}, {300001, 99}});
    Stock(each.Short);
    Make(Ada, each.Stage);
    Open(Ada, each.Tab);
    for (const std::string& path : each.Taps) Tap(path);
    EXPECT_THAT(Toasts, ElementsAre(each.Reason));
    EXPECT_THAT(Asked, IsEmpty());
    EXPECT_EQ(Shown(UISessionID::NItemGetWayInfo), each.TellsSources);
  }
}

TEST_F(HeroTest, AQualityNeedsItsMaterialsAndShowsWhatItBrought) {
  constexpr auto Materials = UISessionID::CardUpQualityConsume;
  Make(Ada, {.Level = 20, .PieceQuality = 2});
  const ItemCost cost = Game().GetQualityConfigByID(StepKey(Ada, 1)).MaterialList.at(0);
  Stock({{cost.Item, cost.Cost - 1}});
  Open(Ada, NewType::Equipment);
  Tap("Equipment1/7/Exp");
  const Node row = On(Materials, "Frame/Consume/ConsumeItemList/" + std::to_string(cost.Item) + "/NumBg");
  EXPECT_EQ(row.Find("Held").Text() + "/" + row.Find("Num").Text(), OutOf(cost.Cost - 1, cost.Cost));
  Tap(On(Materials, "Frame/TupoBtn"));
  EXPECT_THAT(Toasts, ElementsAre(Lacking(cost.Item)));
  EXPECT_THAT(Asked, IsEmpty());

  Stock({{cost.Item, cost.Cost}});
  const HeroData before = Hero();
  Tap(On(Materials, "Frame/TupoBtn"));
  const auto line = [](const std::string& name) {
    const Node values = On(UISessionID::CardUpQuality, name);
    return std::pair(values.Find("OldValue").Text(), values.Find("NewValue").Text());
  };
  EXPECT_EQ(line("AttributeTwo/Life"), std::pair(std::to_string(before.hp), std::to_string(Hero().hp)));
  EXPECT_EQ(line("FC"), std::pair(std::to_string(before.fc), std::to_string(Hero().fc)));
  EXPECT_LT(before.hp, Hero().hp);
}

TEST_F(HeroTest, RedDotsMarkTheTabsOnWhichAHeroCanGrowAndHisCard) {
  const struct {
    std::map<int, int64_t> Held;
    std::vector<std::string> Dots;
  } cases[] = {{{}, {}},
               {{{Tonic, 1}}, {"Attribute/UpgradeBut"}},
               {{{item::SkillPoints, 99}, {item::Gold, 999}}, {"Attribute/SkillBut", "EquipmentBut"}},
               {{{item::Gold, 999}}, {"EquipmentBut"}},
               {{{AdasChip, 20}, {item::Gold, 0}}, {}},
               {{{AdasChip, 20}, {item::Gold, 5000}}, {"EquipmentBut", "UpStarBut"}}};
  Make(Ada, {.Level = 20});
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    const LDefaultConfig& constants = Game().m_DefCfg;
    for (const auto& materials :
         {constants.HeroUpgradeItemList, constants.AtkAccessoriesItemList, constants.DefAccessoriesItemList})
      for (const int material : materials) Stock({{material, 0}});
    Stock({{item::SkillPoints, 0}, {item::Gold, 0}, {AdasChip, 0}});
    Stock(each.Held);
    Open(Ada, NewType::Attribute);
    std::vector<std::string> dots;
    for (const std::string tab : {"Attribute/UpgradeBut", "Attribute/SkillBut", "EquipmentBut", "UpStarBut"})
      if (Lit(tab + "/Prompt")) dots.push_back(tab);
    EXPECT_EQ(dots, each.Dots);
    Show(UISessionID::StudentsRegister);
    Tap(On(UISessionID::StudentsRegister, "Content/btnTough"));  // the list of all holds only those in sight
    EXPECT_EQ(On(UISessionID::StudentsRegister, "Content/ScrollView/Content/1001/imgHint").Active(), !dots.empty());
  }
}

// ---- What they promise ----

TEST_F(HeroTest, WhatAPreviewPromisesIsWhatTheServerGives) {
  const std::string plane = "EquipmentDataPlane/", two = plane + "AttributeTwo/", one = plane + "Attribute/";
  const std::string stars = "Star/ProFrame/ProValue/", sheet = plane + "Down/MaterialsDown/";
  struct Case {
    NewType Tab;
    std::vector<std::string> Before;                            // taps that lead to the preview
    std::vector<std::pair<std::string, std::string>> Promises;  // a text now, and where it must stand afterwards
    std::string Price, Button;
  };
  std::vector<std::pair<std::string, std::string>> stats;
  for (const std::string line : {"Lift", "Recover", "Attack", "Armor", "MagicResistance"})
    stats.emplace_back(stars + "NewValue/" + line + "/Value", stars + "OldValue/" + line + "/Value");
  const auto lines = [&](const std::vector<std::string>& names, const std::string& block, const std::string& value) {
    std::vector<std::pair<std::string, std::string>> promises;
    for (const std::string& name : names) promises.emplace_back(two + name + "/Value/NewValue", block + name + value);
    return promises;
  };
  const std::string gold = "Gold/ConsumeValue/Value1/Value";
  const std::vector<Case> cases = {
      {NewType::UpStar, {}, stats, "Consume/Gold", "Consume/DetermineBut"},
      {NewType::Skill, {"Skill/Skill1/Button"}, {}, "SkillDataPlane/Gold", "SkillDataPlane/Button"},
      {NewType::Equipment,
       {},
       lines({"Quality", "LV", "Pro1", "Pro2"}, one, "/Pro/Value"),
       sheet + gold,
       sheet + "MiddleBut"},
      {NewType::Equipment, {}, {}, plane + "Down/UpDown/" + gold, plane + "Down/UpDown/RightBut"},
      {NewType::Equipment,
       {"Equipment1/6/But"},
       lines({"Quality", "LV", "Pro1", "Pro2"}, two, "/Value/OldValue"),
       plane + "Down/AccessoryUpDown/" + gold,
       plane + "Down/AccessoryUpDown/MiddleBut"},
      {NewType::Equipment,
       {"Equipment1/6/But", sheet + "LeftBut"},
       lines({"LV", "Pro1", "Pro2"}, two, "/Value/OldValue"),
       sheet + gold,
       sheet + "RightBut"}};

  for (const int id : {Ada, 1004, 1006}) {  // one of each aptitude
    Stock({{item::SkillPoints, 99}, {item::ExpeditionCoins, 999}, {510000 + id, 200}, {304200, 3}, {304201, 1}});
    Stock({{304202, 0}, {304203, 0}, {304204, 0}, {304205, 0}, {300001, 99}, {303000, 9}, {303001, 9}});
    Make(id, {.Level = 17 + id % 10, .Star = 3, .Quality = 3, .SkillLevel = 7, .PieceQuality = 2, .PieceLevel = 99});
    for (const Case& each : cases) {
      SCOPED_TRACE(each.Button + " of " + std::to_string(id));
      Open(id, each.Tab);
      for (const std::string& path : each.Before) Tap(path);
      std::vector<std::string> promised;
      for (const auto& [now, then] : each.Promises) promised.push_back(Says(now));
      Stock({{item::Gold, std::stoll(Says(each.Price))}});
      Tap(each.Button);
      Advance(0.2);
      EXPECT_EQ(Data.GetGold(), 0);
      for (size_t i = 0; i < promised.size(); ++i) EXPECT_EQ(Says(each.Promises[i].second), promised[i]);
    }
  }
}

TEST_F(HeroTest, ARaisedPieceShowsItsNewNameAndAddsWhatItsLinesSaid) {
  Make(Ada, {.Level = 9, .Quality = 2, .PieceQuality = 2, .PieceLevel = 99});
  Open(Ada, NewType::Equipment);
  const std::string name = Says("EquipmentDataPlane/BG/Name"), line = "EquipmentDataPlane/AttributeTwo/Pro1/Value/";
  EXPECT_EQ(Says(line + "OldValue"), "+377");
  EXPECT_EQ(Says(line + "NewValue"), "+561");
  const int attack = Hero().atk;
  Tap("EquipmentDataPlane/Down/MaterialsDown/MiddleBut");
  EXPECT_EQ(Says("EquipmentDataPlane/BG/Name"), name + "+1");
  EXPECT_EQ(Says("Equipment1/7/Text2"), "1/4");
  EXPECT_EQ(Says("Attribute2/Attack/Value"), std::to_string(attack + 561 - 377));
  Tap("Equipment1/7/Exp");
  EXPECT_FALSE(Shown(UISessionID::CardUpQualityConsume));

  Make(Ada, {.Level = 60, .Quality = 12, .PieceQuality = 12, .PieceLevel = 99});
  Open(Ada, NewType::Equipment);
  EXPECT_EQ(Says("EquipmentDataPlane/AttributeTwo/LV/Value/NewValue"), "--/--") << "the last quality has no levels";
  EXPECT_EQ(Says("Equipment1/7/Text2"), "0/4") << "he himself can still reach it";
  Make(Ada, {.Level = 60, .Quality = 13, .PieceQuality = 13});
  Open(Ada, NewType::Equipment);
  EXPECT_EQ(Says("Equipment1/7/Text2"), "MAX");
}

TEST_F(HeroTest, TheBannerOfAQualityGoesThoughTheNextPressComesSoonAndTheQualityThatMustWaitIsGrey) {
  Stock({{300001, 99}, {item::Gold, 90000}});
  Make(Ada, {.Level = 20, .PieceLevel = 99});
  Open(Ada, NewType::Equipment);
  const Node raise = At("EquipmentDataPlane/Down/MaterialsDown/MiddleBut");
  EXPECT_EQ(raise.Material(), "");
  Tap(raise);
  EXPECT_TRUE(At("EquipmentUpSucceed").Visible());
  Tap("EquipmentDataPlane/Down/UpDown/LeftBut");
  Advance(1);
  EXPECT_FALSE(At("EquipmentUpSucceed").Visible());
  EXPECT_EQ(raise.Material(), "UIGray") << "the hero must break through first";
  Shot("quality-waits");
}

TEST_F(HeroTest, QuickClicksOnStrengtheningDoNotRunOnIntoTheQuality) {
  Stock({{300001, 9}, {item::Gold, 90000}});
  for (const auto& [x, clicks] : {std::pair{-50.0, 3}, {50.0, 7}}) {  // to the top, and one by one
    Make(Ada, {.Level = 20});
    Open(Ada, NewType::Equipment);
    const host::Vec2 point{x, host::RectOf(At("EquipmentDataPlane/Down/UpDown/LeftBut")).Middle().y};
    ClickOn(point, clicks, 0.2);
    EXPECT_EQ(Worn(slot::Weapon).qualityLevel, 1);
    EXPECT_EQ(Worn(slot::Weapon).level, 5);
    Advance(0.4);
    ClickOn(point, 1, 0.2);
    EXPECT_EQ(Worn(slot::Weapon).qualityLevel, 2) << "a later one is meant";
  }
}

TEST_F(HeroTest, WhoTapsOnRaisesOneStar) {
  Stock({{AdasChip, 900}, {item::Gold, 900000}});
  Make(Ada, {.Star = 1});
  Open(Ada, NewType::UpStar);
  ClickOn(host::RectOf(At("Consume/DetermineBut")).Middle(), 8, 0.6);
  EXPECT_EQ(Data.GetSaveHeroData(Ada)->starLevel, 2);
}

// ---- Accessories ----

class RingTest : public HeroTest {
 protected:
  static inline const std::string Sheet = "EquipmentDataPlane/Down/MaterialsDown/",
                                  Bar = "EquipmentDataPlane/BG/EXPBanner/Value";

  // Its materials give 10, 30 and 60 experience.
  void Begin(int quality, int small, int middle, int large) {
    Make(Ada, {.Quality = quality, .PieceQuality = quality});
    Stock({{304100, small}, {304101, middle}, {304102, large}, {304103, 0}, {304104, 0}, {304105, 0}});
    Open(Ada, NewType::Equipment);
    Tap("Equipment1/5/But");
  }
  static Node Picker(const std::string& path) { return On(UISessionID::SelectMaterial, path); }
  static void Pick(const std::string& path) {
    Press(Picker(path));
    Advance(1.1);
  }
};

TEST_F(RingTest, TheFillTakesTheSixBestUnitsAndNoneBeyondTheCap) {
  Begin(5, 9, 1, 1);
  Tap(Sheet + "LeftBut");
  EXPECT_THAT(Says(Bar), testing::StartsWith("0<color=#4DFFFFFF>+130</color>/"));
  EXPECT_THAT(Toasts, testing::Contains("材料已满"));

  Begin(1, 9, 0, 0);  // the cap takes 46
  Tap(Sheet + "LeftBut");
  EXPECT_EQ(Says(Bar), "0<color=#4DFFFFFF>+50</color>/10");
  Tap(Sheet + "RightBut");
  EXPECT_EQ(Data.GetItemCount(304100), 4);
  EXPECT_EQ(Worn(slot::AttackAccessory).level, 5);
  EXPECT_EQ(Worn(slot::AttackAccessory).exp, 0);
  EXPECT_TRUE(At("EquipmentDataPlane/Down/AccessoryUpDown").Visible());
}

TEST_F(RingTest, ThePickerAddsAndReturnsUnitsAndACancelForgetsThem) {
  Begin(1, 2, 2, 0);
  Tap(Sheet + "Materials/Material1/Material/Button");
  for (const char* row : {"1", "1", "2", "2"}) Pick(std::string("Matters/Matter") + row + "/AddBut");
  EXPECT_THAT(Toasts, ElementsAre(Tid("TID_Des_SelectMaterial_001")));
  EXPECT_EQ(Picker("Preview/LV/NewValue").Text(), "5/5");
  EXPECT_EQ(Picker("Preview/EXP/Value").Text(), "17/13");
  EXPECT_EQ(Picker("Preview/Gold/Value").Text(), "116");
  Pick("Preview/Materials/Material1");
  EXPECT_EQ(Picker("Matters/Matter1/Count").Text(), "1");
  EXPECT_EQ(Picker("Preview/Materials/Material3").ChildCount(), 0);
  EXPECT_EQ(Picker("Preview/EXP/Value").Text(), "7/13");
  Pick("DetermineBut");
  EXPECT_EQ(Says(Bar), "0<color=#4DFFFFFF>+40</color>/10");

  Tap(Sheet + "Materials/Material6/Material/Button");
  EXPECT_EQ(Picker("Matters/Matter2/Count").Text(), "1");
  Pick("Preview/Materials/Material2");
  Pick("CancelBut");
  Tap(Sheet + "RightBut");
  EXPECT_EQ(Says(Bar), "7/13");
  EXPECT_EQ(Worn(slot::AttackAccessory).level, 4);
}

// ---- Universal stones ----

TEST_F(HeroTest, StonesBecomeNoMoreChipsThanTheStarNeeds) {
  struct Case {
    int Hero, Stones, Chips;
    const char* Button;
    int StonesLeft, ChipsThen;
  };
  // A chip of 1001 takes one stone, of 1004 three, of 1006 ten; the second star needs 30.
  for (const Case each : {Case{Ada, 4, 0, "TenBut", 0, 4},
                          {Ada, 100, 25, "TenBut", 95, 30},
                          {1006, 15, 0, "TenBut", 15, 0},
                          {1006, 15, 0, "OneBut", 5, 1},
                          {1004, 5, 0, "TenBut", 5, 0},
                          {Ada, 0, 0, "OneBut", 0, 0}}) {
    Make(each.Hero, {.Star = 2});
    Stock({{item::UniversalStone, each.Stones}, {510000 + each.Hero, each.Chips}});
    Open(each.Hero, NewType::UpStar);
    Tap("Consume/ChangeBut");
    Tap(On(UISessionID::CardUpUniversalStone, each.Button));
    EXPECT_EQ(Data.GetItemCount(item::UniversalStone), each.StonesLeft);
    EXPECT_EQ(Says("Star/Star3/Text"), std::to_string(each.ChipsThen) + "/30");
    EXPECT_EQ(Toasts.size(), each.ChipsThen == each.Chips);
  }
}

// ---- Gems and emblem ----

TEST_F(HeroTest, TheGemPageShowsSetsFirstAndTotalsOnTheNextVisit) {
  OnServer([](practice::Call& call) {
    // Two of set 2, three of set 1, and one of set 3. Set 1 begins with 1500 health.
    for (auto& gem : *grown::Wear(call, Ada, {600007, 600008, 600003, 600004, 600005, 600018}).mutable_gemstonelist()) {
      gem.set_attritype(gem.shape() == 1 ? 9 : 4);
      gem.set_attrivalue(2.5);
    }
  });
  Open(Ada, NewType::Gem);
  const std::string sets = "Gem/ProFrame/SetPro/", totals = "Gem/ProFrame/AddPro";
  EXPECT_EQ(Says(sets + "Set1/Title/Text"), Tid("TID_Gem_Set_1"));
  EXPECT_FALSE(Lit(sets + "Set1/4Set/Activate"));
  EXPECT_TRUE(At(sets + "Set2").Visible());
  EXPECT_FALSE(At(sets + "Set3").Visible());
  EXPECT_EQ(Says(sets + "SmallItemFrame/Set1/Title/Text"), Tid("TID_Gem_Set_3"));
  Switch(Ben);
  EXPECT_TRUE(At("Gem/ProFrame/NoSet").Visible());
  EXPECT_FALSE(Lit("Gem/Frame/Gem1/Icon/GemIcon"));
  Switch(Ada);
  Tap("AttributeBut");
  Tap("GemBut");
  EXPECT_TRUE(At(totals).Visible());
  EXPECT_EQ(At(totals).ChildCount(), 12);
  EXPECT_EQ(Says(totals + "/4/Value"), "+1512.5");
  EXPECT_EQ(Says(totals + "/9/Value"), "+2.5%");
}

TEST_F(HeroTest, TheEmblemPageShowsTheEffectsThatItCanRead) {
  const std::string rows = "Emblem/ProFrame/Effects/SkillPro/";
  const auto wear = [this](const std::string& effects) {
    Make(Ada, {});
    OnServer([&](practice::Call& call) {
      tutorial::Tattoo& emblem = *grown::Wear(call, Ada, {}, 820001).mutable_tattooobj(0);
      emblem.set_tattooskilleffectstr(effects);
      for (const int id : {52, 53}) {
        auto& attribute = *emblem.add_tattoattrilist();
        attribute.set_attriid(id);
        attribute.set_attrivalue(7);
      }
    });
    Open(Ada, NewType::Emblem);
  };
  const std::string flat = R"({"ID":52,"Des":"TID_UI_Card_0012"})", share = R"({"ID":53,"Des":"TID_UI_Card_0014"})";
  wear("[" + flat + "," + share + ",3," + flat + "," + flat + "]");
  EXPECT_EQ(Says(rows + "Effect1/Value"), "+7");
  EXPECT_EQ(Says(rows + "Effect2/Value"), "+7%");
  wear("[{broken");
  EXPECT_TRUE(At("Emblem/ProFrame/Effects/NoSkill").Visible());
  Switch(Ben);
  Tap("Emblem/UpgradeBtn");
  EXPECT_EQ(Says("Emblem/ProFrame/AddPro/ProItem/OldValue"), "无加成");
  EXPECT_THAT(Toasts, ElementsAre("无可强化圣痕，请先镶嵌圣痕"));
}

// ---- The attribute pop-up ----

TEST_F(HeroTest, AHeroThatIsNotOwnedIsShownAsOnHisFirstDay) {
  int closed = 0;
  Show(RoleAttributeData{1015, [&] { ++closed; }});
  const auto text = [](const std::string& path) { return On(UISessionID::RoleAttribute, path).Text(); };
  EXPECT_EQ(text("SkillAndEquipment/HeroLV") + " " + text("SkillAndEquipment/EXPtxt"), "1 40");
  EXPECT_GT(std::stoi(text("Attribute/Life_value")), 0);
  EXPECT_TRUE(On(UISessionID::RoleAttribute, "Role/SquareHero2/star/star2").Visible());
  EXPECT_TRUE(On(UISessionID::RoleAttribute, "SkillAndEquipment/Scroll View/Viewport/Content/101506"));
  Tap(On(UISessionID::RoleAttribute, "BGBut/Tips"));
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(Shown(UISessionID::RoleAttribute));
}

// ---- The reset ----

class ResetTest : public HeroTest {
 protected:
  // With Ada, who is the strongest, previewed.
  void Begin() {
    Show(CardResetData{Ben});
    Switch(Ada);
    Asked.clear();
  }
  static Node Reset(const std::string& path) { return On(UISessionID::CardReset, path); }
  static void Confirm() { Tap(Reset("Frame/Bottom/Frame/TupoBtn")); }
};

TEST_F(ResetTest, AfterALostPreviewTheShownHeroIsResetAndNotTheOther) {
  Stock({{item::UniversalStone, 4}, {item::Diamonds, 20}});  // just enough
  Begin();
  Lose<tutorial::HeroResetPreviewRequest>();
  Switch(Ben);
  CloseWindow(UISessionID::PromptTips);
  EXPECT_EQ(On(UISessionID::OwnDownCard, "Own/Own/1001/Choice").Opacity(), 1);
  Confirm();
  EXPECT_EQ(Asked, std::vector(2, Wire<tutorial::HeroResetPreviewRequest>::Key));
  Confirm();
  EXPECT_EQ(Hero(Ada).level, 1);
  EXPECT_EQ(Hero(Ben).level, 29);
  Tap(Reset("Animation/BgBtn"));
  EXPECT_EQ(Reset("Frame/HeadFrame/Prefab1").FindAll("SquareCard").at(0).Find("Lv/Text").Text(), "1");
  Confirm();
  EXPECT_THAT(Toasts, ElementsAre(Tid("TID_Hero_ResetNeedsLevel")));
}

TEST_F(ResetTest, ItNeedsLevelBareHandsAndItsPriceInStonesOrDiamonds) {
  Stock({{item::UniversalStone, 4}, {item::Diamonds, 19}});
  Begin();
  Make(Ada, {.Level = 19});
  Confirm();
  Make(Ada, {.Level = 20});
  OnServer([](practice::Call& call) { grown::Wear(call, Ada, {600001}, 820001); });
  Confirm();
  Make(Ada, {.Level = 20});
  OnServer([](practice::Call& call) { grown::Wear(call, Ada, {}, 820001); });
  Confirm();
  Make(Ada, {.Level = 20});
  Confirm();
  EXPECT_THAT(Toasts, ElementsAre("需要英雄等级达到20", "需要卸下宝石后才能重构", "需要卸下圣痕后才能重构",
                                  Lacking(item::Diamonds)));
  EXPECT_EQ(Reset("Frame/Consume/Value").Text(), "20");

  Stock({{item::UniversalStone, 5}});
  Confirm();  // shows the other price
  EXPECT_THAT(Asked, IsEmpty());
  EXPECT_EQ(Reset("Frame/Consume/Value").Text(), "5");
  Confirm();
  EXPECT_EQ(Data.GetItemCount(item::UniversalStone), 0);
  EXPECT_EQ(Data.GetGem(), 19);
}

}  // namespace
