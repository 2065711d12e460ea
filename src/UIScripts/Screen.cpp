/*
 * Carries out what screen controllers share: requests behind a spinner, buttons that wait for the
 * opening animation, changes of screen, and item widgets with tips. CloseOn and LeaveOn bind
 * through OnTap, which reads the flag that GateOpening lowers and the end of the animation raises.
 * A request goes from Send into the spinner's callback and on to the server; its answer comes back
 * to the decoder or to the refusal.
 */
#include "UIScripts/Screen.h"

#include "Common/Records/AwardBoxData.h"
#include "Common/Records/CardUpgradeData.h"
#include "Common/Records/GemConfigData.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Debug/Log.h"
#include "Excels/ItemTables.h"

std::string NotEnoughOf(int itemId) {
  return Tid("TID_Des_Common_0300", Tid(Game().GetItemConfigByID(itemId).ItemName));
}

void ScreenBase::Send(int key, std::string body, Decoded answered, std::function<void(int)> refused, bool dark) {
  // Held by both callbacks, so the controller outlives the wait and an action that captured a bare
  // `this` still finds it.
  const auto self = shared_from_this();
  LoadOpenData spinner;
  spinner.IsBlank = dark;
  spinner.theCallBack = [self, key, body = std::move(body), answered = std::move(answered),
                         refused = std::move(refused)] {
    SendToServer(key, body, [self, answered, refused, key](const MessageAnswer& answer) {
      // The spinner goes before the action runs, since that may open windows or close this screen.
      CloseWindow(UISessionID::Load);
      if (answer && answered(answer)) return;
      if (answer) Log::Error("an answer that can't be read, key", key);
      // Two failures meet here: an answer that came but could not be decoded counts as Lost, a
      // failed one keeps its own code.
      const int result = answer ? MessageAnswer::Lost : answer.Result;
      refused ? refused(result) : OpenErrorDesPanel(result);
    });
  };
  OpenWindow(spinner);
}

void ScreenBase::Refuse(const std::string& text) {
  PlaySound(sound::Back);
  ShowToast(text);
}

void ScreenBase::Shortage(int itemId, const std::string& text, int tab) {
  PlaySound(sound::Back);
  OpenWindow(NItemGetWayInfoData{itemId, GetSessionId(), tab});
  // The text is copied, because the reference may be gone when the toast comes 0.1 seconds later.
  host::After(0.1, [text] { ShowToast(text); });
}

void ScreenBase::GateOpening(std::function<void()> opened) {
  // The flag starts as true, so a screen that doesn't call this has live buttons at once. It is
  // raised before `opened` runs, which therefore finds Opened() true.
  m_PanelAniFinish = false;
  View().Root.OnAnimationEnd([this, opened = std::move(opened)] {
    m_PanelAniFinish = true;
    if (opened) opened();
  });
}

void ScreenBase::OnTap(Node button, std::function<void()> action) {
  button.OnPress([this, action = std::move(action)] {
    // Asked at the press and not at the binding, so buttons may be bound before or after
    // GateOpening. A press that comes too early is dropped, not kept for later.
    if (m_PanelAniFinish) action();
  });
}

void ScreenBase::CloseOn(Node button, std::function<void()> before) {
  OnTap(button, [this, before = std::move(before)] {
    PlaySound(sound::Back);
    if (before) before();
    Close();
  });
}

void ScreenBase::LeaveOn(Node button, std::function<void()> before) {
  OnTap(button, [this, before = std::move(before)] {
    PlaySound(sound::Back);
    if (before) before();
    Close();
    TheUI().GoBack();
  });
}

void ScreenBase::Close() { CloseWindow(GetSessionId()); }

void ScreenBase::LeaveFor(const Destination& screen) {
  PlaySound(sound::Press);
  Close();
  OpenWindow(screen);
}

void ScreenBase::OpenAbove(const Destination& popup) {
  PlaySound(sound::Press);
  OpenWindow(popup);
}

void ScreenBase::GrowHeroes(GrowthTab tab) {
  constexpr int FirstHero = 1001;
  // The main page may still stand where TeamCtrl::FightLevel moved it. The tab is set ahead of
  // LeaveFor, because the record made here names just the hero.
  MoveBack(UISessionID::MainPage);
  Game().SetCardUpgradeType(static_cast<int>(tab));
  LeaveFor(CardUpgradeData{FirstHero});
}

void ScreenBase::OfferLesson(Trigger trigger) {
  if (!TheGuide().IsGuideForceComplete()) return;
  if (const auto lesson = Game().ReturnWeakGuide(GetSessionId()))
    TheGuide().CheckGuideForce(trigger, GetSessionId(), lesson->id, lesson->startStep);
}

FilledWidget ScreenBase::AddItem(Node parent, const ItemInfo& item, NItemData tip) {
  const LItemConfig& row = Game().GetItemConfigByID(item.Id);
  return GetMgr(mgr_name::PrefabManager)
      .SetItemWithCountByItem(TakeWidget("ItemWithCount"), parent, row.ItemIcon, row.QualityLevel, item.Count,
                              TipOf(item, std::move(tip)));
}

FilledWidget ScreenBase::AddItemWithoutCount(Node parent, int itemId, NItemData tip) {
  const LItemConfig& row = Game().GetItemConfigByID(itemId);
  return GetMgr(mgr_name::PrefabManager)
      .SetItemByItem(TakeWidget("Item"), parent, row.ItemIcon, row.QualityLevel, TipOf({itemId}, std::move(tip)));
}

FilledWidget ScreenBase::AddOwnHero(Node parent, int heroId) {
  const HeroDataPtr hero = Game().GetSaveHeroData(heroId);
  // A hero the player doesn't own gives an empty result and takes no widget.
  if (!hero) return {};
  return GetMgr(mgr_name::PrefabManager)
      .SetSquareCard(TakeWidget("SquareCard"), parent, hero->UIHead, hero->level, hero->fc, hero->starLevel,
                     hero->qualityLevel);
}

// Gives the actions for press and release. A gem opens its own window by GemId and leaves `tip`
// unused; other items put their id into `tip` now and the pressed node at the press.
WidgetHook ScreenBase::TipOf(const ItemInfo& item, NItemData tip) {
  if (item.ItemType == ItemInfo::Gem)
    return {[id = item.GemId](Node button) {
              if (!Game().GetGemstoneListById(id)) return Log::Error("no gem of the id", id);
              OpenWindow(GemConfigData{id});
              TheUI().TieTip(UISessionID::GemConfig, button);
            },
            [](Node) { CloseWindow(UISessionID::GemConfig); }};
  tip.cfg = item.Id;
  return {[tip](Node button) mutable {
            tip.obj = button;
            OpenWindow(tip);
          },
          [](Node) { TheUI().CloseTipSoon(); }};
}

// `record` is called at the press, so the tip opens with the state of that moment. `tip` is kept
// as a view: its characters must live as long as the hook.
void ScreenBase::HoldForTip(Node widget, std::string_view tip, std::function<Destination()> record) {
  const auto explain = [widget, tip, record = std::move(record)] {
    OpenWindow(record());
    TheUI().TieTip(tip, widget);
  };
  widget.SetHook({explain, [tip](bool) { TheUI().CloseTipSoon(tip, 0.1); }, {}});
}

void ShowAwards(std::vector<ItemInfo> items, std::function<void()> closed) {
  OpenWindow(AwardBoxData{std::move(items), std::move(closed), {}});
}

void MoveAway(std::string_view screen) {
  if (const auto shown = TheUI().Shown(screen)) shown->View().Root.SetPos({0, 10000});
}

void MoveBack(std::string_view screen) {
  // Goes to the origin, not to a remembered position; a screen that isn't shown is left alone.
  if (const auto shown = TheUI().Shown(screen)) shown->View().Root.SetPos({0, 0});
}
