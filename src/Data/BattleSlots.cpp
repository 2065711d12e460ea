#include "Data/BattleSlots.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "RaiderTeamsInfoProto.pb.h"

void BattleSlots::SetHuntingData(int drawing, const tutorial::RaiderTeamsInfoResponse& answer) {
  m_Hunting[drawing] = {ReadRecords<HuntingTarget>(answer.teamlist()), answer.sceonds(), answer.lowpicitemstr(),
                        answer.midpicitemstr(), answer.upppicitemstr()};
  LDataManager::Instance().SetNamedTick("HuntingTimer", [this] {
    for (auto& [drawing, batch] : m_Hunting)
      if (batch.HuntingthetimeData > 0) --batch.HuntingthetimeData;
  });
}

const HuntingBatch* BattleSlots::GetHuntingData(int drawing) const {
  const auto batch = m_Hunting.find(drawing);
  return batch == m_Hunting.end() ? nullptr : &batch->second;
}

int BattleSlots::GetShareHuntingTime() const {
  for (const auto& [drawing, batch] : m_Hunting)
    if (batch.HuntingthetimeData > 0) return batch.HuntingthetimeData;
  return 0;
}
