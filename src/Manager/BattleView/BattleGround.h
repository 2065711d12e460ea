#pragma once
#include <functional>

#include "Battle/TimerList.h"
#include "Host/Node.h"

class BattleAssets;

// What frames the fight: the background and the dark moment in which it changes, the warning before a boss, and the
// button that leads to the next wave.
class BattleGround {
 public:
  BattleGround(const BattleAssets& assets, TimerList& timers) : m_Assets(assets), m_Timers(timers) {}

  void Find(host::Node background, host::Node hud, std::function<void()> next);
  void AddCJBG(int background, bool boss);
  void ShowNext();       // a wave is won and another follows
  void PressNextSoon();  // in auto mode
  bool m_Automatic = false;

 private:
  void ShowBackground();
  void SetMask();
  void WarnOfBoss();
  void ClearanceButClick();

  const BattleAssets& m_Assets;
  TimerList& m_Timers;
  host::Node m_Background, m_Panel, m_Clearance, m_Mask;
  std::function<void()> m_Next;
  int m_BattleBGRes = -1, m_FrequencyNum = 0;
  host::Timer m_Fade, m_NextGuard;
};
