#pragma once
#include "Controller/Guide/GuideMarks.h"
#include "Excels/Table.h"

// Shows a newcomer the way on while the forced chain waits for him on another screen: after a lost battle, a refusal or
// a lost answer, or when a lesson has ended away from the home hub. It is a ring and a finger, and locks nothing.
class Signpost {
 public:
  // The buttons that lead on. Only one that is in sight counts.
  static host::Node LastPressBefore(int step, const Table<LGuideStepConfig>& lesson);
  static host::Node WayBack();

  // Each frame, with nothing while no way is needed. The marks come when the way has been the same for a while.
  void PointAt(host::Node way);

 private:
  host::Node m_Way;
  GuideMarks m_Marks;
  host::Timer m_Patience;
};
