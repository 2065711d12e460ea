#include "Common/Records/AlertQuitData.h"
#include "Common/Records/AwardBoxData.h"
#include "Common/Records/HeroInfoShowData.h"
#include "Common/Records/MessagesTypeOneData.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Common/Records/OwnDownCardData.h"
#include "Common/Records/PromptTipsData.h"
#include "Common/Records/ShopPromptTipsData.h"
#include "Common/Records/TeamsUpgradeData.h"
#include "Common/Records/VipUpgradeData.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Screens/Gallery.h"
#include "UIScripts/Screen.h"

namespace gallery {
namespace {

// That many rewards, from the first items of the table on.
std::vector<ItemInfo> Items(int count) {
  std::vector<ItemInfo> items;
  for (const LItemConfig& row : Game().GetItemTable())
    if (row.Id >= 300001 && static_cast<int>(items.size()) < count) items.push_back({row.Id, 7 * row.Id % 400 + 1});
  return items;
}

int Gift() {
  for (const LItemConfig& row : Game().GetItemTable())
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

const std::vector<Exhibit> Exhibits = {
    {UISessionID::Alert, "", [] { ShowToast("铂金不足"); }},
    {UISessionID::Alert, "marquee", [] { EVENT_MESSAGE_CHANGES(2, "恭喜玩家获得传说英雄！"); }},
    {AlertQuitData{.strShow = "您的账号在别处登录", .strAlone = "返回登录"}},
    {AlertQuitData{.strShow = "要花铂金复活全队吗？\n复活后从这一波继续。",
                   .strNothing = "取消",
                   .strDothing = "确定",
                   .diamondCount = 50},
     "cost"},
    {[] { return AwardBoxData{Items(3)}; }},
    {[] {
       return AwardBoxData{Items(23), {}, {{{item::Diamonds, 300, "首通奖励", "每位玩家只有一次"}}}};
     },
     "much"},
    {DialogData{.tit1 = "刷新货架？",
                .itemId = item::Diamonds,
                .val = "50",
                .titNothing = "取消",
                .titDothing = "确定",
                .downTime = 4000}},
    {EventTipsData{{}, "热气球", "限时内点破气球，连续命中得分更高。", {300001, 300004, 302000}, "可能获得"}},
    {GetCardData{1004}},
    {HeroInfoShowData{1010, {}, true, true}},
    {MessagesTypeOneData{"游戏有新版本，请更新后再来。", "退出游戏"}},
    {MessagesTypeTwoData{"放弃这次探索？\n已获得的奖励会保留。", "取消", "确定"}},
    {MessagesTypeFourData{"兑换礼包", "每个兑换码只能使用一次", "", "取消", "确定"}},
    {[] {
      return MinDialogData{Node::Create("Speaker"), "管家", "欢迎回来！", 3};
    }},
    {NItemData{.cfg = 302000, .isSourceDes = true}},
    {[] { return NItemData{.cfg = Gift()}; }, "gift"},
    {NItemGetWayInfoData{302000}},
    {OwnDownCardData{1004}},
    {PromptTipsData{"材料不足，再去收集一些吧。"}},
    {PromptTipsData{"材料不足，再去收集一些吧。", [] {}}, "button"},
    {Prop2Data{302000}},
    {RecoverTimeData{Wealth::Vit, 3600, Wealth::Vigor, 125}},
    {ShopPromptTipsData{"夜市开张了，去看看吗？", [] {}}},
    {SkillIntroduceData{100101, 3}},
    {[] { return Sweep(1); }},
    {[] { return Sweep(7); }, "many", [] { Wait(4); }},
    {TeamsUpgradeData{28, 30, 118, 120}},
    {TeamsUpgradeData{59, 60, 118, 120}, "end"},
    {VipUpgradeData{2}},
};
const Wing Popups("Popups", Exhibits);

}  // namespace
}  // namespace gallery
