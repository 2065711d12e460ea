#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "EventSystem/SharedEnums.h"
#include "Host/Node.h"

// The open records of the shared pop-ups.

// Load, the spinner.
struct LoadOpenData {
  bool IsBlank = false;               // shows the dark backdrop and the loading text too
  std::function<void()> theCallBack;  // sends the request, once the spinner is up
};

// PromptTips: a tip spoken by the housekeeper. Without a callback it closes by itself.
struct PromptTipsData {
  std::string strShow;
  std::function<void()> callbackDothing;
};

// AlertQuit: a notice with one button (when strAlone is there) or with two.
struct AlertQuitData {
  std::string strShow;
  std::optional<std::string> strAlone;
  std::function<void()> callbackAlone;
  std::string strNothing, strDothing;
  std::function<void()> callbackNothing, callbackDothing;
  std::optional<int64_t> diamondCount;
};

// Dialog: confirms a cost.
struct DialogData {
  std::string tit1, tit2;
  int itemId = 0;   // the currency
  std::string val;  // the amount
  std::string titNothing, titDothing;
  std::function<void()> callbackNothing, callbackDothing;
  double downTime = 0;         // seconds that the second title counts down
  std::string downTimestring;  // text id of its format
};

// MessagesTypeOne: its button quits the game.
struct MessagesTypeOneData {
  std::string strShow, strDothing;
};

// TeamsUpgrade: the player's new level.
struct TeamsUpgradeData {
  int oldPlayLevel = 0, newPlayLevel = 0;
  int oldPlayEnergy = 0, newPlayEnergy = 0;
};

// VipUpgrade: a new VIP level.
struct VipUpgradeData {
  int oldLevel = 0;
};

// Shop: the tab to open on, 1 to 5.
struct ShopData {
  int mType = 1;
};

// ShopPromptTips: a hint with a button that leads to the shop.
struct ShopPromptTipsData {
  std::string strShow;
  std::function<void()> callbackDothing;
};

// MessagesTypeTwo: a question.
struct MessagesTypeTwoData {
  std::string Des, strNothing, strDothing;
  std::function<void()> callbackNothing, callbackDothing;
};

// NItem: the tip of an item, at the height of the widget that is pressed.
struct NItemData {
  int cfg = 0;  // item id
  host::Node obj;
  bool istop = false;  // lifted above the widget, by `lenth` more
  bool isSourceDes = false;
  double lenth = 0;
};

// NItemGetWayInfo: where an item comes from. Following a source leaves the screen that asked.
struct NItemGetWayInfoData {
  int cfg = 0;  // item id, or with isGem the id of a gem's catalogue row
  std::string_view UISession = {};
  int UItype = 0;  // that screen's tab
  bool isGem = false;
};

// One thing that the player gets.
struct ItemInfo {
  static constexpr int Gem = 37;
  int Id = 0;
  int64_t Count = 0;
  int ItemType = 0;   // 37 marks a gem
  int64_t GemId = 0;  // its id in the player's bag
};
// The rewards of an answer (a list of ItemChild).
template <typename Items>
std::vector<ItemInfo> ItemInfos(const Items& items) {
  std::vector<ItemInfo> list;
  for (const auto& item : items) list.push_back({item.itemid(), item.itemcount(), item.itemtype(), item.id()});
  return list;
}

// AwardBox: what was just gained.
struct AwardBoxData {
  std::vector<ItemInfo> ItemInfoList;
  std::function<void()> theCallBack;  // when the player closes it
  // The special line: an amount of a currency under a title of its own.
  struct Special {
    int ItemId = 0;
    int64_t ItemValue = 0;
    std::string TitleText, OtherText;
  };
  std::optional<std::vector<Special>> SpItemInfo;
};

// GemConfig: explains one of the player's gems.
struct GemConfigData {
  int64_t GemId = 0;
};

// HeroInfoShow: presents a hero that the player meets for the first time.
struct HeroInfoShowData {
  int HeroId = 0;
  std::function<void()> theCallBack;  // when the player closes it
  bool theGetWay = false;             // tells where the hero is found
  bool theEffect = false;             // arrives with light
};

// GetCard: a hero that the player has just got.
struct GetCardData {
  int HeroId = 0;
  bool IsStudentRegister = false;  // leaving it opens the roster again
};

// SkillIntroduce: what a skill does, over the widget that is held.
struct SkillIntroduceData {
  int SkillClassID = 0;  // key of its upgrade row
  int SkillLevel = 1;
  host::Node obj;
};

// SweepAwardBox: what each run of a sweep brought.
struct SweepAwardBoxData {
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
  Wealth Enum1 = Wealth::None;  // Vit, Vigor, XinDongli or Axis
  int64_t Value1 = 0;
  Wealth Enum2 = Wealth::None;
  int64_t Value2 = 0;
};

// EventTips: explains an activity, over the widget that is held.
struct EventTipsData {
  host::Node Obj;
  std::string Title, Des;
  std::vector<int> CanGetList;  // items that can be won
  std::string CanGetListTitle;
};

// MinDialog: a speech bubble on a widget.
struct MinDialogData {
  host::Node theParent;
  std::string HeroName, DialogText;
  int Type = 0;  // 3: a tall one
};

// MessagesTypeFour: asks for a name. Without a callback it asks for a gift code and redeems it.
struct MessagesTypeFourData {
  std::string strShow1, strShow2, strInputField, strNothing, strDothing;
  std::function<void(const std::string& name)> callbackDothing;
};

// RoleAttribute: a hero's numbers and skills.
struct RoleAttributeData {
  int HeroId = 0;
  std::function<void()> theCallBack;  // when the player closes it
};

// Prop2: an item in full.
struct Prop2Data {
  int cfg = 0;  // item id
};

// OwnDownCard: the hero that the strip marks.
struct OwnDownCardData {
  int HeroId = 0;
};

// NLevel: the campaign map. Without a chapter it opens on the furthest one; a level gets a mark.
struct NLevelData {
  int Type = 1;  // 1 main, 2 elite, 3 material dungeons
  int Chapter = 0, Level = 0;
};

// Story: plays these scripts in their order.
struct StoryData {
  std::vector<std::string> Storys;
  std::function<void()> thecallback;     // after the natural end of the last one only
  std::function<void()> CallbackOnHide;  // whenever the story goes away, skipped ones too
};
