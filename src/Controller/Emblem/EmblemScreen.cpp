#include "Controller/Emblem/EmblemScreen.h"

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Manager/ReEntry.h"
#include "TattooLockOrUnlockProto.pb.h"
#include "UIScripts/CurrencyBar.h"

void EmblemScreen::Begin(int heroId) {
  m_HeroId = heroId;
  View().LeaveBut.OnPress([this] { Leave(); });
  View().SelectBtn.OnPress([] {
    PlaySound(sound::Tab);
    OpenWindow(UISessionID::EmblemCtrlSelectType);
  });
  View().LockBtn.OnPress([this] { LuckBtnOnclick(); });
  m_List.Start(View().List, Tid("TID_Gear_NoEmblems"), [this](int64_t id) {
    if (const TattooRecord* emblem = FindEmblem(id)) Tap(*emblem);
  });
  Listen(EVENT_REENTERED, [this] { Changed(); });
  SetOwnHeroesSeen(false);
  ShowLock(false);
  host::Guard([this] { SetType(SortType()); });
}

void EmblemScreen::SetType(int mode) {
  SortType() = mode;
  m_Order.Sort(mode);
  View().SelectBtn.Find("Text").SetText(Tid(EmblemSortNames.at(mode - 1)));
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Tattoo);
  Redraw();
}

HeroDataPtr EmblemScreen::Hero() const { return Game().GetSaveHeroData(m_HeroId); }

void EmblemScreen::Changed() {
  RefreshHeroScreen();
  if (is_shown) SetType(SortType());
}

void EmblemScreen::RefreshHeroScreen() {
  const auto below = TheHeroScreen();
  if (!below) return;
  below->CreateTattooInfo();
  ShowOwnHeroes(below->HeroId);
}

void EmblemScreen::Leave() {
  SortType() = EmblemOrder::QualityDown;
  PlaySound(sound::Press);
  Close();
  RefreshHeroScreen();
  SetOwnHeroesSeen(true);
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
}

void EmblemScreen::ListEmblems(const std::function<bool(const TattooRecord&)>& isListed) {
  std::vector<GearLook> emblems;
  for (const TattooRecord* emblem : m_Order.Listed())
    if (isListed(*emblem)) emblems.push_back(LookOf(*emblem));
  m_List.SetPicked({});
  m_List.Show(emblems);
  View().LockBtn.SetActive(!m_List.IsEmpty());
}

// ---- The lock ----

void EmblemScreen::ShowLock(bool locked) {
  const Node button = View().LockBtn;
  button.Find("Lock").SetActive(locked);
  button.Find("UnLock").SetActive(!locked);
  button.Find("Text").SetText(Tid(locked ? "TID_Gear_Locked" : "TID_Gear_Unlocked"));
}

// The button shows the new state at once; the bag and the list wait for the server.
void EmblemScreen::LuckBtnOnclick() {
  const int64_t id = LockTarget();
  const TattooRecord* emblem = FindEmblem(id);
  if (!emblem) return Refuse(Tid("TID_Gear_ChooseEmblem"));
  PlaySound(sound::Tab);
  const bool locked = !emblem->tattooIsLock;
  ShowLock(locked);
  tutorial::TattooLockOrUnlockRequest request;
  request.set_id(id);
  request.set_tattoolock(locked);
  const auto granted = [this, id, locked] {
    SetEmblemLock(id, locked);
    if (!is_shown) return;
    if (LockTarget() == id) ShowLock(locked);
    m_List.ShowLock(id, locked);
    LockChanged(id, locked);
  };
  Request(request, granted, [this, locked](int result) {
    ShowLock(!locked);
    OpenErrorDesPanel(result);
  });
}
