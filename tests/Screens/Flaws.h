#pragma once
#include <string>
#include <vector>

// What eyes miss on many screens: one line for each flaw of what is in sight now, with the path of its node.
std::vector<std::string> FlawsInSight();
