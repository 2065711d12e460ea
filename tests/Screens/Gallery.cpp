#include <algorithm>
#include <ctime>
#include <iostream>

#include "Common/LevelData.h"
#include "Common/PopupData.h"
#include "Common/TextTools.h"
#include "Controller/Load/LoadingCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Kit/Online.h"
#include "Kit/ScreenTest.h"
#include "Screens/GalleryBattles.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroDebut.h"
#include "UIScripts/Ranking.h"
#include "server/Campaign.h"

// Opens every screen that exists, as a player of some weeks meets it, with the practice server behind it. SHOTS=folder
// saves a picture of each, SCREENS=Mail,Shop opens only those, ENGLISH=1 shows them in English, TIMES=1 tells how long
// each one takes from the call to its first picture.

namespace {

// One screen: what opens it, and what brings it into the state of its picture.
struct Exhibit {
  std::string_view Id;
  std::function<std::any()> Record = {};
  std::function<void()> Then = {};
  std::string Name = {};  // when a screen has several pictures

  std::string Title() const { return Name.empty() ? GetSessionNameByID(Id) : Name; }
};

// That many rewards, from the first items of the table on.
std::vector<ItemInfo> Items(int count) {
  std::vector<ItemInfo> items;
  for (const LItemConfig& row : LDataManager::Instance().GetItemTable())
    if (row.Id >= 300001 && static_cast<int>(items.size()) < count) items.push_back({row.Id, 7 * row.Id % 400 + 1});
  return items;
}

int Gift() {
  for (const LItemConfig& row : LDataManager::Instance().GetItemTable())
    if (row.CanGetList.size() > 2) return row.Id;
  return 0;
}

SweepAwardBoxData Sweep(int runs) {
  SweepAwardBoxData data;
  for (int i = 0; i < runs; ++i) {
    data.sweepResult.push_back(Items(3 + i % 3));
    data.sweepResult.back().push_back({200001, 1200});
    data.sweepResult.back().push_back({201000, 60});
  }
  return data;
}

HeroDebutData Debut(const std::string& hero) {
  StoryCommand command;
  command.NameFront = "TID_Hero_Title_" + hero, command.NameBehind = "TID_Hero_Name_" + hero;
  command.Country = command.CountryEn = command.Title = "TID_Hero_Short_" + hero;
  command.Des = "TID_Hero_Story_" + hero, command.ActorRes = 41004010;
  return {command, {}};
}

NPlayTeamInfoData Team() {
  NPlayTeamInfoData data;
  for (const int id : {1001, 1002, 1006, 1012, 1021}) data.data.push_back({id, 45, 5, 8, 12345});
  data.name = "星火的队伍";
  return data;
}

// An open record. One that needs the player's data is made by a function of its own.
template <typename Data>
std::function<std::any()> With(Data data) {
  return [data] { return std::any(data); };
}

// A ranking with the player on its second place.
std::function<std::any()> Ranking(int rows) {
  return [rows] {
    RankingData data{.myValue = 1234567};
    for (int i = 1; i <= rows; ++i) {
      RankRecord row{.rank = i, .vip = i % 4, .level = 60 - i, .nickName = "星火" + std::to_string(i)};
      row.rankValue = 1300000 - i * 12345;
      row.head = 1000 + i;
      if (i == 2) row.nickName = LDataManager::Instance().GetOwnName();
      if (i % 3) row.heros = {{.heroId = 1001, .level = 40, .starLevel = 3, .qualityLevel = 5, .fc = 12345}};
      data.rankData.push_back(row);
    }
    return std::any(data);
  };
}

// Taps on what stands there, below the full screens or the pop-ups.
std::function<void()> Tap(const char* path) {
  return [path] { host::FindAny(std::string("UILayer/") + path).Press(); };
}

// The home hub looks different by day and by night.
std::any MoveToHour(int hour) {
  host::MoveDate((hour - host::ToLocalDay(host::Date()).Hour) * 3600.0);
  return {};
}

std::any RewardedPlaces() {
  const std::string params = R"({"RankingAward":[
    {"Ranking":1,"AwardList":[{"Item":200000,"Num":500},{"Item":300001,"Num":20},{"Item":300004,"Num":5}]},
    {"Ranking":2,"AwardList":[{"Item":200000,"Num":300}]},{"Ranking":3,"AwardList":[{"Item":200000,"Num":200}]},
    {"Ranking":4,"AwardList":[{"Item":200000,"Num":100}]},{"Ranking":5,"AwardList":[{"Item":200001,"Num":90000}]},
    {"Ranking":6,"AwardList":[{"Item":200001,"Num":80000}]}],
    "PrefabDes":["","","","","","","","","","","","","","","","第%s名：%s","积分：%s"]})";
  ActivityHeroTopData data{std::any_cast<RankingData>(Ranking(4)()).rankData, params, {}};
  return data;
}

const std::vector<Exhibit> Exhibits = {
    {UISessionID::ActivityHeroTop, RewardedPlaces},
    {UISessionID::Alert, {}, [] { ShowToast("铂金不足"); }},
    {UISessionID::Alert, {}, [] { EVENT_MESSAGE_CHANGES(2, "恭喜玩家获得传说英雄！"); }, "Marquee"},
    {UISessionID::AlertQuit, With(AlertQuitData{.strShow = "您的账号在别处登录", .strAlone = "返回登录"})},
    {UISessionID::AlertQuit,
     With(AlertQuitData{.strShow = "要花铂金复活全队吗？\n复活后从这一波继续。",
                        .strNothing = "取消",
                        .strDothing = "确定",
                        .diamondCount = 50}),
     {},
     "AlertQuit-cost"},
    {UISessionID::AwardBox,
     [] {
       return AwardBoxData{Items(3), {}, {}};
     }},
    {UISessionID::AwardBox,
     [] {
       return AwardBoxData{Items(23), {}, {{{200000, 300, "首通奖励", "每位玩家只有一次"}}}};
     },
     {},
     "AwardBox-much"},
    {UISessionID::ArenaBattleStatistics, [] { return ArenaEnd(true, 11); }},
    {UISessionID::ArenaBattleStatistics, [] { return ArenaEnd(false, 0); }, {}, "ArenaBattleStatistics-lost"},
    {UISessionID::BabelBattleStatistics, [] { return TowerEnd(true); }},
    {UISessionID::BabelBattleStatistics, [] { return TowerEnd(false); }, {}, "BabelBattleStatistics-lost"},
    {UISessionID::ExpeditionFinish,
     [] {
       return std::any(ExpeditionFinishData{Report(), Loot(2), {}});
     }},
    {UISessionID::ExpeditionFailure,
     [] {
       return std::any(ExpeditionFailureData{Report(), {Rivals()}});
     }},
    {UISessionID::HuntingBattleStatistics, [] { return HuntEnd(true); }},
    {UISessionID::HuntingBattleStatistics, [] { return HuntEnd(false); }, {}, "HuntingBattleStatistics-lost"},
    {UISessionID::WorldBossFinish, [] { return BossEnd(12); }},
    {UISessionID::WorldBossFinish, [] { return BossEnd(0); }, {}, "WorldBossFinish-few"},
    {UISessionID::BgSprite},
    {UISessionID::Dialog, With(DialogData{.tit1 = "刷新货架？",
                                          .itemId = 200000,
                                          .val = "50",
                                          .titNothing = "取消",
                                          .titDothing = "确定",
                                          .downTime = 4000})},
    {UISessionID::EventTips,
     With(EventTipsData{{}, "热气球", "限时内点破气球，连续命中得分更高。", {300001, 300004, 302000}, "可能获得"})},
    {UISessionID::GetCard, With(GetCardData{1004})},
    {UISessionID::HeroDebut, [] { return Debut("1004"); }},
    {UISessionID::HeroInfoShow, With(HeroInfoShowData{1010, {}, true, true})},
    {UISessionID::FactoryHome},
    {UISessionID::Home, [] { return MoveToHour(12); }},
    {UISessionID::Home, {}, Tap("NormalRoot/Home/MoreBut"), "Home-more"},
    {UISessionID::Home, [] { return MoveToHour(22); }, {}, "Home-night"},
    {UISessionID::BattleStatisticsHurt,
     [] {
       return std::any(BattleStatisticsHurtData{Report(), MonsterCards(Report()), true});
     }},
    {UISessionID::BattleStatisticsHurt,
     [] {
       return std::any(BattleStatisticsHurtData{Report(1), MonsterCards(Report(1))});
     },
     {},
     "BattleStatisticsHurt-few"},
    {UISessionID::NLevel, With(NLevelData{})},
    {UISessionID::NLevel, With(NLevelData{2}), {}, "nLevel-elite"},
    {UISessionID::NLevel, With(NLevelData{3}), {}, "nLevel-materials"},  // loads them for the next ones
    {UISessionID::EventLvChoose, With(EventLvChooseData{401})},
    {UISessionID::EventLevelInformation, With(EventLevelInformationData{401, 40101})},
    {UISessionID::EventBattleEnd, WonMaterials},
    {UISessionID::PvELevelInformation, With(PvELevelInformationData{10301})},
    {UISessionID::PvELevelInformation, With(PvELevelInformationData{20101}), {}, "LevelInformation-elite"},
    {UISessionID::NLevelJiangLi, With(NLevelJiangLiData{101})},
    {UISessionID::LevelTop, Ranking(30)},
    {UISessionID::LevelTop, Ranking(0), {}, "LevelTop-empty"},
    {UISessionID::Settlement, Won},
    {UISessionID::Settlement, Lost, {}, "SettlementPanel-lost"},
    {UISessionID::Load, With(LoadOpenData{true, {}})},
    {UISessionID::Loading, {}, [] { TheUI().Return<LoadingCtrl>(UISessionID::Loading)->Load(45, 100); }},
    {UISessionID::LocalLoad},
    {UISessionID::Logon},
    {UISessionID::MainPage, {}, [] { SetCurrency(Wealth::Vit, Wealth::Gold, Wealth::Gem); }},
    {UISessionID::MessagesTypeFour,
     With(MessagesTypeFourData{"兑换礼包", "每个兑换码只能使用一次", "", "取消", "确定", {}})},
    {UISessionID::MessagesTypeTwo,
     With(MessagesTypeTwoData{"放弃这次探索？\n已获得的奖励会保留。", "取消", "确定", {}, {}})},
    {UISessionID::MinDialog,
     [] {
       return MinDialogData{Node::Create("Speaker"), "管家", "欢迎回来！", 3};
     }},
    {UISessionID::NItem, With(NItemData{.cfg = 302000, .isSourceDes = true})},
    {UISessionID::NItem, [] { return NItemData{.cfg = Gift()}; }, {}, "NItem-gift"},
    {UISessionID::NItemGetWayInfo, With(NItemGetWayInfoData{302000})},
    {UISessionID::Notice},
    {UISessionID::NPlayTeamInfo, Team},
    {UISessionID::OwnDownCard, With(OwnDownCardData{1004})},
    {UISessionID::Prop2, With(Prop2Data{302000})},
    {UISessionID::RecoverTime, With(RecoverTimeData{Wealth::Vit, 3600, Wealth::Vigor, 125})},
    {UISessionID::ShopPromptTips, With(ShopPromptTipsData{"夜市开张了，去看看吗？", [] {}})},
    {UISessionID::SkillIntroduce, With(SkillIntroduceData{100101, 3, {}})},
    {UISessionID::SweepAwardBox, [] { return Sweep(1); }},
    {UISessionID::SweepAwardBox, [] { return Sweep(7); }, [] { host::Advance(4); }, "SweepAwardBox-many"},
    {UISessionID::TeamsUpgrade, With(TeamsUpgradeData{28, 30, 118, 120})},
    {UISessionID::TeamsUpgrade, With(TeamsUpgradeData{59, 60, 118, 120}), {}, "TeamsUpgrade-end"},
    {UISessionID::VipUpgrade, With(VipUpgradeData{2})},
    {UISessionID::MessagesTypeOne, With(MessagesTypeOneData{"游戏有新版本，请更新后再来。", "退出游戏"})},
    {UISessionID::PlayInfo},
    {UISessionID::PlayInfo, {}, Tap("PopUpRoot/PlayInfo/Frame/InfoPanel/NameBut"), "PlayInfo-name"},
    {UISessionID::PlayInfo, {}, Tap("PopUpRoot/PlayInfo/Frame/InfoPanel/HeadBut"), "PlayInfo-head"},
    {UISessionID::PlayInfo, {}, Tap("PopUpRoot/PlayInfo/Frame/InfoPanel/SystemBut"), "PlayInfo-settings"},
    {UISessionID::PromptTips, With(PromptTipsData{"材料不足，再去收集一些吧。", {}})},
    {UISessionID::PromptTips, With(PromptTipsData{"材料不足，再去收集一些吧。", [] {}}), {}, "PromptTips-button"},
    {UISessionID::PvEOptions, With(PvEOptionsData{.LevelType = 1})},
    {UISessionID::PvEOptions, With(PvEOptionsData{}), Tap("NormalRoot/PvEOptions/CorpsBut"), "PvEOptions-few"},
    {UISessionID::PvEOptions,
     [] {
       for (int i = 0; i < 4; ++i)
         LDataManager::Instance().AddOneCorpsPreset(i, "星火" + std::to_string(i), {1001, 1016 + i, 1004, 0, 1002});
       return std::any(PvEOptionsData{.LevelType = 1});
     },
     Tap("NormalRoot/PvEOptions/CorpsBut"), "PvEOptions-presets"},
    {UISessionID::TopHome},
    {UISessionID::TotalForceTop, Ranking(12)},
    {UISessionID::TotalStarTop, Ranking(3)},
    {UISessionID::ZCHome},
};

class Gallery : public kit::OnlineTest {
 protected:
  void EnterAsVeteran() {
    ASSERT_NO_FATAL_FAILURE(Enter());
    LDataManager::Instance().LeaveGame();
    practice::Store store(m_Players.Path() + "/players.db");
    for (const int64_t role : store.Roles(1)) {
      practice::Call call(store, role);
      call.Role().set_level(45);
      call.Role().set_viplevel(5);
      for (const LHeroConfig& hero : LDataManager::Instance().GetHeroTable()) {
        if (hero.Display == 2 || hero.Id % 3 == 0) continue;  // some are still to be found
        tutorial::Hero& own = call.AddHero(hero.Id);
        own.set_level(20 + hero.Id % 25);
        own.set_qualitylevel(1 + hero.Id % 10);
        call.Changed(own);
      }
      for (const LItemConfig& item : LDataManager::Instance().GetItemTable())
        if (item.IsGet == 1 && item.Class == 0) call.Give(item.Id, 1 + item.Id % 150);
      call.Give(200000, 8888);
      call.Give(200001, 1234567);
      for (int levels = 0; levels < 30; ++levels) {
        for (auto* track : {call.Game().mutable_pvenormalinfo(), call.Game().mutable_pveeliteinfo()})
          if (track->dungeons_size() > 0 && track->dungeons().rbegin()->flag() == 0)
            track->mutable_dungeons(track->dungeons_size() - 1)->set_flag(levels % 4 ? 3 : 1 + levels % 3);
        practice::OpenReachedLevels(call);
      }
      call.Me.Save();
    }
    ASSERT_NO_FATAL_FAILURE(EnterAgain());
    Advance(2);
  }

  static bool Wanted(const Exhibit& exhibit) {
    const char* names = std::getenv("SCREENS");
    return !names || std::ranges::count(StringSplit(names, ","), GetSessionNameByID(exhibit.Id));
  }
};

TEST_F(Gallery, EveryScreenOpens) {
  ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
  if (std::getenv("ENGLISH")) host::SetLanguage(static_cast<int>(Enum_SystemLanguage::English));
  for (const Exhibit& exhibit : Exhibits) {
    if (!Wanted(exhibit)) continue;
    SCOPED_TRACE(exhibit.Title());
    for (const std::string_view shown : TheUI().ReturnNowScene())
      if (shown != UISessionID::BgSprite && shown != UISessionID::MainPage) CloseWindow(shown);
    const std::any record = exhibit.Record ? exhibit.Record() : std::any();
    const std::clock_t began = std::clock();
    OpenWindow(exhibit.Id, record);
    EXPECT_TRUE(Until([&] { return TheUI().Return(exhibit.Id) != nullptr; })) << "did not open";
    if (std::getenv("TIMES")) {
      host::scene::Draw();
      std::cout << exhibit.Title() << ": " << (std::clock() - began) * 1000 / CLOCKS_PER_SEC << " ms\n";
    }
    Advance(1.5);
    if (exhibit.Then) exhibit.Then();
    Advance(1);
    Shot(exhibit.Title());
    for (const std::string& error : TakeErrors()) ADD_FAILURE() << error;
  }
}

class GalleryList : public kit::ScreenTest {};

TEST_F(GalleryList, HoldsEveryScreenThatExists) {
  for (const ScreenRow& row : ScreenTable()) {
    const bool shown = std::ranges::count(Exhibits, row.Id, &Exhibit::Id) > 0;
    if (row.Id == UISessionID::BattleUI) continue;  // opens with a battle: see the tests of the battle view
    EXPECT_TRUE(shown || !TheUI().CanOpen(row.Id)) << row.Name << " has no row in this file";
  }
}

}  // namespace
