#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "Controller/Guide/LGuideCtrl.h"
#include "Kit/Evening.h"
#include "Kit/Graduates.h"
#include "Kit/Wire.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Call.h"

using Progress = tutorial::WizardInfoListGetResponse;

// A player who presses only what the tutorial marks. When it marks nothing for a while, he does the obvious: he closes
// a pop-up, goes on to the next wave or follows a glow. He releases no ultimates. Each mark is checked, and
// with SHOTS its picture is saved, with ENGLISH=1 in English.
class Pupil : public kit::Evening {
 protected:
  Pupil();

  // Step 4 of guide 7 is 704; 0 when there is no current step.
  static int Step();
  static int Module() { return Step() / 100; }
  static bool IsChainOver() { return TheGuide().IsGuideForceComplete(); }
  static std::vector<int> OwnHeroes();
  static Node Ring();
  static Node Bubble();
  static bool SeesSignpost();
  static bool IsLocked();  // by the lock or the mask

  void Follow(const std::function<bool()>& isDone, double seconds = 900);  // throws when that is not reached
  bool TryToFollow(const std::function<bool()>& isDone, double seconds);
  void FollowTo(int step);              // until that step has stood for a moment
  static void TapAt(host::Vec2 point);  // from the middle of the screen
  void TapRing();
  // That answer is held back so long, and is on its way then.
  template <typename Request>
  void TapRingAndWaitFor(double seconds) {
    TapRingAndWaitFor(::Wire<Request>::Key, seconds);
  }
  void TapRingAndWaitFor(int key, double seconds);

  Progress Saved();  // what the server holds once all is sent
  void EnterAsAnother(const std::string& user);
  // The marked steps of that guide which he has not met.
  std::vector<int> Missed(int guide) const;

  std::set<int> m_Met;               // marked steps
  std::vector<std::string> m_Led;    // the buttons at which a signpost stood, as "screen/button"
  std::vector<std::string> m_Alone;  // the screens on which he did the obvious, but for battles

 private:
  void Act();
  void LookAtMarks();
  void LookAtSignpost();
  void DoTheObvious();

  std::pair<int, bool> m_Sight;  // the step, and whether it shows marks
  int m_Frames = 0;              // since that changed, or he last did the obvious
};
