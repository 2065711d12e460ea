#pragma once
#include <cstdint>
#include <string>

// The server's time. Moments are seconds since 1970; days, weeks and months are those of the machine's time zone.
//
// It is the host's date, so in a test game and server share it: it starts on Wednesday 11 March 2026 at noon, runs with
// the frames, and jumps with SetNow.
namespace practice {

constexpr int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

int64_t Now();
void SetNow(int64_t moment);

struct Date {
  int Year = 0, Month = 0, Day = 0, Hour = 0, Minute = 0, Second = 0;
  bool operator==(const Date&) const = default;
};
Date DateOf(int64_t moment);
int64_t MomentOf(const Date& date);    // day 32 is one of the next month, and so on; the first if it comes twice
std::string DateText(int64_t moment);  // "2026-03-11 12:00:00"
int64_t SecondsByDate(int64_t from, int64_t to);  // days of 24 hours, also when the clocks change in between

// One day, week or month.
struct Period {
  int Number = 0;              // that of the next one is higher by 1; never 0
  int64_t Begin = 0, End = 0;  // the end is the next one's beginning

  int64_t SecondsLeft() const { return End - Now(); }
};

// Each feature has its own hour at which the day begins. Weeks begin on Monday at that hour, months on the first.
Period DayOf(int64_t moment, int startHour);
Period WeekOf(int64_t moment, int startHour);
Period MonthOf(int64_t moment, int startHour);

int Morning();  // the hour at which attempts come back
inline Period Today(int startHour = Morning()) { return DayOf(Now(), startHour); }
inline Period ThisWeek(int startHour = Morning()) { return WeekOf(Now(), startHour); }
inline Period ThisMonth(int startHour = Morning()) { return MonthOf(Now(), startHour); }
int Weekday(const Period& day);  // 1 Monday to 7 Sunday

// The rest of something that takes that long in all. It is over as well if it began in the future: the clock had run
// ahead then.
int64_t SecondsUntil(int64_t end, int64_t inAll);

}  // namespace practice
