#include "server/Rules/Mail.h"

#include <algorithm>
#include <functional>

#include "EmailNewNotifyProto.pb.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Plain = 0, WithAttachment = 1;

struct Letterbox {
  std::vector<Letter> Letters;
  std::vector<Letter> Over;  // the last ones whose time is over. They come back if that was by a wrong date
  STORED(Letterbox, Letters, Over)
};

// A full box gives up its oldest mails, but none with goods in it.
void MakeRoom(std::vector<Letter>& letters) {
  while (std::ssize(letters) >= Constants().Mail_StorageLimits) {
    const auto spare = std::ranges::find(letters, false, &Letter::HoldsGoods);
    if (spare == letters.end()) return;
    letters.erase(spare);
  }
}

}  // namespace

int64_t Letter::SecondsLeft() const {
  const int64_t life = Constants().Mail_Life * Hour;
  if (!Lasting) return Sent + life - Now();
  return HoldsGoods() ? life : std::max(Sent, Taken) + life - Now();
}

tutorial::EmailInfo Letter::Info() const {
  host::Json items = host::Json::array();
  for (const Goods& goods : Attachment) items.push_back({{"id", goods.Item}, {"num", goods.Count}});
  tutorial::EmailInfo info;
  info.set_emailid(Id);
  info.set_emailtype(Attachment.empty() ? Plain : WithAttachment);
  info.set_emailtile(Title);
  info.set_emailcontent(Content);
  info.set_items(host::WriteJson(items));
  info.set_emailflag(Flag);
  info.set_emailsender("TID_Mail_Sender");
  info.set_emaildate(DateText(Sent));
  info.set_emailexpiryseconds(SecondsLeft());
  return info;
}

std::vector<Letter>& LettersOf(Call& call) {
  auto& [letters, over] = call.Me.Get<Letterbox>();
  const auto isOver = [](const Letter& letter) { return letter.SecondsLeft() <= 0; };
  if (std::ranges::none_of(letters, isOver) && std::ranges::all_of(over, isOver)) return letters;
  letters.insert(letters.end(), over.begin(), over.end());
  std::ranges::sort(letters, {}, &Letter::Id);
  const auto ended = std::ranges::stable_partition(letters, std::not_fn(isOver));
  over.assign(ended.begin(), ended.end());
  letters.erase(ended.begin(), ended.end());
  if (const auto most = Constants().Mail_StorageLimits; std::ssize(over) > most)
    over.erase(over.begin(), over.end() - most);
  return letters;
}

void PostMail(Call& call, const Mail& mail) {
  auto& letters = LettersOf(call);
  MakeRoom(letters);
  letters.push_back({call.NextId(), Now(), mail.Title, mail.Content, mail.Attachment, mail.Lasting});
  PushLetter(call, letters.back());
}

void PushLetter(Call& call, const Letter& letter) {
  tutorial::EmailNewNotifyResponse push;
  *push.mutable_email() = letter.Info();
  call.Push(push);
}

}  // namespace practice
