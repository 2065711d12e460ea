#include "server/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "Host/Clock.h"
#include "Host/Host.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int DaysOfWeek = 7;
constexpr int FirstMonday = 4;  // the number of 5 January 1970

std::tm Local(int64_t moment) {
  const std::time_t seconds = moment;
  std::tm time{};
  localtime_r(&seconds, &time);
  return time;
}

// The date on which the day of that moment began. Days are counted on the calendar: not all have 24 hours.
Date StartOfDay(int64_t moment, int startHour) {
  const Date date = DateOf(moment);
  const Date noon = DateOf(MomentOf({date.Year, date.Month, date.Day - (date.Hour < startHour), 12}));
  return {noon.Year, noon.Month, noon.Day, startHour};
}

int NumberOf(const Date& date) {
  using namespace std::chrono;
  return static_cast<int>(sys_days(year(date.Year) / date.Month / date.Day).time_since_epoch().count());
}

int64_t DaysLater(Date date, int days) {
  date.Day += days;
  return MomentOf(date);
}

}  // namespace

int64_t Now() { return static_cast<int64_t>(host::Date()); }

void SetNow(int64_t moment) {
  constexpr double AgainstRounding = 0.001;
  host::MoveDate(static_cast<double>(moment) + AgainstRounding - host::Date());
}

Date DateOf(int64_t moment) {
  const std::tm time = Local(moment);
  return {1900 + time.tm_year, 1 + time.tm_mon, time.tm_mday, time.tm_hour, time.tm_min, time.tm_sec};
}

int64_t MomentOf(const Date& date) {
  std::tm time{.tm_sec = date.Second,
               .tm_min = date.Minute,
               .tm_hour = date.Hour,
               .tm_mday = date.Day,
               .tm_mon = date.Month - 1,
               .tm_year = date.Year - 1900,
               .tm_isdst = -1};
  const int64_t moment = std::mktime(&time), anHourBefore = moment - Hour;
  // When the clocks go back an hour comes twice. The first one counts, or a day could begin after its first hour.
  return DateOf(anHourBefore) == DateOf(moment) ? anHourBefore : moment;
}

std::string DateText(int64_t moment) {
  const std::tm time = Local(moment);
  char text[32];
  return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &time)};
}

int64_t SecondsByDate(int64_t from, int64_t to) { return to - from + Local(to).tm_gmtoff - Local(from).tm_gmtoff; }

Period DayOf(int64_t moment, int startHour) {
  const Date start = StartOfDay(moment, startHour);
  return {NumberOf(start), MomentOf(start), DaysLater(start, 1)};
}

Period WeekOf(int64_t moment, int startHour) {
  const Date start = StartOfDay(moment, startHour);
  const int days = NumberOf(start) - FirstMonday, gone = days % DaysOfWeek;
  return {days / DaysOfWeek, DaysLater(start, -gone), DaysLater(start, DaysOfWeek - gone)};
}

Period MonthOf(int64_t moment, int startHour) {
  const Date start = StartOfDay(moment, startHour);
  return {start.Year * 12 + start.Month, MomentOf({start.Year, start.Month, 1, startHour}),
          MomentOf({start.Year, start.Month + 1, 1, startHour})};
}

int Morning() { return Constants().instance_reset; }

int Weekday(const Period& day) { return 1 + (day.Number - FirstMonday) % DaysOfWeek; }

int64_t SecondsUntil(int64_t end, int64_t inAll) {
  const int64_t left = end - Now();
  return left <= inAll ? std::max<int64_t>(left, 0) : 0;
}

}  // namespace practice
