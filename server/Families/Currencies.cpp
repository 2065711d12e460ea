#include "PushSinglePropertyProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

// The answer is the push itself: the client takes either for the other.
void AskCurrency(Call& call, const tutorial::PushSinglePropertyRequest& request,
                 tutorial::PushSinglePropertyResponse& answer) {
  call.FillCurrency(request.propertype(), answer);
}

}  // namespace

FAMILY(Currencies) { serve(AskCurrency); }

}  // namespace practice
