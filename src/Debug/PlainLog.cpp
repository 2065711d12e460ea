/*
 * Passes text unchanged to the host's log, with a compile-time switch for each severity.
 */
#include "Debug/PlainLog.h"

#include "Host/Errors.h"

namespace {
// Constants, so a change needs a rebuild; Log::Switch does not affect them.
constexpr bool WritesInfo = true, WritesWarnings = false, WritesErrors = false;
}

void log(std::string_view text) {
  if (WritesInfo) host::WriteLog(host::LogType::Info, text);
}

void logWarn(std::string_view text) {
  if (WritesWarnings) host::WriteLog(host::LogType::Warning, text);
}

void logError(std::string_view text) {
  if (WritesErrors) host::WriteLog(host::LogType::Error, text);
}

void logdeletelogfile() { host::DeleteLog(); }
