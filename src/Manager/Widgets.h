#pragma once
#include <string>

#include "Host/Node.h"

// What many screens do with a single widget.

// Puts the template or picture of a resource id under the parent; `removeOld` destroys the parent's first child before.
// What isn't loaded yet is loaded inside the call, so the last one asked for is the one that stays.
host::Node newObjectSetParent(int resId, host::Node parent, bool removeOld = false);
// Shows the picture of a resource id, in the same way; id 0 changes nothing.
void SetSprite(host::Node image, int resId);
void CreatIconPreFer(int headId, host::Node head);  // a player's portrait; 0 is the first one
void SetBut1(host::Node tab, bool selected);

std::string GetCurrencyPrompt(int itemId);  // the name of the currency that the item stands for; empty for none
void SetCostTypeIconByItem(host::Node image, int itemId);  // its small icon
