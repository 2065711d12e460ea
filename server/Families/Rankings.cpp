#include <algorithm>
#include <functional>

#include "RankLoadingProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Growth.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"

namespace practice {
namespace {

void AddByCampaignStars(Ranking& ranking, const PlayerState& player) {
  int64_t stars = 0;
  for (const auto* track : {&player.pvenormalinfo(), &player.pveeliteinfo()})
    for (const auto& dungeon : track->dungeons()) stars += dungeon.flag();
  ranking.Add(player, stars);
}

void AddByTeamPower(Ranking& ranking, const PlayerState& player) {
  ranking.Add(player, PowerOf(StrongestHeroes(player)));
}

void AddByHeroStars(Ranking& ranking, const PlayerState& player) {
  int64_t stars = 0;
  std::vector<const tutorial::Hero*> shown;
  for (const tutorial::Hero& hero : player.herolist()) {
    stars += hero.starlevel();
    shown.push_back(&hero);
  }
  std::ranges::stable_sort(shown, std::greater(), &tutorial::Hero::starlevel);
  shown.resize(std::min(shown.size(), TeamSize));
  ranking.Add(player, stars, shown);
}

Registry::Ranker Everybody(void (*add)(Ranking&, const PlayerState&)) {
  return [add](Call& call, Ranking& ranking) {
    for (Call* player : call.Neighbours()) add(ranking, player->Game());
    for (const PlayerState& robot : Robots()) add(ranking, robot);
  };
}

void LoadRanking(Call& call, const tutorial::RankLoadingRequest& request, tutorial::RankLoadingResponse& answer) {
  const Registry::Ranker* rank = Registry::Instance().FindRanker(static_cast<RankKind>(request.ranktype()));
  if (!rank) Refuse(NotOpenYet);
  Ranking ranking;
  (*rank)(call, ranking);
  *answer.mutable_rankdata() = ranking.Top(ranking.Listed);
  const auto own = ranking.Find(call.Me.Id());
  answer.set_myvalue(own ? own->rankvalue() : ranking.OwnValue);
}

}  // namespace

FAMILY(Rankings) {
  serve(LoadRanking);
  serve.Ranks(RankKind::CampaignStars, Everybody(AddByCampaignStars));
  serve.Ranks(RankKind::HeroPower, Everybody(AddByTeamPower));
  serve.Ranks(RankKind::HeroStars, Everybody(AddByHeroStars));
}

}  // namespace practice
