#pragma once
#include <string>
#include <vector>

#include "Host/Node.h"

// The widgets that the tutorial points at, by their ids in LButtonManageConfig. An unknown id throws.
namespace anchor {

const std::string& PathOf(int id);
std::string KeyOf(int id);  // the last part of its path, by which a list names an entry
host::Node Find(int id);    // empty unless it is shown
// The cards of the roster, and of the hero strip once a step has scrolled it, tell whether a tap did what it should.
bool ReportsItsTap(int id);
// Whether a missing one is a fault of the tables. It is none when its screen has gone, or has no such entry today.
bool IsMislaid(int id);

// Whether a pop-up that takes presses, or the open chat, stands in front of the widget's screen.
bool IsCovered(host::Node widget);

}  // namespace anchor
