#pragma once
#include <functional>

#include "EventSystem/Event.h"
#include "Excels/Rows.h"
#include "Host/Node.h"

struct GuideBubble;

// LockScreen of a step.
namespace guide_lock {
enum : int {
  None = 0,
  ButAnchor = 1,  // the anchor is raised above the lock
  All = 2,
  Block = 3,  // as ButAnchor, mostly without one
  Hole = 4,   // only the anchor takes presses on its layer and below; pop-ups above it stay usable
};
}

// What a step of the tutorial puts on the screen: ring, finger and bubble, and the lock or the mask with its hole. The
// lock outlasts its step, so that nothing is pressed while the next screen opens.
class GuideMarks {
 public:
  // `tapped` hears a tap on the lock, once the bubble stands.
  void Show(const LGuideStepConfig& step, host::Node anchor, std::function<void()> tapped);
  void Follow();  // each frame: the anchor may move
  void ClearRes();

  void Lock();
  void Unlock() { m_BlackBg.Destroy(); }
  bool IsLocked() const { return static_cast<bool>(m_BlackBg); }

 private:
  void ProcessBlackBg(std::function<void()> tapped);
  void ProcessMask();
  void ProcessBubble(const GuideBubble& words);
  void Flash();
  void PlaceRing(host::Node ring) const;
  void PlaceFinger();
  void PlaceBubble();

  const LGuideStepConfig* m_Step = nullptr;
  host::Node m_BtnObj, m_Raised;
  host::Node m_BlackBg, m_Mask, m_Catcher;
  host::Node m_Ring, m_Finger, m_Bubble, m_Flash;
  bool BubbleAniFinish = false;
  bool m_IsHit = false;  // the last press reached the anchor, or released an ultimate
  Listener OnEVENT_UNIQUESKILL_START;
  host::Timer m_FlashTimer;
};
