#include "EmailListGetProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

using Mails = tutorial::EmailListGetResponse;

void ListMails(Call& call, const tutorial::EmailListGetRequest&, Mails& answer) { answer = call.Me.Get<Mails>(); }

}  // namespace

void ServeMail(Registry& serve) { serve(604, ListMails); }

}  // namespace practice
