/*
 * Gives a finished line its time and frame prefix and a host log type, and reads back the log's
 * tail.
 */
#include "Debug/Log.h"

#include "Host/Clock.h"
#include "Host/Errors.h"
#include "Host/Text.h"

void Log::WriteLine(Level level, const std::string& text) {
  // BattleInfo has a switch of its own but no type: it falls through to Info here.
  const auto type = level == Level::Error                                      ? host::LogType::Error
                    : level == Level::Warning || level == Level::BattleWarning ? host::LogType::Warning
                                                                               : host::LogType::Info;
  host::WriteLog(type, "<" + host::ShowNumber(host::Now(host::Clock::Real)) + ", " +
                           std::to_string(host::FrameCount()) + ">: " + text);
}

std::string Log::ReadLog(size_t bytes) { return host::ReadLogTail(bytes); }
