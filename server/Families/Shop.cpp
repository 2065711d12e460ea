#include "ShopNoticeNotReadProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

// No shelf has been renewed since the player looked at it.
void ListUnreadShops(Call&, const tutorial::ShopNoticeNotReadRequest&, tutorial::ShopNoticeNotReadResponse&) {}

}  // namespace

FAMILY(Shop) { serve(ListUnreadShops); }

}  // namespace practice
