#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "Common/Message.h"
#include "Data/ActivityRecords.h"
#include "Data/OwnPlayer.h"
#include "EventSystem/SharedEnums.h"

// The running activities and their details, fetched one request at a time for each activity.
class Activities {
 public:
  using Action = std::function<void()>;

  // The list by display order; nullptr before it has come.
  std::vector<ActivityListEntry>* GetActivityTotalInfo();
  std::string GetActivityServerCurTime() const;  // now, as "Y-M-D h:m:s"; long ago before the list has come

  // The details of an activity: SignActivity, SupplyActivity, WorldBossRecord, OperationsActivity, BalloonRanks or
  // RechargeRanks. nullptr when they have not come.
  template <typename Details>
  std::shared_ptr<Details> GetActivityByEnum(int activityId) const {
    const auto found = m_Details.find(activityId);
    if (found == m_Details.end()) return nullptr;
    const auto* details = std::get_if<std::shared_ptr<Details>>(&found->second);
    return details ? *details : nullptr;
  }

  void FirstSendActivityTotalInfo();
  // Fetches the details of one activity; the second also the list after them. `done` runs when it is stored, `nothing`
  // when there is nothing to wait for: the activity is closed, has no details, or the server refuses. Without
  // `nothing` a refused request is repeated.
  void SendNewWorkByActivity(ENUM_Event type, int activityId, Action done = {}, Action nothing = {});
  void SendActivityTotalInfoByEnum(ENUM_Event type, int activityId, Action done = {}, Action nothing = {});

  // Rank and scores of the balloon game, behind the spinner when they have to be fetched; nullptr when refused.
  void GetBalloonActivity(std::function<void(BalloonRanks* ranks)> done);
  void SetBalloonActivity(int rankNum, int maxScore);

  std::shared_ptr<WorldBossRecord> GetWordBoss() const { return m_WorldBoss; }
  void SetWordBoss(WorldBossRecord record) { m_WorldBoss = std::make_shared<WorldBossRecord>(std::move(record)); }
  void SetWordBossChange(int64_t maxHurtNum, int64_t weekHurtSum);  // after a fight

  // The list as it stood when the event hub opened, for the guide.
  void SetOpenActivityIdList(std::vector<ActivityListEntry> list) { m_ActivityIdList = std::move(list); }
  const std::vector<ActivityListEntry>& GetOpenActivityIdList() const { return m_ActivityIdList; }

  void CountActivitiesDown();
  void ForgetBalloonGame() { m_BalloonGame.reset(); }

 protected:
  void StopActivityFetches();

 private:
  using Details =
      std::variant<std::shared_ptr<SignActivity>, std::shared_ptr<SupplyActivity>, std::shared_ptr<WorldBossRecord>,
                   std::shared_ptr<OperationsActivity>, std::shared_ptr<BalloonRanks>, std::shared_ptr<RechargeRanks>>;
  struct Caller {
    ENUM_Event type;
    int activityId;
    Action done, nothing;
  };
  // One thing to fetch, and all who wait for it: a call joins the request that is under way or due for a repetition.
  class Fetch {
   public:
    std::vector<Caller> Callers;
    bool IsUnderWay() const;
    void Send(int key, std::string request, MessageCallback answered);
    void Succeed();
    void HaveNothing();
    void Refuse(const MessageAnswer& answer, double repeatAfter, Action repeat);
    void Stop();

   private:
    double m_AnswerBefore = 0;
    host::Timer m_Retry;
  };

  void SendList();
  void TakeList(const MessageAnswer& answer);
  void SendDetails(ENUM_Event type, int activityId);
  void TakeDetails(ENUM_Event type, int activityId, const MessageAnswer& answer);

  std::vector<ActivityListEntry> m_TotalInfo;
  bool m_HasList = false;
  std::string m_ActivityServerTime = "2016-04-01 00:00:00";
  double m_ActivityTimeCame = 0;     // by the date of this machine
  int64_t m_SecondsCounted = 0;      // those since then that the countdowns have lost
  std::map<int, Details> m_Details;  // by activity id
  std::shared_ptr<WorldBossRecord> m_WorldBoss;
  std::shared_ptr<BalloonRanks> m_BalloonGame;
  std::vector<ActivityListEntry> m_ActivityIdList;
  Retry m_FirstFetch;
  Fetch m_ListFetch;
  std::map<int, Fetch> m_DetailsFetches;  // by activity id
};
