#include "ActivityListGetProto.pb.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

// No activity runs yet.
void ListActivities(Call&, const tutorial::ActivityListGetRequest&, tutorial::ActivityListGetResponse& answer) {
  answer.set_currentdate(DateText(Now()));
}

void AskActivity(Call&, const tutorial::OperationsActivityGetDataRequest&,
                 tutorial::OperationsActivityGetDataResponse&) {
  Refuse(ActivityClosed);
}

}  // namespace

FAMILY(Activities) {
  serve(ListActivities);
  serve(AskActivity);
}

}  // namespace practice
