#pragma once
#include <array>
#include <functional>
#include <vector>

#include "Common/UISessionID.h"
#include "Data/ActivityRecords.h"

// BalloonGame opens with an ActivityScreenData (UIScripts/Activity.h), BalloonTop with a RankingData.

// BalloonFinish: one game, and what the server made of it.
struct BalloonFinishData {
  static constexpr auto Id = UISessionID::BalloonFinish;
  std::array<int, 5> Hits = {};  // by kind: green, blue, purple, orange, red
  int rankNum = 0, rankUpNum = 0, maxScore = 0, maxUpScore = 0;
  std::function<void()> theCallBack = {};  // after the player has closed it
};

// BalloonRule: the rules, and what the player's place earns.
struct BalloonRuleData {
  static constexpr auto Id = UISessionID::BalloonRule;
  int rank = -1;  // not ranked
};

// BalloonStageReward: the rewards for games played.
struct BalloonStageRewardData {
  static constexpr auto Id = UISessionID::BalloonStageReward;
  struct Task {
    int questId = 0, step = 0;
    bool isTake = false;
  };
  ActivityListEntry Data;
  std::vector<Task> taskList;
};
