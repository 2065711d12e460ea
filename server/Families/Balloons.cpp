#include <algorithm>
#include <map>
#include <string>
#include <utility>

#include "BalloonActivityAllRankDataProto.pb.h"
#include "BalloonActivityGetRewardProto.pb.h"
#include "BalloonActivityGetTimesDataProto.pb.h"
#include "BalloonActivityPlayerRankDataProto.pb.h"
#include "BalloonActivitySettleProto.pb.h"
#include "BalloonActivityStartProto.pb.h"
#include "Excels/Formulas/Balloons.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/ByPeriod.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr size_t ListedPlaces = 50;

// The area's best scores of one day, by role.
struct BalloonScores {
  int Day = 0;
  std::map<int64_t, int> Best;
  bool IsPaid = false;
  STORED(BalloonScores, Day, Best, IsPaid)
};
using BalloonDays = ByPeriod<BalloonScores, &BalloonScores::Day>;
struct BalloonPlayer {
  bool IsPlaying = false;
  std::map<int, int> TakenOn;  // the day on which each reward was claimed last
  STORED(BalloonPlayer, IsPlaying, TakenOn)
};

int NeedLevel() { return ActivityOf(ENUM_Event::ActivityBalloon).Level; }
Period BalloonDay() { return Today(Constants().ActivityBalloon_ResetTime.at(0)); }
BalloonScores& TodaysScores(Call& call) { return call.Area().Get<BalloonDays>().At(BalloonDay().Number); }

// What a game brings when every balloon is of the best kind of its band, and is popped.
int HighestScore() {
  int score = 0;
  for (int spawn = 0; spawn < formula::BalloonSpawnsIn(Constants().ActivityBalloon_Time); ++spawn) {
    const auto& band = formula::BalloonBand(static_cast<int>(formula::FirstBalloons + spawn * formula::BalloonPeriod));
    int best = 0;
    for (const int kind : band.BalloonKind)
      best = std::max(best, RowOf<LActivityBalloonPropertyConfig>(kind).BalloonGrade);
    score += best * band.AppearNumber;
  }
  return score;
}

// Robots play anew each day. Most give up early, and none is as good as a player who pops everything.
Ranking RankingOf(Call& call, const BalloonScores& scores) {
  Ranking ranking;
  Dice dice(scores.Day);
  const int tens = HighestScore() / 2 / 10;
  for (const PlayerState& robot : Robots())
    if (robot.player().level() >= NeedLevel())
      ranking.Add(robot, 10 * (1 + std::min(dice.Roll(0, tens), dice.Roll(0, tens))), {});
  for (const auto& [role, best] : scores.Best) ranking.Add(call.Other(role).Game(), best, {});
  return ranking;
}
Ranking TodaysRanking(Call& call) { return RankingOf(call, TodaysScores(call)); }

tutorial::RankInfo OwnRow(Call& call, const Ranking& ranking) {
  return ranking.Find(call.Me.Id()).value_or(RankInfoOf(call.Game(), -1, 0, {}));
}

void PayPlaces(Call& call, const BalloonScores& ended) {
  const Ranking ranking = RankingOf(call, ended);
  for (const auto& [role, best] : ended.Best) {
    const int place = ranking.Find(role)->rank();
    Notify(call.Other(role), static_cast<int>(ENUM_Event::ActivityBalloon));  // he may still be in the lobby
    const std::string words = "TID_Mail_Balloon_Content;" + std::to_string(best) + ";" + std::to_string(place);
    for (const auto& bracket : LoadTable<LActivityBalloonAwardConfig>())
      if (bracket.Ranking.Holds(place))
        PostMail(call.Other(role),
                 {"TID_Mail_Balloon_Title", words, {bracket.AwardList.begin(), bracket.AwardList.end()}});
  }
}

// The first request of the area after a day's end pays all who played on it.
void EndDays(Call& call) {
  for (auto& [day, scores] : call.Area().Get<BalloonDays>().Held)
    if (day < BalloonDay().Number && !std::exchange(scores.IsPaid, true) && !scores.Best.empty())
      PayPlaces(call, scores);
}

void LoadOwnRank(Call& call, const tutorial::BalloonActivityPlayerRankDataRequest&,
                 tutorial::BalloonActivityPlayerRankDataResponse& answer) {
  *answer.mutable_plyaerrank() = OwnRow(call, TodaysRanking(call));
}

void LoadRanking(Call& call, const tutorial::BalloonActivityAllRankDataRequest&,
                 tutorial::BalloonActivityAllRankDataResponse& answer) {
  const Ranking ranking = TodaysRanking(call);
  *answer.mutable_plyaerrank() = OwnRow(call, ranking);
  *answer.mutable_ranklist() = ranking.Top(ListedPlaces);
}

void Start(Call& call, const tutorial::BalloonActivityStartRequest&, tutorial::BalloonActivityStartResponse&) {
  if (call.Role().level() < NeedLevel()) Refuse(LevelTooLow);
  call.Me.Get<BalloonPlayer>().IsPlaying = true;
}

void Settle(Call& call, const tutorial::BalloonActivitySettleRequest& request,
            tutorial::BalloonActivitySettleResponse& answer) {
  if (!std::exchange(call.Me.Get<BalloonPlayer>().IsPlaying, false)) Refuse(NotAllowed);
  if (request.score() < 0 || request.score() > HighestScore()) Refuse(NotAllowed);
  const tutorial::RankInfo before = OwnRow(call, TodaysRanking(call));
  const int best = std::max(before.rankvalue(), request.score());
  TodaysScores(call).Best[call.Me.Id()] = best;
  TodaysScores(call).IsPaid = false;  // a wrong date may have ended the day already
  const int place = OwnRow(call, TodaysRanking(call)).rank();
  answer.set_ranknum(place);
  answer.set_rankupnum(before.rank() < 0 ? 0 : before.rank() - place);
  answer.set_maxscore(best);
  answer.set_maxupscore(best - before.rankvalue());
  Did(call, Deed::BalloonGame);
}

// ---- Rewards for games played ----

int GamesToday(Call& call) { return static_cast<int>(Tally(call, Deed::BalloonGame, BalloonDay())); }

bool IsTaken(Call& call, const LActivityBalloonQuestConfig& task) {
  const std::map<int, int>& takenOn = call.Me.Get<BalloonPlayer>().TakenOn;
  return takenOn.contains(task.QuestID) && takenOn.at(task.QuestID) == BalloonDay().Number;
}

void LoadTasks(Call& call, const tutorial::BalloonActivityGetTimesDataRequest&,
               tutorial::BalloonActivityGetTimesDataResponse& answer) {
  answer.set_times(GamesToday(call));
  for (const auto& task : LoadTable<LActivityBalloonQuestConfig>()) {
    tutorial::TaskQuest& listed = *answer.add_tasklist();
    listed.set_questid(task.QuestID);
    listed.set_step(answer.times());
    listed.set_istake(IsTaken(call, task));
  }
}

void Claim(Call& call, const tutorial::BalloonActivityGetRewardRequest& request,
           tutorial::BalloonActivityGetRewardResponse& answer) {
  const auto& task = AskedRow<LActivityBalloonQuestConfig>(request.id());
  if (IsTaken(call, task)) Refuse(AlreadyTaken);
  if (GamesToday(call) < task.Condition) Refuse(NotAllowed);
  call.Me.Get<BalloonPlayer>().TakenOn[task.QuestID] = BalloonDay().Number;
  *answer.mutable_itemlist() = call.Give(AwardAt(task.AwardBox, call.Role().level()));
}

void LightDot(Call& call, tutorial::ActivityListEntry& entry) {
  for (const auto& task : LoadTable<LActivityBalloonQuestConfig>())
    if (GamesToday(call) >= task.Condition && !IsTaken(call, task)) entry.set_activitygetrewardstate(1);
}

}  // namespace

FAMILY(Balloons) {
  serve(LoadOwnRank);
  serve(LoadRanking);
  serve(Start);
  serve(Settle);
  serve(LoadTasks);
  serve(Claim);
  serve.CatchUp(EndDays);
  OnListing(ENUM_Event::ActivityBalloon, LightDot);
}

}  // namespace practice
