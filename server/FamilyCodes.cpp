#include <map>

#include "TakePackCodeProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

struct Gift {
  int Item;
  int64_t Count;
};
// Each code is worth its gifts once to every player.
const std::map<std::string, std::vector<Gift>> Codes = {{"PEMMIX", {{200000, 300}, {200001, 20000}, {302001, 10}}}};

void TakePackCode(Call& call, const tutorial::TakePackCodeRequest& request, tutorial::TakePackCodeResponse& answer) {
  const auto code = Codes.find(request.code());
  if (code == Codes.end()) Refuse(Unknown);
  host::Json& used = call.Me.Notes()["codes"];
  if (used.contains(code->first)) Refuse(AlreadyTaken);
  used[code->first] = Now();
  for (const Gift& gift : code->second) {
    call.Give(gift.Item, gift.Count);
    auto& item = *answer.add_item();
    item.set_itemid(gift.Item);
    item.set_itemcount(static_cast<int>(gift.Count));
  }
}

}  // namespace

void ServeCodes(Registry& serve) { serve(107, TakePackCode); }

}  // namespace practice
