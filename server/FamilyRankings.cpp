#include <algorithm>
#include <deque>
#include <limits>
#include <map>
#include <set>

#include "RankLoadingProto.pb.h"
#include "server/Registry.h"
#include "server/Robots.h"

namespace practice {
namespace {

using State = tutorial::EnterGameResponse;
constexpr size_t ListedPlaces = 50;
constexpr size_t TeamSize = 5;

// The best heroes in this respect, the best one first.
template <typename Score>
std::vector<const tutorial::Hero*> BestHeroes(const State& state, Score score) {
  std::vector<const tutorial::Hero*> heroes;
  for (const tutorial::Hero& hero : state.herolist()) heroes.push_back(&hero);
  std::ranges::stable_sort(heroes, std::greater(), [&](const auto* hero) { return score(*hero); });
  heroes.resize(std::min(heroes.size(), TeamSize));
  return heroes;
}
int PowerOf(const tutorial::Hero& hero) { return hero.fc(); }
int StarsOf(const tutorial::Hero& hero) { return hero.starlevel(); }

int64_t CampaignStars(const State& state) {
  int64_t stars = 0;
  for (const auto* track : {&state.pvenormalinfo(), &state.pveeliteinfo()})
    for (const auto& dungeon : track->dungeons()) stars += dungeon.flag();
  return stars;
}
int64_t TeamPower(const State& state) {
  int64_t power = 0;
  for (const tutorial::Hero* hero : BestHeroes(state, PowerOf)) power += hero->fc();
  return power;
}
int64_t HeroStars(const State& state) {
  int64_t stars = 0;
  for (const tutorial::Hero& hero : state.herolist()) stars += hero.starlevel();
  return stars;
}

// What a ranking counts, and the team that it shows.
struct Ranking {
  int64_t (*Value)(const State&);
  int (*Hero)(const tutorial::Hero&);
};
const std::map<int, Ranking> Rankings = {
    {1, {CampaignStars, PowerOf}},
    {10, {TeamPower, PowerOf}},
    {11, {HeroStars, StarsOf}},
};

int Capped(int64_t value) { return static_cast<int>(std::min<int64_t>(value, std::numeric_limits<int>::max())); }

tutorial::RankInfo RowOfPlayer(const State& state, const Ranking& ranking, int64_t value, int place) {
  tutorial::RankInfo row;
  row.set_rank(place);
  row.set_head(state.player().headportrait());
  row.set_vip(state.player().viplevel());
  row.set_level(state.player().level());
  row.set_nickname(state.player().nickname());
  row.set_rankvalue(Capped(value));
  row.set_roleid(state.player().playerid());
  for (const tutorial::Hero* hero : BestHeroes(state, ranking.Hero)) {
    auto& member = *row.add_heros();
    member.set_heroid(hero->heroid());
    member.set_level(hero->level());
    member.set_starlevel(hero->starlevel());
    member.set_qualitylevel(hero->qualitylevel());
    member.set_fc(hero->fc());
  }
  return row;
}

void LoadRanking(Call& call, const tutorial::RankLoadingRequest& request, tutorial::RankLoadingResponse& answer) {
  const auto ranking = Rankings.find(request.ranktype());
  if (ranking == Rankings.end()) Refuse(NotOpenYet);

  struct Place {
    int64_t Value;
    const State* Player;
  };
  std::vector<Place> places;
  const auto add = [&](const State& state) { places.push_back({ranking->second.Value(state), &state}); };
  std::deque<Player> players;
  std::set<std::string> names;  // the client finds the player's own row by name
  for (const int64_t role : call.Players().Neighbours(call.Me.Id())) {
    add(role == call.Me.Id() ? call.Game() : players.emplace_back(call.Players(), role).Get<State>());
    names.insert(places.back().Player->player().nickname());
  }
  for (const State& robot : Robots())
    if (!names.contains(robot.player().nickname())) add(robot);

  std::ranges::sort(places, [](const Place& a, const Place& b) {
    return a.Value != b.Value ? a.Value > b.Value : a.Player->player().playerid() < b.Player->player().playerid();
  });
  places.resize(std::min(places.size(), ListedPlaces));
  for (const Place& place : places)
    *answer.add_rankdata() = RowOfPlayer(*place.Player, ranking->second, place.Value, answer.rankdata_size() + 1);
  answer.set_myvalue(Capped(ranking->second.Value(call.Game())));
}

}  // namespace

void ServeRankings(Registry& serve) { serve(1400, LoadRanking); }

}  // namespace practice
