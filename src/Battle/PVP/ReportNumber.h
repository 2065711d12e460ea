#pragma once
#include <cmath>
#include <limits>
#include <string>

#include "Host/Errors.h"
#include "Host/Json.h"

// A number as a report writes it: whole ones without a fraction.
inline host::Json ReportNumber(double number) {
  if (std::trunc(number) == number && std::abs(number) < 1e15) return static_cast<int64_t>(number);
  return number;
}

// An id, a position or a count that came from outside. Anything but a whole number within the bounds throws.
inline int WholeNumber(double number, std::string_view what, int least = std::numeric_limits<int>::min(),
                       int most = std::numeric_limits<int>::max()) {
  if (std::trunc(number) != number || number < least || number > most)
    throw host::GameError("bad " + std::string(what) + ": " + ReportNumber(number).dump());
  return static_cast<int>(number);
}

inline int WholeMember(const host::Json& record, const char* member, int least = std::numeric_limits<int>::min(),
                       int most = std::numeric_limits<int>::max()) {
  return WholeNumber(record.at(member).get<double>(), member, least, most);
}
