#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Controller/Mail/MailCtrl.h"
#include "Controller/Mail/Records.h"
#include "Data/EmailState.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "EmailTakePrizeProto.pb.h"
#include "Host/Json.h"
#include "Manager/ReEntry.h"
#include "View/Mail/MailInterfacePanel.h"

namespace {

std::string TimeLeft(const EmailRecord& mail) {
  Duration left = DayToClock(mail.emailExpirySeconds);
  if (left.hours == 0 && left.days > 0) left = {left.days - 1, 24};
  return Tid("TID_UI_Mail_0006", left.days, left.hours);
}

// The two characters \n begin an indented line.
std::string BodyOf(const EmailRecord& mail) {
  std::string body, separator;
  for (const std::string& piece : StringSplit(mail.emailContent, "\\n"))
    body += std::exchange(separator, "\n    ") + piece;
  return body;
}

std::vector<ItemInfo> AttachmentOf(const EmailRecord& mail) {
  std::vector<ItemInfo> items;
  for (const host::Json& entry : host::TryReadJson(mail.items))
    items.push_back({static_cast<int>(ToNumber(host::TextOf(entry, "id")).value_or(0)),
                     ToNumber(host::TextOf(entry, "num")).value_or(0)});
  return KnownItems(std::move(items));
}

// The tutorial may have locked the list.
void FreeList() {
  if (const auto list = TheUI().Shown<MailCtrl>(UISessionID::Mail)) list->m_View.ScrollView.SetScrollOn(false, true);
}

// One mail, and what it brings.
class MailInterfaceCtrl : public Screen<MailInterfacePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    CloseOn(m_View.BGBut, FreeList);
    const std::optional<EmailRecord> mail = Game().GetEmailsById(Data<MailInterfaceData>().InfoId);
    if (!mail) return Close();
    m_View.Title.SetText(Tid("TID_UI_Common_Heading", MailCtrl::TitleOf(*mail)));
    m_View.Sender.SetText(Tid("TID_UI_Mail_0005", mail->emailSender));
    m_View.Time.SetText(TimeLeft(*mail));
    m_View.Call.SetActive(mail->emailCall.has_value());
    if (mail->emailCall) m_View.Call.SetText(*mail->emailCall);
    m_View.Body.SetText(BodyOf(*mail));
    if (HasAttachment(*mail) && NeedsAttention(*mail))
      Unclaimed(*mail);
    else
      Claimed(*mail);
  }

 private:
  void Unclaimed(const EmailRecord& mail) {
    const std::vector<ItemInfo> items = AttachmentOf(mail);
    for (const ItemInfo& item : items) AddItem(m_View.Items, item);
    OnTap(m_View.MailButton, [this, items, id = mail.emailId] { Take(id, items); });
    // It may have been taken, and only the answer was lost.
    Listen(EVENT_REENTERED, [this, items, mail] {
      if (!m_IsTaken && !NeedsAttention(Game().ReturnEmailRead(mail))) Taken(mail.emailId, items);
    });
  }

  void Claimed(const EmailRecord& mail) {
    m_View.MailButton.SetActive(false);
    m_View.Attachment.SetActive(false);
    m_View.Taken.SetActive(HasAttachment(mail));
  }

  void Take(int64_t id, const std::vector<ItemInfo>& items) {
    PlaySound(sound::Confirm);
    tutorial::EmailTakePrizeRequest request;
    request.set_emailid(id);
    Request(request, [this, id, items] { Taken(id, items); });
  }

  void Taken(int64_t id, const std::vector<ItemInfo>& items) {
    m_IsTaken = true;
    m_View.MailButton.OnPress({});
    Game().SetEmailReceive(id);
    if (const auto list = TheUI().Shown<MailCtrl>(UISessionID::Mail)) list->SetMail();
    TheGuide().CompleteStep(Finish::MailTaken);
    const auto leave = [this] {
      FreeList();
      Close();
    };
    ShowAwards(items, Kept(leave));
  }

  bool m_IsTaken = false;
};

}  // namespace

REGISTER_SCREEN(MailInterfaceCtrl, MailInterface);
