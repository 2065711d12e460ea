#pragma once
#include "ArenaLoadDataProto.pb.h"
#include "server/Call.h"

// The ladder arena's bounty board: three slots, each with a task or cooling down until its next one.
namespace practice {

void ListBounties(Call& call, google::protobuf::RepeatedPtrField<tutorial::ArenaWantedInfo>& list);
void AdvanceBounties(Call& call, int winStreak);  // after a fight; the streak is 0 after a loss
void TakeBounty(Call& call, int fence);

}  // namespace practice
