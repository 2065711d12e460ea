#pragma once
#include "Data/PlayerRecords.h"

namespace email_flag {
enum : int { Unread = 0, Read = 1, Taken = 3 };
}

inline bool HasAttachment(const EmailRecord& email) { return email.emailType == 1; }

// Until it is read, or its attachment is taken.
inline bool NeedsAttention(const EmailRecord& email) {
  return HasAttachment(email) ? email.emailFlag != email_flag::Taken : email.emailFlag == email_flag::Unread;
}
