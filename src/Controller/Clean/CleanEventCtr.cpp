#include <algorithm>
#include <cmath>
#include <string>
#include <tuple>
#include <vector>

#include "Common/TimeText.h"
#include "Controller/Clean/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Boards.h"
#include "Excels/HeroTables.h"
#include "Excels/Table.h"
#include "ExecuteZCleanerEventProto.pb.h"
#include "Manager/QualityColor.h"
#include "Manager/Widgets.h"
#include "UIScripts/Awards.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/HeroCard.h"
#include "UIScripts/RewardSlots.h"
#include "UIScripts/SingleClick.h"
#include "View/Clean/CleanEventPanel.h"

namespace {

constexpr int PerLine = 5, LeastCells = 10;
constexpr double GlideSeconds = 0.5;

std::string Percent(double share) { return std::to_string(static_cast<int>(std::floor(share * 100 + 0.5))) + "%"; }

// Up to five heroes are picked for a timed instruction, with a preview of their odds, and sent away.
class CleanEventCtr : public WithRewardSlots<Screen<CleanEventPanel>> {
 public:
  using WithRewardSlots::WithRewardSlots;

  void OnPostLoad() override {
    m_Listed.clear();
    m_Chosen.clear();
    LeaveOn(m_View.CleanEventLeaveButton);
    OnTap(m_View.DetermineBut, [this] { Execute(); });
    for (int category = 0; category < std::ssize(m_View.Filters); ++category)
      OnTap(m_View.Filters[category], [this, category] { ResponseClickevent(category); });
    SetCurrency(Wealth::None, Wealth::AdvanceItem, Wealth::XinDongli);

    const LZCleanerEventConfig& row = Row();
    m_View.Name.SetText(Tid(row.EventName));
    m_View.Des.SetText(Tid(row.EventDes));
    m_View.Time.SetText(SecondsToClock(Errand().data.eventdowntime()));
    m_View.Demand.SetText(Tid("TID_UI_Board_Demand", row.EventFightingPower));
    m_View.Cost.SetText(Game().m_DefCfg.ZCleanerEventCost);
    FillSlots(m_View.Base, ItemInfos(Errand().data.baseitems()));
    FillSlots(m_View.Extra, AwardItems(row.EventExtraAward.value_or(0)));
    for (int i = 0; i < PerLine; ++i) AddRow(m_View.Slot, m_View.Slots);
    ShowAllCarHero();
    SetHeroIcon(0);
    HeroPlaneRest();
  }

 private:
  struct Listed {
    Node Cell;
    int Category;
  };
  struct Chosen {
    HeroDataPtr Hero;
    Node Card, ListCard;
  };

  const CleanEventData& Errand() const { return Data<CleanEventData>(); }
  const LZCleanerEventConfig& Row() const { return Game().GetZCleanerEventConfigByID(Errand().data.id()); }

  // ---- The list ----

  bool IsAway(const HeroData& hero) const {
    return std::ranges::any_of(Errand().otherData,
                               [&](const auto& other) { return std::ranges::count(other.heroidlist(), hero.id) > 0; });
  }

  bool SuitsAnother(const HeroData& hero) const {
    for (const auto& other : Errand().otherData) {
      const LZCleanerEventConfig* row = LoadTable<LZCleanerEventConfig>().Find(other.id());
      if (!row || row == &Row()) continue;
      for (const EventCondition& condition : row->ExtraCondition)
        if (MeetsCondition(hero.heroId, condition)) return true;
    }
    return false;
  }

  void ShowAllCarHero() {
    std::vector<HeroDataPtr> heroes;
    for (const auto& [id, hero] : Game().GetSaveHeroList())
      if (hero->heroId != 0) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, {}, [this](const HeroDataPtr& hero) {
      return std::tuple(IsAway(*hero), -hero->starLevel, -hero->level, -hero->qualityLevel,
                        Game().GetHeroConfigByID(hero->heroId).Priority);
    });
    for (const HeroDataPtr& hero : heroes) List(hero);
    const int count = static_cast<int>(heroes.size());
    for (int empty = count < LeastCells ? LeastCells - count : PerLine - count % PerLine; empty > 0; --empty)
      AddRow(m_View.Cell, m_View.Heroes.Content(), "0/0");
  }

  void List(const HeroDataPtr& hero) {
    const Node cell = AddRow(m_View.Cell, m_View.Heroes.Content(), std::to_string(hero->heroId));
    cell.Find("BG").SetActive(false);
    const Node card = NewHeroCard(cell, *hero);
    m_Listed.push_back({cell, hero->category});
    card.Find("Plate").SetActive(true);
    card.Find("FC").SetTint(Row().EventFightingPower > hero->fc ? RedColor : BlackColor);
    card.Find("Remind").SetActive(SuitsAnother(*hero));
    if (!IsAway(*hero)) return BindHero(card.Find("But"), hero, card);
    MarkCard(card, CardMark::InTeam);
    card.Find("Determine/DetermineText").SetText(Tid("TID_UI_Board_Working"));
  }

  void ResponseClickevent(int category) {
    if (category == m_Filter) return;
    PlaySound(sound::Press);
    SetHeroIcon(category);
  }

  void SetHeroIcon(int category) {
    m_Filter = category;
    for (int i = 0; i < std::ssize(m_View.Filters); ++i) {
      SetBut1(m_View.Filters[i], i == category);
      m_View.Filters[i].Find("Mark").SetActive(i == category);
    }
    for (Listed& listed : m_Listed) listed.Cell.SetActive(category == 0 || listed.Category == category);
    m_View.Heroes.SetScrollPos({0, 0});
  }

  // ---- The row ----

  void BindHero(Node button, const HeroDataPtr& hero, Node listCard) {
    OnTap(button, SingleClick([this, hero, listCard] { ResponseHeroClickevent(hero, listCard); }));
  }

  void ResponseHeroClickevent(const HeroDataPtr& hero, Node listCard) {
    const auto chosen = std::ranges::find(m_Chosen, hero, &Chosen::Hero);
    if (chosen != m_Chosen.end()) return LeaveFightHero(chosen);
    if (std::ssize(m_Chosen) == PerLine) return ShowToast(Tid("TID_Tips_Common_0002"));
    FightHero(hero, listCard);
  }

  // The slots are filled from the left, and one that was emptied goes: the next one is always the first empty one.
  void FightHero(const HeroDataPtr& hero, Node listCard) {
    const Node holder = m_View.Slots.Child(static_cast<int>(m_Chosen.size())).Find("Holder");
    FilledWidget card = AddOwnHero(holder, hero->heroId);
    m_Chosen.push_back({hero, card.Obj, listCard});
    BindHero(card.Button, hero, listCard);
    card.Obj.SetWorldPos(listCard.WorldPos());
    card.Obj.GlideTo(holder, GlideSeconds, host::Clock::Game);
    MarkCard(listCard, CardMark::InTeam);
    HeroPlaneRest();
  }

  // His place is free at once; only his card is still seen on its way back.
  void LeaveFightHero(std::vector<Chosen>::iterator leaving) {
    const auto [hero, card, listCard] = *leaving;
    m_Chosen.erase(leaving);
    const Node slot = card.Parent().Parent();
    card.SetParent(m_View.Root, host::Place::World);
    card.GlideTo(listCard, GlideSeconds, host::Clock::Game);
    After(GlideSeconds, [this, card] { ReturnWidget(card); });
    MarkCard(listCard, CardMark::None);
    slot.Destroy();
    AddRow(m_View.Slot, m_View.Slots);
    HeroPlaneRest();
  }

  // The preview of the odds.
  void HeroPlaneRest() {
    ErrandOdds odds(Row());
    for (const Chosen& chosen : m_Chosen) {
      const ErrandOdds::Share share = odds.Add(chosen.Hero->heroId, chosen.Hero->fc);
      chosen.Card.Find("FC").SetText(Tid(share.IsTreasure ? "TID_UI_Board_TreasureShare" : "TID_UI_Board_WinShare") +
                                     Percent(share.Size));
    }
    m_View.WinRate.SetText(Percent(std::min(1.0, odds.Win())));
    m_View.TreasureRate.SetText(Percent(std::min(1.0, odds.Treasure())));
  }

  // ---- Setting out ----

  // Whatever the answer, the board tells how things stand.
  void Execute() {
    if (Game().GetActionPower() < Game().m_DefCfg.ZCleanerEventCost) return Refuse(Tid("TID_Tips_Board_NoActionPower"));
    if (m_Chosen.empty()) return ShowToast(Tid("TID_Tips_Common_0001"));
    auto request = RequestAbout<tutorial::ExecuteZCleanerEventRequest>(Errand().data);
    for (const Chosen& chosen : m_Chosen) request.add_heroidlist(chosen.Hero->id);
    request.set_zcleanertype(board::Timed);
    const auto leave = [this] {
      Close();
      TheUI().GoBack();
    };
    Request(request, leave, [leave](int) { leave(); });
  }

  std::vector<Listed> m_Listed;
  std::vector<Chosen> m_Chosen;  // in the order of picking, which is that of the slots
  int m_Filter = 0;              // a category; 0: all
};

}  // namespace

REGISTER_SCREEN(CleanEventCtr, CleanEvent);
