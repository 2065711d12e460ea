#pragma once
#include <array>

#include "EventSystem/BattleEvents.h"
#include "Host/Node.h"

class BattleAssets;
class BattleBars;
class BattleBodies;
class BattlePoints;

// What tells the player that a hero is ready: the glow and the button of the ultimate and of the trigger skill on an
// own body, and the glow of full energy on a bar. Between waves they wait out of sight.
class ReadyGlows {
 public:
  ReadyGlows(const BattleAssets& assets, const BattlePoints& points, const BattleBodies& bodies, const BattleBars& bars)
      : m_Assets(assets), m_Points(points), m_Bodies(bodies), m_Bars(bars) {}

  void SetButtons(int pos, host::Node ultimate, host::Node trigger);
  void SetReady(int pos, bool ready);         // the ultimate
  void SetTriggerReady(int pos, bool ready);  // the trigger skill
  void Remove(int pos);                       // the ultimate was cast
  void RemoveTrigger(int pos);
  void Hide(int pos);  // the hero cannot act, or died
  void Show(int pos);  // it can again
  void ShowAll();      // a wave starts
  void Pause(bool paused);
  void Forget(int pos);
  void HideUltimateButton(int pos) { SetStrokesBut(pos, false); }

  bool InterludeAnimator = true;  // no wave is being fought

 private:
  struct Glow {
    host::Node Ultimate, Trigger, Energy;
    host::Node UltimateButton, TriggerButton;
  };
  void SetStrokesBut(int pos, bool show);

  const BattleAssets& m_Assets;
  const BattlePoints& m_Points;
  const BattleBodies& m_Bodies;
  const BattleBars& m_Bars;
  std::array<Glow, BattlePlaces + 1> m_Glows;
};
