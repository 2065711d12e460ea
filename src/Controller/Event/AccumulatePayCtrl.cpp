#include "UIScripts/RewardListPage.h"

namespace {

// Rewards for all that the player recharges while the activity runs.
class AccumulatePayCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    OfferRecharge(row);
    LockBefore(row, mission.unlockParam, DaysRun());
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(AccumulatePayCtrl, AccumulatePay);
