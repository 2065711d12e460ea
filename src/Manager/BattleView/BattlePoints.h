#pragma once
#include <array>
#include <vector>

#include "EventSystem/BattleEvents.h"
#include "Host/Node.h"

// The named points of the battle: where bodies stand, where effects are mounted and fired from, where texts rise.
class BattlePoints {
 public:
  void FindScene(host::Node scene, host::Node hud);
  void RegisterBody(int pos, host::Node body);

  // The points of a resource's mount key; none for an unknown key or a place without a body. `otherSide` takes the
  // double-hit points of the side opposite the target.
  std::vector<host::Node> AttachPoints(int key, int target, int attacker, bool otherSide) const;
  host::Node FirePoint(int kind, int target, int attacker) const;
  host::Node HeroParent(int pos) const { return m_HeroParent.at(pos); }
  host::Node TextParent(int pos) const { return m_TextParent.at(pos); }
  host::Node Background() const { return m_Background; }

 private:
  struct Body {
    host::Node Fire;
    std::vector<host::Node> Hit, Number, Head, Middle, Foot;
  };
  static int Side(int pos) { return !IsOwnPlace(pos); }
  static const std::vector<host::Node>* PointsOf(const Body& body, int key);

  std::array<host::Node, BattlePlaces + 1> m_HeroParent, m_TextParent;
  std::array<Body, BattlePlaces + 1> m_Bodies;
  std::array<std::array<host::Node, 2>, 2> m_Team;       // by team point and side
  std::array<std::array<host::Node, 2>, 3> m_DoubleHit;  // by number and side
  std::array<host::Node, 5> m_Kill;
  std::array<host::Node, 2> m_GlobalFire;
  host::Node m_Centre, m_HudCentre, m_Background;
};
