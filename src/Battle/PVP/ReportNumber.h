#pragma once
#include <cmath>

#include "Host/Json.h"

// A number as a report writes it: whole ones without a fraction.
inline host::Json ReportNumber(double number) {
  if (std::trunc(number) == number && std::abs(number) < 1e15) return static_cast<int64_t>(number);
  return number;
}
