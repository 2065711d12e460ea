#include "Controller/Guide/Signpost.h"

#include "Common/Ids.h"
#include "Controller/Guide/Anchors.h"
#include "Excels/GuideTables.h"

namespace {

constexpr double Patience = 2;  // seconds
// Anchors: of map, level, picker, settlement, the draw's result and its two screens, hero, roster, missions, mail,
// shop.
constexpr int WaysBack[] = {200, 300, 401, 750, 1000, 900, 800, 1300, 1101, 1500, 2202, 1800};

const LGuideStepConfig& Marks() {
  static const LGuideStepConfig marks = [] {
    LGuideStepConfig step{};
    step.Aperture = GuideAperture{.ResID = 70700000, .Scale = 1};
    step.Arrow = GuideArrow{.ResID = 70700002, .PosY = 0.45};
    return step;
  }();
  return marks;
}

bool IsAPress(const LGuideStepConfig& step) {
  return step.AnchorButton && step.LockScreen == guide_lock::Hole && step.Finish.ID == static_cast<int>(Finish::Tap);
}

}  // namespace

host::Node Signpost::LastPressBefore(int step, const Table<LGuideStepConfig>& lesson) {
  while (const LGuideStepConfig* earlier = lesson.Find(--step))
    if (const host::Node button = IsAPress(*earlier) ? anchor::Find(*earlier->AnchorButton) : host::Node())
      return button;
  return {};
}

host::Node Signpost::WayBack() {
  for (const int id : WaysBack)
    if (const host::Node button = anchor::Find(id)) return button;
  return {};
}

void Signpost::PointAt(host::Node way) {
  if (way && way == m_Way) return m_Marks.Follow();
  m_Way = way;
  m_Marks.ClearRes();
  m_Patience.Cancel();
  if (way) m_Patience.Once(host::Clock::Real, Patience, [this] { m_Marks.Show(Marks(), m_Way, {}); });
}
