/*
 * Turns numbers, spans of seconds and server dates into the pieces or texts that are shown. The
 * clock functions all go through DayToClock, so its treatment of zero and negative spans holds for
 * them too. Dates are handled as text at both ends; only IsNight asks the clock, and nothing is
 * stored between calls.
 */
#include "Common/TimeText.h"

#include <cmath>
#include <cstdio>
#include <ctime>

#include "Common/TextTools.h"
#include "Host/Clock.h"
#include "Host/Text.h"

namespace {

std::string TwoDigits(int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }

}  // namespace

double getIntPart(double number) { return std::trunc(number) + 0.0; }  // never -0

int64_t DecimalPlacesGetInt(double number) { return static_cast<int64_t>(std::floor(number + 0.005)); }

// Takes the way through text, so the result is the double nearest to the decimals that
// ShowDecimals writes.
double GetPreciseDecimal(double number, int decimals) { return std::stod(host::ShowDecimals(number, decimals)); }

std::string IntToText(int64_t number) {
  std::string text = std::to_string(number);
  // The place is signed on purpose: for "42" it starts at -1 and the loop doesn't run, where an
  // unsigned one would wrap. "1234567" gets its commas at 4 and then at 1.
  for (auto place = static_cast<int>(text.size()) - 3; place > 0; place -= 3)
    text.insert(static_cast<size_t>(place), ",");
  return text;
}

Duration DayToClock(double seconds) {
  // Written as a negation so that NaN gives zeros too, like zero and negative spans.
  if (!(seconds > 0)) return {};
  const auto whole = static_cast<int64_t>(seconds);
  // 90061 seconds give 1 day, 1 hour, 1 minute and 1 second.
  return {whole / 86400, whole / 3600 % 24, whole / 60 % 60, whole % 60};
}

ExactDuration get_data_by_sec(double seconds) {
  const Duration time = DayToClock(seconds);
  // Only the seconds come from the uncut number: 61.5 gives 1 minute and 1.5 seconds.
  return {time.days, time.hours, time.minutes, seconds > 0 ? std::fmod(seconds, 60) : 0};
}

std::string SecondsToClock(double seconds) {
  const Duration time = DayToClock(seconds);
  return TwoDigits(time.days * 24 + time.hours) + ":" + TwoDigits(time.minutes) + ":" + TwoDigits(time.seconds);
}

std::string SecondsToClockMins(double seconds) {
  const Duration time = DayToClock(seconds);
  return TwoDigits((time.days * 24 + time.hours) * 60 + time.minutes) + ":" + TwoDigits(time.seconds);
}

DateText YearToClock(std::string_view date) {
  const auto halves = StringSplit(date, " ");
  auto day = StringSplit(halves.empty() ? "" : halves[0], "-");
  auto time = StringSplit(halves.size() < 2 ? "" : halves[1], ":");
  // Makes sure that three parts exist, so a missing half or part of the date reads as empty text
  // below.
  day.resize(3);
  time.resize(3);
  return {day[0], day[1], day[2], time[0], time[1], time[2]};
}

bool IsNight() {
  const int hour = host::ToLocalDay(host::Date()).Hour;
  // Day runs from 6:00 to 17:59.
  return hour < 6 || hour >= 18;
}

std::string DateAfter(const std::string& date, int64_t seconds) {
  int year, month, day, hour, minute, second;
  if (std::sscanf(date.c_str(), "%d-%d-%d %d:%d:%d", &year, &month, &day, &hour, &minute, &second) != 6) return date;
  const std::tm later = [&] {
    std::tm parts{};
    // std::tm counts years from 1900 and months from 0.
    parts.tm_year = year - 1900, parts.tm_mon = month - 1, parts.tm_mday = day;
    parts.tm_hour = hour, parts.tm_min = minute, parts.tm_sec = second;
    // timegm and gmtime_r both work in UTC, so the time zone and summer time of the machine can't
    // shift the result. timegm also carries over: 23:59:59 plus 1 second is midnight of the next
    // day.
    const std::time_t moment = timegm(&parts) + seconds;
    gmtime_r(&moment, &parts);
    return parts;
  }();
  char text[64];
  // Pads with zeros, so "2024-1-5 3:4:5" comes back as "2024-01-05 03:04:05" even when 0 seconds
  // are added.
  std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &later);
  return text;
}
