#include "Controller/Babel/BabelHomeCtrl.h"

#include <algorithm>
#include <string>

#include "Common/Records/HeroInfoShowData.h"
#include "Controller/Babel/TowerWidgets.h"
#include "Controller/BattleOptions/PickTeam.h"
#include "Data/NewAttempts.h"
#include "Data/TeamStore.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Tower.h"
#include "Excels/LevelTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/BattleResults.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroCard.h"

void BabelHomeCtrl::OnPostLoad() {
  GateOpening();
  SetCurrency(Wealth::None, Wealth::None, Wealth::AdvanceItem);
  LeaveOn(m_View.LeaveBut, [] { PlayMusic(music::Home); });
  OnTap(m_View.RuleBut, [this] { OpenAbove(UISessionID::BabelRule); });
  Listen(EVENT_NEW_ATTEMPTS, [this] {
    if (m_State) m_State->set_resetcount(Game().m_DefCfg.DarkSpace_ResetNum);
  });
  SendNetWarkNewData();
}

void BabelHomeCtrl::SendNetWarkNewData() {
  if (!is_shown) return;
  Request(tutorial::DarkSpaceLoadDataRequest(), [this](const auto& answer) {
    if (!is_shown) return;
    m_State = std::make_shared<tutorial::DarkSpaceLoadDataResponse>(answer);
    SetUIData();
  });
}

void BabelHomeCtrl::SetUIData() {
  m_IsStepping = false;
  BindControls();
  OfferLesson(Trigger::Lesson);
  m_Countdown.Endless(host::Clock::Real, 1, 1, [this, end = host::Date() + m_State->sweepcountdown()] {
    m_State->set_sweepcountdown(static_cast<int>(std::max(end - host::Date(), 0.0)));
  });
  ShowFloor(Game().GetDarkSpaceConfigByID(m_State->currentfloor()));
  SetEnemy();
  SetCorp();
  if (m_State->status() == 1) ShowSweep();
}

void BabelHomeCtrl::BindControls() {
  OnTap(m_View.ReviveBut, [] { ShowToast(Tid("TID_Tips_Common_0004")); });
  OnTap(m_View.TopBut, [this] { ShowRecord(); });
  OnTap(m_View.Door, [this] { TakePortal(); });
  OnTap(m_View.Box, [this] { OpenChest(); });
  OnTap(m_View.ResetBut, [this] { OfferReset(); });
  OnTap(m_View.StartBut, [this] { Start(); });
  OnTap(m_View.AdjustmentBut, [this] { ChangeTeam(); });
}

// ---- The floor ----

void BabelHomeCtrl::ShowFloor(const LDarkSpaceConfig& floor) {
  const int top = Game().GetDarkSpaceConfigLenth();
  const bool isCleared = m_State->iscurrentpass(), holdsChest = formula::HoldsChest(floor.Id);
  m_View.Floor.Trigger("Idle");  // shuts the chest, and brings the portal back
  m_View.Progress.SetText(std::to_string(floor.Id) + "/" + std::to_string(top));
  m_View.Height.SetFill(ShareOf(floor.Id, top));
  m_View.TopBut.SetActive(!holdsChest);
  m_View.EnemyCorp.SetActive(!holdsChest && !isCleared);
  m_View.Award.SetActive(holdsChest && !isCleared);
  m_View.Next.SetActive(isCleared && floor.Id < top);
  m_View.Summit.SetActive(isCleared && floor.Id == top);
  if (m_View.Award.Active() && floor.BoxRes) ShowChest(*floor.BoxRes);
}

void BabelHomeCtrl::ShowChest(int look) {
  const Node model = newObjectSetParent(look, m_View.Box);
  for (const char* light : {"Effect", "Huan"}) m_View.Box.Find(light).SetTint(model.Find(light).Tint());
  for (const char* half : {"Bottom", "Top"}) m_View.Box.Find(half).SetPicture(model.Find(half).Picture());
  model.Destroy();
}

void BabelHomeCtrl::SetEnemy() {
  auto& guards = *m_State->mutable_enermy();
  std::ranges::stable_sort(guards, [](const tutorial::Hero& a, const tutorial::Hero& b) {
    return Game().GetHeroConfigByID(a.heroid()).Priority < Game().GetHeroConfigByID(b.heroid()).Priority;
  });
  m_Carried.EnemyInfo.clear();
  ReturnWidgets(m_View.EnemyCorp);
  for (int place = 0; place < std::min<int>(guards.size(), m_View.Guards.size()); ++place) {
    const tutorial::Hero& guard = guards[place];
    const Node card = TakeWidget("SquareCard");
    ShowStranger(card, m_View.Guards[place], guard).OnPress([id = guard.heroid()] {
      OpenWindow(HeroInfoShowData{.HeroId = id, .theGetWay = true});
    });
    if (guard.currenthp() == 0) {
      MarkCard(card, CardMark::Fallen);
      card.Find("Determine/DetermineText").SetText(Tid("TID_UI_Babel_GuardFallen"));
      continue;
    }
    ShowVitality(card, false, ShareOf(guard.currenthp(), guard.hp()),
                 ShareOf(guard.currentenergy(), guard.maxenergy()));
    m_Carried.EnemyInfo.push_back({guard.heroid(), 1.0 * guard.currenthp(), 1.0 * guard.currentenergy()});
  }
}

void BabelHomeCtrl::ShowRecord() {
  tutorial::DarkSpaceMemoryRequest request;
  request.set_floor(m_State->currentfloor());
  Request(request, [](const auto& answer) {
    answer.herolist().empty() ? ShowToast(Tid("TID_Tips_Babel_NoRecord")) : OpenWindow(BabelTopData{answer});
  });
}

// ---- The team ----

const tutorial::DarkSpaceHeroStatus* BabelHomeCtrl::GetDelHeroData(int64_t serverId) const {
  const auto found = std::ranges::find(m_State->hero(), serverId, &tutorial::DarkSpaceHeroStatus::heroid);
  return found == m_State->hero().end() ? nullptr : &*found;
}

void BabelHomeCtrl::DropTheFallen() {
  const LLevelTypeConfig& type = Game().GetLevelTypeConfig(TowerBattle);
  if (GetCorpData(type).empty()) return;
  LineUp living{};
  auto next = living.begin();
  for (const int id : ReadTeam(TowerBattle).Members) {
    const auto* left = GetDelHeroData(Game().GetSaveHeroData(id)->id);
    if (!left || left->isalive()) *next++ = id;
  }
  SetCorpData(type, living);
}

void BabelHomeCtrl::SetCorp() {
  DropTheFallen();
  ShowModeTeam(m_View.Team, TowerBattle);
  m_Carried.OwnInfo.clear();
  for (size_t place = 0; place < m_Team.Members.size(); ++place) {
    const HeroDataPtr hero = Game().GetSaveHeroData(m_Team.Members[place]);
    const auto* left = GetDelHeroData(hero->id);
    const double health = left ? left->hp() : hero->hp, energy = left ? left->energy() : 0;
    m_Carried.OwnInfo.push_back({hero->heroId, health, energy});
    ShowVitality(m_View.Heroes[place].Child(0), true, ShareOf(health, hero->hp), ShareOf(energy, hero->maxEnergy));
  }
}

void BabelHomeCtrl::ChangeTeam() {
  PvEOptionsData options{.LevelType = TowerBattle};
  for (const auto& left : m_State->hero())
    if (!left.isalive()) options.DeadHeroes.insert(left.heroid());
  PickTeam(GetSessionId(), std::move(options), Kept([this] { SetCorp(); }));
}

REGISTER_SCREEN(BabelHomeCtrl, BabelHome);
