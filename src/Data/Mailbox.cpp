#include "Data/Mailbox.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "Common/Records/PromptTipsData.h"
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Common/UISessionID.h"
#include "Data/EmailState.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "EmailListGetProto.pb.h"
#include "EventSystem/EventDefine.h"

namespace {

constexpr size_t MostListed = 50;

bool IsOver(const EmailRecord& email) { return email.emailExpirySeconds <= 0; }

auto DateOf(const EmailRecord& email) {
  const DateText date = YearToClock(email.emailDate);
  const auto number = [](const std::string& text) { return ToNumber(text).value_or(0); };
  return std::make_tuple(number(date.year), number(date.month), number(date.day), number(date.hours),
                         number(date.minutes), number(date.seconds));
}

EmailRecord ReadEmail(const tutorial::EmailInfo& info) {
  auto email = ReadRecord<EmailRecord>(info);
  const size_t rowName = std::min(email.emailTile.find('|'), email.emailTile.size());
  email.emailTile = InOwnLanguage(email.emailTile.substr(0, rowName)) + email.emailTile.substr(rowName);
  email.emailContent = InOwnLanguage(email.emailContent);
  email.emailSender = InOwnLanguage(email.emailSender);
  return email;
}

// A mail that is held stays as it is, unless it was read or its attachment taken, and the answer was lost.
bool Recognise(EmailRecord* held, const tutorial::EmailInfo& sent) {
  if (held && (held->emailFlag == email_flag::Unread || sent.emailflag() == email_flag::Taken))
    held->emailFlag = sent.emailflag();
  return held != nullptr;
}

void TellGone(const char* textId) { OpenWindow(PromptTipsData{Game().GetLanguageConfigByID(textId), {}}); }

}  // namespace

// Brings the lifetimes up to date. The clock starts with the first list of the server.
void Mailbox::Age() {
  if (!m_RecordSystemTime) return;
  const int64_t now = OwnPlayer::GetRecordSystemTime();
  const int64_t elapsed = now - *m_RecordSystemTime;
  m_RecordSystemTime = now;
  for (EmailRecord& email : m_SaveEmails) email.emailExpirySeconds -= elapsed;
  std::erase_if(m_SaveEmails, IsOver);
}

void Mailbox::EmailSort() {
  if (!m_RecordSystemTime) return;
  std::ranges::stable_sort(m_SaveEmails, [](const EmailRecord& a, const EmailRecord& b) {
    const bool isUrgent = NeedsAttention(a);
    return isUrgent != NeedsAttention(b) ? isUrgent : std::pair(DateOf(a), a.emailId) > std::pair(DateOf(b), b.emailId);
  });
}

void Mailbox::InitSaveEMailList(const tutorial::EmailListGetResponse& answer) {
  Age();
  m_RecordSystemTime = OwnPlayer::GetRecordSystemTime();
  for (const tutorial::EmailInfo& email : answer.emaillist())
    if (!Recognise(Find(email.emailid()), email)) m_SaveEmails.push_back(ReadEmail(email));
  Age();
  EmailSort();
  EVENT_DATA_UPDATE();
}

void Mailbox::SetAddEmail(const tutorial::EmailInfo& email) {
  if (Recognise(Find(email.emailid()), email)) return;
  Age();
  m_SaveEmails.push_back(ReadEmail(email));
  EmailSort();
  EVENT_DATA_UPDATE();
}

std::vector<EmailRecord> Mailbox::GetEmails() {
  Age();
  EmailSort();
  std::erase_if(m_SaveEmails, IsOver);
  return {m_SaveEmails.begin(), m_SaveEmails.begin() + std::min(m_SaveEmails.size(), MostListed)};
}

EmailRecord* Mailbox::Find(int64_t id) {
  const auto email = std::ranges::find_if(m_SaveEmails, [id](const EmailRecord& held) { return held.emailId == id; });
  return email == m_SaveEmails.end() ? nullptr : &*email;
}

std::optional<EmailRecord> Mailbox::GetEmailsById(int64_t id) {
  if (const EmailRecord* email = Find(id)) return *email;
  TellGone("TID_Mail_Gone0");
  return {};
}

const EmailRecord& Mailbox::ReturnEmailRead(const EmailRecord& email) {
  const EmailRecord* held = Find(email.emailId);
  return held ? *held : email;
}

void Mailbox::SetEmailRead(int64_t id) {
  EmailRecord* email = Find(id);
  if (!email) return TellGone("TID_Mail_Gone1");
  if (email->emailFlag != email_flag::Unread) return;
  email->emailFlag = email_flag::Read;
  Age();
  EmailSort();
}

void Mailbox::SetEmailReceive(int64_t id) {
  EmailRecord* email = Find(id);
  if (!email) return TellGone("TID_Mail_Gone2");
  if (!HasAttachment(*email) || email->emailFlag == email_flag::Taken) return;
  email->emailFlag = email_flag::Taken;
  Age();
  EmailSort();
}

bool Mailbox::GetEmailChangeIncident() const { return std::ranges::any_of(m_SaveEmails, NeedsAttention); }
