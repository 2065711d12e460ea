// The teams that a player saves.
#include <algorithm>
#include <utility>
#include <vector>

#include "AddTeamsProto.pb.h"
#include "DeleteTeamsProto.pb.h"
#include "Excels/Formulas/Presets.h"
#include "GetTeamsInfoProto.pb.h"
#include "Host/Text.h"
#include "UpdateTeamsProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Growth.h"
#include "server/Rules/Words.h"

namespace practice {
namespace {

using Teams = tutorial::GetTeamsInfoResponse;

void ListTeams(Call& call, const tutorial::GetTeamsInfoRequest&, Teams& answer) { answer = call.Me.Get<Teams>(); }

void Forget(Call& call, int position) {
  if (position < 0 || position >= formula::Presets) Refuse(Unknown);
  auto& teams = *call.Me.Get<Teams>().mutable_teams();
  const auto held = std::ranges::find(teams, position, &tutorial::TeamsInfo::id);
  if (held != teams.end()) teams.erase(held);
}

void CheckHeroes(Call& call, const tutorial::TeamsInfo& team) {
  if (std::cmp_not_equal(team.teamsheroids_size(), TeamSize)) Refuse(Unknown);
  std::vector<int64_t> members;
  for (const int configId : team.teamsheroids()) {
    if (configId == 0) continue;
    const tutorial::Hero* hero = call.FindHero(configId);
    if (!hero) Refuse(Unknown);
    members.push_back(hero->id());
  }
  call.Team(members);
}

// Adding and updating are one, so that either can be sent again after a lost answer.
template <typename Request>
void Keep(Call& call, const Request& request, typename Wire<Request>::Answer&) {
  const tutorial::TeamsInfo& team = request.teams();
  const std::string& name = team.teamsname();
  if (name.empty() || !IsFitToShow(name) || host::CountCharacters(name) > formula::LongestTeamName) Refuse(BadName);
  CheckHeroes(call, team);
  Forget(call, team.id());
  tutorial::TeamsInfo& kept = *call.Me.Get<Teams>().add_teams();
  kept.set_id(team.id());
  kept.set_teamsname(name);
  *kept.mutable_teamsheroids() = team.teamsheroids();
  kept.set_teamstype(formula::PresetType);
}

void Delete(Call& call, const tutorial::DeleteTeamsRequest& request, tutorial::DeleteTeamsResponse&) {
  Forget(call, request.teamsid());
}

}  // namespace

FAMILY(Teams) {
  serve(ListTeams);
  serve(Keep<tutorial::AddTeamsRequest>);
  serve(Keep<tutorial::UpdateTeamsRequest>);
  serve(Delete);
}

}  // namespace practice
