#pragma once
#include <string_view>

// For a quick look while hunting a fault: the text goes to the log as it is, without the time and frame that Log adds.
// Only the first is switched on.
void log(std::string_view text);
void logWarn(std::string_view text);
void logError(std::string_view text);
void printLog(const auto&...) {}  // switched off for good

void logdeletelogfile();
