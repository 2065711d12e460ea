#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// How numbers, durations and dates are cut and shown.

double getIntPart(double number);                           // towards zero
int64_t DecimalPlacesGetInt(double number);                 // down, but 2.996 and more is 3
double GetPreciseDecimal(double number, int decimals = 0);  // rounds the stored binary value
std::string IntToText(int64_t number);                      // 1,234,567

struct Duration {
  int64_t days = 0, hours = 0, minutes = 0, seconds = 0;
};
Duration DayToClock(double seconds);
struct ExactDuration {
  int64_t days = 0, hours = 0, minutes = 0;
  double seconds = 0;
};
ExactDuration get_data_by_sec(double seconds);   // keeps the fraction of a second
std::string SecondsToClock(double seconds);      // 01:02:03, hours may pass 24
std::string SecondsToClockMins(double seconds);  // 02:03, minutes may pass 60

bool IsNight();  // by the clock of this machine

// The parts of a server date "Y-M-D h:m:s", as written there.
struct DateText {
  std::string year, month, day, hours, minutes, seconds;
};
DateText YearToClock(std::string_view date);
// That date so many seconds later. A text that is no such date stays as it is.
std::string DateAfter(const std::string& date, int64_t seconds);
