#include "Data/Activities.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "ActivityListGetProto.pb.h"
#include "BalloonActivityPlayerRankDataProto.pb.h"
#include "Common/Ids.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/TimeText.h"
#include "Common/UISessionID.h"
#include "Data/Answers.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"
#include "Host/Errors.h"
#include "Host/Json.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "RechargeRankActivityDataProto.pb.h"
#include "SignActivityGetInfoProto.pb.h"
#include "SupplyActivityGetInfoProto.pb.h"
#include "WorldBossLoadProto.pb.h"

namespace {

constexpr int ActivityList = Wire<tutorial::ActivityListGetRequest>::Key;
constexpr int SignIn = Wire<tutorial::SignActivityGetInfoRequest>::Key;
constexpr int Supply = Wire<tutorial::SupplyActivityGetInfoRequest>::Key;
constexpr int WorldBoss = Wire<tutorial::WorldBossLoadRequest>::Key;
constexpr int Balloon = Wire<tutorial::BalloonActivityPlayerRankDataRequest>::Key;
constexpr int Operations = Wire<tutorial::OperationsActivityGetDataRequest>::Key;
constexpr int RechargeRank = Wire<tutorial::RechargeRankActivityDataRequest>::Key;
constexpr double DetailsRetryAfter = 3, ListRetryAfter = 5;
constexpr double LongestWait = 10;  // an answer that takes longer was lost

// The key that asks for an activity's details, 0 when it has none.
int DetailsKey(ENUM_Event type) {
  switch (type) {
    case ENUM_Event::ActivitySignIn:
      return SignIn;
    case ENUM_Event::ActivitySupply:
      return Supply;
    case ENUM_Event::ActivityWorldBoss1:
    case ENUM_Event::ActivityWorldBoss2:
    case ENUM_Event::ActivityWorldBoss3:
    case ENUM_Event::ActivityWorldBoss4:
      return WorldBoss;
    case ENUM_Event::ActivityBalloon:
      return Balloon;
    case ENUM_Event::ActivityRechargeRank:
      return RechargeRank;
    case ENUM_Event::ActivityFirstPay:
    case ENUM_Event::ActivitySevenDay:
    case ENUM_Event::ActivityCumulativePay:
    case ENUM_Event::ActivityCumulativeSignIn:
    case ENUM_Event::ActivityFundBuying:
    case ENUM_Event::ActivityCreateSignOn:
    case ENUM_Event::ActivityEventLeveOpen:
    case ENUM_Event::ActivityEnergyReward:
    case ENUM_Event::ActivitySoulChip:
    case ENUM_Event::AccumulateConsume:
    case ENUM_Event::ActivitySinglePay:
    case ENUM_Event::ActivityContinuityPay:
    case ENUM_Event::ActivityDailyFirstPay:
    case ENUM_Event::ActivityVipWelfare:
    case ENUM_Event::ActivitySaleGift:
      return Operations;
    default:
      return 0;
  }
}

std::string DetailsRequest(int key, int activityId) {
  tutorial::OperationsActivityGetDataRequest request;
  request.set_actid(activityId);
  return key == Operations ? request.SerializeAsString() : std::string();
}

// These activities have an order of their own, claimed missions last. The others stay as the server sent them.
void SortMissions(ENUM_Event type, std::vector<ActivityMission>& missions) {
  int ActivityMission::* order;
  switch (type) {
    case ENUM_Event::ActivitySevenDay:
    case ENUM_Event::ActivityCumulativePay:
    case ENUM_Event::ActivityFundBuying:
    case ENUM_Event::ActivityCreateSignOn:
    case ENUM_Event::AccumulateConsume:
    case ENUM_Event::ActivityVipWelfare:
      order = &ActivityMission::classId;
      break;
    case ENUM_Event::ActivityCumulativeSignIn:
      order = &ActivityMission::targetNeed;
      break;
    default:
      return;
  }
  std::ranges::stable_sort(missions, [order](const ActivityMission& a, const ActivityMission& b) {
    const bool isClaimed = a.status == mission_status::Claimed;
    return isClaimed != (b.status == mission_status::Claimed) ? !isClaimed : a.*order < b.*order;
  });
}

std::shared_ptr<SupplyActivity> ReadSupply(const MessageAnswer& answer) {
  const auto message = Decoded<tutorial::SupplyActivityGetInfoResponse>(answer);
  auto supply = std::make_shared<SupplyActivity>(ReadRecord<SupplyActivity>(message));
  for (const host::Json& taken : host::ReadJson(message.supplytakestate()))
    supply->supplyTakeState.push_back(taken.is_number() ? taken.get<int>() : 0);
  return supply;
}

template <typename Record, typename Message>
std::shared_ptr<Record> ReadDetails(const MessageAnswer& answer) {
  return std::make_shared<Record>(ReadRecord<Record>(Decoded<Message>(answer)));
}

// Runs a callback that may be missing; one that fails stops no other.
void Run(const Activities::Action& action) {
  if (action) host::Guard(action);
}

}  // namespace

// ---- Waiting for one answer ----

bool Activities::Fetch::IsUnderWay() const { return m_Retry.Active() || host::Now(host::Clock::Real) < m_AnswerBefore; }

void Activities::Fetch::Send(int key, std::string request, MessageCallback answered) {
  m_AnswerBefore = host::Now(host::Clock::Real) + LongestWait;
  SendToServer(key, std::move(request), [this, answered = std::move(answered)](const MessageAnswer& answer) {
    m_AnswerBefore = 0;
    answered(answer);
  });
}

void Activities::Fetch::Succeed() {
  for (const Caller& caller : std::exchange(Callers, {})) Run(caller.done);
}

void Activities::Fetch::HaveNothing() {
  for (const Caller& caller : std::exchange(Callers, {})) Run(caller.nothing);
}

// Who can be told is told at once, and the others wait for the repetition.
void Activities::Fetch::Refuse(const MessageAnswer& answer, double repeatAfter, Action repeat) {
  std::vector<Caller> told;
  for (Caller& caller : std::exchange(Callers, {})) (caller.nothing ? told : Callers).push_back(std::move(caller));
  if (!told.empty()) ShowRefusal(answer);
  if (!Callers.empty())
    m_Retry.Once(host::Clock::Game, repeatAfter, [answer, repeat = std::move(repeat)] {
      ShowRefusal(answer);
      repeat();
    });
  for (const Caller& caller : told) Run(caller.nothing);
}

// ---- The list ----

std::vector<ActivityListEntry>* Activities::GetActivityTotalInfo() {
  if (!m_HasList) return nullptr;
  std::ranges::stable_sort(m_TotalInfo, [](const ActivityListEntry& a, const ActivityListEntry& b) {
    return a.displayOrder < b.displayOrder;
  });
  return &m_TotalInfo;
}

void Activities::FirstSendActivityTotalInfo() {
  m_FirstFetch.Start(DetailsRetryAfter, [this] { SendList(); });
}

void Activities::SendList() {
  m_ListFetch.Send(ActivityList, {}, [this](const MessageAnswer& answer) {
    if (!answer) {
      if (m_FirstFetch.Running()) ShowRefusal(answer);
      return m_ListFetch.Refuse(answer, ListRetryAfter, [this] {
        for (const Caller& caller : std::exchange(m_ListFetch.Callers, {}))
          SendActivityTotalInfoByEnum(caller.type, caller.activityId, caller.done, caller.nothing);
      });
    }
    const bool isFirst = m_FirstFetch.Running();
    if (!host::Guard([&] { TakeList(answer); })) return m_ListFetch.HaveNothing();
    m_FirstFetch.Done();
    if (isFirst)
      for (const ActivityListEntry& entry : m_TotalInfo)
        if (entry.activityType == static_cast<int>(ENUM_Event::ActivityFirstPay))
          SendNewWorkByActivity(ENUM_Event::ActivityFirstPay, entry.activityId);
    m_ListFetch.Succeed();
  });
}

void Activities::TakeList(const MessageAnswer& answer) {
  const auto list = Decoded<tutorial::ActivityListGetResponse>(answer);
  m_TotalInfo = ReadRecords<ActivityListEntry>(list.activitylist());
  m_ActivityServerTime = list.currentdate();
  m_ActivityTimeCame = host::Date();
  m_SecondsCounted = 0;
  m_HasList = true;
}

std::string Activities::GetActivityServerCurTime() const {
  if (!m_HasList) return m_ActivityServerTime;
  return DateAfter(m_ActivityServerTime, static_cast<int64_t>(host::Date() - m_ActivityTimeCame));
}

void Activities::CountActivitiesDown() {
  const auto since = std::llround(host::Date() - m_ActivityTimeCame);
  const int64_t gone = since - std::exchange(m_SecondsCounted, since);
  for (ActivityListEntry& entry : m_TotalInfo)
    if (entry.activitySeconds.value_or(0) > 0)
      entry.activitySeconds = std::max<int64_t>(*entry.activitySeconds - gone, 0);
}

// ---- Details ----

void Activities::SendNewWorkByActivity(ENUM_Event type, int activityId, Action done, Action nothing) {
  Log::Info("details of activity", activityId, "type", static_cast<int>(type));
  if (DetailsKey(type) == 0) return Run(nothing);
  Fetch& fetch = m_DetailsFetches[activityId];
  fetch.Callers.push_back({type, activityId, std::move(done), std::move(nothing)});
  if (!fetch.IsUnderWay()) SendDetails(type, activityId);
}

void Activities::SendDetails(ENUM_Event type, int activityId) {
  const int key = DetailsKey(type);
  Fetch& fetch = m_DetailsFetches[activityId];
  fetch.Send(key, DetailsRequest(key, activityId), [this, type, activityId, &fetch](const MessageAnswer& answer) {
    if (answer.Result == result_code::ActivityClosed) return fetch.HaveNothing();
    if (!answer) return fetch.Refuse(answer, DetailsRetryAfter, [=, this] { SendDetails(type, activityId); });
    if (host::Guard([&] { TakeDetails(type, activityId, answer); }))
      fetch.Succeed();
    else
      fetch.HaveNothing();
  });
}

void Activities::TakeDetails(ENUM_Event type, int activityId, const MessageAnswer& answer) {
  switch (DetailsKey(type)) {
    case SignIn:
      m_Details[activityId] = ReadDetails<SignActivity, tutorial::SignActivityGetInfoResponse>(answer);
      break;
    case Supply:
      m_Details[activityId] = ReadSupply(answer);
      break;
    case WorldBoss:
      m_WorldBoss = ReadDetails<WorldBossRecord, tutorial::WorldBossLoadResponse>(answer);
      m_Details[activityId] = m_WorldBoss;
      break;
    case Balloon:
      m_Details[activityId] = ReadDetails<BalloonRanks, tutorial::BalloonActivityPlayerRankDataResponse>(answer);
      break;
    case RechargeRank:
      m_Details[activityId] = ReadDetails<RechargeRanks, tutorial::RechargeRankActivityDataResponse>(answer);
      break;
    default: {
      auto details = ReadDetails<OperationsActivity, tutorial::OperationsActivityGetDataResponse>(answer);
      SortMissions(type, details->actMissionList);
      m_Details[activityId] = std::move(details);
    }
  }
}

void Activities::SendActivityTotalInfoByEnum(ENUM_Event type, int activityId, Action done, Action nothing) {
  SendNewWorkByActivity(
      type, activityId,
      [this, caller = Caller{type, activityId, std::move(done), nothing}] {
        m_ListFetch.Callers.push_back(caller);
        if (!m_ListFetch.IsUnderWay()) SendList();
      },
      nothing);
}

void Activities::StopActivityFetches() {
  m_FirstFetch.Done();
  m_ListFetch.Stop();
  for (auto& [id, fetch] : m_DetailsFetches) fetch.Stop();
}

void Activities::Fetch::Stop() {
  Callers.clear();
  m_Retry.Cancel();
  m_AnswerBefore = 0;
}

// ---- World boss and balloon game ----

void Activities::SetWordBossChange(int64_t maxHurtNum, int64_t weekHurtSum) {
  if (!m_WorldBoss) return;
  --m_WorldBoss->pkTimes;
  m_WorldBoss->maxHurtNum = maxHurtNum;
  m_WorldBoss->weekHurtSum = weekHurtSum;
}

void Activities::GetBalloonActivity(std::function<void(BalloonRanks* ranks)> done) {
  if (m_BalloonGame) return done(m_BalloonGame.get());
  const auto take = [this, done = std::move(done)](const MessageAnswer& answer) {
    CloseWindow(UISessionID::Load);
    if (answer.Result == result_code::ActivityClosed) return;
    ShowRefusal(answer);
    if (answer) m_BalloonGame = ReadDetails<BalloonRanks, tutorial::BalloonActivityPlayerRankDataResponse>(answer);
    done(m_BalloonGame.get());
  };
  OpenWindow(LoadOpenData{false, [take] { SendToServer(Balloon, {}, take); }});
}

void Activities::SetBalloonActivity(int rankNum, int maxScore) {
  if (!m_BalloonGame) return;
  m_BalloonGame->plyaerRank.rank = rankNum;
  m_BalloonGame->plyaerRank.rankValue = maxScore;
}
