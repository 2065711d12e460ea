#include <algorithm>
#include <utility>

#include "Common/Ids.h"
#include "EmailListGetProto.pb.h"
#include "EmailReadProto.pb.h"
#include "EmailTakePrizeProto.pb.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

struct Welcome {
  bool IsSent = false;
  STORED(Welcome, IsSent)
};

// The housekeeper leads a newcomer to it after this battle. Had it come before, he might open it ahead of her, and she
// would lead him to what is done.
bool IsWelcomeDue(Call& call) {
  constexpr int SecondLevel = 10102, AllLessonsDone = -1;
  return IsWon(call, SecondLevel) ||
         call.Me.Get<tutorial::WizardInfoListGetResponse>().wizardstrongid() == AllLessonsDone;
}

// The tutorial finds its row by the number after the bar.
void SendWelcome(Call& call) {
  if (!IsWelcomeDue(call)) return;
  if (std::exchange(call.Me.Get<Welcome>().IsSent, true)) return;
  for (const auto& gift : Constants().LogInMail)
    PostMail(call, {.Title = "TID_Mail_Welcome_Title|" + std::to_string(gift.Mail),
                    .Content = "TID_Mail_Welcome_Content",
                    .Attachment = {gift.ItemList.begin(), gift.ItemList.end()},
                    .Lasting = true});
}

Letter& Find(Call& call, int64_t id) {
  auto& letters = LettersOf(call);
  const auto letter = std::ranges::find(letters, id, &Letter::Id);
  if (letter == letters.end()) Refuse(Unknown);
  return *letter;
}

void ListMails(Call& call, const tutorial::EmailListGetRequest&, tutorial::EmailListGetResponse& answer) {
  for (const Letter& letter : LettersOf(call)) *answer.add_emaillist() = letter.Info();
}

void Read(Call& call, const tutorial::EmailReadRequest& request, tutorial::EmailReadResponse&) {
  Letter& letter = Find(call, request.emailid());
  if (letter.Flag == MailUnread) letter.Flag = MailRead;
}

void TakePrize(Call& call, const tutorial::EmailTakePrizeRequest& request, tutorial::EmailTakePrizeResponse&) {
  Letter& letter = Find(call, request.emailid());
  if (!letter.HoldsGoods()) Refuse(letter.Attachment.empty() ? NotAllowed : AlreadyTaken);
  letter.Flag = MailTaken;
  letter.Taken = Now();
  call.Give(StillKnown(letter.Attachment));
}

// Of those that the client holds, it only learns which were read or taken.
void PushMails(Call& call) {
  for (const Letter& letter : LettersOf(call)) PushLetter(call, letter);
}

}  // namespace

FAMILY(Mail) {
  serve(ListMails, feature::Mail);
  serve(Read, feature::Mail);
  serve(TakePrize, feature::Mail);
  serve.CatchUp(SendWelcome);
  serve.OnReEntry(PushMails);
}

}  // namespace practice
