#include "Data/Mailbox.h"

#include <algorithm>
#include <tuple>

#include "Common/Records/PromptTipsData.h"
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Common/UISessionID.h"
#include "Data/FixedTexts.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "EmailListGetProto.pb.h"
#include "EventSystem/EventDefine.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Host/Text.h"

namespace {

constexpr size_t MostEmails = 50;
constexpr int WithAttachment = 1;
constexpr int Unread = 0, Read = 1, Taken = 3;

bool NeedsAttention(const EmailRecord& email) {
  return email.emailType == WithAttachment ? email.emailFlag != Taken : email.emailFlag == Unread;
}

bool IsOver(const EmailRecord& email) { return email.emailExpirySeconds <= 0; }

auto DateOf(const EmailRecord& email) {
  const DateText date = YearToClock(email.emailDate);
  const auto number = [](const std::string& text) { return ToNumber(text).value_or(0); };
  return std::make_tuple(number(date.year), number(date.month), number(date.day), number(date.hours),
                         number(date.minutes), number(date.seconds));
}

// The server may name one of our texts, with the values for its placeholders: "TID_Mail_Crown;12". Anything else is
// shown as it came.
std::string InOwnLanguage(const std::string& text) {
  const std::vector<std::string> pieces = StringSplit(text, ";");
  if (pieces.empty() || !LoadTable<LLanguageConfig>().Find(pieces[0])) return text;
  return host::Format(Game().GetLanguageConfigByID(pieces[0]),
                      std::vector<host::FormatValue>(pieces.begin() + 1, pieces.end()));
}

EmailRecord ReadEmail(const tutorial::EmailInfo& info) {
  auto email = ReadRecord<EmailRecord>(info);
  const size_t rowName = std::min(email.emailTile.find('|'), email.emailTile.size());
  email.emailTile = InOwnLanguage(email.emailTile.substr(0, rowName)) + email.emailTile.substr(rowName);
  email.emailContent = InOwnLanguage(email.emailContent);
  email.emailSender = InOwnLanguage(email.emailSender);
  return email;
}

void TellGone(const char* text) { OpenWindow(PromptTipsData{Twin(text), {}}); }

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
  std::stable_sort(m_SaveEmails.begin(), m_SaveEmails.end(), [](const EmailRecord& a, const EmailRecord& b) {
    const bool isUrgent = NeedsAttention(a);
    return isUrgent != NeedsAttention(b) ? isUrgent : DateOf(a) > DateOf(b);
  });
  if (m_SaveEmails.size() > MostEmails) m_SaveEmails.resize(MostEmails);
}

void Mailbox::InitSaveEMailList(const tutorial::EmailListGetResponse& answer) {
  m_RecordSystemTime = OwnPlayer::GetRecordSystemTime();
  for (const tutorial::EmailInfo& email : answer.emaillist())
    if (!Find(email.emailid())) m_SaveEmails.push_back(ReadEmail(email));
  Age();
  EmailSort();
  EVENT_DATA_UPDATE();
}

void Mailbox::SetAddEmail(const tutorial::EmailInfo& email) {
  if (Find(email.emailid())) return;
  Age();
  m_SaveEmails.push_back(ReadEmail(email));
  EmailSort();
  EVENT_DATA_UPDATE();
}

std::vector<EmailRecord> Mailbox::GetEmails() {
  Age();
  EmailSort();
  std::erase_if(m_SaveEmails, IsOver);
  return m_SaveEmails;
}

EmailRecord* Mailbox::Find(int64_t id) {
  const auto email = std::find_if(m_SaveEmails.begin(), m_SaveEmails.end(),
                                  [id](const EmailRecord& held) { return held.emailId == id; });
  return email == m_SaveEmails.end() ? nullptr : &*email;
}

std::optional<EmailRecord> Mailbox::GetEmailsById(int64_t id) {
  if (const EmailRecord* email = Find(id)) return *email;
  TellGone("邮件已经不存在0");
  return {};
}

const EmailRecord& Mailbox::ReturnEmailRead(const EmailRecord& email) {
  const EmailRecord* held = Find(email.emailId);
  return held ? *held : email;
}

void Mailbox::SetEmailRead(int64_t id) {
  EmailRecord* email = Find(id);
  if (!email) return TellGone("邮件已经不存在1");
  if (email->emailFlag != Unread) return;
  email->emailFlag = Read;
  Age();
  EmailSort();
}

void Mailbox::SetEmailReceive(int64_t id) {
  EmailRecord* email = Find(id);
  if (!email) return TellGone("邮件已经不存在2");
  if (email->emailType != WithAttachment || email->emailFlag == Taken) return;
  email->emailFlag = Taken;
  Age();
  EmailSort();
}

bool Mailbox::GetEmailChangeIncident() const {
  return std::any_of(m_SaveEmails.begin(), m_SaveEmails.end(), NeedsAttention);
}
