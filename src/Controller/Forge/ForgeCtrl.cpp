#include "Controller/Forge/ForgeCtrl.h"

#include <algorithm>
#include <string>

#include "Common/TimeText.h"
#include "Controller/Forge/Records.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Excels/Formulas/Forge.h"
#include "SmeltGetInfoProto.pb.h"
#include "SmeltGetRewardProto.pb.h"
#include "SmeltUnlockProto.pb.h"
#include "SmeltUseSpeedToolProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/IfLost.h"

namespace {

constexpr const char* Numerals[] = {"Ⅰ", "Ⅱ", "Ⅲ", "Ⅳ"};

// The parts of a furnace's row that one of its states shows.
struct Look {
  const char *TitleBG, *Picture, *Button, *StateText;
};
constexpr Look Locked{"TitleBG4", "Locking", "UnlockBut", nullptr};
constexpr Look Free{"TitleBG1", "Standby", "CreateBut", "TID_UI_Forge_0004"};
constexpr Look Finished{"TitleBG3", "Working", "AccomplishBut", "TID_UI_Forge_0005"};
constexpr Look Working{"TitleBG2", "Working", "AccelerateBut", "TID_UI_Forge_0006"};

void SetParts(Node row, const Look& look, bool isShown) {
  for (const char* part : {look.TitleBG, look.Picture, look.Button}) row.Find(part).SetActive(isShown);
}

// Gives the state's button.
Node Show(Node row, const Look& look) {
  SetParts(row, look, true);
  row.Find("State").SetActive(look.StateText != nullptr);
  if (look.StateText) row.Find("State/Text").SetText(Tid(look.StateText));
  return row.Find(look.Button);
}

int KindOf(const tutorial::SmeltSlotInfo& info) {
  return info.smelttype() == smelt::Materials ? smelt::Materials : smelt::Gems;
}

template <typename Message>
Message About(std::pair<int, int> slot) {
  Message request;
  request.set_smelttype(slot.first);
  request.set_smeltslot(slot.second);
  return request;
}

}  // namespace

void ForgeCtrl::OnPostLoad() {
  GateOpening([this] { ReportReady(); });
  ShowCurrencies(smelt::Materials);
  LeaveOn(m_View.LeaveBut, [] { PlayMusic(music::Home); });
  Listen(EVENT_NEW_ATTEMPTS, [this] { m_SmeltTimes = 0; });
  Fetch();
}

void ForgeCtrl::HideSession(const UICommonHandler* handler) {
  m_Countdowns.clear();
  Screen::HideSession(handler);
}

void ForgeCtrl::ShowCurrencies(int kind) {
  SetCurrency(Wealth::None, kind == smelt::Materials ? Wealth::Gold : Wealth::Perks, Wealth::AdvanceItem);
}

void ForgeCtrl::SetTypePanle(int kind) {
  ShowCurrencies(kind);
  for (bool isShown = kind == smelt::Materials; ForgePanel::Kind& each : m_View.Kinds) {
    each.Name.SetActive(isShown);
    each.Scroll.SetActive(isShown);
    isShown = !isShown;
  }
}

// ---- The furnaces ----

void ForgeCtrl::Fetch() {
  Clear();
  Request(tutorial::SmeltGetInfoRequest(), [this](const auto& answer) { ShowSlots(answer); });
}

void ForgeCtrl::CloseDialogAndFetch() {
  CloseWindow(UISessionID::Dialog);
  Fetch();
}

void ForgeCtrl::Clear() {
  m_Countdowns.clear();
  m_Busy.clear();
  ReturnWidgets();
  for (const ForgePanel::Kind& kind : m_View.Kinds) kind.Scroll.Content().DestroyChildren();
}

void ForgeCtrl::ShowSlots(const tutorial::SmeltGetInfoResponse& answer) {
  if (!is_shown) return;
  Clear();
  m_SmeltTimes = answer.smelttimes();
  const auto& slots = answer.smeltlist();
  for (const int kind : {smelt::Materials, smelt::Gems}) {
    const auto unlocked = static_cast<int>(std::ranges::count(slots, kind, KindOf));
    for (int number = 1; number <= std::ssize(Numerals); ++number) {
      const Node row = AddRow(m_View.SlotPre, m_View.Kinds[kind - 1].Scroll.Content(), std::to_string(number));
      row.Find("Title").SetText(Tid("TID_UI_Forge_0002", Numerals[number - 1]));
      const auto info = std::ranges::find_if(
          slots, [&](const auto& each) { return KindOf(each) == kind && each.smeltslot() == number; });
      if (info != slots.end())
        SetSlotPre(row, {kind, number}, *info);
      else
        OnTap(Show(row, Locked), [this, kind, unlocked] { OfferUnlock(kind, unlocked); });
    }
  }
}

void ForgeCtrl::SetSlotPre(Node row, Slot slot, const tutorial::SmeltSlotInfo& info) {
  if (info.heroidlist().empty()) {
    OnTap(Show(row, Free), [this, slot] { LeaveFor(ForgeOperateData{slot.first, slot.second, m_Busy, m_SmeltTimes}); });
    return;
  }
  if (info.sconds() == 0) {
    ShowFinished(row, slot);
  } else {
    OnTap(Show(row, Working), [this, slot, blueprint = info.blueprintid()] { OfferSpeedUp(slot, blueprint); });
    CountDown(row, slot, info.sconds());
  }
  const Node area = row.Find("HeroArea");
  area.SetActive(true);
  for (const auto& [id, hero] : Game().GetSaveHeroList()) {
    const auto place = std::ranges::find(info.heroidlist(), hero->id) - info.heroidlist().begin();
    if (place >= std::min(info.heroidlist_size(), area.ChildCount())) continue;
    m_Busy.insert(id);
    AddOwnHero(area.Child(static_cast<int>(place)), id);
  }
}

void ForgeCtrl::ShowFinished(Node row, Slot slot) {
  SetParts(row, Working, false);
  row.Find("State/Time").SetActive(false);
  OnTap(Show(row, Finished), [this, slot] { Collect(slot); });
}

// It starts late and may be paused, so it is never ahead of the server: at its end the smelt is done.
void ForgeCtrl::CountDown(Node row, Slot slot, int seconds) {
  Countdown& countdown = m_Countdowns[slot];
  countdown.Left = seconds;
  const Node text = row.Find("State/Time");
  text.SetActive(true);
  text.SetText(SecondsToClock(seconds));
  const double end = host::Date() + seconds;
  countdown.Timer.Repeat(host::Clock::Game, 0.04, 1, seconds + 1, [=, this, &left = countdown.Left] {
    if (host::Date() + static_cast<double>(left) > end + 60) return Fetch();  // the machine has slept
    if (left == 0) return ShowFinished(row, slot);
    text.SetText(SecondsToClock(static_cast<double>(left--)));
  });
}

// ---- What the player does with them ----

// Whichever furnace was pressed, it is the next one that opens.
void ForgeCtrl::OfferUnlock(int kind, int unlocked) {
  const SmeltSlotCost& next = Game().GetSmeltConfigByID(kind).SmeltSlot.at(unlocked);
  if (std::ssize(Game().GetSaveHeroList()) < next.UnlockedLimit)
    return Refuse(Tid("TID_Tips_Forge_0001", next.UnlockedLimit));
  DialogData dialog = CostDialog(Tid("TID_Tips_Forge_0003"), item::Diamonds, next.UnlockedCostNum);
  dialog.callbackDothing = Kept([this, kind, &next] {
    if (Game().GetGem() < next.UnlockedCostNum) return Shortage(item::Diamonds, Tid("TID_Tips_Forge_0002"));
    PlaySound(sound::Press);
    tutorial::SmeltUnlockRequest request;
    request.set_smelttype(kind);
    Request(
        request, [this] { CloseDialogAndFetch(); },
        [this](int result) {
          CloseWindow(UISessionID::Dialog);
          ShowFailure(result, [this] { Fetch(); });
        });
  });
  OpenWindow(dialog);
}

void ForgeCtrl::OfferSpeedUp(Slot slot, int blueprint) {
  PlaySound(sound::Press);
  const SmeltBlueprintCost* cost = formula::SmeltCost(Game().GetSmeltConfigByID(slot.first), blueprint);
  if (!cost) return;
  Countdown& countdown = m_Countdowns.at(slot);
  countdown.Timer.Pause();
  const int tools = formula::SpeedUpCost(*cost, countdown.Left);
  DialogData dialog = CostDialog(Tid("TID_UI_Forge_0007"), item::SpeedUpTool, tools);
  dialog.tit2 = Tid("TID_UI_Forge_0008", SecondsToClock(static_cast<double>(countdown.Left + 1)));
  dialog.callbackNothing = Kept([this, slot] {
    if (const auto paused = m_Countdowns.find(slot); paused != m_Countdowns.end()) paused->second.Timer.Resume();
  });
  dialog.callbackDothing = Kept([this, slot, tools] { SpeedUp(slot, tools); });
  OpenWindow(dialog);
}

void ForgeCtrl::SpeedUp(Slot slot, int tools) {
  if (Game().GetItemCount(item::SpeedUpTool) < tools) return ShowToast(Tid("TID_UI_ZCleaner_0033"));
  Request(
      About<tutorial::SmeltUseSpeedToolRequest>(slot),
      [this](const auto& answer) {
        ShowAwards(answer.itemlist(), Kept([this] { Fetch(); }));
        CloseWindow(UISessionID::Dialog);
      },
      IfLost([this] { CloseDialogAndFetch(); }));
}

void ForgeCtrl::Collect(Slot slot) {
  PlaySound(sound::Press);
  Request(
      About<tutorial::SmeltGetRewardRequest>(slot),
      [this](const auto& answer) { ShowAwards(answer.itemlist(), Kept([this] { Fetch(); })); },
      IfLost([this] { Fetch(); }));
}

REGISTER_SCREEN(ForgeCtrl, Forge);
