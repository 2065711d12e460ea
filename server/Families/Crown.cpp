#include "server/Rules/Crown.h"

#include <algorithm>
#include <string>
#include <utility>

#include "ArenaPkEnterProto.pb.h"
#include "ArenaPkRankDataProto.pb.h"
#include "ArenaPkSetDefenseTeamProto.pb.h"
#include "ArenaPkSettleProto.pb.h"
#include "Excels/ArenaTables.h"
#include "server/Registry.h"
#include "server/Rules/Arenas.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int TopPlaces = 100;

struct CrownPlayer {
  std::vector<int64_t> Defence;
  int Best = NoCrownPlace;
  int64_t Rival = 0;  // of the open fight
  int RivalsPlace = 0;
  int PaidDay = 0, PaidAhead = 0;
  STORED(CrownPlayer, Defence, Best, Rival, RivalsPlace, PaidDay, PaidAhead)
};

CrownLadder& LadderOf(Call& call) { return call.Area().Get<CrownLadder>(); }

tutorial::RankInfo RowOfPlayer(Call& player, int place) {
  return RankInfoOf(player.Game(), place, place, ArenaTeam(player.Game(), player.Me.Get<CrownPlayer>().Defence));
}

// The row of a made-up player never changes, and is worked out when it is first asked for.
tutorial::RankInfo RowAt(Call& call, int place) {
  const auto& holders = LadderOf(call).Holders;
  if (place == NoCrownPlace) return RowOfPlayer(call, place);
  if (holders.contains(place)) return RowOfPlayer(call.Other(holders.at(place)), place);
  static std::map<int, tutorial::RankInfo> robots;
  if (!robots.contains(place)) {
    const PlayerState robot = CrownRobot(place);
    robots[place] = RankInfoOf(robot, place, place, StrongestHeroes(robot));
  }
  return robots[place];
}

std::vector<int> ElevenOf(Call& call) { return LadderOf(call).ElevenAround(LadderOf(call).PlaceOf(call.Me.Id())); }

void MailDailyRewards(Call& call) {
  const int hour = std::stoi(Constants().LadderRank_GetAwardTime);
  CrownPlayer& me = call.Me.Get<CrownPlayer>();
  for (size_t due = DuePayments({me.PaidDay, me.PaidAhead}, hour).size(); due > 0; --due) {
    const int place = LadderOf(call).PlaceOf(call.Me.Id());
    for (const LLadderRankingConfig& row : LoadTable<LLadderRankingConfig>())
      if (row.Rank.Holds(place) && row.DailyAward)
        PostMail(call, {"TID_Mail_Crown_Title", "TID_Mail_Crown_Content;" + std::to_string(place),
                        AwardAt(row.DailyAward, call.Role().level())});
  }
}

void SetDefence(Call& call, const tutorial::ArenaPkSetDefenseTeamRequest& request,
                tutorial::ArenaPkSetDefenseTeamResponse&) {
  if (!request.heroidlist().empty()) call.Team(request.heroidlist());
  call.Me.Get<CrownPlayer>().Defence.assign(request.heroidlist().begin(), request.heroidlist().end());
}

void Load(Call& call, const tutorial::ArenaPkRankDataRequest&, tutorial::ArenaPkRankDataResponse& answer) {
  for (const int place : ElevenOf(call)) *answer.add_elevenranklist() = RowAt(call, place);
  for (int place = 1; place <= TopPlaces; ++place) *answer.add_onehundredranklist() = RowAt(call, place);
  answer.set_mostrankvalue(call.Me.Get<CrownPlayer>().Best);
}

void Enter(Call& call, const tutorial::ArenaPkEnterRequest& request, tutorial::ArenaPkEnterResponse& answer) {
  const int64_t rival = request.roleid();
  const std::vector<int> eleven = ElevenOf(call);
  const auto place = std::ranges::find(eleven, rival, [&](int listed) { return RowAt(call, listed).roleid(); });
  if (place == eleven.end() || rival == call.Me.Id()) Refuse(Unknown);
  call.Take(item::Vigour, Constants().PVP_BattleCost);
  CrownPlayer& me = call.Me.Get<CrownPlayer>();
  me.Rival = rival;
  me.RivalsPlace = *place;
  if (IsRobot(rival)) return DescribeRival(CrownRobot(*place), {}, answer);
  DescribeRival(call.Other(rival).Game(), call.Other(rival).Me.Get<CrownPlayer>().Defence, answer);
}

// Where the beaten one stands now: others may have moved him during the fight.
int PlaceOfBeaten(const CrownLadder& ladder, int64_t rival, int place) {
  if (!IsRobot(rival)) return ladder.PlaceOf(rival);
  while (ladder.Holders.contains(place)) ++place;
  return place;
}

void Settle(Call& call, const tutorial::ArenaPkSettleRequest& request, tutorial::ArenaPkSettleResponse& answer) {
  CrownPlayer& me = call.Me.Get<CrownPlayer>();
  const int64_t rival = std::exchange(me.Rival, 0);
  if (!rival) Refuse(NotAllowed);
  call.Team(request.heroidlist());
  *answer.mutable_rsitemtlist() = PayFight(call, request.iswin());

  CrownLadder& ladder = LadderOf(call);
  const int before = ladder.PlaceOf(call.Me.Id());
  const int after = request.iswin() ? std::min(before, PlaceOfBeaten(ladder, rival, me.RivalsPlace)) : before;
  if (after < before) {
    if (!IsRobot(rival)) MailDailyRewards(call.Other(rival));  // what his old place has earned while he was away
    ladder.Swap(call.Me.Id(), after);
  }
  if (after < me.Best) {
    const int64_t places = std::exchange(me.Best, after) - after;
    *answer.mutable_mostrankingitemlist() =
        call.Grant(Constants().LadderRank_SurmountRankType, places * Constants().LadderRank_SurmountRankBase);
  }
  answer.set_rankvalue(after);
  answer.set_uprankvalue(before - after);
}

}  // namespace

FAMILY(Crown) {
  serve(Load);  // the ranking hub asks too
  serve(SetDefence, feature::CrownArena);
  serve(Enter, feature::CrownArena);
  serve(Settle, feature::CrownArena);
  serve.CatchUp(MailDailyRewards);
}

}  // namespace practice
