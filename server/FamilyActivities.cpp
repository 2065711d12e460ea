#include <ctime>

#include "ActivityListGetProto.pb.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

std::string DateText(int64_t moment) {
  const std::time_t seconds = moment;
  char text[32];
  std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", std::localtime(&seconds));
  return text;
}

// No activity runs yet.
void ListActivities(Call&, const tutorial::ActivityListGetRequest&, tutorial::ActivityListGetResponse& answer) {
  answer.set_currentdate(DateText(Now()));
}

void AskActivity(Call&, const tutorial::OperationsActivityGetDataRequest&,
                 tutorial::OperationsActivityGetDataResponse&) {
  Refuse(ActivityClosed);
}

}  // namespace

void ServeActivities(Registry& serve) {
  serve(1600, ListActivities);
  serve(2500, AskActivity);
}

}  // namespace practice
