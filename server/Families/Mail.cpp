#include "server/Rules/Mail.h"
#include "EmailListGetProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

void ListMails(Call& call, const tutorial::EmailListGetRequest&, tutorial::EmailListGetResponse& answer) {
  for (const Letter& letter : LettersOf(call)) *answer.add_emaillist() = letter.Info();
}

// The client passes over those that it holds.
void PushMails(Call& call) {
  for (const Letter& letter : LettersOf(call)) PushLetter(call, letter);
}

}  // namespace

FAMILY(Mail) {
  serve(ListMails);
  serve.OnReEntry(PushMails);
}

}  // namespace practice
