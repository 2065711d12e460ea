#include "GetTeamsInfoProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

using Teams = tutorial::GetTeamsInfoResponse;

void ListTeams(Call& call, const tutorial::GetTeamsInfoRequest&, Teams& answer) { answer = call.Me.Get<Teams>(); }

}  // namespace

void ServeTeams(Registry& serve) { serve(803, ListTeams); }

}  // namespace practice
