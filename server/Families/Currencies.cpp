#include "PushSinglePropertyProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

// The answer is the push itself: the client takes either for the other.
void AskCurrency(Call& call, const tutorial::PushSinglePropertyRequest& request,
                 tutorial::PushSinglePropertyResponse& answer) {
  const int type = request.propertype();
  if (type != 1 && type != 3 && (type < 7 || type > 14)) Refuse(Unknown);
  call.FillCurrency(type, answer);
}

}  // namespace

FAMILY(Currencies) { serve(AskCurrency); }

}  // namespace practice
