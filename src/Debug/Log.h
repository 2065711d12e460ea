#pragma once
#include <optional>
#include <sstream>
#include <string>

// The game's logger: each level has its own switch, and only Error is on at first. A line names the seconds since the
// start and the frame, then its arguments, each followed by a blank; empty ones are left out.
class Log {
 public:
  enum class Level { Info, Warning, Error, BattleInfo, BattleWarning };

  template <typename... Args>
  static void Info(const Args&... args) {
    Write(Level::Info, args...);
  }
  template <typename... Args>
  static void Warning(const Args&... args) {
    Write(Level::Warning, args...);
  }
  template <typename... Args>
  static void Error(const Args&... args) {
    Write(Level::Error, args...);
  }
  template <typename... Args>
  static void BattleInfo(const Args&... args) {
    Write(Level::BattleInfo, args...);
  }
  template <typename... Args>
  static void BattleWarning(const Args&... args) {
    Write(Level::BattleWarning, args...);
  }

  static void Switch(Level level, bool on) { s_On[static_cast<int>(level)] = on; }
  static std::string ReadLog(size_t bytes);

 private:
  template <typename... Args>
  static void Write(Level level, const Args&... args) {
    if (!s_On[static_cast<int>(level)]) return;
    std::ostringstream line;
    (Put(line, args), ...);
    WriteLine(level, line.str());
  }
  template <typename T>
  static void Put(std::ostream& line, const T& value) {
    line << value << ' ';
  }
  template <typename T>
  static void Put(std::ostream& line, const std::optional<T>& value) {
    if (value) Put(line, *value);
  }
  static void WriteLine(Level level, const std::string& text);
  static inline bool s_On[5] = {false, false, true, false, false};
};
