#pragma once
#include <cstdint>

#include "Common/UISessionID.h"

// MailInterface: the mail to show.
struct MailInterfaceData {
  static constexpr auto Id = UISessionID::MailInterface;
  int64_t InfoId = 0;
};
