#pragma once
#include <cstdint>
#include <functional>

// From now on every error and exception that reaches the log is posted to the operators, one post each. `playerId`
// gives 0 until there is a player; it must not create what it asks. What is logged while a report is made, or because
// it could not be sent, is not reported again.
void ReportErrors(std::function<int64_t()> playerId);
