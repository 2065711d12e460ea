#include "Campaign/CampaignKit.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Controller/Corps/Records.h"
#include "Controller/Forge/Records.h"
#include "Data/NewAttempts.h"
#include "Excels/Formulas/Forge.h"
#include "Excels/TextTables.h"
#include "GetTeamsInfoProto.pb.h"
#include "Kit/WatchedPlayer.h"
#include "SmeltGetInfoProto.pb.h"
#include "UIScripts/TeamScreen.h"
#include "server/Rules/Robots.h"

namespace {

using namespace UISessionID;
using kit::RosterCell;
using testing::ElementsAre, testing::IsEmpty, testing::Key, testing::UnorderedElementsAreArray;

constexpr int Sword = 304101, GemDrawing = 306000, Tool = item::SpeedUpTool;
const std::string Materials = "EquipScroll View/Viewport/Content/", Gems = "GemScroll View/Viewport/Content/";
const std::string Rows = "Scroll View/Content/", Blueprints = "Frame/Scroll View/Content/";

std::string MarkOf(Node cell) {
  const Node mark = cell.Find("SquareCard/Determine");
  return mark.Opacity() == 1 ? mark.Find("DetermineText").Text() : "";
}

class PresetScreens : public kit::WatchedPlayer {
 protected:
  void Edit(int position) {
    if (!Shown(CorpsPreset)) Open(CorpsPreset);
    Tap(CorpsPreset, Rows + "Corp" + std::to_string(position) + "/AdjustmentBut");
  }
  static std::string Count() { return On(CorpsPreset, "Count/Text").Text(); }
};

TEST_F(PresetScreens, TheStrongestTeamsComeFirstAndTheEmptyPositionsLast) {
  Data.AddOneCorpsPreset(2, "弱", {1001, 999, 0, 0, 0});
  Data.AddOneCorpsPreset(7, "强", {1001, 1002, 0, 0, 0});
  Open(CorpsPreset);
  std::string order;
  for (const Node row : On(CorpsPreset, "Scroll View").Content().Children()) order += row.Name().back();
  EXPECT_EQ(order, "7201345689");
  EXPECT_EQ(Count(), "2/10");
  EXPECT_EQ(On(CorpsPreset, Rows + "Corp2/FC").Text(), std::to_string(Data.GetSaveHeroData(1001)->fc));
}

TEST_F(PresetScreens, ATeamIsAddedUpdatedAndDeletedOnlyByTheServersWord) {
  Edit(1);
  Tap(CorpsFormation, RosterCell(1001));
  Refuse<tutorial::AddTeamsRequest>(practice::Unknown);
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_THAT(Data.GetCorpsPresetList(), IsEmpty());
  CloseWindow(PromptTips);
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_THAT(Asked, ElementsAre(Wire<tutorial::AddTeamsRequest>::Key));
  EXPECT_EQ(Count(), "1/10");

  Edit(1);
  Tap(CorpsFormation, RosterCell(1002));
  Tap(CorpsFormation, "CancelBut");
  Edit(1);
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_THAT(Asked, ElementsAre(Wire<tutorial::UpdateTeamsRequest>::Key));
  EXPECT_THAT(Data.GetCorpsPresetList().at(1).teamsHeroIds, ElementsAre(1001, 0, 0, 0, 0));

  Edit(1);
  Tap(CorpsFormation, "Team/Hero1");
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_THAT(Asked, ElementsAre(Wire<tutorial::DeleteTeamsRequest>::Key));
  EXPECT_EQ(Count(), "0/10");
}

TEST_F(PresetScreens, AfterALostAnswerTheServerTellsOfThatTeamAndTheOthersStay) {
  Data.AddOneCorpsPreset(2, "旧", {1001, 0, 0, 0, 0});
  Edit(1);
  Tap(CorpsFormation, RosterCell(1001));
  Lose<tutorial::AddTeamsRequest>();
  Lose<tutorial::GetTeamsInfoRequest>();
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_THAT(Data.GetCorpsPresetList(), ElementsAre(Key(2)));
  Advance(5);
  EXPECT_THAT(Data.GetCorpsPresetList(), ElementsAre(Key(1), Key(2)));

  CloseWindow(PromptTips);
  Tap(CorpsFormation, "Team/Hero1");
  Lose<tutorial::DeleteTeamsRequest>();
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_THAT(Data.GetCorpsPresetList(), ElementsAre(Key(2)));
}

TEST_F(PresetScreens, APlacedHeroIsExplainedASixthRefusedAndALongNameToo) {
  Open(CorpsFormationData{0, TeamsRecord{0, "一二三四五六", {1001, 1002, 1004, 1006, 1008}, 1}});
  Hold(On(CorpsFormation, "Team/Hero2"));
  Advance(1.6);
  LetGo();
  Advance(0.5);
  ASSERT_TRUE(Shown(RoleAttribute));
  EXPECT_EQ(MarkOf(On(CorpsFormation, RosterCell(1002))), Tid("TID_UI_Team_0007"));
  CloseWindow(RoleAttribute);
  TheUI().Return(CorpsFormation)->View().Root.SetActive(true);

  Tap(CorpsFormation, RosterCell(1012));
  EXPECT_EQ(Toast, Tid("TID_Tips_Common_0002"));
  EXPECT_THAT(Sounds, ElementsAre(sound::Card));
  Tap(CorpsFormation, "DetermineBut");
  EXPECT_EQ(Toast, Tid("TID_Tips_Team_0002"));
  EXPECT_THAT(Asked, IsEmpty());
  EXPECT_LE(host::CountCharacters(LoadTable<LLanguageConfig>().Find("TID_UI_Team_0014")->English), 5u);
}

class ForgeScreens : public kit::WatchedPlayer {
 protected:
  // The first furnace for materials works at a blueprint of two hours and four tools.
  void Work(int seconds) {
    tutorial::SmeltGetInfoResponse answer;
    auto& slot = *answer.add_smeltlist();
    slot.set_smelttype(smelt::Materials);
    slot.set_smeltslot(1);
    slot.set_blueprintid(304102);
    slot.add_heroidlist(Data.GetSaveHeroData(1001)->id);
    slot.set_sconds(seconds);
    Answer<tutorial::SmeltGetInfoRequest>(answer);
  }
  void OpenWorking(int seconds) {
    Work(seconds);
    Open(Forge);
  }
  void Choose(int blueprint) {
    Tap(ForgeOperate, "TargetBut");
    Tap(ForgeOperateSelItem, Blueprints + std::to_string(blueprint));
  }
  static std::string Time() { return On(Forge, Materials + "1/State/Time").Text(); }
};

TEST_F(ForgeScreens, TheCountdownRestsWhileTheDialogAsksAndEndsInAFinishedSmelt) {
  Stock(Tool, 0);
  OpenWorking(4);
  EXPECT_TRUE(On(Forge, Gems + "1/UnlockBut").Visible());
  EXPECT_EQ(Time(), "00:00:04");
  Advance(1);
  Tap(Forge, Materials + "1/AccelerateBut");
  EXPECT_EQ(On(Dialog, "Frame/Text2").Text(), "剩余 00:00:03");
  EXPECT_EQ(On(Dialog, "Frame/Cost/Count").Text(), "1");
  Tap(Dialog, "Frame/btnDothing");
  EXPECT_EQ(Toast, Tid("TID_UI_ZCleaner_0033"));
  Stock(Tool, 1);
  Tap(Dialog, "Frame/btnDothing");  // the server knows of no such smelt
  CloseWindow(PromptTips);
  EXPECT_EQ(Time(), "00:00:03");
  Tap(Dialog, "Frame/btnNothing");
  Advance(1.5);
  EXPECT_EQ(Time(), "00:00:01");
  EXPECT_FALSE(On(Forge, Materials + "1/AccomplishBut").Visible());
  Advance(1);
  EXPECT_FALSE(On(Forge, Materials + "1/AccelerateBut").Visible());
  Tap(Forge, Materials + "1/AccomplishBut");
  EXPECT_THAT(Asked, ElementsAre(Wire<tutorial::SmeltGetRewardRequest>::Key));
}

TEST_F(ForgeScreens, AfterASleepTheServerTellsHowFarTheSmeltsAre) {
  OpenWorking(4 * 3600);
  Advance(100);
  EXPECT_THAT(Asked, IsEmpty());
  host::MoveDate(9 * 3600.0);
  Work(0);
  Advance(1.5);
  EXPECT_THAT(Asked, ElementsAre(Wire<tutorial::SmeltGetInfoRequest>::Key));
  EXPECT_TRUE(On(Forge, Materials + "1/AccomplishBut").Visible());
}

TEST_F(ForgeScreens, AfterALostAnswerTheFurnacesShowWhatTheServerDid) {
  const auto lose = [this](int key, std::string_view screen, const std::string& button) {
    Fates[key] = MessageAnswer::Lost;
    Tap(screen, button);
    EXPECT_TRUE(Shown(PromptTips)) << key;
    CloseWindow(PromptTips);
    Advance(0.5);
  };
  const auto start = [&] {
    Tap(Forge, Materials + "2/CreateBut");
    Choose(Sword);
    Tap(ForgeOperate, RosterCell(1001));
    lose(Wire<tutorial::SmeltRequest>::Key, ForgeOperate, "StartBut");
  };
  Stock(Sword, 2), Stock(Tool, 9), Stock(item::Diamonds, 100);
  Open(Forge);
  Tap(Forge, Materials + "2/UnlockBut");
  lose(Wire<tutorial::SmeltUnlockRequest>::Key, Dialog, "Frame/btnDothing");
  EXPECT_TRUE(On(Forge, Materials + "2/CreateBut").Visible());  // else the next one is bought at this one's price

  start();
  Tap(Forge, Materials + "2/AccelerateBut");
  lose(Wire<tutorial::SmeltUseSpeedToolRequest>::Key, Dialog, "Frame/btnDothing");
  ASSERT_FALSE(Shown(Dialog));

  start();
  OnServer([](practice::Call&) { practice::SetNow(practice::Now() + practice::Hour); });
  CloseWindow(Forge);
  Open(Forge);
  lose(Wire<tutorial::SmeltGetRewardRequest>::Key, Forge, Materials + "2/AccomplishBut");
  EXPECT_TRUE(On(Forge, Materials + "2/CreateBut").Visible());
}

TEST_F(ForgeScreens, ASpeedUpTakesTheToolsThatWereShownAndFreesTheFurnace) {
  Stock(304102, 1), Stock(Tool, 4);
  Open(Forge);
  Tap(Forge, Materials + "1/CreateBut");
  Choose(304102);
  Tap(ForgeOperate, RosterCell(1001));
  Tap(ForgeOperate, "StartBut");
  Tap(Forge, Materials + "1/AccelerateBut");
  EXPECT_EQ(On(Dialog, "Frame/Cost/Count").Text(), "4");
  Tap(Dialog, "Frame/btnDothing");
  EXPECT_EQ(Data.GetItemCount(Tool), 0);
  EXPECT_FALSE(Shown(Dialog));
  Tap(AwardBox, "BGBut/Tips");
  EXPECT_TRUE(On(Forge, Materials + "1/CreateBut").Visible());
}

TEST_F(ForgeScreens, AnyLockedFurnaceOffersTheNextOne) {
  Stock(item::Diamonds, 99);
  Open(Forge);
  Tap(Forge, Materials + "3/UnlockBut");
  EXPECT_EQ(On(Dialog, "Frame/Cost/Count").Text(), "100");
  Tap(Dialog, "Frame/btnDothing");
  EXPECT_EQ(Toast, Tid("TID_Tips_Forge_0002"));
  CloseWindow(NItemGetWayInfo);

  Stock(item::Diamonds, 100);
  Refuse<tutorial::SmeltUnlockRequest>(practice::NotAllowed);
  Tap(Dialog, "Frame/btnDothing");
  EXPECT_TRUE(Shown(PromptTips));
  CloseWindow(PromptTips);
  Tap(Forge, Materials + "3/UnlockBut");
  Tap(Dialog, "Frame/btnDothing");
  EXPECT_TRUE(On(Forge, Materials + "2/CreateBut").Visible());
  EXPECT_EQ(On(Forge, "EquipScroll View").Content().ChildCount(), 4);

  Tap(Forge, Materials + "3/UnlockBut");  // he has eight heroes
  EXPECT_EQ(Toast, Tid("TID_Tips_Forge_0001", 15));
  EXPECT_FALSE(Shown(Dialog));
}

TEST_F(ForgeScreens, AStartIsRefusedForTheFirstThingThatIsMissing) {
  const auto refusal = [this](const char* button) {
    Tap(ForgeOperate, button);
    EXPECT_THAT(Asked, IsEmpty());
    return Toast;
  };
  Open(ForgeOperateData{smelt::Materials, 1, {}, 10});
  EXPECT_EQ(refusal("StartBut"), "锻造次数不足");
  EVENT_NEW_ATTEMPTS();  // a new day has begun meanwhile
  EXPECT_EQ(refusal("StartBut"), Tid("TID_Tips_ForgeOperate_0001"));
  CloseWindow(ForgeOperate);

  Stock(Sword, 0), Stock(item::Gold, 4999), Stock(Tool, 1);
  Open(ForgeOperateData{smelt::Materials, 1, {1002}, 9});
  EXPECT_EQ(On(ForgeOperate, "Target/Reserve").Text(), "[ 锻造储备: 1/10 ]");
  Choose(Sword);
  EXPECT_EQ(Toast, Tid("TID_Des_Common_0200"));
  TheUI().ClosePoP();
  EXPECT_EQ(refusal("StartBut"), Tid("TID_Tips_ForgeOperate_0001"));
  Stock(Sword, 1);
  Choose(Sword);
  Tap(ForgeOperate, RosterCell(1002));  // is busy
  EXPECT_THAT(Sounds, ElementsAre(sound::Card));
  EXPECT_EQ(refusal("StartBut"), Tid("TID_Tips_Common_0001"));
  Tap(ForgeOperate, RosterCell(1001));
  EXPECT_EQ(refusal("InstantBut"), "金币不足");
  Stock(item::Gold, 5000);
  EXPECT_EQ(refusal("InstantBut"), Tid("TID_Des_Common_0300", Tid("TID_Data_ItemName_0300004")));
  Tap(ForgeOperate, "StartBut");
  EXPECT_EQ(Data.GetGold(), 0);
}

TEST_F(ForgeScreens, InTheMorningAnOpenForgeHasAllItsSmeltsAgain) {
  tutorial::SmeltGetInfoResponse evening;
  evening.set_smelttimes(10);
  auto& slot = *evening.add_smeltlist();
  slot.set_smelttype(smelt::Materials);
  slot.set_smeltslot(1);
  Answer<tutorial::SmeltGetInfoRequest>(evening);
  Open(Forge);
  EVENT_NEW_ATTEMPTS();
  Tap(Forge, Materials + "1/CreateBut");
  EXPECT_EQ(On(ForgeOperate, "Target/Reserve").Text(), "[ 锻造储备: 10/10 ]");
}

TEST_F(ForgeScreens, TheGemsInThePreviewFollowTheTeam) {
  Stock(GemDrawing, 1), Stock(item::SkillPoints, 9);
  Open(ForgeOperateData{smelt::Gems, 1});
  Choose(GemDrawing);
  const Node gems = On(ForgeOperate, "Rewards/List");
  EXPECT_EQ(gems.ChildCount(), 0);
  Tap(ForgeOperate, RosterCell(1001));
  ASSERT_EQ(gems.ChildCount(), 6);
  const host::Sprite first = gems.Child(0).Find("Body/Icon").Picture();
  Tap(ForgeOperate, RosterCell(1004));
  EXPECT_FALSE(gems.Child(0).Find("Body/Icon").Picture() == first);
  Tap(ForgeOperate, "StartBut");
  EXPECT_EQ(Toast, Tid("TID_Des_Common_0300", Tid("TID_Data_ItemName_0201003")));
}

TEST_F(ForgeScreens, AGemsSourceLeadsToTheForge) {
  Open(NItemGetWayInfoData{600001});
  Tap(TheUI().Return(NItemGetWayInfo)->View().Root.FindAll("GetWayItem").at(0));
  EXPECT_TRUE(Shown(Forge));
}

class ForgeEvening : public CampaignPlay {
 protected:
  void EnterTheForge() {
    PressOn(Home, "FatoryBut");
    PressOn(FactoryHome, "ScrollViewInfo/Content/Terminal");
  }
  void Fill(const std::string& list, int blueprint, int hero) {
    PressOn(Forge, list + "1/CreateBut");
    PressOn(ForgeOperate, "TargetBut");
    PressOn(ForgeOperateSelItem, Blueprints + std::to_string(blueprint));
    PressOn(ForgeOperate, RosterCell(hero));
  }
  static std::string Mark(int hero) { return MarkOf(On(ForgeOperate, RosterCell(hero))); }
};

TEST_F(ForgeEvening, ASavedTeamWinsALevelAndTwoSmeltsPay) {
  const std::vector<int> team = {1001, 1002, 1004, 1016, 1006};
  EnterAs(25, [](practice::Call& call) {
    call.AddHero(1006);
    for (auto& hero : *call.Game().mutable_herolist()) hero = practice::UsualHero(hero.heroid(), 25, hero.id());
    call.Grant({{Sword, 1}, {GemDrawing, 1}, {Tool, 8}, {item::SkillPoints, 10}});
  });
  PressOn(Home, "FormationBut");
  PressOn(CorpsPreset, Rows + "Corp8/AdjustmentBut");
  for (const int hero : team) PressOn(CorpsFormation, RosterCell(hero));
  PressOn(CorpsFormation, "NameBut");
  ASSERT_TRUE(UntilShown(MessagesTypeFour));
  On(MessagesTypeFour, "Frame/InputField").SetInput("先锋");
  PressOn(MessagesTypeFour, "Frame/DetermineBut");
  PressOn(CorpsFormation, "DetermineBut");
  PressOn(CorpsPreset, "LeaveBut");

  OpenMap();
  const int level = Game().GetPVEProgress(campaign::Main).dungeonId;
  PressLevel(level);
  if (Until([] { return Shown(Story); }, 1)) SkipStory();
  PressOn(PvELevelInformation, "Team/AdjustmentBut");
  PressOn(PvEOptions, "CorpsBut");
  PressOn(PvEOptions, "Corps/List/Corp8/UseBut");
  PressOn(PvEOptions, "DetermineBut");
  BeginFight(PvELevelInformation);
  EXPECT_THAT(ReadTeam(1).Members, UnorderedElementsAreArray(team));
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  EXPECT_GT(Game().GetMaxStar(level), 0);
  TheUI().GoBackHome();

  EnterTheForge();
  Fill(Materials, Sword, 1001);
  PressOn(ForgeOperate, "StartBut");
  EXPECT_TRUE(On(Forge, Materials + "1/AccelerateBut").Visible());
  EXPECT_FALSE(On(Forge, "GemScroll View").Visible());
  PressOn(Forge, "LeaveBut");
  PressOn(FactoryHome, "ScrollViewInfo/Content/Terminal");
  Fill(Gems, GemDrawing, 1002);
  PressOn(ForgeOperate, "InstantBut");
  PressOn(AwardBox, "BGBut/Tips");
  EXPECT_EQ(Game().GetGemstoneList().size(), 1u);
  EXPECT_TRUE(On(Forge, Gems + "1/CreateBut").Visible());

  LogInAgain([](practice::Call&) { practice::SetNow(practice::Now() + practice::Hour); });
  ASSERT_TRUE(Until([] { return Game().GetCorpsPresetList().contains(8); }));
  EXPECT_EQ(Game().GetCorpsPresetList().at(8).teamsName, "先锋");
  EnterTheForge();
  PressOn(Forge, Gems + "1/CreateBut");
  EXPECT_EQ(Mark(1001), Tid("TID_UI_ForgeOperate_0012"));
  PressOn(ForgeOperate, "LeaveBut");
  PressOn(Forge, "LeaveBut");
  PressOn(FactoryHome, "ScrollViewInfo/Content/Terminal");
  const int ore = Game().GetItemCount(300001);
  PressOn(Forge, Materials + "1/AccomplishBut");
  PressOn(AwardBox, "BGBut/Tips");
  EXPECT_GT(Game().GetItemCount(300001), ore);
  PressOn(Forge, Materials + "1/CreateBut");
  EXPECT_EQ(Mark(1001), "");
}

}  // namespace
