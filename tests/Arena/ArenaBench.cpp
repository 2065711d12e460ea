// How a usual team fares in both arenas, fighting by itself:
//
//     build/tests/bench_Arena [battles for each line]
//
// The aim: 40 to 70 per cent of the ladder's matches are won, and level 10 beats the crown arena's last places.
#include <cstdio>
#include <functional>

#include "ArenaMatchProto.pb.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "server/Login.h"
#include "server/Registry.h"
#include "server/Rules/Crown.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"

namespace {

using Team = std::vector<tutorial::Hero>;

// The heroes whom a player has by then, as in the campaign's measurement.
Team UsualTeam(int level) {
  Team team;
  for (const int hero : level < 20   ? std::vector{1021, 1001, 1002, 1016, 1004}
                        : level < 40 ? std::vector{1021, 1005, 1010, 1019, 1004}
                                     : std::vector{1021, 1022, 1010, 1023, 1004})
    team.push_back(practice::UsualHero(hero, level, hero));
  return team;
}

int WinShare(const Team& own, int battles, const std::function<Team(int battle)>& rival) {
  int wins = 0;
  for (int battle = 1; battle <= battles; ++battle) {
    const auto outcome =
        kit::RunBattle(battle, {.own = own, .enemies = {rival(battle)}, .player = {.automatic = true}});
    wins += outcome.result && outcome.result->isWin == Enum_Result_Type::Victory;
  }
  return wins * 100 / battles;
}

void MeasureLadder(int level, int battles) {
  practice::Store store(":memory:");
  practice::Call call(store, *store.AddRole("usual", 1, "usual"));
  practice::MakeNewPlayer(call, "usual");
  call.Role().set_level(level);
  call.Game().clear_herolist();
  tutorial::ArenaMatchRequest request;
  for (const tutorial::Hero& hero : UsualTeam(level)) request.add_heroid((*call.Game().add_herolist() = hero).id());
  call.Save();

  const int share = WinShare(UsualTeam(level), battles, [&](int) {
    practice::SetNow(practice::MomentOf({2026, 3, 11, 12}));
    tutorial::ArenaMatchResponse match;
    match.ParseFromString(
        practice::Registry::Instance()
            .Answer(store, call.Me.Id(), Wire<tutorial::ArenaMatchRequest>::Key, request.SerializeAsString())
            .back()
            .Body);
    return Team(match.herolist().begin(), match.herolist().end());
  });
  std::printf("ladder  level %2d              won %3d%%\n", level, share);
}

// Against the made-up players from that place upwards.
void MeasureCrown(int level, int place, int battles) {
  const int share = WinShare(UsualTeam(level), battles, [&](int battle) {
    const practice::PlayerState robot = practice::CrownRobot(place - (battle - 1) % (place / 10 + 1));
    Team team;
    for (const tutorial::Hero* hero : practice::StrongestHeroes(robot)) team.push_back(*hero);
    return team;
  });
  std::printf("crown   level %2d  place %4d  won %3d%%\n", level, place, share);
}

}  // namespace

int main(int argc, char** argv) {
  const int battles = argc > 1 ? std::atoi(argv[1]) : 40;
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  for (const int level : {10, 30, 60}) MeasureLadder(level, battles);
  for (const auto& [level, place] : {std::pair(10, 9688), {10, 7000}, {30, 500}, {60, 5}})
    MeasureCrown(level, place, battles);
  host::Stop();
}
