#include <map>

#include "TakePackCodeProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

// Each code is worth its gifts once to every player.
const std::map<std::string, std::vector<Goods>> Codes = {
    {"PEMMIX", {{item::Diamonds, 300}, {item::Gold, 20000}, {302001, 10}}}};

void TakePackCode(Call& call, const tutorial::TakePackCodeRequest& request, tutorial::TakePackCodeResponse& answer) {
  const auto code = Codes.find(request.code());
  if (code == Codes.end()) Refuse(Unknown);
  host::Json& used = call.Me.Notes()["codes"];
  if (used.contains(code->first)) Refuse(AlreadyTaken);
  used[code->first] = Now();
  *answer.mutable_item() = call.Give(code->second);
}

}  // namespace

FAMILY(Codes) { serve(TakePackCode); }

}  // namespace practice
