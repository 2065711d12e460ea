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
    const ActivityListEntry* live = FindActivity(TypeOf(m_Entry));
    LockBefore(row, mission.unlockParam, (live ? *live : m_Entry).createRoleDays);
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(CreateSignOnCtrl, CreateSignOn);
