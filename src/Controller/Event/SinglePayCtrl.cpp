#include "UIScripts/RewardListPage.h"

namespace {

// Rewards for single recharges of certain amounts, each a few times.
class SinglePayCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    row.Bar.reset();
    OfferRecharge(row);
    if (row.Press) row.Note = Tid("TID_UI_Event_ClaimsLeft", mission.doneNum, mission.totalNum);
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(SinglePayCtrl, SinglePay);
