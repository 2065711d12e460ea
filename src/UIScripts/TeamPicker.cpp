/*
 * Lets the player build a team of up to five from a filtered grid of hero cards. Open must come
 * first: it stores the setup and builds the cells the other methods draw on. A tap goes through
 * BindCard to Tap, which adds a card with Take or drops it with Remove; both ways end in Arrange,
 * which moves cards and reports the change. Use sets a whole team at once. m_Team holds the places
 * and m_Cards the card nodes, and both must name the same heroes when Changed runs.
 */
#include "UIScripts/TeamPicker.h"

#include <utility>

#include "Common/Records/RoleAttributeData.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "UIScripts/SingleClick.h"

namespace {

constexpr double HoldSeconds = 1.5;
constexpr double GlideSeconds = 1, LeaveSeconds = 5, FadeSeconds = 0.55;
// Serves twice: as the cells in a line of the grid, and in Tap as the size of a full team.
// Changing it for one use changes the other.
constexpr int PerLine = 5;

}  // namespace

void TeamPicker::Open(Setup setup) {
  m_Setup = std::move(setup);
  m_Cells.clear(), m_Fillers.clear(), m_Cards.clear();
  m_Team = {};
  m_Filter = 0;
  for (int i = 0; i < std::ssize(m_Setup.Filters); ++i) {
    // A button's index is its category, with 0 for all.
    SetBut1(m_Setup.Filters[i], i == m_Filter);
    m_Setup.Filters[i].OnPress([this, i] { ChooseFilter(i); });
  }
  for (const HeroDataPtr& hero : m_Setup.Heroes) AddCell(*hero);
  AddFillers();
  ShowFillers(static_cast<int>(m_Cells.size()));
}

// ---- The grid ----

// The tutorial finds a hero by his cell's name.
void TeamPicker::AddCell(const HeroData& hero) {
  const int id = hero.heroId;
  // Hero 1001 of category 2 gets a cell named "2@1001".
  const Node cell =
      AddRow(m_Setup.Grid.Child(0), m_Setup.Grid, std::to_string(hero.category) + "@" + std::to_string(id));
  cell.Find("BG").SetActive(false);
  const Node card = NewHeroCard(cell, hero);
  m_Cells[id] = {cell, card, hero.category};

  const CardMark refusal = Refusal(id);
  MarkCard(card, refusal);
  // A Busy hero stays bound so that he can be held and explained; Tap still turns him down. With
  // any other refusal the card gets no actions.
  if (refusal == CardMark::None || refusal == CardMark::Busy) BindCard(card, id, m_Setup.OnHold != Explained::Nobody);
}

void TeamPicker::BindCard(Node card, int id, bool explains) {
  const Node button = card.Find("But");
  // A press that has already explained the hero must not tap him as well. SingleClick keeps a
  // double click from taking him in and straight out again.
  button.OnPress(SingleClick([this, id, explains] {
    if (!explains || !m_Explained) Tap(id);
  }));
  if (!explains) return;
  const auto pressed = [this] {
    m_PressedAt = host::Now(host::Clock::Real);
    m_Explained = false;
  };
  const auto held = [this, id] {
    // m_Explained keeps one long press from opening the explanation twice.
    if (!m_Explained && host::Now(host::Clock::Real) - m_PressedAt >= HoldSeconds) Explain(id);
  };
  button.SetHook({pressed, {}, held});
}

void TeamPicker::AddFillers() {
  for (int i = 0; i < m_Setup.LeastCells; ++i) {
    const Node cell = m_Setup.Grid.Child(0).Clone();
    cell.SetParent(m_Setup.Grid);
    cell.SetName("0@0");
    m_Fillers.push_back(cell);
  }
}

// Whole lines, and never less than the least cells.
void TeamPicker::ShowFillers(int heroes) {
  const int least = m_Setup.LeastCells;
  // With 15 least cells, 12 heroes need 3 fillers, 17 need 3 (5 - 2) and 20 need none: there the
  // outer % turns 5 into 0.
  const int missing = heroes < least ? least - heroes : (PerLine - heroes % PerLine) % PerLine;
  for (int i = 0; i < least; ++i) m_Fillers[i].SetActive(i < missing);
  m_Setup.Scroll.SetScrollPos({0, 0});
  m_Setup.Scroll.SetScrollOn(false, heroes > least);
}

void TeamPicker::Filter(int category) {
  int shown = 0;
  for (auto& [hero, cell] : m_Cells) {
    const bool fits = category == 0 ? cell.Category >= 1 && cell.Category <= 3 : cell.Category == category;
    cell.Root.SetActive(fits);
    shown += fits;
  }
  ShowFillers(shown);
}

void TeamPicker::ChooseFilter(int category) {
  // exchange stores the new category and hands back the old one, so a press on the chosen filter
  // ends here without a sound.
  if (std::exchange(m_Filter, category) == category) return;
  PlaySound(sound::Tab);
  Filter(category);
  for (int i = 0; i < std::ssize(m_Setup.Filters); ++i) SetBut1(m_Setup.Filters[i], i == category);
}

void TeamPicker::Explain(int hero) {
  m_Explained = true;
  m_Setup.Root.SetActive(false);
  // The callback holds the root node and not the picker, so it can bring the view back without
  // this object.
  OpenWindow(RoleAttributeData{hero, [root = m_Setup.Root] { root.SetActive(true); }});
}

// ---- The team ----

void TeamPicker::Tap(int hero) {
  if (m_Cards.contains(hero)) return Remove(hero);
  if (Refusal(hero) != CardMark::None) return PlaySound(sound::Card);
  if (MembersOf(m_Team) == PerLine) {
    PlaySound(m_Setup.FullSound);
    ShowToast(Tid("TID_Tips_Common_0002"));
    return;
  }
  PlaySound(sound::Card);
  // The order matters: Take starts the card in its grid cell, AddRanks settles the places by
  // Priority, and Arrange then sends the cards there.
  Take(hero, m_Cells.at(hero).Root);
  AddRanks(m_Team, hero, [](int id) { return Game().GetHeroConfigByID(id).Priority; });
  Arrange();
}

// The hero's card for the team, at first in that parent.
void TeamPicker::Take(int hero, Node parent) {
  // Find's result is used unchecked, so the hero must be one of m_Setup.Heroes; Tap and Use see to
  // that.
  const Node card = NewHeroCard(parent, *Find(hero));
  BindCard(card, hero, m_Setup.OnHold == Explained::InTheTeamToo);
  m_Cards[hero] = card;
  MarkCard(m_Cells.at(hero).Card, CardMark::InTeam);
}

// The card drifts back towards the grid while it fades.
void TeamPicker::Remove(int hero) {
  PlaySound(sound::Card);
  // Leaves m_Cards at once, so the fading card no longer counts in Power and a new tap can take
  // the hero again with a new card.
  const Node card = m_Cards.extract(hero).mapped();
  card.GlideTo(m_Cells.at(hero).Root, LeaveSeconds, host::Clock::Game);
  // The fade lasts 0.55 of the glide's 5 seconds, so the card is gone after about a ninth of its
  // way in time.
  card.FadeTo(0, FadeSeconds, host::Clock::Game, [card] { card.Destroy(); });
  MarkCard(m_Cells.at(hero).Card, CardMark::None);
  RemoveRanks(m_Team, hero);
  Arrange();
}

void TeamPicker::Use(const LineUp& heroes) {
  for (auto& [hero, card] : std::exchange(m_Cards, {})) {
    card.Destroy();
    MarkCard(m_Cells.at(hero).Card, CardMark::None);
  }
  m_Team = {};
  for (size_t place = 0; place < heroes.size(); ++place) {
    const HeroDataPtr hero = Find(heroes[place]);
    // Take records a hero in m_Cards, so a second mention is skipped. Given 1001, 1001 and 1003,
    // places 1 and 3 are filled and place 2 stays 0; nobody moves up.
    if (!hero || m_Cards.contains(hero->heroId) || Refusal(hero->heroId) != CardMark::None) continue;
    m_Team[place] = hero->heroId;
    Take(hero->heroId, m_Setup.Places[place]);
  }
  m_Setup.Changed();
}

// Sends each card to its hero's place.
void TeamPicker::Arrange() {
  for (size_t i = 0; i < m_Team.size(); ++i) {
    if (!m_Team[i]) continue;
    const Node card = m_Cards.at(m_Team[i]);
    const Node place = m_Setup.Places[i];
    // A card already under its place is left alone, so its glide doesn't start anew.
    if (card.Parent() == place) continue;
    card.SetParent(place, host::Place::World);
    card.SetScale(1);
    card.GlideTo(place, GlideSeconds, host::Clock::Game);
  }
  m_Setup.Changed();
}

HeroDataPtr TeamPicker::Find(int hero) const {
  const auto found = std::ranges::find_if(m_Setup.Heroes, [&](const HeroDataPtr& own) { return own->heroId == hero; });
  return found == m_Setup.Heroes.end() ? nullptr : *found;
}

CardMark TeamPicker::Refusal(int hero) const { return m_Setup.Refusal ? m_Setup.Refusal(*Find(hero)) : CardMark::None; }

std::vector<HeroDataPtr> TeamPicker::Members() const {
  std::vector<HeroDataPtr> members;
  for (const int hero : m_Team)
    if (hero) members.push_back(Find(hero));
  return members;
}

int64_t TeamPicker::Power() const {
  int64_t power = 0;
  for (const auto& [hero, card] : m_Cards) power += Find(hero)->fc;
  return power;
}
