#include "UIScripts/Screen.h"

#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Debug/Log.h"
#include "Excels/ItemTables.h"

namespace {

// The sounds of buttons.
constexpr int SoundEnter = 5000, SoundBack = 5002;

}  // namespace

void ScreenBase::Send(int key, std::string body, Decoded answered, std::function<void(int)> refused, bool dark) {
  const auto self = shared_from_this();
  LoadOpenData spinner;
  spinner.IsBlank = dark;
  spinner.theCallBack = [self, key, body = std::move(body), answered = std::move(answered),
                         refused = std::move(refused)] {
    SendToServer(key, body, [self, answered, refused, key](const MessageAnswer& answer) {
      CloseWindow(UISessionID::Load);
      if (answer) {
        if (!answered(answer)) throw host::GameError("an answer that can't be read, key " + std::to_string(key));
      } else if (refused) {
        refused(answer.Result);
      } else {
        OpenErrorDesPanel(answer.Result);
      }
    });
  };
  OpenWindow(UISessionID::Load, spinner);
}

void ScreenBase::Refuse(const std::string& text) {
  PlaySound(SoundBack);
  ShowToast(text);
}

void ScreenBase::Shortage(int itemId, const std::string& text, int tab) {
  PlaySound(SoundBack);
  OpenWindow(UISessionID::NItemGetWayInfo, NItemGetWayInfoData{itemId, GetSessionId(), tab});
  host::After(0.1, [text] { ShowToast(text); });
}

void ScreenBase::GateOpening(std::function<void()> opened) {
  m_PanelAniFinish = false;
  View().Root.OnAnimationEnd([this, opened = std::move(opened)] {
    m_PanelAniFinish = true;
    if (opened) opened();
  });
}

void ScreenBase::OnTap(Node button, std::function<void()> action) {
  button.OnPress([this, action = std::move(action)] {
    if (m_PanelAniFinish) action();
  });
}

void ScreenBase::CloseOn(Node button, std::function<void()> before) {
  OnTap(button, [this, before = std::move(before)] {
    PlaySound(SoundBack);
    if (before) before();
    Close();
  });
}

void ScreenBase::LeaveOn(Node button, std::function<void()> before) {
  OnTap(button, [this, before = std::move(before)] {
    PlaySound(SoundBack);
    if (before) before();
    Close();
    TheUI().GoBack();
  });
}

void ScreenBase::Close() { CloseWindow(GetSessionId()); }

bool ScreenBase::Offers(std::string_view screen) {
  if (TheUI().CanOpen(screen)) return true;
  Log::Warning("not offered yet:", screen);
  Refuse(Tid("TID_Tips_Common_0004"));
  return false;
}

void ScreenBase::LeaveFor(std::string_view screen, const std::any& record, std::optional<int> music) {
  if (!Offers(screen)) return;
  PlaySound(SoundEnter);
  if (music) PlayMusic(music);
  Close();
  OpenWindow(screen, record);
}

void ScreenBase::OpenAbove(std::string_view popup, const std::any& record) {
  if (!Offers(popup)) return;
  PlaySound(SoundEnter);
  OpenWindow(popup, record);
}

void ScreenBase::GrowHeroes(GrowthTab tab) {
  constexpr int FirstHero = 1001;
  if (!Offers(UISessionID::CardUpgrade)) return;
  MoveBack(UISessionID::MainPage);
  LDataManager::Instance().SetCardUpgradeType(static_cast<int>(tab));
  LeaveFor(UISessionID::CardUpgrade, FirstHero);
}

void ScreenBase::OfferLesson(int trigger) {
  if (!TheGuide().IsGuideForceComplete()) return;
  if (const auto lesson = LDataManager::Instance().ReturnWeakGuide(GetSessionId()))
    TheGuide().CheckGuideForce(trigger, GetSessionId(), lesson->id, lesson->startStep);
}

FilledWidget ScreenBase::AddItem(Node parent, const ItemInfo& item, NItemData tip) {
  const LItemConfig& row = LDataManager::Instance().GetItemConfigByID(item.Id);
  return GetMgr(mgr_name::PrefabManager)
      .SetItemWithCountByItem(TakeWidget("ItemWithCount"), parent, row.ItemIcon, row.QualityLevel, item.Count,
                              TipOf(item, std::move(tip)));
}

FilledWidget ScreenBase::AddItemWithoutCount(Node parent, int itemId, NItemData tip) {
  const LItemConfig& row = LDataManager::Instance().GetItemConfigByID(itemId);
  return GetMgr(mgr_name::PrefabManager)
      .SetItemByItem(TakeWidget("Item"), parent, row.ItemIcon, row.QualityLevel, TipOf({itemId}, std::move(tip)));
}

FilledWidget ScreenBase::AddOwnHero(Node parent, int heroId) {
  const HeroDataPtr hero = LDataManager::Instance().GetSaveHeroData(heroId);
  if (!hero) return {};
  return GetMgr(mgr_name::PrefabManager)
      .SetSquareCard(TakeWidget("SquareCard"), parent, hero->UIHead, hero->level, hero->fc, hero->starLevel,
                     hero->qualityLevel);
}

WidgetHook ScreenBase::TipOf(const ItemInfo& item, NItemData tip) {
  if (item.ItemType == ItemInfo::Gem)
    return {[id = item.GemId](Node) { OpenWindow(UISessionID::GemConfig, GemConfigData{id}); },
            [](Node) { CloseWindow(UISessionID::GemConfig); }};
  tip.cfg = item.Id;
  return {[tip](Node button) mutable {
            tip.obj = button;
            OpenWindow(UISessionID::NItem, tip);
          },
          [](Node) { TheUI().CloseTipSoon(); }};
}

void ScreenBase::HoldForTip(Node widget, std::string_view tip, std::function<std::any()> record) {
  widget.SetHook({[widget, tip, record = std::move(record)] {
                    OpenWindow(tip, record());
                    TheUI().TieTip(tip, widget);
                  },
                  [tip](bool) { TheUI().CloseTipSoon(tip, 0.1); },
                  {}});
}

void MoveAway(std::string_view screen) {
  if (const auto shown = TheUI().Shown(screen)) shown->View().Root.SetPos({0, 10000});
}

void MoveBack(std::string_view screen) {
  if (const auto shown = TheUI().Shown(screen)) shown->View().Root.SetPos({0, 0});
}
