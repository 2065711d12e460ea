#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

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
