/*
 * Keeps the latest snatch targets per drawing and runs all their cool-downs on one named tick.
 * Whether that tick still exists decides if stored batches count.
 */
#include "Data/BattleSlots.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "RaiderTeamsInfoProto.pb.h"

namespace {

constexpr const char* Countdown = "HuntingTimer";

// The targets belong to one stay in the game. The next one begins without the countdown, and so without them.
bool AreOfThisStay() { return Game().HasNamedTick(Countdown); }

}  // namespace

void BattleSlots::SetHuntingData(int drawing, const tutorial::RaiderTeamsInfoResponse& answer) {
  // This check must come before the tick is set below; after that it would hold, and old batches
  // would stay.
  if (!AreOfThisStay()) m_Hunting.clear();
  m_Hunting[drawing] = {ReadRecords<HuntingTarget>(answer.teamlist()), std::max(answer.sceonds(), 0),
                        answer.lowpicitemstr(), answer.midpicitemstr(), answer.upppicitemstr()};
  Game().SetNamedTick(Countdown, [this] {
    for (auto& [drawing, batch] : m_Hunting)
      if (batch.HuntingthetimeData > 0) --batch.HuntingthetimeData;
  });
}

const HuntingBatch* BattleSlots::GetHuntingData(int drawing) const {
  const auto batch = m_Hunting.find(drawing);
  return batch == m_Hunting.end() || !AreOfThisStay() ? nullptr : &batch->second;
}

int BattleSlots::GetShareHuntingTime() const {
  if (!AreOfThisStay()) return 0;
  // Drawings go in ascending order and finished ones are passed over: with 0 s and 30 s left, 30
  // is returned.
  for (const auto& [drawing, batch] : m_Hunting)
    if (batch.HuntingthetimeData > 0) return batch.HuntingthetimeData;
  return 0;
}
