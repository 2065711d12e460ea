#pragma once
#include <functional>
#include <map>
#include <vector>

#include "Battle/TimerList.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Clock.h"
#include "Host/Node.h"

// A hero's head on the action bar. Up to 0.76 the hero gathers points for its next skill, from there on it casts.
// Events tell where the head stands and how fast it moves; between them it moves on by itself. Small marks show its
// buffs and what kind of skill comes.
class SliderUICtrl {
 public:
  // `gone` runs when the head has vanished.
  SliderUICtrl(host::Node slider, int pos, std::function<void()> gone);
  ~SliderUICtrl();
  SliderUICtrl(const SliderUICtrl&) = delete;

  int Pos() const { return m_Pos; }
  host::Node Slider() const { return m_Slider; }
  double Place() const { return m_Slider.Value() * m_Slider.Size().x; }  // from the left end
  void ShiftHead(double target);  // beside its place; each frame it goes a part of the way
  void Over();                    // the hero died: vanishes

 private:
  void Refresh(const SpellData& data);
  void Update();
  void Draw();
  double Now() const { return host::Now(m_IsKillSkill ? host::Clock::Real : host::Clock::Game); }
  void CreateIcon(int id);
  void DestroyIcon(int id);
  void Flash(int id, host::Node parent, double seconds, host::Clock clock);

  host::Node m_Slider, m_IconParent, m_Head;
  const int m_Pos;
  std::function<void()> m_Gone;
  double m_CardAP = 0, m_StageAP = 0, m_BuffAccelerate = 0, m_BaseValueToTal = 0, m_RatioToTal = 0, m_LastTime = 0;
  bool m_IsKillSkill = false, m_Start = false, m_IsWorking = true;
  std::map<int, host::Node> m_BuffIcons;  // by resource id
  TimerList m_Flashes;
  host::Timer m_End;
  std::vector<Listener> m_Listeners;
};
