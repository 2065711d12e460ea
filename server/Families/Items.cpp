// Using and selling what lies in the bag.

#include "Common/Ids.h"
#include "Excels/ItemTables.h"
#include "Excels/TextTables.h"
#include "SaleItemProto.pb.h"
#include "UseItemProto.pb.h"
#include "server/Registry.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int CannotBeUsed = 130;

// What that many give: all that the item holds, or of a choose-one box the chosen thing.
std::vector<Goods> ContentsOf(const LItemConfig& row, int64_t count, int chosen) {
  std::vector<Goods> contents;
  for (const ItemCount& content : row.SelectGift ? row.SelectGift->ItemList : row.CanGetList)
    if (!row.SelectGift || content.Id == chosen) contents.emplace_back(content.Id, content.Count * count);
  if (row.SelectGift && contents.empty()) Refuse(CannotBeUsed);
  return contents;
}

// Why he can't take them, or Done. Tried on a copy of the player that is never saved.
int ObstacleTo(Call& call, const std::vector<Goods>& goods) {
  try {
    Call(call.Players(), call.Me.Id()).Give(goods);
    return Done;
  } catch (const Refusal& refusal) {
    return refusal.Code;
  }
}

void Use(Call& call, const tutorial::UseItemRequest& request, tutorial::UseItemResponse& answer) {
  const auto& row = AskedRow<LItemConfig>(request.itemid());
  const int count = request.itemcount();
  if (row.IsUse != 1 || count < 1 || count > call.Count(row.Id)) Refuse(CannotBeUsed);
  const std::vector<Goods> contents = ContentsOf(row, count, request.targetitemid());
  const int obstacle = call.Role().level() < row.UseLevel ? LevelTooLow : ObstacleTo(call, contents);
  answer.set_isok(obstacle == Done);
  if (obstacle != Done) return answer.set_causestr(RowOf<LErrorDesConfig>(obstacle).Description);
  call.Take(row.Id, count);
  *answer.mutable_itemlist() = call.Give(contents);
}

void Sell(Call& call, const tutorial::SaleItemRequest& request, tutorial::SaleItemResponse&) {
  const auto& row = AskedRow<LItemConfig>(request.itemid());
  if (row.IsSell != 1 || request.itemcount() < 1) Refuse(NotAllowed);
  call.Take(row.Id, request.itemcount());
  call.Give(item::Gold, int64_t{row.SellingPrice} * request.itemcount());
}

}  // namespace

FAMILY(Items) {
  serve(Use, feature::Backpack);
  serve(Sell, feature::Selling);
}

}  // namespace practice
