#include "UIScripts/RewardListPage.h"

namespace {

// Rewards for spent diamonds, or gifts at a discount: two activities that differ only in their missions.
class AccumulateConsumeCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    FollowJump(row, mission);
    LockBefore(row, mission.unlockParam, DaysRun());
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(AccumulateConsumeCtrl, AccumulateConsume);
