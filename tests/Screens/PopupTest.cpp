#include "Common/Records/AlertQuitData.h"
#include "Common/Records/AwardBoxData.h"
#include "Common/Records/HeroInfoShowData.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Common/Records/OwnDownCardData.h"
#include "Common/Records/ShopPromptTipsData.h"
#include "Common/Records/TeamsUpgradeData.h"
#include "Controller/Backpack/Records.h"
#include "Controller/CardUpgrade/Records.h"
#include "Controller/Level/Records.h"
#include "Controller/POP/Records.h"
#include "Excels/HeroTables.h"
#include "Excels/TextTables.h"
#include "Host/Device.h"
#include "Kit/LevelUpLesson.h"
#include "Screens/PopupKit.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/OwnHeroes.h"

namespace {

TEST_F(PopupTest, InEnglishTheCurrencyBarCountsInThousandsAndMillions) {
  const int language = host::Language();
  host::SetLanguage(static_cast<int>(Enum_SystemLanguage::English));
  Open(UISessionID::MainPage);
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
  const std::pair<int64_t, const char*> cases[] = {{99999, "99999"},   {999999, "999K"},  {1000000, "1M"},
                                                   {1059999, "1.05M"}, {1200000, "1.2M"}, {12345678, "12.3M"}};
  for (const auto& [gold, shown] : cases) {
    OnServer([gold](practice::Call& call) {
      call.Take(item::Gold, call.Count(item::Gold));
      call.Grant(item::Gold, gold);
    });
    EXPECT_EQ(View(UISessionID::MainPage, "Wealth/Gold/Text").Text(), shown);
  }
  host::SetLanguage(language);
}

TEST_F(PopupTest, TheCurrencyBarShowsWhatTheScreenChose) {
  OnServer([](practice::Call& call) { call.Take(200001, call.Count(200001) - 1234567); });
  Open(UISessionID::MainPage);
  const auto text = [](const char* kind) {
    const Node slot = View(UISessionID::MainPage, std::string("Wealth/") + kind);
    return slot.Opacity() > 0 ? slot.Find("Text").Text() : "";
  };
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Vit);
  EXPECT_EQ(text("Gold"), "123.4W");
  EXPECT_EQ(text("Vit"),
            std::to_string(Data.GetVit()) + "/" + std::to_string(Data.GetLUpgradeConfig(Data.GetOwnLevel()).MaxPower));
  EXPECT_EQ(text("Gem"), "");
  OnServer([](practice::Call& call) { call.Give(200001, 8765432); });
  EXPECT_EQ(text("Gold"), "999W+");
  SetCurrency(Wealth::None, Wealth::None, Wealth::Gem);
  EXPECT_EQ(text("Gold"), "");
}

TEST_F(PopupTest, AHeldCurrencyTellsWhenItIsFull) {
  const struct {
    Wealth kind;
    std::string name;
    int item, spent;
    const char *amount, *left;
  } cases[] = {{Wealth::Vit, "Vit", item::Energy, 2, "55/178", "10:14"},
               {Wealth::Vigor, "Vigor", item::Vigour, 2, "98/100", "00:09"},
               {Wealth::XinDongli, "XinDongli", item::ActionPower, 2, "18/20", "01:11"},
               {Wealth::Axis, "Axis", item::Axis, 3, "17/20", "01:29"}};
  Open(UISessionID::MainPage);
  for (const auto& c : cases) {
    OnServer([&c](practice::Call& call) { call.Take(c.item, c.spent); });
    SetCurrency(c.kind, Wealth::None, Wealth::None);
    EXPECT_EQ(View(UISessionID::MainPage, "Wealth/" + c.name + "/Text").Text(), c.amount);
    Hold(View(UISessionID::MainPage, "Wealth/" + c.name + "/View"));
    Advance(0.5);
    EXPECT_THAT(View(UISessionID::RecoverTime, "Content/2/Value").Text(), testing::StartsWith(c.left));
    LetGo();
    Advance(0.2);
    EXPECT_FALSE(Shown(UISessionID::RecoverTime));
  }

  Hold(View(UISessionID::MainPage, "Wealth/Axis/View"));
  CloseWindow(UISessionID::MainPage);
  EXPECT_FALSE(Shown(UISessionID::RecoverTime));
  LetGo();
}

TEST_F(PopupTest, ADoubleClickGivesThingsAwayOnce) {
  struct Case {
    Destination Popup;
    const char* Button;
    int Item, Count;
  };
  for (const Case& each : {Case{TradeInformationData{302000, true}, "Frame/Buttons/ConfirmBut", 302000, 1},
                           {CardUpUniversalStoneData{1001}, "TenBut", item::UniversalStone, 10}}) {
    OnServer([&](practice::Call& call) {
      call.Grant(each.Item, 50);
      call.FindHero(1001)->set_starlevel(3);
      call.Changed(*call.FindHero(1001));
    });
    Open(each.Popup);
    const int held = Data.GetItemCount(each.Item);
    const Node button = View(each.Popup.Screen(), each.Button);
    Press(button);
    Advance(0.22);
    Press(button);
    Advance(0.5);
    EXPECT_EQ(Data.GetItemCount(each.Item), held - each.Count) << each.Button;
    Press(button);
    Advance(0.1);
    EXPECT_EQ(Data.GetItemCount(each.Item), held - 2 * each.Count) << "a later one is meant";
  }
}

TEST_F(PopupTest, ATipStaysOnTheScreenAndOffItsWidget) {
  for (const double y : {-620., -300., 0., 300., 620.}) {
    const Node widget = Node::Create("Widget", Find("UILayer"));
    widget.SetSize({100, 100});
    widget.SetPos({0, y});
    Open(NItemData{.cfg = 302000, .obj = widget});
    const Node tip = View(UISessionID::NItem, "Content");
    const double lower = tip.Pos().y, upper = lower + tip.Size().y;
    EXPECT_TRUE(lower > -640 && upper < 640) << y;
    EXPECT_TRUE(lower > y + 50 || upper < y - 50) << y;
  }
}

TEST_F(PopupTest, RecoveryCountsDownToTheNextPointAndToAll) {
  OpenWindow(RecoverTimeData{Wealth::Vit, 0, Wealth::Vigor, 3600});
  Advance(0.5);
  const auto value = [](const char* line) { return View(UISessionID::RecoverTime, std::string("Content/") + line); };
  EXPECT_EQ(value("1/Text").Text(), Tid("TID_UI_Common_0156", Tid("TID_Data_ItemName_0201002")));
  EXPECT_FALSE(value("2").Visible());
  EXPECT_EQ(value("4/Value").Text(), "00:59:59");
  Advance(1);
  EXPECT_EQ(value("4/Value").Text(), "00:59:58");
}

TEST_F(PopupTest, ASweepBoxClosesOnceItIsComplete) {
  int presses = 0;
  SweepAwardBoxData sweep{{{{300001, 2}, {200001, 100}}, {{300001, 3}, {200001, 50}}}, [&] { ++presses; }};
  OpenWindow(sweep);
  Advance(0.7);
  const Node list = View(UISessionID::SweepAwardBox, "ManyBox/ScrollView/List");
  EXPECT_EQ(list.ChildCount(), 2);  // the hidden row, and one run
  Press(View(UISessionID::SweepAwardBox, "ManyBox/PoPbutSue"));
  EXPECT_TRUE(Shown(UISessionID::SweepAwardBox));
  Advance(0.5);
  ASSERT_EQ(list.ChildCount(), 4);
  EXPECT_EQ(list.Child(3).Find("Top/Gains/Gold/Text").Text(), "+150");
  ASSERT_EQ(list.Child(3).Find("ItemList").ChildCount(), 1);
  EXPECT_EQ(list.Child(3).Find("ItemList").Child(0).Find("Text").Text(), "5");
  Press(View(UISessionID::SweepAwardBox, "ManyBox/PoPbutSue"));
  EXPECT_FALSE(Shown(UISessionID::SweepAwardBox));
  EXPECT_EQ(presses, 2);

  Open(UISessionID::SweepAwardBox);  // a sweep that brought nothing traps nobody
  Press(View(UISessionID::SweepAwardBox, "OnceBox/PoPbutSue"));
  EXPECT_FALSE(Shown(UISessionID::SweepAwardBox));
}

TEST_F(PopupTest, AnItemsTipTellsWhatItIsAndWhatABoxHolds) {
  const auto view = [](const std::string& path) { return View(UISessionID::NItem, "Content/" + path); };
  const LItemConfig& tonic = Data.GetItemConfigByID(302000);
  Open(NItemData{.cfg = tonic.Id, .isSourceDes = true});
  EXPECT_EQ(view("Head/Name").Text(), Tid(tonic.ItemName));
  EXPECT_EQ(view("Head/Have").Text(), Tid("TID_UI_Common_0006", Data.GetItemCount(tonic.Id)));
  EXPECT_EQ(view("TopInfo/Gold/Count").Text(), std::to_string(tonic.SellingPrice));
  EXPECT_TRUE(view("TopInfo/Gold").Visible() && view("SourceDes").Visible());
  EXPECT_FALSE(view("TopInfo/NeedLV").Visible() || view("CanGetItemList").Visible());
  CloseWindow(UISessionID::NItem);

  Open(NItemData{.cfg = item::HeroExperience});
  EXPECT_EQ(view("Head/Have").Text(), "") << "nobody has a store of it";
  CloseWindow(UISessionID::NItem);

  const LItemConfig& box = Data.GetItemConfigByID(501035);
  Open(NItemData{.cfg = box.Id});
  EXPECT_FALSE(view("TopInfo").Visible() || view("SourceDes").Visible());
  int place = 0;
  for (const ItemCount& content : box.CanGetList) {
    const Node row = view("CanGetItemList").Child(++place);
    EXPECT_EQ(row.Find("Name").Text(), Tid(Data.GetItemConfigByID(content.Id).ItemName));
    EXPECT_EQ(row.Find("Item/Text").Text(), std::to_string(content.Count));
  }
}

TEST_F(PopupTest, OpenSourcesComeFirstAndTellTheirAttempts) {
  using testing::ElementsAre;
  const auto sources = [&](int item) {  // what stands before each title: open or locked
    Open(NItemGetWayInfoData{item});
    std::vector<std::string> rows;
    for (const Node row : View(UISessionID::NItemGetWayInfo, "Frame/Scroll View/Content").Children())
      rows.push_back((row.Find("Locked").Active() ? "-" : "+") + row.Find("Des").Text());
    CloseWindow(UISessionID::NItemGetWayInfo);
    return rows;
  };
  const auto way = [&](int id) { return Tid(Data.GetGetWayConfigByID(id).Des); };
  constexpr int Chip = 511001, Shop = 101, Elite = 211, Draw = 300, GreatDraw = 301, Materials = 240;
  EXPECT_THAT(sources(Chip), ElementsAre("+" + way(Shop), "+" + way(Draw), "+" + way(GreatDraw), "-" + way(Elite)));
  Data.UnlockNewLevels(201, 20101, 0);
  Data.SetEliteCombatCount(201, 20101, 1);
  EXPECT_THAT(sources(Chip),
              ElementsAre("+" + way(Shop), "+" + way(Elite) + "(2/3)", "+" + way(Draw), "+" + way(GreatDraw)));
  EXPECT_THAT(sources(302000), testing::Contains("+" + way(Materials)));
}

TEST_F(PopupTest, EverySourcesLinkNamesAScreen) {
  for (const LGetWayConfig& source : LoadTable<LGetWayConfig>())
    if (source.LinkCode) EXPECT_NE(UIManager::IdOf(source.LinkCode->Screen), "") << "source " << source.Id;
}

TEST_F(PopupTest, ASkillsNumbersGrowWithItsLevelAndAreCut) {
  EXPECT_THAT(SkillText("TID_Skill_Des_100402", 2), testing::HasSubstr("85%攻击加16点"));  // 8 + 8.5
}

TEST_F(PopupTest, ANewLevelTellsWhatOpensAndLeadsHomeForALesson) {
  const auto view = [](const std::string& path) { return View(UISessionID::TeamsUpgrade, "Frame/" + path); };
  Data.GetUserData().player.level = 12;
  Open(TeamsUpgradeData{11, 12, 40, 60});
  EXPECT_EQ(view("Energy/New").Text(), "60");
  EXPECT_TRUE(view("Open1/Have/State_Open").Visible());
  EXPECT_TRUE(view("Open3/Have/State_Next").Visible());
  Data.WizardInfoData->wizardWeakList.clear();
  const kit::LevelUpLesson lesson(100);
  Press(view("Exit"));
  Advance(0.2);
  EXPECT_TRUE(Shown(UISessionID::Home));
  EXPECT_EQ(Music, music::Home);

  Open(TeamsUpgradeData{60, 60, 40, 60});
  EXPECT_TRUE(view("Open1/Nothing").Visible());
  EXPECT_FALSE(view("Open2").Visible());
}

TEST_F(PopupTest, AQuestionClosesOnNoAndWaitsForItsCallerOnYes) {
  std::string answers;
  Open(MessagesTypeTwoData{"Sure?", "No", "Yes", [&] { answers += "n"; }, [&] { answers += "y"; }});
  Press(View(UISessionID::MessagesTypeTwo, "Frame/btnDothing"));
  ASSERT_TRUE(Shown(UISessionID::MessagesTypeTwo));
  Press(View(UISessionID::MessagesTypeTwo, "Frame/btnNothing"));
  EXPECT_FALSE(Shown(UISessionID::MessagesTypeTwo));
  EXPECT_EQ(answers, "yn");
}

TEST_F(PopupTest, TheBarsPlusAndTheStripAreShutWhileALessonRuns) {
  struct Lesson : Guide {
    bool iSReturnLockScrrrn() const override { return IsRunning; }
    bool IsRunning = true;
  };
  const auto lesson = std::make_shared<Lesson>();
  SetGuide(lesson);
  Open(UISessionID::MainPage);
  Open(OwnDownCardData{0});
  for (const bool isRunning : {true, false}) {
    lesson->IsRunning = isRunning;
    const Node card = View(UISessionID::OwnDownCard, "Own").Cell(2);
    Toast.clear();
    Press(card.Find("But"));
    EXPECT_EQ(Toast, "");
    EXPECT_EQ(card.Find("Choice").Opacity() == 1, !isRunning);
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
    Press(View(UISessionID::MainPage, "Wealth/Gold/GoldAdd"));
    Advance(0.5);
    EXPECT_EQ(Shown(UISessionID::Shop), !isRunning);
  }
  SetGuide(std::make_shared<Guide>());
}

TEST_F(PopupTest, NamesAreChecked) {
  struct {
    const char* name;
    const char* refusal;  // text id
  } const cases[] = {{"", "TID_Tips_Team_0001"},
                     {"管理员", "TID_Tips_Common_0003"},
                     {"一二三四五六", "TID_Tips_Team_0002"},
                     {"一二三四五", nullptr}};
  for (const auto& [name, refusal] : cases) {
    std::string toast, taken;
    const Listener toasts = EVENT_MESSAGE_CHANGES.Add([&](int, const std::string& text) { toast = text; });
    MessagesTypeFourData data;
    data.callbackDothing = [&](const std::string& text) { taken = text; };
    Open(data);
    View(UISessionID::MessagesTypeFour, "Frame/InputField").SetInput(name);
    Press(View(UISessionID::MessagesTypeFour, "Frame/DetermineBut"));
    EXPECT_EQ(toast, refusal ? Tid(refusal) : "") << name;
    EXPECT_EQ(taken, refusal ? "" : name);
    EXPECT_EQ(Shown(UISessionID::MessagesTypeFour), refusal != nullptr);
    CloseWindow(UISessionID::MessagesTypeFour);
  }
}

TEST_F(PopupTest, AGiftCodeIsWorthItsGiftsOnce) {
  const auto redeem = [](const char* code) {
    if (!Shown(UISessionID::MessagesTypeFour)) Open(UISessionID::MessagesTypeFour);
    View(UISessionID::MessagesTypeFour, "Frame/InputField").SetInput(code);
    Press(View(UISessionID::MessagesTypeFour, "Frame/DetermineBut"));
    Advance(1);
  };
  const int64_t before = Data.GetGem();
  redeem(" Pemmix\u3000");
  EXPECT_EQ(Data.GetGem(), before + 300);
  ASSERT_TRUE(Shown(UISessionID::AwardBox));
  Press(View(UISessionID::AwardBox, "BGBut/Tips"));
  EXPECT_FALSE(Shown(UISessionID::MessagesTypeFour));
  for (const auto& [code, reason] : {std::pair{"PEMMIX", "已经领取过了"}, {"PEMMIY", "没有这个礼包码"}}) {
    redeem(code);
    EXPECT_EQ(View(UISessionID::PromptTips, "Frame/Text").Text(), reason);
    EXPECT_TRUE(Shown(UISessionID::MessagesTypeFour));
    CloseWindow(UISessionID::PromptTips);
  }
  EXPECT_EQ(Data.GetGem(), before + 300);
}

TEST_F(PopupTest, ANewHeroIsPresented) {
  Open(UISessionID::MainPage);
  Open(GetCardData{1004});
  EXPECT_EQ(TheUI().Return(UISessionID::MainPage)->View().Root.Pos().y, 10000);
  Press(View(UISessionID::GetCard, "Role/SquareHero2/Button"));
  Advance(1);
  EXPECT_TRUE(Shown(UISessionID::HeroInfoShow));
  Press(View(UISessionID::HeroInfoShow, "Button_Exit/Tips"));
  EXPECT_FALSE(Shown(UISessionID::HeroInfoShow));
  Press(View(UISessionID::GetCard, "LeaveBut"));
  EXPECT_FALSE(Shown(UISessionID::GetCard));
  EXPECT_EQ(TheUI().Return(UISessionID::MainPage)->View().Root.Pos().y, 0);

  OpenWindow(HeroInfoShowData{1004});
  Advance(0.3);
  Press(View(UISessionID::HeroInfoShow, "Button_Exit/Tips"));
  Sounds.clear();
  Advance(1);
  EXPECT_THAT(Sounds, testing::IsEmpty()) << "he speaks although he is gone";
}

TEST_F(PopupTest, NewsFromTheShopAreToldUntilTheyHaveStoodOrWereAnswered) {
  int visits = 0;
  const auto tell = [&] {
    OpenWindow(ShopPromptTipsData{"news", [&] { ++visits; }});
    Advance(0.5);
  };
  Data.SetSettlementUnLockGoods(tell);
  tell();
  CloseWindow(UISessionID::Mail);  // any screen that closes takes the news along
  EXPECT_FALSE(Shown(UISessionID::ShopPromptTips));
  EXPECT_TRUE(Data.GetSettlementUnLockGoods());
  tell();
  Press(View(UISessionID::ShopPromptTips, "Frame/btnDothing"));
  EXPECT_EQ(visits, 1);
  EXPECT_FALSE(Shown(UISessionID::ShopPromptTips));
  EXPECT_FALSE(Data.GetSettlementUnLockGoods());

  Data.SetSettlementUnLockGoods(tell);
  tell();
  Advance(9);
  EXPECT_TRUE(Data.GetSettlementUnLockGoods());
  Advance(1);
  EXPECT_FALSE(Shown(UISessionID::ShopPromptTips));
  EXPECT_FALSE(Data.GetSettlementUnLockGoods());
}

TEST_F(PopupTest, ACancelledNoticeRunsItsCallBeforeTheSound) {
  size_t heard = 0;
  const auto count = [&] { heard = Sounds.size(); };
  const AlertQuitData notice{.callbackNothing = count, .callbackDothing = count};
  for (const auto& [button, sounds] : {std::pair{"btnNothing", 0u}, {"btnDothing", 1u}}) {
    Open(notice);
    Sounds.clear();
    Press(View(UISessionID::AlertQuit, std::string("Frame/Multi/") + button));
    EXPECT_EQ(heard, sounds);
    EXPECT_THAT(Sounds, testing::ElementsAre(sounds ? sound::Confirm : sound::Back));
    EXPECT_FALSE(Shown(UISessionID::AlertQuit));
  }
}

TEST_F(PopupTest, ADialogCountsDownAndWaitsForItsCaller) {
  int yes = 0;
  Open(DialogData{.itemId = 200000, .callbackDothing = [&] { ++yes; }, .downTime = 86400 + 2});
  const Node line = View(UISessionID::Dialog, "Frame/Text2");
  EXPECT_EQ(line.Text(), Tid("TID_UI_Shop_0015", Tid("TID_UI_Shop_0007", 1)));
  Advance(2);
  EXPECT_EQ(line.Text(), Tid("TID_UI_Shop_0015", "23:59:59"));
  Press(View(UISessionID::Dialog, "Frame/btnDothing"));
  EXPECT_EQ(yes, 1);
  EXPECT_TRUE(Shown(UISessionID::Dialog));
}

TEST_F(PopupTest, AHundredOpeningsLeaveNothingBehind) {
  const std::vector<Destination> popups = {AwardBoxData{{{302000, 3}, {300001, 5}}, {}, {}},
                                           GetCardData{1004},
                                           HeroInfoShowData{1004, {}, true, true},
                                           NItemData{.cfg = 302000},
                                           NItemGetWayInfoData{302000},
                                           OwnDownCardData{1004},
                                           RecoverTimeData{Wealth::Vit, 100},
                                           SweepAwardBoxData{{{{302000, 3}}, {{302000, 3}}}, {}}};
  const auto openAll = [&] {
    for (const Destination& popup : popups) {
      OpenWindow(popup);
      Advance(0.7);
      CloseWindow(popup.Screen());
    }
    Advance(2);
  };
  openAll();
  const size_t nodes = host::NodeCount(), timers = host::TimerCount();
  for (int i = 0; i < 12; ++i) openAll();
  EXPECT_EQ(host::NodeCount(), nodes);
  EXPECT_EQ(host::TimerCount(), timers);
}

TEST_F(PopupTest, TheStripListsTheStrongestFirstAndMarksOne) {
  Open(OwnDownCardData{1001});
  std::vector<std::pair<int, int>> heroes;  // power, id
  for (const auto& [id, hero] : Data.GetSaveHeroList()) heroes.emplace_back(-hero->fc, id);
  std::ranges::sort(heroes);
  const Node strip = View(UISessionID::OwnDownCard, "Own");
  ShowOwnHeroes(heroes[0].second);
  EXPECT_EQ(strip.ScrollPos().x, 0);
  EXPECT_EQ(strip.Cell(1).Find("Choice").Opacity(), 1);
  ShowOwnHeroes(heroes[5].second);
  EXPECT_EQ(strip.ScrollPos().x, -85);
  EXPECT_LT(strip.Cell(7).Pos().x + strip.ScrollPos().x, strip.Size().x + 20) << "a piece of it tells that more follow";

  ShowOwnHeroes(heroes[0].second);
  Press(strip.Cell(3).Find("But"));
  EXPECT_EQ(strip.Cell(1).Find("Choice").Opacity(), 0);
  EXPECT_EQ(strip.Cell(3).Find("Choice").Opacity(), 1);
}

struct EmptyPanel : UIView {};
struct EmptyCtrl : Screen<EmptyPanel> {
  using Screen::Screen;
};

TEST_F(PopupTest, AnItemSourceLeadsThereAndLeavesTheScreenThatAsked) {
  TheUI().Register<EmptyCtrl>(UISessionID::NLevel);
  std::vector<std::string> steps;
  const Listener opens = UI_EVENT_WINDOW_OPEN.Add([&](std::string_view id, const std::any& record) {
    if (const auto* map = std::any_cast<NLevelData>(&record)) steps.push_back("open " + std::to_string(map->Level));
    EXPECT_TRUE(id != UISessionID::NLevel || record.has_value());
  });
  const Listener closes = UI_EVENT_WINDOW_CLOSE.Add([&](std::string_view id, const UICommonHandler*) {
    if (id == UISessionID::NLevel || id == UISessionID::CardUpgrade) steps.push_back("close");
  });
  // An item that only the first level gives.
  const int item = std::ranges::find(Data.GetItemTable(), std::vector{200}, &LItemConfig::GetWayList)->Id;
  const auto follow = [&](std::string_view opener, int tab) {
    Open(NItemGetWayInfoData{item, opener, tab});
    steps.clear();
    Press(View(UISessionID::NItemGetWayInfo, "Frame/Scroll View/Content").Child(0));
    EXPECT_FALSE(Shown(UISessionID::NItemGetWayInfo));
    return steps;
  };
  EXPECT_EQ(follow(UISessionID::CardUpgrade, 4), (std::vector<std::string>{"open 10101", "close"}));
  EXPECT_EQ(Data.ReturnCardUpgradeType(), 4);
  // A screen that leads to itself is closed first.
  EXPECT_EQ(follow(UISessionID::NLevel, 0), (std::vector<std::string>{"close", "open 10101"}));
  TakeErrors();  // the map itself has nothing to do with this
}

}  // namespace
