#include "UIScripts/RewardListPage.h"

#include <cmath>

void RewardListPanel::Start() {
  EventPagePanel::Start();
  Scroll = Find("Scroll");
  Content = Scroll.Find("Content");
}

void RewardListBase::Fill() {
  ShowPeriod();
  Refresh(true);
}

void RewardListBase::Draw() {
  View().Content.DestroyChildren();
  for (const ActivityMission& mission : Missions())
    AddRewardRow(View().Content, mission.missionId, [&] { return SetActivityMission(mission); });
}

RewardRow RewardListBase::SetActivityMission(const ActivityMission& mission) {
  return MissionRow(mission, Tid(mission.title, mission.targetNeed));
}

void RewardListBase::AddRewardRow(Node list, int id, const std::function<RewardRow()>& make) {
  host::Guard([&] {
    const RewardRow row = make();
    const Node node = RewardRowForm().Create(list);
    node.SetName(std::to_string(id));
    DrawRewardRow(node, row, [this](Node strip, const ItemInfo& item) { return AddItem(strip, item).Obj; });
  });
}

RewardRow RewardListBase::MissionRow(const ActivityMission& mission, std::string title) {
  RewardRow row{.Title = std::move(title), .Rewards = RewardsOf(mission)};
  row.Bar = RewardRow::Progress{mission.step, mission.targetNeed};
  if (mission.status == mission_status::Open) {
    row.State = RewardRow::Open;
  } else if (mission.status == mission_status::Claimable) {
    row.State = RewardRow::Claimable;
    row.Press = [this, id = mission.missionId, rewards = row.Rewards] { Claim(id, rewards); };
  } else if (mission.status == mission_status::Claimed) {
    row.State = RewardRow::Covered;
    row.Caption = Tid("TID_Button_Common_0016");
  }
  return row;
}

void RewardListBase::FollowJump(RewardRow& row, const ActivityMission& mission) {
  enum { Go = 1, Recharge, Purchase };
  if (row.State != RewardRow::Open) return;
  const int way = ServerJson(mission.jump)["GetWayType"].Number();
  if (way == Go) {
    row.Caption = Tid("TID_Button_Common_0300");
    row.Press = [] { PlaySound(sound::Press); };  // the mission names no place to go to
  } else if (way == Recharge) {
    row.Bar.reset();
    OfferRecharge(row);
  } else if (way == Purchase) {
    const ServerJson gift(mission.shopGiftStr);
    row.Bar.reset();
    row.Price = gift["CostNum"].Number();
    row.Discount = gift["Discount"].Real();
    row.Caption = Tid("TID_UI_Event_Buy");
    row.Press = [this, mission] { Buy(mission); };
  }
}

void RewardListBase::OfferRecharge(RewardRow& row) {
  if (row.State != RewardRow::Open) return;
  row.Caption = Tid("TID_UI_Event_Recharge");
  row.Press = [this] { GoRecharge(); };
}

void RewardListBase::LockBefore(RewardRow& row, int day, double today) {
  if (day <= today) return;
  row.State = RewardRow::Locked;
  row.Caption = Tid("TID_UI_Event_Day", day);
  row.Note = Tid("TID_UI_Event_Opens");
}

double RewardListBase::DaysRun() const {
  return std::abs(static_cast<double>(DetailsAs<OperationsActivity>().actStartSeconds)) / 86400;
}
