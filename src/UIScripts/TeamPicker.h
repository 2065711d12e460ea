#pragma once
#include <array>
#include <functional>
#include <map>
#include <vector>

#include "Common/Ids.h"
#include "Data/CardProperty.h"
#include "Host/Node.h"
#include "UIScripts/HeroCard.h"
#include "UIScripts/LineUp.h"

// The player's heroes in a grid, and five places for the team. A tap puts a hero into the team or takes him out; a hero
// that is held is explained. It belongs to one showing of a screen and ends with the view.
class TeamPicker {
 public:
  enum class Explained { Nobody, InTheGrid, InTheTeamToo };
  struct Setup {
    host::Node Root;                                   // of the screen; out of sight while a hero is explained
    std::array<host::Node, 5> Places;                  // the front-most first
    host::Node Scroll, Grid;                           // the grid's first child is the pattern of its cells
    std::vector<host::Node> Filters;                   // buttons for all heroes and for each category, if it has any
    std::vector<HeroDataPtr> Heroes;                   // in the order of the grid
    std::function<CardMark(const HeroData&)> Refusal;  // why a hero can't be chosen; None or empty: he can
    std::function<void()> Changed;                     // the team did
    Explained OnHold = Explained::InTheGrid;
    int LeastCells = 15;
    int FullSound = sound::Back;  // of a tap on a sixth hero
  };
  void Open(Setup setup);

  // Takes these heroes by place; whoever is missing or can't be chosen leaves his place empty.
  void Use(const LineUp& heroes);
  void Filter(int category);  // 1 to 3, or 0 for all

  const LineUp& Team() const { return m_Team; }
  int64_t Power() const;                     // of the team
  std::vector<HeroDataPtr> Members() const;  // the front-most first

 private:
  void AddCell(const HeroData& hero);
  void AddFillers();
  void ShowFillers(int heroes);
  void ChooseFilter(int category);
  void BindCard(host::Node card, int id, bool explains);
  void Tap(int hero);
  void Take(int hero, host::Node parent);
  void Remove(int hero);
  void Arrange();
  void Explain(int hero);
  HeroDataPtr Find(int hero) const;
  CardMark Refusal(int hero) const;

  struct Cell {
    host::Node Root, Card;
    int Category = 0;
  };
  Setup m_Setup;
  std::map<int, Cell> m_Cells;        // by hero, like all here
  std::vector<host::Node> m_Fillers;  // empty cells that complete the grid
  int m_Filter = 0;
  LineUp m_Team{};
  std::map<int, host::Node> m_Cards;  // of the team
  double m_PressedAt = 0;
  bool m_Explained = false;  // by the present press
};
