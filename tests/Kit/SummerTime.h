#pragma once
#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

namespace kit {

// For as long as it lives, the machine stands in a time zone with summer time. In the usual one it begins on 29 March
// 2026.
class SummerTime {
 public:
  explicit SummerTime(const std::string& zone = "CET-1CEST,M3.5.0,M10.5.0/3") { SetZone(zone); }
  ~SummerTime() { SetZone(m_Zone); }
  SummerTime(const SummerTime&) = delete;

 private:
  static void SetZone(const std::optional<std::string>& zone) {
    zone ? setenv("TZ", zone->c_str(), 1) : unsetenv("TZ");
    tzset();
  }
  std::optional<std::string> m_Zone = getenv("TZ") ? std::optional<std::string>(getenv("TZ")) : std::nullopt;
};

}  // namespace kit
