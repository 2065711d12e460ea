/*
 * Keeps a row of currency amounts in step with the player's record and lets other screens choose
 * up to three of them. Loading writes the first amounts, wires the shop buttons and the tips, and
 * then listens for EVENT_WEALTH_CHANGES; the event names a kind, and ShowAmount reads its amount
 * afresh from Game(). SetCurrency places the chosen slots and fires the same event itself, so the
 * listener has to be in place before it is called. CountOf and CapOf supply the numbers that
 * AmountOf turns into text.
 */
#include <algorithm>

#include "Common/Records/ShopData.h"
#include "Common/ShowPart.h"
#include "Controller/POP/Records.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/ShopTables.h"
#include "Host/Text.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/SweepCounter.h"
#include "View/MainPage/MainPageUIPanel.h"

namespace {

// The answer is the first stack of that class that is not empty; several stacks are not added up.
int64_t CountSpeedUps() {
  for (const auto& [id, item] : Game().GetSaveItemList())
    if (item.itemCount > 0 && Game().GetItemConfigByID(id).Class == item_class::SpeedUpTool) return item.itemCount;
  return 0;
}

// Adds up the stock of each blueprint among the forge's costs, so 3 of one and 4 of another give
// 7; without costs the sum is 0.
int64_t CountBlueprints(int forge) {
  int64_t count = 0;
  for (const SmeltBlueprintCost& cost : Game().GetSmeltConfigByID(forge).SmeltCost)
    count += Game().GetItemCount(cost.BlueprintID);
  return count;
}

// A draw without such a cost has no voucher to count and gives 0.
int64_t CountVouchers(const std::optional<ItemCount>& cost) { return cost ? Game().GetItemCount(cost->Id) : 0; }

// How much the player has of it.
int64_t CountOf(Wealth kind) {
  // Linghe and Tattoo have no case here and would give 0; AmountOf returns their text before it
  // gets this far.
  switch (kind) {
    case Wealth::Gold:
      return Game().GetGold();
    case Wealth::Gem:
      return Game().GetGem();
    case Wealth::Vit:
      return Game().GetVit();
    case Wealth::Vigor:
      return Game().GetAreaPower();
    case Wealth::JingJiBi:
      return Game().GetArenaCoin();
    case Wealth::YuanZhengBi:
      return Game().GetFarawayCoin();
    case Wealth::XinDongli:
      return Game().GetActionPower();
    case Wealth::AdvanceItem:
      return CountSpeedUps();
    case Wealth::Perks:
      return Game().GetSkillPoint();
    case Wealth::EQDrawing:
      return CountBlueprints(1);
    case Wealth::StoneDrawing:
      return CountBlueprints(2);
    // The item is looked up in the draw's own cost, so another item in the table needs no change
    // here.
    case Wealth::MatrixItem:
      return Game().GetItemCount(Game().GetLuckyDrawConfigByID(1).OneCost.Id);
    case Wealth::SMatrixItem:
      return Game().GetItemCount(Game().GetLuckyDrawConfigByID(2).OneCost.Id);
    case Wealth::Axis:
      return Game().GetAxis();
    case Wealth::ChallengeCoin:
      return Game().GetPkCoin();
    case Wealth::LianJinGem1:
      return CountVouchers(Game().GetLuckyDrawConfigByID(3).OneCost_Item);
    case Wealth::LianJinGem2:
      return CountVouchers(Game().GetLuckyDrawConfigByID(3).TenCost_Item);
    default:
      return 0;
  }
}

// The amount up to which a currency grows by itself; 0 for the others.
int CapOf(Wealth kind) {
  switch (kind) {
    case Wealth::Vit:
      return Game().GetLUpgradeConfig(Game().GetOwnLevel()).MaxPower;
    case Wealth::Vigor:
      return Game().m_DefCfg.MaxVitality;
    case Wealth::XinDongli:
      return Game().m_DefCfg.MaxActionPoint;
    case Wealth::Axis:
      return Game().m_DefCfg.MaxBattleActionPoint;
    default:
      return 0;
  }
}

// The default stands for Axis, the last of the four kinds that OnPostLoad asks for; a further kind
// with a tip needs its own case.
int64_t SecondsToFull(Wealth kind) {
  switch (kind) {
    case Wealth::Vit:
      return Game().GetVitTime();
    case Wealth::Vigor:
      return Game().GetAreaPowerTime();
    case Wealth::XinDongli:
      return Game().GetActionPowerTime();
    default:
      return Game().GetAxisTime();
  }
}

// From 100000 on with three digits, the rest cut off: 123K, 1.23M.
std::string TextByThousands(int64_t count) {
  if (count < 100000) return std::to_string(count);
  if (count < 1000000) return std::to_string(count / 1000) + "K";
  // The step keeps three digits: 1239999 is cut to 1230000 for 1.23M, 12345678 to 12300000 for
  // 12.3M. Cutting before the division keeps rounding from raising the amount.
  const int64_t step = count < 10000000 ? 10000 : count < 100000000 ? 100000 : 1000000;
  return host::ShowNumber(static_cast<double>(count - count % step) / 1000000) + "M";
}

// From a million on in units of ten thousand, with one decimal: 123.4W.
std::string TextByW(int64_t count) {
  if (count < 1000000) return std::to_string(count);
  if (count >= 9999999) return "999W+";
  // 1234567 gives 1234 tenths, hence 123.4W; 1230000 gives 1230, whose zero is dropped: 123W.
  const int64_t tenths = count / 1000;
  return std::to_string(tenths / 10) + (tenths % 10 ? "." + std::to_string(tenths % 10) : "") + "W";
}

// The currency bar. The screen in front chooses what it shows; the amounts follow the player's record.
class MainPageCtrl : public Screen<MainPageUIPanel>, public CurrencyBar {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    for (const int property : {1, 7, 8, 9}) Game().SendGetNewTime(property);
    for (const Wealth kind : {Wealth::Gold, Wealth::Linghe, Wealth::Tattoo, Wealth::Gem, Wealth::JingJiBi,
                              Wealth::YuanZhengBi, Wealth::XinDongli, Wealth::Axis, Wealth::ChallengeCoin})
      ShowAmount(kind);
    for (const Wealth kind :
         {Wealth::Perks, Wealth::MatrixItem, Wealth::SMatrixItem, Wealth::LianJinGem1, Wealth::LianJinGem2})
      m_View.Of(kind).Text.SetText(CountOf(kind));

    for (const Wealth kind : {Wealth::Gold, Wealth::Vit, Wealth::Vigor}) LeadToShop(kind, shop_tab::NightMarket);
    LeadToShop(Wealth::Gem, shop_tab::Recharge);
    // The seconds are read when the lambda is called, so the tip does not show what was left at
    // loading.
    for (const Wealth kind : {Wealth::Vit, Wealth::Vigor, Wealth::XinDongli, Wealth::Axis})
      HoldForTip(m_View.Of(kind).View, [kind] { return RecoverTimeData{kind, SecondsToFull(kind)}; });

    // LevelStar is the one kind whose text travels with the event; for the others the text is
    // ignored and the record is asked.
    Listen(EVENT_WEALTH_CHANGES, [this](Wealth kind, const std::string& text) {
      if (kind == Wealth::LevelStar)
        m_View.Of(kind).Text.SetText(text);
      else
        ShowAmount(kind);
      if (kind == Wealth::Vit) RecountSweeps();
    });
    SetCurrency(Wealth::None, Wealth::None, Wealth::None);
  }

  void SetCurrency(Wealth first, Wealth second, Wealth third) override {
    if (m_Setting) return;  // a listener of the changes fired here asks for another choice
    m_Setting = true;
    ShowShortcuts();

    const std::array kinds = {first, second, third};
    for (MainPageUIPanel::Slot& slot : m_View.Slots) ShowPart(slot.Obj, std::ranges::count(kinds, slot.Kind));
    for (size_t i = 0; i < kinds.size(); ++i) {
      // The order of the enum matters: kinds up to Level are skipped. The position of an argument
      // is its place, so Gold as the second one goes to Places[1].
      if (kinds[i] <= Wealth::Level) continue;
      PutAt(kinds[i], i);
      // The event carries an empty text, which the listener would write over that of LevelStar;
      // other kinds are redrawn from the record.
      if (kinds[i] != Wealth::LevelStar) EVENT_WEALTH_CHANGES(kinds[i], {});
    }
    // Comes after the loop to overrule its places: Tattoo as the first argument is put at 0, then
    // moved to 2. PutAt just moves a slot; which ones are visible was settled above.
    for (const Wealth bag : {Wealth::Linghe, Wealth::Tattoo}) {
      ShowAmount(bag);
      if (!std::ranges::count(kinds, bag)) continue;
      PutAt(Wealth::Gold, 1);  // the fill of a bag stands at the end, gold beside it
      PutAt(bag, 2);
    }
    // A return added above has to clear this too, or later choices would be ignored.
    m_Setting = false;
  }

  void ShowShortcuts() override {
    // The buttons that lead to the shop stay hidden until the forced guide is complete and its
    // lock is off. SetCurrency asks again at each choice.
    const bool free = TheGuide().IsGuideForceComplete() && !TheGuide().iSReturnLockScrrrn();
    for (const Wealth kind : {Wealth::Gold, Wealth::Gem, Wealth::Vit}) ShowPart(m_View.Of(kind).Add, free);
  }

 private:
  // Works in world coordinates, so a slot and its place need not share a parent.
  void PutAt(Wealth kind, size_t place) { m_View.Of(kind).Obj.SetWorldPos(m_View.Places[place].WorldPos()); }

  void ShowAmount(Wealth kind) {
    if (kind <= Wealth::Level) return;
    const Node text = m_View.Of(kind).Text;
    const std::string before = text.Text(), now = AmountOf(kind);
    text.SetText(now);
    // The new text is already written here. Only the pulse is left out: for a first fill, an
    // unchanged amount or a redraw from SetCurrency.
    if (before.empty() || before == now || m_Setting) return;
    // The eye finds what has changed.
    text.ScaleTo(1.2, 0.12, host::Clock::Real, [text] { text.ScaleTo(1, 0.25, host::Clock::Real); });
  }

  static std::string AmountOf(Wealth kind) {
    if (kind == Wealth::Linghe) return Game().GetLinghe();
    if (kind == Wealth::Tattoo) return Game().GetTattoo();
    if (kind == Wealth::ChallengeCoin) return std::to_string(CountOf(kind));
    // Kinds with a cap read like 35/120; a cap of 0 falls through to the shortened form.
    if (const int cap = CapOf(kind)) return std::to_string(CountOf(kind)) + "/" + std::to_string(cap);
    return ReadsEnglish() ? TextByThousands(CountOf(kind)) : TextByW(CountOf(kind));
  }

  void LeadToShop(Wealth kind, int tab) {
    m_View.Of(kind).Add.OnPress([tab] {
      if (TheUI().IsShownScene(UISessionID::BattleUI)) return;
      Game().GetLUpgradeConfigUnlock(feature::Shop, [tab] {
        // Comes before the opening, so that it cannot act on the new shop window.
        TheUI().CloseNORMAL();
        OpenWindow(ShopData{tab});
      });
    });
  }

  // True while SetCurrency runs: a nested call returns at once, and ShowAmount does not pulse.
  bool m_Setting = false;
};

}  // namespace

REGISTER_SCREEN(MainPageCtrl, MainPage);
