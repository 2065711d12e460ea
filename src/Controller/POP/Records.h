#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"
#include "EventSystem/SharedEnums.h"
#include "Host/Node.h"

// Dialog: confirms a cost.
struct DialogData {
  static constexpr auto Id = UISessionID::Dialog;
  std::string tit1, tit2;
  int itemId = 0;   // the currency
  std::string val;  // the amount
  std::string titNothing, titDothing;
  std::function<void()> callbackNothing, callbackDothing;
  double downTime = 0;         // seconds that the second title counts down
  std::string downTimestring;  // text id of its format
};

// The usual one: a question and its price above "Cancel" and "OK".
DialogData CostDialog(std::string question, int currency, int64_t price, std::function<void()> confirmed = {});

// MessagesTypeTwo: a question.
struct MessagesTypeTwoData {
  static constexpr auto Id = UISessionID::MessagesTypeTwo;
  std::string Des, strNothing, strDothing;
  std::function<void()> callbackNothing, callbackDothing;
};

// MessagesTypeFour: asks for a name. Without a callback it asks for a gift code and redeems it.
struct MessagesTypeFourData {
  static constexpr auto Id = UISessionID::MessagesTypeFour;
  std::string strShow1, strShow2, strInputField, strNothing, strDothing;
  std::function<void(const std::string& name)> callbackDothing;
};

// GetCard: a hero that the player has just got.
struct GetCardData {
  static constexpr auto Id = UISessionID::GetCard;
  int HeroId = 0;
  bool IsStudentRegister = false;  // leaving it opens the roster again
};

// SkillIntroduce: what a skill does, over the widget that is held.
struct SkillIntroduceData {
  static constexpr auto Id = UISessionID::SkillIntroduce;
  int SkillClassID = 0;  // key of its upgrade row
  int SkillLevel = 1;
  host::Node obj;
};

// SweepAwardBox: what each run of a sweep brought.
struct SweepAwardBoxData {
  static constexpr auto Id = UISessionID::SweepAwardBox;
  std::vector<std::vector<ItemInfo>> sweepResult;
  std::function<void()> theCallBack;  // on every press of a close button, also while runs still appear
};
// The runs of a sweep's answer.
template <typename Answer>
SweepAwardBoxData SweepResult(const Answer& answer, std::function<void()> pressed = {}) {
  SweepAwardBoxData data{{}, std::move(pressed)};
  for (const auto& run : answer.sweepresult()) data.sweepResult.push_back(ItemInfos(run.resultlist()));
  return data;
}

// RecoverTime: when one or two currencies are full again, in seconds from now.
struct RecoverTimeData {
  static constexpr auto Id = UISessionID::RecoverTime;
  Wealth Enum1 = Wealth::None;  // Vit, Vigor, XinDongli or Axis
  int64_t Value1 = 0;
  Wealth Enum2 = Wealth::None;
  int64_t Value2 = 0;
};

// EventTips: explains an activity, over the widget that is held.
struct EventTipsData {
  static constexpr auto Id = UISessionID::EventTips;
  host::Node Obj;
  std::string Title, Des;
  std::vector<int> CanGetList;  // items that can be won
  std::string CanGetListTitle;
};

// MinDialog: a speech bubble on a widget.
struct MinDialogData {
  static constexpr auto Id = UISessionID::MinDialog;
  host::Node theParent;
  std::string HeroName, DialogText;
  int Type = 0;  // 3: a tall one
};

// Prop2: an item in full.
struct Prop2Data {
  static constexpr auto Id = UISessionID::Prop2;
  int cfg = 0;  // item id
};
