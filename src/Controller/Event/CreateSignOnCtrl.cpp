#include "UIScripts/RewardListPage.h"

namespace {

// The gifts of a role's first days, which open one by one.
class CreateSignOnCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  void Fill() override { Refresh(true); }

  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title));
    FollowJump(row, mission);
    row.Discount = 0;
    LockBefore(row, mission.unlockParam, Live().createRoleDays);
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(CreateSignOnCtrl, CreateSignOn);
