#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "EventSystem/BattleEvents.h"
#include "Host/Clock.h"
#include "Host/Node.h"

class BattleAssets;
class BattlePoints;
struct LResConfig;

// The effects of skills: placed on the points of a body or of the scene, or fired from one and flown to another. They
// are pooled by resource and live for a time. An ultimate's effects run on real time, so that they go on while it holds
// the battle.
class BattleEffects {
 public:
  static constexpr double FadeSeconds = 0.15;

  BattleEffects(const BattleAssets& assets, const BattlePoints& points) : m_Assets(assets), m_Points(points) {}

  void Create(const EffectInfo& info);
  void Destroy(int pos, int resource);  // its picture fades
  void DestroyAll();                    // between waves
  void Pause(bool paused);
  // The clock of the effects that this hero caused or carries, and of those of the whole scene.
  void SetClockOfCaster(int pos, host::Clock clock);
  // While a hero holds the battle, its effects and the scene's run on real time and all others on game time.
  void SetClocks(int freezingPos);

  static void SetClock(host::Node effect, host::Clock clock);
  static void SetWords(host::Node effect);  // what it says stands in its template as a text id

 private:
  struct Effect {
    host::Node Obj;
    int Resource, Attacker;
    host::Timer Life;
  };
  bool Shows(int resource);
  void Place(const EffectInfo& info, const LResConfig& row, host::Node effect);
  void Fly(const LResConfig& row, host::Node effect, host::Node from, host::Node to, host::Clock clock);
  void Expire(int pos, host::Node effect, std::string_view pool);

  const BattleAssets& m_Assets;
  const BattlePoints& m_Points;
  std::map<int, std::vector<Effect>> m_HeroEffects;  // by position
  bool m_EndShown = false;                           // after the effect that ends the battle no other is shown
};
