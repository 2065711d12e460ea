#include <algorithm>

#include "Common/PopupData.h"
#include "Common/TextTools.h"
#include "Controller/Load/LoadingCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Kit/Online.h"
#include "Kit/ScreenTest.h"
#include "UIScripts/Ranking.h"
#include "server/Call.h"

// Opens every screen that exists, as a player of some weeks meets it, with the practice server behind it. SHOTS=folder
// saves a picture of each, SCREENS=Mail,Shop opens only those, ENGLISH=1 shows them in English.

namespace {

// One screen: what opens it, and what brings it into the state of its picture.
struct Exhibit {
  std::string_view Id;
  std::function<std::any()> Record = {};
  std::function<void()> Then = {};
  std::string Name = {};  // when a screen has several pictures

  std::string Title() const { return Name.empty() ? GetSessionNameByID(Id) : Name; }
};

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

const std::vector<Exhibit> Exhibits = {
    {UISessionID::Alert, {}, [] { ShowToast("铂金不足"); }},
    {UISessionID::Alert, {}, [] { EVENT_MESSAGE_CHANGES(2, "恭喜玩家获得传说英雄！"); }, "Marquee"},
    {UISessionID::AlertQuit, With(AlertQuitData{.strShow = "您的账号在别处登录", .strAlone = "返回登录"})},
    {UISessionID::BgSprite},
    {UISessionID::Load, With(LoadOpenData{true, {}})},
    {UISessionID::Loading, {}, [] { TheUI().Return<LoadingCtrl>(UISessionID::Loading)->Load(45, 100); }},
    {UISessionID::LocalLoad},
    {UISessionID::Logon},
    {UISessionID::MessagesTypeOne, With(MessagesTypeOneData{"游戏有新版本，请更新后再来。", "退出游戏"})},
    {UISessionID::PromptTips, With(PromptTipsData{"材料不足，再去收集一些吧。", {}})},
    {UISessionID::PromptTips, With(PromptTipsData{"材料不足，再去收集一些吧。", [] {}}), {}, "PromptTips-button"},
    {UISessionID::TotalForceTop, Ranking(12)},
    {UISessionID::TotalStarTop, Ranking(3)},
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
    OpenWindow(exhibit.Id, exhibit.Record ? exhibit.Record() : std::any());
    EXPECT_TRUE(Until([&] { return TheUI().Return(exhibit.Id) != nullptr; })) << "did not open";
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
    EXPECT_TRUE(shown || !TheUI().CanOpen(row.Id)) << row.Name << " has no row in this file";
  }
}

}  // namespace
