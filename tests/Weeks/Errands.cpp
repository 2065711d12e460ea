// What the regular is given, what he buys, and on what he sends his heroes.
#include <algorithm>

#include "Data/CurrencyItems.h"
#include "Data/EmailState.h"
#include "Excels/GuideTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/ShopTables.h"
#include "Host/Pointing.h"
#include "Kit/WatchedPlayer.h"
#include "UIScripts/Activity.h"
#include "Weeks/Regular.h"

using namespace UISessionID;

namespace {

// Draw doesn't look at this sum; it counts in IsWorthBuying alone, where a SagesStone priced at
// 100 is bought from 500 diamonds up.
constexpr int64_t Savings = 400;  // diamonds that he keeps from the alchemy
// The two drawings also steer Smelt, and GemDrawing is bought one at a time.
constexpr int Soup = 710031, SagesStone = 301015, SwordDrawing = 304101, GemDrawing = 306000;

// Moves a list that makes its cells on the way.
void ScrollTo(Node list, const std::vector<int>& keys, int key) {
  // Places count from 1 while the search gives an offset from 0: in {7, 9, 12} key 9 has offset 1
  // and so place 2. The keys must stand in the order of the list's cells. A key that isn't among
  // them gives the place after the last.
  host::ScrollToPlace(list, static_cast<int>(std::ranges::find(keys, key) - keys.begin()) + 1);
}

// Keeps the order of the save's item list, which OpenParcels takes for the order of the cells.
// Items with a count of zero stay in the save, so they are skipped here.
std::vector<int> Belongings() {
  std::vector<int> items;
  for (const auto& [id, item] : Game().GetSaveItemList())
    if (item.itemCount > 0 && Game().GetItemConfigByID(id).IsGet == 1) items.push_back(id);
  return items;
}

// The first button in sight that says "claim".
Node ClaimBelow(Node root, std::string_view name) {
  // The text is compared as well as the name, since a button of the same name may say something
  // else. A button with a material set is passed over too.
  for (const Node button : root.FindAll(name))
    if (button.Visible() && button.Material().empty() && button.TryFind("Text").Text() == Tid("TID_Button_Common_0017"))
      return button;
  // An empty node counts as false, and that ends the claiming loops of the callers.
  return {};
}

}  // namespace

// He waits a minute for one of her offers. The lesson leads him astray, and so he comes back for the next.
void Regular::HearTheHousekeeper() {
  const auto lines = Game().GetLHousekeeperConfigTalkList();
  // Lines without data don't count, so he doesn't wait a minute for an offer that has nothing
  // behind it.
  if (std::ranges::none_of(lines, [](const HousekeeperTalkEntry& line) { return line.data != nullptr; })) return;
  if (!Until([] { return Sees(Home, "Talk/StartBut"); }, 60)) return;
  Do(Home, "Talk/StartBut");
  Reach(Home);
}

// ---- Gifts ----

void Regular::TakeMail() {
  if (!Game().GetEmailChangeIncident()) return;
  Do(Home, "MoreBut");
  Do(Home, "MoreFrame/MailBut");
  // The comma makes him return to the mail screen before the flag is read again, so each round
  // judges the state after the last mail.
  while (Reach(Mail), Game().GetEmailChangeIncident()) {
    Do(On(Mail, "Scroll View/Viewport/Content").Child(1).Find("Button"));
    Reach(MailInterface);
    // Not each mail shows this button; one without it is just opened and closed.
    if (Sees(MailInterface, "MailButton")) Do(MailInterface, "MailButton");
    Leave(MailInterface);
    Used(feature::Mail);
  }
}

void Regular::ClaimMissions() {
  const int claimable = Game().GetMissionChangeIncident();
  // With nothing to claim he doesn't open the screen at all.
  if (!claimable) return;
  Do(Home, "TaskBut");
  // Each tab is paired with its own feature, because one may be open to him while the other is
  // still locked.
  for (const auto& [tab, feature] : {std::pair<std::string, int>("Daily", feature::DailyMissions),
                                     std::pair<std::string, int>("Achievement", feature::Achievements)}) {
    if (!IsOpen(feature)) continue;
    Do(Mission, tab + "But");
    // The node is searched for anew in each round, after the screen is back in reach, since a
    // claim may change the list. The loop ends on an empty node, and Used runs once for each
    // claim.
    for (Node button; Reach(Mission), button = ClaimBelow(On(Mission, tab + "Scroll View"), "ReceiveBut");
         Used(feature))
      Do(button);
  }
}

// He follows the red dots of both tabs.
void Regular::ClaimEvents() {
  const auto* activities = Game().GetActivityTotalInfo();
  if (!IsOpen(feature::Events) || !activities) return;
  // Works on a copy, because claiming on a page may change the list that the game holds.
  for (const ActivityListEntry& entry : std::vector(*activities)) {
    // Only state 1 leads him to a page. The balloons are left to PopBalloons, which claims their
    // awards itself.
    if (entry.activityGetRewardState != 1 || TypeOf(entry) == ENUM_Event::ActivityBalloon) continue;
    // Both tabs share the EventHome screen, and ActivityList holds the tab that is open. If the
    // event isn't in it, he must leave first, so that the next line can open the other tab.
    if (Shown(EventHome) && !std::ranges::count(Game().ActivityList, entry.activityId)) Leave(Game().OpenUISessionID);
    if (!Shown(EventHome)) Do(Home, entry.displayType == 0 ? "DayEventBut" : "Event");
    Reach(EventHome);
    // The place comes from the activity's id, but the cell in the path below is named after its
    // type.
    ScrollTo(On(EventHome, "Scroll View"), Game().ActivityList, entry.activityId);
    Do(EventHome, "Scroll View/Viewport/Content/" + std::to_string(entry.activityType) + "/But");
    ClaimOnPage();
  }
}

void Regular::ClaimOnPage() {
  // Takes one reward a round and looks at the page afresh each time. Used runs after a claim, but
  // not on the return that ends the loop.
  for (;; Used(feature::Events)) {
    Reach(Game().OpenUISessionID);
    const Node page = On(Game().OpenUISessionID);
    // The mark is not the button itself: it sits beside it, so the way leads up to the parent and
    // down again. The kinds are tried in a fixed order, and a page with none of them in sight is
    // done.
    if (const Node day = FirstInSight(page, "CanGetTips"))
      Do(day.Parent().Find("But"));
    else if (const Node chest = FirstInSight(page, "BGItemGet"))
      Do(chest.Parent().Find("ItemPoint").Child(0).Find("Button"));
    else if (const Node button = FirstInSight(page, "ReceiveBut"); button && button.Material().empty())
      Do(button);
    else
      return;
  }
}

void Regular::OpenStarBoxes() {
  for (const LChapterConfig& chapter : Game().GetChapterTable()) {
    if (!Game().GetChapterStarBoxInfo(chapter.Id)) continue;
    // The level screen stays open between chapters, so the way from home is walked just for the
    // first one with a box.
    if (!Shown(NLevel)) Do(Home, "JnstanceBut");
    Do(NLevel, chapter.Type == campaign::Main ? "Content/btnZhuXianJuQing" : "Content/btnWaiFan");
    Do(NLevel, "Content/ScrollView/Content/" + std::to_string(chapter.Id));
    Do(NLevel, "Content/btnXingJiJiangLi");
    // Claims until no button is left, with a fresh search after each one.
    for (Node button; Reach(NLevelJiangLi), button = ClaimBelow(On(NLevelJiangLi), "Button");) Do(button);
    Leave(NLevelJiangLi);
  }
}

// ---- The bag, the alchemy and the shops ----

// Of a choice he takes the chips of one of his team.
void Regular::OpenParcels() {
  // Runs over the belongings as they were at the start, so using something up doesn't disturb the
  // loop.
  for (const int id : Belongings()) {
    const LItemConfig& item = Game().GetItemConfigByID(id);
    if (item.IsUse != 1) continue;
    if (!Shown(Backpack)) Do(Home, "WarehouseBut");
    Reach(Backpack);
    // Here the belongings are read anew: once the first item is used up, the second has moved from
    // place 2 to place 1.
    ScrollTo(On(Backpack, "Scroll View"), Belongings(), id);
    Do(Backpack, "Scroll View/Content/" + std::to_string(id));
    Do(Backpack, "Detail/UseBut");
    // A parcel with a choice opens another popup than a plain one; both have the same quantity and
    // confirm buttons.
    const std::string_view popup = item.SelectGift ? SelectAward : TradeInformation;
    Do(popup, "Frame/Quantity/MaxBut");
    if (item.SelectGift) {
      std::vector<int> chips;
      for (const ItemCount& choice : item.SelectGift->ItemList) chips.push_back(choice.Id);
      // The count is 1 for a chip of his team and 0 for another, and max returns the first of
      // equals. So he takes the first chip that fits, or the first choice if none does. The list
      // must not be empty.
      const int chosen = std::ranges::max(chips, {}, [](int chip) {
        return std::ranges::count(Team, Game().GetItemConfigByID(chip).UseGet.value_or(0));
      });
      ScrollTo(On(popup, "Frame/Scroll View"), chips, chosen);
      Do(popup, "Frame/Scroll View/Content/" + std::to_string(chosen) + "/Button");
    }
    Do(popup, "Frame/Buttons/ConfirmBut");
    Leave(popup);
    Used(feature::Backpack);
  }
}

// Once, to see how it goes.
void Regular::Sell() {
  const std::vector<int> items = Belongings();
  const auto spare = std::ranges::find_if(items, [](int id) { return Game().GetItemConfigByID(id).IsSell == 1; });
  // The iterator is checked here, before it is read below; without something to sell the screens
  // stay closed.
  if (!IsOpen(feature::Selling) || HasUsed(feature::Selling) || spare == items.end()) return;
  Do(Home, "WarehouseBut");
  Do(Backpack, "Scroll View/Content/" + std::to_string(*spare));
  Do(Backpack, "Detail/SellBut");
  Do(TradeInformation, "Frame/Buttons/ConfirmBut");
  Used(feature::Selling);
}

// All that he has solvents and stones for.
void Regular::Draw() {
  for (const int kind : {1, 2}) {
    // The row is used without a check, so the table must hold both kinds.
    const LLuckyDrawConfig& row = *LoadTable<LLuckyDrawConfig>().Find(kind);
    if (AmountOf(row.OneCost.Id) < row.OneCost.Count) continue;
    if (!Shown(AlchemyHome)) Do(Home, "ForgeBut");
    Do(AlchemyHome, "Frame/Item" + std::to_string(kind) + "/But");
    // Goes on until he can't pay for a single draw. With costs of 1 and 10 and a stock of 12 he
    // draws ten once and then one twice.
    while (AmountOf(row.OneCost.Id) >= row.OneCost.Count) {
      const bool isTen = AmountOf(row.OneCost.Id) >= row.TenCost.Count;
      Do(LiangJin, isTen ? "Content/btnShiCi" : "Content/btnYiCi");
      // The ten take longer to be shown, so he waits longer before he presses the way back.
      Advance(isTen ? 5.5 : 3.5);
      Do(LiangJin, isTen ? "shiCi/btnBack" : "yiCi/btnBack");
    }
    Leave(LiangJin);
    Reach(AlchemyHome);
    Used(feature::Alchemy);
  }
}

bool Regular::IsWorthBuying(const LShopGoodsConfig& goods) const {
  const int id = goods.GoodsItems;
  // The price comes first, so the rules below can take for granted that he can pay.
  if (AmountOf(goods.CostType) < goods.Price) return false;
  if (id == item::Energy || id == Soup || id == item::UniversalStone) return true;
  if (id == SagesStone) return AmountOf(item::Diamonds) >= Savings + goods.Price;
  // Only for gold, and only while he holds none, so one drawing at a time is in stock.
  if (id == GemDrawing) return IsOpen(feature::Forge) && goods.CostType == item::Gold && AmountOf(id) == 0;
  // An item without UseGet counts as hero 0, which is taken to be nobody of the team.
  if (const int hero = Game().GetItemConfigByID(id).UseGet.value_or(0); std::ranges::count(Team, hero))
    return !IsOpen(feature::AttackAccessory);  // then the coins are for those
  // What is left is bought if the next qualities of his heroes still need it.
  return Lacking().contains(id);
}

// His first coins of a kind go on whatever they buy.
void Regular::Buy(int tab) {
  // In the order of the tabs, which count from 1: tab 2 reads the entry at index 1.
  constexpr int Features[] = {feature::GeneralStore, feature::ArenaShop, feature::ExpeditionShop, feature::NightMarket};
  if (!IsOpen(Features[tab - 1])) return;
  Do(Home, "ShopBut");
  Do(Shop, "Tab" + std::to_string(tab));
  for (const LShopGoodsConfig& goods : LoadTable<LShopGoodsConfig>()) {
    const std::string card =
        "Shelf" + std::to_string(tab) + "/Scroll View/Content/" + std::to_string(goods.Id) + "/Card/";
    // True until the first purchase in this shop, as Used below ends it.
    const auto isTempted = [&] { return !HasUsed(Features[tab - 1]) && AmountOf(goods.CostType) >= goods.Price; };
    const bool takesCoins = tab == shop_tab::Arena || tab == shop_tab::Expedition;
    // The thousands of the id name the shelf: 2005 / 1000 is 2. The wish is judged again after
    // each purchase, since money and needs have changed by then.
    while (goods.Id / 1000 == tab && (IsWorthBuying(goods) || (takesCoins && isTempted()))) {
      Reach(Shop);
      // Without this break he would press on for goods that he wants and can pay for but that the
      // shelf no longer sells.
      if (!Sees(Shop, card + "BuyBut") || Sees(Shop, card + "SoldOut") || Sees(Shop, card + "Marks/Presale")) break;
      Do(Shop, card + "BuyBut");
      Do(Dialog, "Frame/btnDothing");
      Used(Features[tab - 1]);
    }
  }
}

// ---- What he tries once ----

void Regular::SaveHisTeam() {
  if (!IsOpen(feature::Presets) || HasUsed(feature::Presets)) return;
  Do(Home, "FormationBut");
  Do(CorpsPreset, "Scroll View/Content/Corp0/AdjustmentBut");
  // The heroes are picked in the order of Team, before the choice is confirmed.
  for (const int hero : Team) Do(CorpsFormation, kit::RosterCell(hero));
  Do(CorpsFormation, "DetermineBut");
  Reach(CorpsPreset);
  Used(feature::Presets);
}

void Regular::LookAtTheRanking() {
  if (!IsOpen(feature::StarRanking) || HasUsed(feature::StarRanking)) return;
  Do(Home, "JnstanceBut");
  Do(NLevel, "Content/btnXingJiPaiMing");
  Reach(LevelTop);
  Used(feature::StarRanking);
}

void Regular::SayHello() {
  if (!IsOpen(feature::Chat) || HasUsed(feature::Chat)) return;
  Do(Chat, "ChatBut");
  On(Chat, "Content/Frame/InputField").SetInput("大家好");
  Do(Chat, "Content/Frame/SendBut");
  Do(Chat, "Content/BGBut");
  Used(feature::Chat);
}

// ---- What takes its time ----

void Regular::SmeltMaterials() { Smelt("EquipScroll View/Viewport/Content/1/", SwordDrawing); }
// Each kind of furnace has its own list, and he uses the first furnace of each.
void Regular::SmeltAGem() { Smelt("GemScroll View/Viewport/Content/1/", GemDrawing); }

void Regular::Smelt(const std::string& furnace, int drawing) {
  if (!IsOpen(feature::Forge)) return;
  Do(Home, "FatoryBut");
  Do(FactoryHome, "ScrollViewInfo/Content/Terminal");
  Reach(Forge);
  // What is finished is collected first, and the same visit can then start the next piece.
  if (Sees(Forge, furnace + "AccomplishBut")) Do(Forge, furnace + "AccomplishBut");
  Reach(Forge);
  // He starts only with a drawing, 5000 gold and 10 skill points in hand; otherwise the visit ends
  // with the collecting.
  if (!Sees(Forge, furnace + "CreateBut") || !AmountOf(drawing) || Game().GetGold() < 5000 ||
      Game().GetSkillPoint() < 10)
    return;
  Do(Forge, furnace + "CreateBut");
  Do(ForgeOperate, "TargetBut");
  Do(ForgeOperateSelItem, "Frame/Scroll View/Content/" + std::to_string(drawing));
  // The comparison serves as an index: 0 for SwordDrawing and 1 for GemDrawing. So the two
  // furnaces get different heroes.
  Do(ForgeOperate, kit::RosterCell(Team[drawing == GemDrawing]));
  Do(ForgeOperate, "StartBut");
  Reach(Forge);
  Used(feature::Forge);
}

void Regular::SendHunters() {
  if (!IsOpen(feature::Hunt)) return;
  OpenTrial("Finding");
  Reach(HuntingHome);
  // The last hunt is claimed before he looks for the start button, so one visit can end a hunt and
  // begin another.
  if (Sees(HuntingHome, "Hunt/Finished/ClaimBut")) Do(HuntingHome, "Hunt/Finished/ClaimBut");
  Reach(HuntingHome);
  if (!Sees(HuntingHome, "Hunt/StartBut")) return;
  Do(HuntingHome, "Hunt/StartBut");
  for (const int hero : Team) Do(HuntingFind, kit::RosterCell(hero));
  Do(HuntingFind, "DetermineBut");
  Used(feature::Hunt);
}

// His team is the only one that is strong enough, so one errand runs at a time.
void Regular::SendOnErrands() {
  if (!IsOpen(feature::CleanBoard)) return;
  OpenTrial("PuriftAction");
  Reach(CleanHome);
  // A finished errand is settled first, as its heroes are needed for the next one.
  if (const Node finish = FirstInSight(On(CleanHome, "List"), "FinishBut")) {
    Do(finish);
    Do(CleanEventResult, "Frame/OKBut");
    Reach(CleanHome);
    Do(CleanHome, "StageBut");
    for (Node button; Reach(ExpeditionStageReward), button = ClaimBelow(On(ExpeditionStageReward), "Button");)
      Do(button);
    Leave(ExpeditionStageReward);
  }
  const Node start = FirstInSight(On(CleanHome, "List"), "StartBut");
  // A SpeedUpBut in sight means that an errand is still under way, so no second one is started.
  if (!start || FirstInSight(On(CleanHome, "List"), "SpeedUpBut")) return;
  Do(start);
  for (const int hero : Team) Do(CleanEvent, "Heroes/Content/" + std::to_string(hero));
  Do(CleanEvent, "DetermineBut");
  Used(feature::CleanBoard);
}

// One game a day: he pops them for a while, and lets the rest fly.
void Regular::PopBalloons() {
  if (!IsOpen(Balloons) || m_Today["balloons"]) return;
  Do(Home, "Event");
  Do(EventHome, "Scroll View/Viewport/Content/7/But");
  Do(MiniGameRdClear, "BtnGo");
  Reach(BalloonGame);
  Do(BalloonGame, "UI/FightBut");
  // Counted before the popping, so the day's game is spent however it goes.
  ++m_Today["balloons"];
  // Twenty glances, each followed by half a second, make ten seconds of popping.
  for (int glances = 0; glances < 20; ++glances, Advance(0.5))
    for (const Node balloon : On(BalloonGame, "Field").FindAll("BalloonPrefab"))
      if (balloon && host::WholeScreen.Holds(host::RectOf(balloon.Child(0)))) Press(balloon.Child(0));
  UntilShown(BalloonFinish, 90);
  Do(BalloonFinish, "Frame/DetermineBut");
  Used(Balloons);
  // The awards are claimed right here, because ClaimEvents leaves this event out.
  Do(BalloonGame, "UI/AwardBut");
  for (Node button; Reach(BalloonStageReward), button = FirstInSight(On(BalloonStageReward), "CanGetBtn");) Do(button);
}
