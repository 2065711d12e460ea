#include "Controller/Shop/ShopCtrl.h"

#include "Common/Records/PromptTipsData.h"
#include "Common/Records/ShopData.h"
#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/Formulas/Shop.h"
#include "Manager/Widgets.h"
#include "ShopNoticeNotReadProto.pb.h"
#include "ShopNoticeReadedProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/SweepCounter.h"

namespace {

constexpr double RetryAfter = 3;

// The tabs, and the currency that each shows beside the diamonds.
const std::map<int, Wealth> Tabs = {
    {shop_tab::General, Wealth::Gold},           {shop_tab::Arena, Wealth::JingJiBi},
    {shop_tab::Expedition, Wealth::YuanZhengBi}, {shop_tab::NightMarket, Wealth::ChallengeCoin},
    {shop_tab::Recharge, Wealth::None},
};

bool ShowsLock(int tab) {
  return tab < shop_tab::NightMarket && Game().GetLUpgradeConfigUnlockBool(FeatureOfShop(tab));
}

}  // namespace

void ShopCtrl::OnPostLoad() {
  FakeInit();
  GateOpening();
  OnTap(m_View.LeaveBut, [this] { Leave(); });
  SetCurrency(Wealth::None, Wealth::None, Wealth::Gem);  // a tab that opens adds its own
  if (TheUI().IsShownScene(UISessionID::CardReset)) CloseWindow(UISessionID::CardReset);
  Listen(EVENT_VIP_CHANGES, [this] { SetVipPlane(); });
  TipsPoint();
}

void ShopCtrl::FakeInit() {
  ProductList.clear();
  isRefreshState = m_Listens = false;
  isRefresh.reset();
  VipInfoData.clear();
}

std::function<void(int)> ShopCtrl::Again(void (ShopCtrl::*step)()) {
  return [this, step, tab = m_Type](int result) {
    OpenErrorDesPanel(result);
    EndRefreshSoon();
    for (const auto& [any, currency] : Tabs) ShowPart(m_View.TabOf(any).Shelf, false);  // another tab's, or outdated
    m_Retry.Once(host::Clock::Game, RetryAfter, [this, step, tab] {
      if (m_Type == tab) (this->*step)();
    });
  };
}

// Asks which tabs have new goods.
void ShopCtrl::TipsPoint() {
  const auto mark = [this](const tutorial::ShopNoticeNotReadResponse& answer) {
    Game().SetShopRefreshTypeValue(answer.shoptypelist_size() > 0);
    if (!is_shown) return;
    for (const int tab : answer.shoptypelist())
      if (tab >= shop_tab::General && tab <= shop_tab::NightMarket) m_View.TabOf(tab).Dot.SetActive(!ShowsLock(tab));
    OnPostLoadOver();
  };
  Request(tutorial::ShopNoticeNotReadRequest(), mark, Again(&ShopCtrl::TipsPoint));
}

void ShopCtrl::OnPostLoadOver() {
  if (!m_Type) m_Type = Data<ShopData>().mType;  // who comes back finds the tab that he left
  for (const auto& [tab, currency] : Tabs) {
    m_View.TabOf(tab).Lock.SetActive(ShowsLock(tab));
    OnTap(m_View.TabOf(tab).Button, [this, tab] { ChooseTab(tab); });
  }
  Game().GetLUpgradeConfigUnlock(FeatureOfShop(m_Type), [this] { SendChange(); });
  if (m_Type == shop_tab::Recharge) ShowPart(m_View.TabOf(m_Type).Shelf, true);  // its header, also while it is locked
  SetVipPlane();
}

void ShopCtrl::Leave() {
  if (isRefreshState) return;
  PlaySound(sound::Back);
  Close();
  RecountSweeps();
  TheUI().GoBack();
}

void ShopCtrl::ChooseTab(int tab) {
  if (tab == m_Type || isRefreshState) return;
  Game().GetLUpgradeConfigUnlock(FeatureOfShop(tab), [this, tab] {
    PlaySound(sound::Tab);
    m_Type = tab;
    SendChange();
  });
}

void ShopCtrl::SendChange() {
  if (!Tabs.contains(m_Type)) return;
  m_Retry.Cancel();
  for (const auto& [tab, currency] : Tabs) SetBut1(m_View.TabOf(tab).Button, tab == m_Type);
  SetCurrency(Wealth::None, Tabs.at(m_Type), Wealth::Gem);
  const Node dot = m_View.TabOf(m_Type).Dot;
  if (!dot.Active()) return SetRefresh();
  tutorial::ShopNoticeReadedRequest request;
  request.set_shoptypeid(m_Type);
  const auto read = [this, dot] {
    dot.SetActive(false);
    if (is_shown) SetRefresh();
  };
  Request(request, read, Again(&ShopCtrl::SendChange));
}

void ShopCtrl::SetRefresh() {
  if (!std::exchange(m_Listens, true)) {
    Listen(SHOP_DATA_UPDATE, [this] { OnShop_DATA_UPDATE(); });
    Listen(EVENT_NEW_ATTEMPTS, [this] { GetShopItemInfo(); });  // what is sold once a day is there again
    Listen(EVENT_NEW_DATE, [this] { GetShopItemInfo(); });      // what comes "tomorrow" comes today
  }
  GetShopItemInfo();
}

void ShopCtrl::OnShop_DATA_UPDATE() {
  ProductList.erase(m_Type);
  isRefresh = m_Type;
  OpenWindow(PromptTipsData{Tid("TID_Shop_NewGoods")});
  isRefreshState = true;
  GetShopItemInfo();
}

void ShopCtrl::GetShopItemInfo() {
  if (!is_shown) return;
  if (m_Type == shop_tab::Recharge)
    FetchOffers();
  else
    FetchShelf();
}

void ShopCtrl::EndRefreshSoon() {
  if (isRefreshState) After(1, [this] { isRefreshState = false; });
}

REGISTER_SCREEN(ShopCtrl, Shop);
