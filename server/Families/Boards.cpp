// The two instruction boards: the battles of the expedition, the errands on which heroes are sent away, and the log and
// the stage quests of both.
#include "Excels/Formulas/Boards.h"

#include <algorithm>
#include <functional>
#include <map>
#include <numeric>
#include <set>
#include <utility>
#include <vector>

#include "CheckZCEventProto.pb.h"
#include "CreateZCleanerEventProto.pb.h"
#include "DeleteZCleanerEventProto.pb.h"
#include "ExecuteZCleanerEventProto.pb.h"
#include "GetRewardZCleanerEventProto.pb.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "ResultZCleanerEventProto.pb.h"
#include "UseToolZCleanerEventProto.pb.h"
#include "ZCleanerLoadQuestProto.pb.h"
#include "ZCleanerLogProto.pb.h"
#include "ZCleanerTakeQuestProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Expedition.h"
#include "server/Rules/Growth.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

using Instruction = tutorial::ZCleanerEventInfo;
using Row = LZCleanerEventConfig;

constexpr size_t LogLength = 30;

Rewards Listed(const std::vector<Goods>& list) {
  Rewards listed;
  for (const Goods& goods : list) *listed.Add() = goods.Listed();
  return listed;
}

std::vector<Goods> BaseAward(Call& call, const Row& row) { return AwardAt(row.EventAward, call.Role().level()); }

void NeedBoard(Call& call, int type) {
  if (type != board::Timed && type != board::Battle) Refuse(Unknown);
  call.NeedFeature(type == board::Timed ? feature::CleanBoard : feature::Expedition);
}

// ---- The log and the stage quests ----

struct LoggedInstruction {
  int Event = 0;
  int64_t Ended = 0;
  std::vector<Goods> Reward;  // none after a failure
  STORED(LoggedInstruction, Event, Ended, Reward)
};
struct BoardLogs {
  std::map<int, std::vector<LoggedInstruction>> ByBoard;
  STORED(BoardLogs, ByBoard)
};
struct StageQuests {
  std::set<int> Taken;  // today
  STORED(StageQuests, Taken)
};

Deed SuccessOn(int type) { return type == board::Timed ? Deed::ErrandSucceeded : Deed::ExpeditionWon; }

// An instruction has ended: it goes into the log, and a success is counted.
void Conclude(Call& call, int type, LoggedInstruction entry) {
  if (!entry.Reward.empty()) Did(call, SuccessOn(type));
  auto& log = call.Me.Get<BoardLogs>().ByBoard[type];
  log.push_back(std::move(entry));
  if (log.size() > LogLength) log.erase(log.begin());
}

void ReadLog(Call& call, const tutorial::ZCleanerLogRequest& request, tutorial::ZCleanerLogResponse& answer) {
  if (request.has_zcleanertype()) NeedBoard(call, request.zcleanertype());
  std::vector<LoggedInstruction> entries;
  for (const auto& [type, log] : call.Me.Get<BoardLogs>().ByBoard)
    if (!request.has_zcleanertype() || type == request.zcleanertype())
      entries.insert(entries.end(), log.rbegin(), log.rend());
  std::ranges::stable_sort(entries, std::greater(), &LoggedInstruction::Ended);
  entries.resize(std::min(entries.size(), LogLength));
  for (const LoggedInstruction& entry : entries) {
    host::Json reward = host::Json::array();
    for (const Goods& goods : entry.Reward) reward.push_back({{"id", goods.Item}, {"num", goods.Count}});
    auto& line = *answer.add_cleanerlog();
    line.set_eventid(entry.Event);
    line.set_issuccess(!entry.Reward.empty());
    line.set_timediff(static_cast<int>(std::max<int64_t>(0, Now() - entry.Ended)));
    line.set_reward(host::WriteJson(reward));
  }
}

std::set<int>& QuestsTakenToday(Call& call) {
  std::set<int>& taken = call.Me.Get<StageQuests>().Taken;
  if (call.FirstToday("stage quests")) taken.clear();
  return taken;
}

int StepOf(Call& call, const LZCleanerQuestConfig& quest) {
  return static_cast<int>(Tally(call, SuccessOn(quest.EventType), Today()));
}

void LoadQuests(Call& call, const tutorial::ZCleanerLoadQuestRequest&, tutorial::ZCleanerLoadQuestResponse& answer) {
  for (const LZCleanerQuestConfig& row : LoadTable<LZCleanerQuestConfig>()) {
    auto& quest = *answer.add_quest();
    quest.set_questid(row.Id);
    quest.set_step(StepOf(call, row));
    quest.set_istake(QuestsTakenToday(call).contains(row.Id));
  }
  answer.set_rolelevel(call.Role().level());
}

void TakeQuest(Call& call, const tutorial::ZCleanerTakeQuestRequest& request,
               tutorial::ZCleanerTakeQuestResponse& answer) {
  const auto& quest = AskedRow<LZCleanerQuestConfig>(request.questid());
  if (StepOf(call, quest) < quest.Condition) Refuse(NotAllowed);
  if (!QuestsTakenToday(call).insert(quest.Id).second) Refuse(AlreadyTaken);
  *answer.mutable_item() = call.Give(AwardAt(quest.AwardBox, call.Role().level()));
}

// ---- Battle instructions ----

struct BattleBoard {
  std::vector<Instruction> Battles;
  int AcceptedToday = 0;
  int Fought = 0;  // the number of the one whose fight was paid and has no result yet
  STORED(BattleBoard, Battles, AcceptedToday, Fought)

  template <typename Request>
  auto Named(const Request& request) {
    const auto found = std::ranges::find(Battles, request.eventnumber(), &Instruction::eventnumber);
    if (found == Battles.end() || found->id() != request.id()) Refuse(Unknown);
    return found;
  }
};

BattleBoard& BattlesOf(Call& call) {
  BattleBoard& held = call.Me.Get<BattleBoard>();
  if (call.FirstToday("battle instructions")) held.AcceptedToday = 0;
  return held;
}

void Accept(Call& call, const tutorial::CreateZCleanerEventRequest&, tutorial::CreateZCleanerEventResponse& answer) {
  BattleBoard& held = BattlesOf(call);
  if (std::ssize(held.Battles) >= Constants().ZCleanerBattleEventMaxList) Refuse(NotAllowed);
  call.Take(item::Gold, AcceptCost(held.AcceptedToday++));

  std::vector<const Row*> rows;
  for (const Row& row : LoadTable<Row>())
    if (row.EventType == board::Battle && !std::ranges::count(held.Battles, row.Id, &Instruction::id))
      rows.push_back(&row);
  std::vector<int> places;
  for (const EventPlace& place : Constants().ZCleanerEventPos)
    if (!std::ranges::count(held.Battles, place.ID, &Instruction::eventnumber)) places.push_back(place.ID);

  const Row& row = *Luck().Pick(rows);
  Instruction& battle = held.Battles.emplace_back();
  battle.set_id(row.Id);
  battle.set_eventnumber(Luck().Pick(places));
  battle.set_eventstate(event_state::Idle);
  battle.set_eventdowntime(0);
  *battle.mutable_baseitems() = Listed(BaseAward(call, row));
  *battle.mutable_battleteam() = MakeBattle(row, call.Role().level(), Luck());
  *answer.mutable_zcleanerevent() = WithEffects(battle);
}

void Abandon(Call& call, const tutorial::DeleteZCleanerEventRequest& request, tutorial::DeleteZCleanerEventResponse&) {
  BattleBoard& held = BattlesOf(call);
  held.Battles.erase(held.Named(request));
  held.Fought = 0;
}

void BeginFight(Call& call, const tutorial::ExecuteZCleanerEventRequest& request) {
  BattleBoard& held = BattlesOf(call);
  held.Fought = held.Named(request)->eventnumber();
  call.Team(request.heroidlist());
  call.Take(item::Axis, Constants().ZCleanerBattleEventCost);
}

void EndFight(Call& call, const tutorial::ResultZCleanerEventRequest& request,
              tutorial::ResultZCleanerEventResponse& answer) {
  BattleBoard& held = BattlesOf(call);
  const auto battle = held.Named(request);
  if (held.Fought != battle->eventnumber()) Refuse(NotAllowed);
  held.Fought = 0;
  LoggedInstruction entry{battle->id(), Now(), {}};
  if (request.has_result() && request.result() == 0) {
    entry.Reward.assign(battle->baseitems().begin(), battle->baseitems().end());
    *answer.mutable_baseitems() = call.Grant(StillKnown(entry.Reward));
    held.Battles.erase(battle);
  }
  Conclude(call, board::Battle, std::move(entry));
}

// ---- Timed instructions ----

struct Errand {
  int Event = 0;
  std::vector<int64_t> Heroes;  // none until they set out; the rest holds from then on
  int64_t Ends = 0;
  std::vector<Goods> Base, Extra;  // the outcome
  STORED(Errand, Event, Heroes, Ends, Base, Extra)

  int64_t SecondsLeft() const { return SecondsUntil(Ends, RowOf<Row>(Event).EventTime); }
  int State() const {
    return Heroes.empty() ? event_state::Idle : SecondsLeft() > 0 ? event_state::UnderWay : event_state::Finished;
  }
};
struct ErrandBoard {
  std::vector<Errand> Errands;  // an errand's number is its place here, from 1
  STORED(ErrandBoard, Errands)
};

int64_t MeanOfStrongest(Call& call) {
  std::vector<int64_t> powers;
  for (const tutorial::Hero& hero : call.Game().herolist()) powers.push_back(hero.fc());
  std::ranges::sort(powers, std::greater());
  powers.resize(TeamSize);
  return std::reduce(powers.begin(), powers.end()) / std::ssize(powers);
}

// One that suits the player's heroes and is not on his board, in none of its grades.
Errand NewErrand(Call& call, const std::vector<Errand>& errands) {
  std::set<std::string> names;
  for (const Errand& errand : errands) names.insert(RowOf<Row>(errand.Event).EventName);
  const int64_t power = MeanOfStrongest(call);
  std::vector<int> rows;
  for (const Row& row : LoadTable<Row>())
    if (row.SuitsPower && row.SuitsPower->Holds(power) && !names.contains(row.EventName)) rows.push_back(row.Id);
  return {.Event = Luck().Pick(rows)};
}

std::vector<Errand>& ErrandsOf(Call& call) {
  std::vector<Errand>& errands = call.Me.Get<ErrandBoard>().Errands;
  while (std::ssize(errands) < Constants().ZCleanerEventMaxList) errands.push_back(NewErrand(call, errands));
  return errands;
}

// The errand of a request, which must be in one of these states.
template <typename Request>
Errand& NamedErrand(Call& call, const Request& request, const std::set<int>& states) {
  std::vector<Errand>& errands = ErrandsOf(call);
  const int number = request.eventnumber();
  if (number < 1 || number > std::ssize(errands) || errands[number - 1].Event != request.id()) Refuse(Unknown);
  if (!states.contains(errands[number - 1].State())) Refuse(NotAllowed);
  return errands[number - 1];
}

void Describe(Call& call, const Errand& errand, Instruction& told) {
  const Row& row = RowOf<Row>(errand.Event);
  told.set_id(row.Id);
  told.set_eventstate(errand.State());
  // Never the whole time for those who have left, or he would be asked for an hourglass more than it takes.
  const auto left = static_cast<int>(std::min<int64_t>(errand.SecondsLeft(), row.EventTime - 1));
  told.set_eventdowntime(errand.Heroes.empty() ? row.EventTime : left);
  told.mutable_heroidlist()->Assign(errand.Heroes.begin(), errand.Heroes.end());
  *told.mutable_baseitems() = Listed(BaseAward(call, row));
  if (!row.ExtraCondition.empty()) told.set_extracondstr(host::WriteJson({{"Param", row.ExtraCondition[0].Param}}));
}

// The dice fall now, by the odds that the player was shown.
void Dispatch(Call& call, const tutorial::ExecuteZCleanerEventRequest& request) {
  Errand& errand = NamedErrand(call, request, {event_state::Idle});
  const Row& row = RowOf<Row>(errand.Event);
  ErrandOdds odds(row);
  for (const tutorial::Hero* hero : call.Team(request.heroidlist())) {
    for (const Errand& other : ErrandsOf(call))
      if (std::ranges::count(other.Heroes, hero->id())) Refuse(NotAllowed);
    odds.Add(hero->heroid(), hero->fc());
  }
  call.Take(item::ActionPower, Constants().ZCleanerEventCost);
  errand.Heroes.assign(request.heroidlist().begin(), request.heroidlist().end());
  errand.Ends = Now() + row.EventTime;
  if (Luck().Chance(odds.Win())) errand.Base = BaseAward(call, row);
  if (row.EventExtraAward.value_or(0) != 0 && Luck().Chance(odds.Treasure()))
    errand.Extra = AwardAt(*row.EventExtraAward, call.Role().level());
}

template <typename Answer>
void TellOutcome(const Errand& errand, Answer& answer) {
  *answer.mutable_baseitems() = Listed(errand.Base);
  *answer.mutable_extraitems() = Listed(errand.Extra);
}

// The board goes on offering it when its countdown has run out; then it costs nothing.
void SpeedUp(Call& call, const tutorial::UseToolZCleanerEventRequest& request,
             tutorial::UseToolZCleanerEventResponse& answer) {
  Errand& errand = NamedErrand(call, request, {event_state::UnderWay, event_state::Finished});
  if (const int64_t left = errand.SecondsLeft(); left > 0) {
    call.Take(item::SpeedUpTool, SpeedUpCost(left));
    errand.Ends -= left;
  }
  TellOutcome(errand, answer);
}

void Check(Call& call, const tutorial::CheckZCEventRequest& request, tutorial::CheckZCEventResponse& answer) {
  TellOutcome(NamedErrand(call, request, {event_state::Finished}), answer);
}

void Claim(Call& call, const tutorial::GetRewardZCleanerEventRequest& request,
           tutorial::GetRewardZCleanerEventResponse&) {
  Errand& errand = NamedErrand(call, request, {event_state::Finished});
  const Errand ended = std::exchange(errand, NewErrand(call, ErrandsOf(call)));
  LoggedInstruction entry{ended.Event, ended.Ends, ended.Base};
  entry.Reward.insert(entry.Reward.end(), ended.Extra.begin(), ended.Extra.end());
  PayLoot(call, StillKnown(entry.Reward), ended.Heroes);
  Conclude(call, board::Timed, std::move(entry));
}

// ---- Both ----

void LoadBoard(Call& call, const tutorial::GetZCleanerEventInfoRequest& request,
               tutorial::GetZCleanerEventInfoResponse& answer) {
  NeedBoard(call, request.zcleanertype());
  if (request.zcleanertype() == board::Battle) {
    const BattleBoard& held = BattlesOf(call);
    for (const Instruction& battle : held.Battles) *answer.add_zcleanerevent() = WithEffects(battle);
    answer.set_sysdowntime(static_cast<int>(Today().SecondsLeft()));
    answer.set_searchtimes(held.AcceptedToday);
    return;
  }
  for (const Errand& errand : ErrandsOf(call)) {
    Instruction& told = *answer.add_zcleanerevent();
    told.set_eventnumber(answer.zcleanerevent_size());
    Describe(call, errand, told);
  }
}

void Execute(Call& call, const tutorial::ExecuteZCleanerEventRequest& request,
             tutorial::ExecuteZCleanerEventResponse&) {
  NeedBoard(call, request.zcleanertype());
  request.zcleanertype() == board::Battle ? BeginFight(call, request) : Dispatch(call, request);
}

}  // namespace

FAMILY(Boards) {
  serve(LoadBoard);
  serve(Execute);
  serve(ReadLog, feature::Expedition);  // the board that opens first
  serve(Accept, feature::Expedition);
  serve(Abandon, feature::Expedition);
  serve(EndFight, feature::Expedition);
  serve(SpeedUp, feature::CleanBoard);
  serve(Check, feature::CleanBoard);
  serve(Claim, feature::CleanBoard);
  serve(LoadQuests, feature::CleanBoard);
  serve(TakeQuest, feature::CleanBoard);
}

}  // namespace practice
