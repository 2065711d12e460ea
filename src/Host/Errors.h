#pragma once
#include <array>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace host {

// What a failed look-up or assertion throws. It ends the running callback, never the process.
struct GameError : std::runtime_error {
  explicit GameError(const std::string& text);
  std::string Trace() const;  // the calls that led to it

 private:
  std::array<void*, 24> m_Calls{};
  int m_Count = 0;
};

enum class LogType { Info, Warning, Error, Exception };

// Every entry from the host into the game, and every listener of an event, runs inside a guard: whatever the work
// throws is logged once as an Exception, and the frame goes on. Gives false when the work threw.
bool Guard(const std::function<void()>& work) noexcept;

// Writes to the log file and to the log hook.
void WriteLog(LogType type, std::string_view text);

// Gets text, trace and type of every message, whoever wrote it, on the script thread. Setting one gives back the one
// before, for who wants to pass messages on.
using LogHook = std::function<void(const std::string& text, const std::string& trace, LogType type)>;
LogHook SetLogHook(LogHook hook);

// The last `bytes` bytes of the log file.
std::string ReadLogTail(size_t bytes);
// What the log file holds is gone; later messages begin a new one.
void DeleteLog();

}  // namespace host
