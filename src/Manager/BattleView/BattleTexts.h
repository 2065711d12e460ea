#pragma once
#include <array>
#include <string>

#include "Battle/TimerList.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Assets.h"

class BattlePoints;
enum class Enum_Battle_Hint_Type : int;

// The short texts that rise over heroes: damage, healing, energy, misses, and what a buff says. The template gives each
// kind its look and motion. Texts that come together take a line each.
class BattleTexts {
 public:
  // Where texts of one kind stand, and for how long.
  struct Kind {
    int Column, FirstLine;
    double Top, Step;  // height of line 0, and from line to line
    double Seconds;
    bool Once = false;  // a text that still stands there is renewed, not told twice
  };

  BattleTexts(const BattlePoints& points, TimerList& timers) : m_Points(points), m_Timers(timers) {}

  void SetTemplate(host::Template form) { m_Form = std::move(form); }
  void Show(int pos, Enum_Battle_Hint_Type kind, const std::string& value = {});
  void ShowBuff(int pos, const std::string& text, int colour);  // 1 blue, 2 orange

 private:
  struct Line {
    int Order = 0;  // the older, the lower; 0: free
    std::string Text = {};
    host::Node Words = {};
  };
  void Rise(int pos, const Kind& kind, std::string_view element, const std::string& text);

  const BattlePoints& m_Points;
  TimerList& m_Timers;
  host::Template m_Form;
  // Texts in sight, by position, column and line. More lines would reach the next hero's numbers.
  std::array<std::array<std::array<Line, 4>, 2>, BattlePlaces + 1> m_Lines{};
  int m_Count = 0;
};
