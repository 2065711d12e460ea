/*
 * Shows the small windows that open over other screens: toasts, dialogs, tips, rewards, item and
 * hero details, and upgrades. Most need only a record with made-up words and figures. Items, Gift
 * and Sweep fill the others from the item table, so the list does not depend on chosen ids for
 * them. Those exhibits are given as functions, and the table is read when they are called rather
 * than while the list is built.
 */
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
  // Rows with ids below 300001 are passed over, and a short table simply gives fewer items. The
  // amount follows from the id and stays between 1 and 400: for 300001 it is 2100007 % 400 + 1 =
  // 8.
  for (const LItemConfig& row : Game().GetItemTable())
    if (row.Id >= 300001 && static_cast<int>(items.size()) < count) items.push_back({row.Id, 7 * row.Id % 400 + 1});
  return items;
}

// Finds the first item with more than two entries in CanGetList, or returns 0 if the table has
// none.
int Gift() {
  for (const LItemConfig& row : Game().GetItemTable())
    if (row.CanGetList.size() > 2) return row.Id;
  return 0;
}

SweepAwardBoxData Sweep(int runs) {
  SweepAwardBoxData data;
  for (int i = 0; i < runs; ++i) {
    // The runs get 3, 4 and 5 items in turn, so that rows of different lengths stand together.
    // With the two fixed rewards added below, seven runs hold 5, 6, 7, 5, 6, 7 and 5.
    data.sweepResult.push_back(Items(3 + i % 3));
    data.sweepResult.back().push_back({200001, 1200});
    data.sweepResult.back().push_back({201000, 60});
  }
  return data;
}

// Several windows appear twice, once plain and once with more in them, such as a cost, a button or
// a longer list. Toast and marquee are set off after the alert screen is open, since their text
// comes by a call and not with a record. The sweep of seven runs waits four seconds before it is
// shown, and the single run does not.
const std::vector<Exhibit> Exhibits = {
    {UISessionID::Prompt},
    {UISessionID::Alert, "", [] { ShowToast("Not enough diamonds"); }},
    {UISessionID::Alert, "marquee", [] { EVENT_MESSAGE_CHANGES(2, "A player has found a legendary hero!"); }},
    {AlertQuitData{.strShow = "You have logged in elsewhere", .strAlone = "Back to login"}},
    {AlertQuitData{.strShow = "Revive the whole team?\nIt goes on from this wave.",
                   .strNothing = "Cancel",
                   .strDothing = "OK",
                   .diamondCount = 50},
     "cost"},
    {[] { return AwardBoxData{Items(3)}; }},
    {[] { return AwardBoxData{Items(23), {}, {{{item::Diamonds, 300, "First clear", "Once for each player"}}}}; },
     "much"},
    {DialogData{.tit1 = "Refresh the shelf?",
                .itemId = item::Diamonds,
                .val = "50",
                .titNothing = "Cancel",
                .titDothing = "OK",
                .downTime = 4000}},
    {EventTipsData{{}, "Balloons", "Pop the balloons before the time is up.", {300001, 300004, 302000}, "You may get"}},
    {GetCardData{1004}},
    {HeroInfoShowData{1010, {}, true, true}},
    {MessagesTypeOneData{"There is a new version. Please update.", "Quit"}},
    {MessagesTypeTwoData{"Give up this search?\nYou keep what you have found.", "Cancel", "OK"}},
    {MessagesTypeFourData{"Redeem a gift", "Each code works once", "", "Cancel", "OK"}},
    {[] { return MinDialogData{Node::Create("Speaker"), "Housekeeper", "Welcome back!", 3}; }},
    {NItemData{.cfg = 302000, .isSourceDes = true}},
    {[] { return NItemData{.cfg = Gift()}; }, "gift"},
    {NItemGetWayInfoData{302000}},
    {OwnDownCardData{1004}},
    {PromptTipsData{"Not enough materials. Let us gather more."}},
    {PromptTipsData{"Not enough materials. Let us gather more.", [] {}}, "button"},
    {Prop2Data{302000}},
    {RecoverTimeData{Wealth::Vit, 3600, Wealth::Vigor, 125}},
    {ShopPromptTipsData{"The night market is open. Shall we look?", [] {}}},
    {SkillIntroduceData{100101, 3}},
    {[] { return Sweep(1); }},
    {[] { return Sweep(7); }, "many", [] { Wait(4); }},
    {TeamsUpgradeData{28, 30, 118, 120}},
    {TeamsUpgradeData{59, 60, 118, 120}, "end"},
    {VipUpgradeData{2}},
};
// No preparation is given, as these windows get what they show from their records, the tables or a
// call.
const Wing Popups("Popups", Exhibits);

}  // namespace
}  // namespace gallery
