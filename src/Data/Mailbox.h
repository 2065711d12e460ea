#pragma once
#include <optional>
#include <vector>

#include "Data/PlayerRecords.h"

namespace tutorial {
class EmailInfo;
class EmailListGetResponse;
}  // namespace tutorial

// The mails, those that need attention first. Their lifetimes run down with the date.
class Mailbox {
 public:
  void InitSaveEMailList(const tutorial::EmailListGetResponse& answer);
  void SetAddEmail(const tutorial::EmailInfo& email);
  std::vector<EmailRecord> GetEmails();                  // the first 50. The others come as those are dealt with
  std::optional<EmailRecord> GetEmailsById(int64_t id);  // tells the player when it is gone
  const EmailRecord& ReturnEmailRead(const EmailRecord& email);  // as it stands now
  void SetEmailRead(int64_t id);
  void SetEmailReceive(int64_t id);     // its attachment was taken
  bool GetEmailChangeIncident() const;  // red dot

 protected:
  void ForgetEmails() { m_SaveEmails.clear(); }

 private:
  EmailRecord* Find(int64_t id);
  void Age();
  void EmailSort();

  std::vector<EmailRecord> m_SaveEmails;
  std::optional<int64_t> m_RecordSystemTime;  // when the lifetimes were last brought up to date
};
