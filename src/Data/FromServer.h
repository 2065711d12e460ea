#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Common/Records/ItemInfo.h"

// What a server sends may be ahead of our tables.

// Whether the tables have that item or gem; an error line tells when they don't.
bool IsKnownItem(int itemId);
std::vector<ItemInfo> KnownItems(std::vector<ItemInfo> items);

bool ReadsEnglish();
// A text id of ours is shown in the player's language, with the values that follow it: "TID_Mail_Rank;3". So is the
// Chinese of a text "TID_Server_…". Any other text is shown as it came.
std::string InOwnLanguage(std::string_view text);
// Another player's name: that of a made-up one is in the player's language, every other one stays as it is.
std::string ShownName(std::string_view nickname);

std::string IntTimeToText(double secondsAgo);  // the age of a log's entry: "[3天前]:", coloured
