#pragma once
#include <functional>
#include <vector>

#include "Host/Node.h"

struct GuidePerformed;

// What the steps of the tutorial do to the game besides marking it, and how that is undone.
class GuideActions {
 public:
  struct Ends {
    std::function<void()> Story, DemoBattle;
  };
  void Perform(const GuidePerformed& action, const Ends& ends);
  void Hold(host::Node widget);  // brings it into the view of its list, if it has one, and freezes that
  void Release();                // lists move again, and a battle that was paused goes on

 private:
  void Pause(bool paused);
  void Freeze(host::Node list);
  host::Vec2 ScrollCells(int anchor, const std::vector<int>& shown);

  std::vector<host::Node> m_Frozen;
  bool m_HasPaused = false;
};
