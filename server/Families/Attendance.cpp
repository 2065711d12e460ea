#include "HeartBeatProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

namespace practice {
namespace {

// Asks for nothing. As a request it lets every family catch up with the time. Skill points are the one currency that
// grows without a countdown in the game.
void Beat(Call& call, const tutorial::HeartBeatRequest&, tutorial::HeartBeatResponse&) {
  call.Count(item::SkillPoints);
}

void CountLoginDay(Call& call) {
  if (call.FirstToday("login", Constants().sign_in_day_reset)) Did(call, Deed::LoginDay);
}

void PushPlayer(Call& call) { call.PushEverything(); }

}  // namespace

FAMILY(Attendance) {
  serve(Beat);
  serve.CatchUp(CountLoginDay);
  serve.OnReEntry(PushPlayer);
}

}  // namespace practice
