#pragma once
#include <functional>
#include <string>

#include "UIScripts/EventPage.h"
#include "UIScripts/RewardRow.h"

// A frame and a list.
class RewardListPanel : public EventPagePanel {
 public:
  void Start() override;
  Node Scroll, Content;
};

// A page that lists its missions as reward rows. It only says what the row of each one holds.
class RewardListBase : public EventPageBase {
 public:
  using EventPageBase::EventPageBase;
  RewardListPanel& View() override = 0;

 protected:
  void Fill() override;  // with state and time span
  void Draw() override;  // one row for each mission
  virtual RewardRow SetActivityMission(const ActivityMission& mission);

  // Draws a row at the end of the list, named by its id. One that names what the tables lack is left out.
  void AddRewardRow(Node list, int id, const std::function<RewardRow()>& make);

  // --- What a row can hold ---
  // Its rewards, and by the mission's status its progress, the claim button or the cover.
  RewardRow MissionRow(const ActivityMission& mission, std::string title);
  // The button that the mission's `jump` asks for while it is open: go, recharge or buy.
  void FollowJump(RewardRow& row, const ActivityMission& mission);
  void OfferRecharge(RewardRow& row);  // while it is open
  static void LockBefore(RewardRow& row, int day, double today);
  double DaysRun() const;  // since the activity's start, not rounded
};

template <typename Panel = RewardListPanel>
class RewardListPage : public RewardListBase {
 public:
  using RewardListBase::RewardListBase;
  Panel& View() override { return m_View; }
  Panel m_View;
};
