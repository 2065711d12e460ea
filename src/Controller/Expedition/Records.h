#pragma once
#include <functional>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"
#include "CommonProto.pb.h"
#include "GetRewardZCleanerEventProto.pb.h"
#include "ZCleanerLoadQuestProto.pb.h"

struct LZCleanerEventConfig;

// A request about that instruction.
template <typename Request>
Request RequestAbout(const tutorial::ZCleanerEventInfo& instruction) {
  Request request;
  request.set_id(instruction.id());
  request.set_eventnumber(instruction.eventnumber());
  return request;
}

// ExpeditionEvent: one battle instruction.
struct ExpeditionEventData {
  static constexpr auto Id = UISessionID::ExpeditionEvent;
  tutorial::ZCleanerEventInfo zCleanerEvent;
};

// ExpeditionRecording: the log of one board.
struct ExpeditionRecordingData {
  static constexpr auto Id = UISessionID::ExpeditionRecording;
  int zcleanerType = 0;
};

// ExpeditionStageReward: the stage quests of both boards.
struct ExpeditionStageRewardData {
  static constexpr auto Id = UISessionID::ExpeditionStageReward;
  tutorial::ZCleanerLoadQuestResponse QuestList;
  std::function<void()> closeCallBack;  // when the player closes it
};

// ExpeditionLoad: waits for an answer, whose handler closes it.
struct ExpeditionLoadData {
  static constexpr auto Id = UISessionID::ExpeditionLoad;
  std::function<void()> theCallBack;  // sends the request, at once and at each retry
};

// EventResult: the long report of a timed instruction.
struct EventResultData {
  static constexpr auto Id = UISessionID::EventResult;
  const LZCleanerEventConfig* ZCQfig = nullptr;
  std::vector<int> HeroIdList;                  // config ids
  std::vector<ItemInfo> baseItems, extraItems;  // what was found
  tutorial::GetRewardZCleanerEventRequest Claim;
  tutorial::ZCleanerEventInfo Instruction;
  std::vector<ItemInfo> ShownBase, ShownExtra;  // what the slots show
};
