#pragma once
#include <array>
#include <string>
#include <vector>

#include "EventSystem/BattleEvents.h"
#include "Host/Assets.h"
#include "Host/Clock.h"
#include "Host/Node.h"

// How a status makes a body look. The numbers are those of the buff table.
enum class BodyLook { Normal = 0, Petrified = 1, Exiled = 2, Sheep = 3, PhysicallyExiled = 4, ZeroHealth = 5 };

// The bodies on the battlefield: who stands, lies or is gone, how each moves, and the looks and shapes that a status
// gives it. A dead hero's body stays for a revival.
class BattleBodies {
 public:
  void Add(int pos, host::Node body);
  host::Node Get(int pos) const { return m_Bodies.at(pos).Obj; }
  bool Alive(int pos) const { return m_Alive.at(pos); }
  bool Dead(int pos) const { return m_Bodies.at(pos).Died; }  // an empty place is not dead
  const std::array<bool, BattlePlaces + 1>& AllAlive() const { return m_Alive; }

  void Animate(const std::vector<int>& positions, const std::string& trigger);
  void Pause(bool paused);
  void SetClock(int pos, host::Clock clock);
  // While a hero holds the battle it moves on real time and all others on game time; 0 puts all on that clock.
  void SetClocks(int freezingPos, host::Clock others);

  void Die(int pos);     // it keeps its shape, no status shows any more
  void Corpse(int pos);  // an own hero turns grey
  bool Revive(int pos);  // false when it was not dead
  void RemoveDeadEnemies();
  void Remove(int pos);  // hidden and forgotten

  // Statuses. A stronger look stays when a weaker one comes.
  void SetLook(int pos, BodyLook look);
  void EndLook(int pos, BodyLook look);
  void Transform(int pos, BodyLook look, const host::Template& shape);
  void EndTransform(int pos, BodyLook look);
  static bool GetIsBuffReplace(BodyLook now, BodyLook entering);

 private:
  struct Body {
    host::Node Obj;
    host::Node Parked;  // its own figure, while it has another shape
    BodyLook Look = BodyLook::Normal;
    BodyLook Shape = BodyLook::Normal;  // what gave it another shape; a stronger look may lie over it
    bool Died = false;
  };
  static host::Node SlotOf(int pos, const Body& body);
  static std::string FigureName(int pos) { return IsOwnPlace(pos) ? "hero" : "body"; }
  static host::Node FigureOf(int pos, const Body& body) { return SlotOf(pos, body).TryFind(FigureName(pos)); }
  bool Takes(int pos, BodyLook look) const;
  void ShowOwnFigure(int pos, Body& body);

  std::array<Body, BattlePlaces + 1> m_Bodies;
  std::array<bool, BattlePlaces + 1> m_Alive{};
};
