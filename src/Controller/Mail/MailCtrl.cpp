#include "Controller/Mail/MailCtrl.h"

#include <utility>

#include "Common/Records/LoadOpenData.h"
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Controller/Mail/Records.h"
#include "Data/EmailState.h"
#include "Data/LDataManager.h"
#include "EmailReadProto.pb.h"
#include "Excels/DefaultTable.h"
#include "UIScripts/CurrencyBar.h"

namespace {

// The day on which it was sent, and the days that it has left; the last three are red.
std::string TimeOf(const EmailRecord& mail) {
  const int64_t days = DayToClock(mail.emailExpirySeconds).days;
  return mail.emailDate.substr(0, mail.emailDate.find(' ')) + "<color=" + (days > 3 ? "#303030FF" : "#FD265FFF") +
         "> (" + Tid("TID_UI_Mail_0003", days) + ")</color>";
}

}  // namespace

void MailCtrl::OnPostLoad() {
  m_Rows.clear();
  m_HasList = false;
  GateOpening([this] { ReportReady(); });
  SetCurrency(Wealth::None, Wealth::None, Wealth::None);
  LeaveOn(m_View.LeaveBut);

  m_HasSpinner = !TheUI().IsShownScene(UISessionID::Load);
  OpenWindow(LoadOpenData{});
  After(5, [this] { CloseOwnSpinner(); });  // without a list, too, he may leave
  Listen(EVENT_DATA_UPDATE, [this] { Refresh(); });
  Game().GetEmailListGetRequest(Kept([this] {
    m_HasList = is_shown;
    Refresh();
  }));
}

void MailCtrl::HideSession(const UICommonHandler* handler) {
  CloseOwnSpinner();
  Screen::HideSession(handler);
}

void MailCtrl::CloseOwnSpinner() {
  if (std::exchange(m_HasSpinner, false)) CloseWindow(UISessionID::Load);
}

void MailCtrl::Refresh() {
  if (!m_HasList) return;
  const std::vector<EmailRecord> mails = Game().GetEmails();
  for (const EmailRecord& mail : mails)
    if (!m_Rows.contains(mail.emailId)) SetMailPrefabs(mail);
  m_View.Count.SetText(host::Format("%s/%s", mails.size(), Game().m_DefCfg.Mail_StorageLimits));
  m_View.Empty.SetActive(m_Rows.empty());
  CloseOwnSpinner();
}

std::string MailCtrl::TitleOf(const EmailRecord& mail) { return mail.emailTile.substr(0, mail.emailTile.find('|')); }

// A title may name its row for the tutorial: "Welcome|100".
void MailCtrl::SetMailPrefabs(const EmailRecord& mail) {
  const std::vector<std::string> title = StringSplit(mail.emailTile, "|");
  const Node row =
      AddRow(m_View.MailPrefabs, m_View.Content, title.size() > 1 ? title[1] : std::to_string(mail.emailId));
  m_Rows[mail.emailId] = row;
  const Node button = row.Find("Button");
  button.Find("Title").SetText(TitleOf(mail));
  button.Find("Stamp/Time").SetText(TimeOf(mail));
  button.Find("State/Unread").SetActive(NeedsAttention(mail) && !HasAttachment(mail));
  button.Find("State/Attachment").SetActive(NeedsAttention(mail) && HasAttachment(mail));
  button.Find("State/Done").SetActive(!NeedsAttention(mail));
  OnTap(button, [this, id = mail.emailId] { Open(id); });
}

void MailCtrl::Open(int64_t id) {
  PlaySound(sound::Press);
  const std::optional<EmailRecord> mail = Game().GetEmailsById(id);
  if (!mail) return;
  tutorial::EmailReadRequest request;
  request.set_emailid(id);
  Request(request, [this, mail = *mail] {
    m_Current = mail;
    Game().SetEmailRead(mail.emailId);
    if (is_shown) OpenWindow(MailInterfaceData{mail.emailId});
    if (!HasAttachment(mail)) SetMail();
  });
}

void MailCtrl::SetMail() {
  const auto row = m_Rows.find(m_Current.emailId);
  if (row == m_Rows.end()) return;
  Refresh();  // what waited behind a full list
  row->second.Destroy();
  SetMailPrefabs(Game().ReturnEmailRead(m_Current));
}

REGISTER_SCREEN(MailCtrl, Mail);
