#pragma once
#include <memory>
#include <string_view>
#include <utility>

#include "Common/Ids.h"

// What the rest of the game tells the tutorial and asks of it. The tutorial's engine puts itself here at start-up;
// until then nobody is guided.
class Guide {
 public:
  virtual ~Guide() = default;
  // Something happened that a step may wait for; Opened, Ready and Redrawn name the screen. With the id of a weak guide
  // it starts that one, from the given step.
  virtual void CheckGuideForce(Trigger, std::string_view /*screen*/ = {}, int /*weakGuide*/ = 0,
                               int /*startStep*/ = 0) {}
  virtual void CompleteStep(Finish) {}  // ends the present step when it waits for this kind of finish
  virtual bool IsGuideForceComplete() const { return true; }
  virtual bool IsGuideCompleteById(int /*guide*/) const { return true; }  // one of the forced guides
  virtual bool iSReturnLockScrrrn() const { return false; }               // whether a step is running
  virtual bool isLGuide() const { return false; }                         // whether a weak guide runs
  virtual bool GuideCanAction() const { return true; }                    // whether the player may press anything
};

namespace detail {
inline std::shared_ptr<Guide> s_Guide = std::make_shared<Guide>();
}
inline Guide& TheGuide() { return *detail::s_Guide; }
inline void SetGuide(std::shared_ptr<Guide> guide) { detail::s_Guide = std::move(guide); }
