#include "GetTeamsInfoProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

using Teams = tutorial::GetTeamsInfoResponse;

void ListTeams(Call& call, const tutorial::GetTeamsInfoRequest&, Teams& answer) { answer = call.Me.Get<Teams>(); }

}  // namespace

FAMILY(Teams) { serve(ListTeams); }

}  // namespace practice
