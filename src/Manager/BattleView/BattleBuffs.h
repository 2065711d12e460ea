#pragma once
#include <map>
#include <vector>

#include "EventSystem/BattleEvents.h"
#include "Host/Node.h"

class BattleAssets;
class BattleBodies;
class BattlePoints;

// What buffs leave on a body for as long as they last: an icon in the row above it, and effects on its points.
class BattleBuffs {
 public:
  BattleBuffs(const BattleAssets& assets, const BattlePoints& points, const BattleBodies& bodies)
      : m_Assets(assets), m_Points(points), m_Bodies(bodies) {}

  void SetTemplate(host::Template icon) { m_BuffPre = std::move(icon); }
  void Create(int pos, const BuffEffectInfo& info);
  void Close(int pos, int buff);
  void ChangeArrow(const PropertyBuffInfo& info);  // of a raised or lowered attribute
  void RemoveOf(int pos);                          // the hero died: its own, and those on others that belong to it
  void RemoveAll();                                // between waves; arrows stay

 private:
  struct Buff {
    int BuffID;
    host::Node Icon;
    std::vector<host::Node> Effects;
    int RelevantPos;  // whose death also ends it
    void Remove();
  };
  host::Node AddIcon(int pos, int picture, int sequence);

  const BattleAssets& m_Assets;
  const BattlePoints& m_Points;
  const BattleBodies& m_Bodies;
  host::Template m_BuffPre;
  std::map<int, std::vector<Buff>> m_Buffs;                            // by position
  std::map<int, std::vector<std::pair<int, host::Node>>> m_BuffIcons;  // arrows: buff id and icon
};
