#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Controller/CardUpgrade/Records.h"
#include "Host/Node.h"

// What the hero screen and its pop-ups show of the items that growing takes.

// An amount on a light ground: red when the player lacks it.
void ShowAmount(host::Node text, const std::string& amount, bool lacking);
// How many of an item are left to use; with none it is grey.
void ShowStock(host::Node frame, host::Node icon, host::Node count, int64_t held);
// Where to get an item. Who follows a source comes back to that tab of the hero screen.
void ShowSources(int itemId, NewType tab);

bool IsShort(const ItemCost& cost);
// One copy of the form beside it for each material. With `sources`, a press tells where to get it.
void ListMaterials(host::Node form, const std::vector<ItemCost>& costs, bool sources);
