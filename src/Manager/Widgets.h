#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "Excels/Rows.h"
#include "Host/Node.h"

struct UIAnimHandler;

// What many screens do with a single widget.

// Puts the template or picture of a resource id under the parent; `removeOld` destroys the parent's first child before.
// What isn't loaded yet is loaded inside the call, so the last one asked for is the one that stays.
host::Node newObjectSetParent(int resId, host::Node parent, bool removeOld = false);
host::Node newObjectSetParentByString(std::string_view name, host::Node parent, bool removeOld = false);
// The same behind all children of the parent: one of the plain backgrounds 0 to 3, or any resource id.
void SetBackground(host::Node parent, int index);
// Shows the picture of a resource id, in the same way; id 0 changes nothing.
void SetSprite(host::Node image, int resId);
void CreatIconPreFer(int headId, host::Node head);  // a player's portrait; 0 is the first one
void SetBut1(host::Node tab, bool selected);        // the selected tab is gold, with dark letters
void SetWideBut(host::Node tab, bool selected);     // the same in the look of large buttons, where two tabs share a row
// An item in a plain cell, which has "Content" with "Text", "imgFrame" and "imgIcon". A single one shows no count.
void PackItem(host::Node widget, int64_t count, const LItemConfig& item);

// For a window whose template has no opening animation: it grows from nothing in 0.2 s.
void play_open_window_anim(host::Node window, const UIAnimHandler& handler);

std::string GetCurrencyPrompt(int itemId);  // the name of the currency that the item stands for; empty for none
void SetCostTypeIconByItem(host::Node image, int itemId);  // its small icon
