#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "Common/TimeText.h"
#include "EventSystem/SharedEnums.h"
#include "Excels/ActivityTables.h"
#include "Excels/LevelTables.h"
#include "WorldBossContributionRankProto.pb.h"
#include "WorldBossGetRankInfoProto.pb.h"
#include "WorldBossHurtRankProto.pb.h"
#include "WorldBossLoadProto.pb.h"
#include "WorldBossPKProto.pb.h"
#include "WorldBossPKSettleProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/ByPeriod.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int FirstBossLevel = 80001;
constexpr int NeedLevel = 20, TriesADay = 5;
constexpr int Midnight = 0;
constexpr int BossIsAway = 1500;
enum Contest { Daily = 1, Weekly = 2 };  // the AwardType of its rewards

struct BossEntry {
  int64_t Damage = 0;  // of the day's best fight, or of all fights of the week
  std::vector<tutorial::HeroBaseInfo> Team;
  bool IsPaid = false;
  STORED(BossEntry, Damage, Team, IsPaid)
};

// The real players of one day's or one week's ranking.
struct BossBoard {
  int FirstDay = 0, LastDay = 0;
  int64_t AwardMoment = 0;
  std::map<int64_t, BossEntry> Entries;  // by role

  int64_t DamageOf(int64_t role) const { return Entries.contains(role) ? Entries.at(role).Damage : 0; }
  STORED(BossBoard, FirstDay, LastDay, AwardMoment, Entries)
};
using BossPeriods = ByPeriod<BossBoard, &BossBoard::FirstDay>;
struct BossBoards {
  BossPeriods OfDay, OfWeek;
  STORED(BossBoards, OfDay, OfWeek)
};

struct BossFighter {
  int Tries = 0;     // used today
  int FightDay = 0;  // of the fight that he is in; 0: none
  STORED(BossFighter, Tries, FightDay)
};

BossFighter& FighterOf(Call& call) {
  BossFighter& fighter = call.Me.Get<BossFighter>();
  if (call.FirstToday("world boss", Midnight)) fighter.Tries = 0;
  return fighter;
}

int64_t AtHour(const Period& day, const std::string& hour) {
  Date date = DateOf(day.Begin);
  date.Hour = std::stoi(hour);
  return MomentOf(date);
}

BossPeriods& BoardsOf(Call& call, Contest contest) {
  BossBoards& boards = call.Area().Get<BossBoards>();
  return contest == Daily ? boards.OfDay : boards.OfWeek;
}

BossBoard& BoardOf(Call& call, Contest contest) {  // the present one
  const Period period = contest == Daily ? Today(Midnight) : ThisWeek(Midnight);
  const Period last = DayOf(period.End - 1, Midnight);
  BossBoard& board = BoardsOf(call, contest).At(DayOf(period.Begin, Midnight).Number);
  board.LastDay = last.Number;
  board.AwardMoment = AtHour(last, Constants().WorldBoss_AwardTime);
  return board;
}

int Bosses() {
  static const auto levels =
      std::ranges::count(LoadTable<LLevelConfig>(), static_cast<int>(LevelType::WorldBoss), &LLevelConfig::Type);
  return static_cast<int>(levels);
}
// They take turns, day by day.
const LLevelConfig& LevelOn(int day) { return RowOf<LLevelConfig>(FirstBossLevel + day % Bosses()); }
const LMonsterConfig& BossOn(int day) { return RowOf<LMonsterConfig>(std::ranges::max(LevelOn(day).Enemys1ID)); }

// ---- Rankings ----

// About what a usual team of the robot's level does to that day's boss.
int64_t RobotDamage(const PlayerState& robot, Contest contest, int day) {
  constexpr double AtItsLevel = 0.015, AtMost = 0.35;  // shares of the boss's health, as bench_Tower measures them
  Dice dice(robot.player().playerid() * 100'000 + day);
  const LMonsterConfig& boss = BossOn(day);
  const double share = std::min(AtItsLevel * std::pow(1.0 * robot.player().level() / boss.Level, 4), AtMost);
  const double best = boss.HealthMax * share * (0.6 + 0.6 * dice.Share());
  return static_cast<int64_t>(contest == Daily ? best : best * (1 + 0.8 * dice.Roll(0, TriesADay - 1)));
}

Ranking RankingOf(Call& call, Contest contest, const BossBoard& board) {
  const int bossComes = std::stoi(Constants().WorldBoss_LevelStart);
  const int lastDay = std::min(board.LastDay, Today(bossComes).Number);  // until then nobody has fought him today
  Ranking ranking;
  for (const PlayerState& robot : Robots()) {
    if (robot.player().level() < NeedLevel) continue;
    int64_t damage = 0;
    for (int day = board.FirstDay; day <= lastDay; ++day) damage += RobotDamage(robot, contest, day);
    if (damage > 0) ranking.Add(robot, damage);
  }
  for (const auto& [role, entry] : board.Entries) {
    tutorial::RankInfo row = RankInfoOf(call.Other(role).Game(), 0, entry.Damage, {});
    row.mutable_heros()->Add(entry.Team.begin(), entry.Team.end());
    ranking.Add(std::move(row), entry.Damage);
  }
  return ranking;
}

int PlaceIn(Call& call, Contest contest) {  // 0: none
  const auto own = RankingOf(call, contest, BoardOf(call, contest)).Find(call.Me.Id());
  return own ? own->rank() : 0;
}

template <Contest Which, typename Request, typename Answer>
void ListRanking(Call& call, const Request&, Answer& answer) {
  const Ranking ranking = RankingOf(call, Which, BoardOf(call, Which));
  *answer.add_ranklist() = ranking.Find(call.Me.Id()).value_or(RankInfoOf(call.Game(), -1, 0, {}));
  answer.mutable_ranklist()->MergeFrom(ranking.Top(ranking.Listed));
}

void TellPlaces(Call& call, const tutorial::WorldBossGetRankInfoRequest&,
                tutorial::WorldBossGetRankInfoResponse& answer) {
  answer.set_rankday(PlaceIn(call, Daily));
  answer.set_rankweek(PlaceIn(call, Weekly));
}

// ---- Rewards ----

// Everybody once, online or away. Whose first fight ends after the others were paid is paid then.
void PayPlaces(Call& call, Contest contest, BossBoard& board) {
  auto& entries = board.Entries;
  if (std::ranges::all_of(entries, [](const auto& entry) { return entry.second.IsPaid; })) return;
  const Ranking ranking = RankingOf(call, contest, board);
  const std::string mail = contest == Daily ? "TID_Mail_BossDay" : "TID_Mail_BossWeek";
  for (auto& [role, entry] : entries) {
    if (std::exchange(entry.IsPaid, true)) continue;
    const int place = ranking.Find(role).value().rank();
    const std::string words = mail + "_Content;" + IntToText(entry.Damage) + ";" + std::to_string(place);
    for (const auto& bracket : LoadTable<LActivityBossAwardConfig>())
      if (bracket.AwardType == contest && bracket.Ranking.Holds(place))
        PostMail(call.Other(role), {mail + "_Title", words, {bracket.AwardList.begin(), bracket.AwardList.end()}});
  }
}

void CatchUp(Call& call) {
  for (const Contest contest : {Daily, Weekly})
    for (auto& [day, board] : BoardsOf(call, contest).Held)
      if (Now() >= board.AwardMoment) PayPlaces(call, contest, board);
}

// ---- Fights ----

void Load(Call& call, const tutorial::WorldBossLoadRequest&, tutorial::WorldBossLoadResponse& answer) {
  Period day = Today(Midnight);
  answer.set_weekday(Weekday(day));
  for (int shown = 0; shown < Bosses(); ++shown, day = DayOf(day.End, Midnight)) {
    tutorial::WorldBossInfo& boss = *answer.add_worldbossinfolist();
    boss.set_opentime(Weekday(day));
    boss.set_needlevel(NeedLevel);
    boss.set_battletimes(TriesADay);
    boss.set_dungenoid(LevelOn(day.Number).Id);
    boss.set_bossinfo(BossOn(day.Number).Id);
    boss.set_bosscoverid(LevelOn(day.Number).LevelTitleBG);
  }
  answer.set_maxhurtnum(BoardOf(call, Daily).DamageOf(call.Me.Id()));
  answer.set_weekhurtsum(BoardOf(call, Weekly).DamageOf(call.Me.Id()));
  answer.set_pktimes(TriesADay - FighterOf(call).Tries);
  answer.set_rankday(PlaceIn(call, Daily));
  answer.set_rankweek(PlaceIn(call, Weekly));
}

void Enter(Call& call, const tutorial::WorldBossPKRequest&, tutorial::WorldBossPKResponse&) {
  const Period today = Today(Midnight);
  if (call.Role().level() < NeedLevel) Refuse(LevelTooLow);
  if (Now() < AtHour(today, Constants().WorldBoss_LevelStart) || Now() >= AtHour(today, Constants().WorldBoss_LevelEnd))
    Refuse(BossIsAway);
  BossFighter& fighter = FighterOf(call);
  if (++fighter.Tries > TriesADay) Refuse(LimitReached);
  fighter.FightDay = today.Number;
}

void Settle(Call& call, const tutorial::WorldBossPKSettleRequest& request,
            tutorial::WorldBossPKSettleResponse& answer) {
  const int today = Today(Midnight).Number;
  if (std::exchange(FighterOf(call).FightDay, 0) != today) Refuse(NotAllowed);
  std::vector<tutorial::HeroBaseInfo> team;
  for (const tutorial::Hero* hero : call.Team(request.heroidlist())) team.push_back(BaseInfoOf(*hero));
  const int64_t damage = std::clamp<int64_t>(request.hurtnum(), 0, static_cast<int64_t>(BossOn(today).HealthMax));

  const int64_t role = call.Me.Id();
  BossBoard &day = BoardOf(call, Daily), &week = BoardOf(call, Weekly);
  const int64_t best = day.DamageOf(role);
  if (damage > best) {
    day.Entries[role].Damage = damage;
    day.Entries[role].Team = week.Entries[role].Team = team;
  }
  if (damage > 0) week.Entries[role].Damage += damage;
  for (BossBoard* board : {&day, &week})  // a wrong date may have paid him already
    if (board->Entries.contains(role) && Now() < board->AwardMoment) board->Entries[role].IsPaid = false;
  answer.set_ranknum(PlaceIn(call, Daily));
  answer.set_hurtnum(best ? damage - best : 0);
  answer.set_maxhurtnum(day.DamageOf(role));
  answer.set_weekhurtsum(week.DamageOf(role));
}

}  // namespace

FAMILY(WorldBoss) {
  serve(Load);
  serve(Enter);
  serve(Settle);
  serve(ListRanking<Daily, tutorial::WorldBossHurtRankRequest, tutorial::WorldBossHurtRankResponse>);
  serve(ListRanking<Weekly, tutorial::WorldBossContributionRankRequest, tutorial::WorldBossContributionRankResponse>);
  serve(TellPlaces);
  serve.CatchUp(CatchUp);
}

}  // namespace practice
