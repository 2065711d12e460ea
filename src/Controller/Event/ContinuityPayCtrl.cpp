#include "UIScripts/RewardListPage.h"

namespace {

// One recharge a day, on several days. The server says whose turn it is.
class ContinuityPayCtrl : public RewardListPage<> {
 public:
  using RewardListPage::RewardListPage;

 private:
  RewardRow SetActivityMission(const ActivityMission& mission) override {
    RewardRow row = MissionRow(mission, Tid(mission.title, mission.targetNeed));
    if (mission.status == mission_status::OpenToday) {
      row.State = RewardRow::Open;
      OfferRecharge(row);
    } else if (mission.status == mission_status::Open || mission.status == mission_status::OpensTomorrow) {
      row.State = RewardRow::Locked;
      row.Caption = Tid(mission.status == mission_status::Open ? "TID_UI_Event_Closed" : "TID_UI_Event_Tomorrow");
    }
    return row;
  }
};

}  // namespace

REGISTER_SCREEN(ContinuityPayCtrl, ContinuityPay);
