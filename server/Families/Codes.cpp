#include <cctype>
#include <map>

#include "TakePackCodeProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

constexpr int NoSuchCode = 140;

constexpr char Blanks[] = " \t\r\n\u3000";  // the last one is that of a Chinese keyboard

// Each code is worth its gifts once to every player, in capitals or not, and with blanks around it.
const std::map<std::string, std::vector<Goods>> Codes = {
    {"PEMMIX", {{item::Diamonds, 300}, {item::Gold, 20000}, {302001, 10}}}};

void TakePackCode(Call& call, const tutorial::TakePackCodeRequest& request, tutorial::TakePackCodeResponse& answer) {
  std::string typed = request.code();
  typed.erase(typed.find_last_not_of(Blanks) + 1);
  typed.erase(0, typed.find_first_not_of(Blanks));
  for (char& sign : typed) sign = static_cast<char>(std::toupper(static_cast<unsigned char>(sign)));
  const auto code = Codes.find(typed);
  if (code == Codes.end()) Refuse(NoSuchCode);
  host::Json& used = call.Me.Notes()["codes"];
  if (used.contains(code->first)) Refuse(AlreadyTaken);
  used[code->first] = Now();
  *answer.mutable_item() = call.Give(code->second);
}

}  // namespace

FAMILY(Codes) { serve(TakePackCode); }

}  // namespace practice
