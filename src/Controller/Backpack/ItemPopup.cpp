#include "Controller/Backpack/ItemPopup.h"

#include <algorithm>

#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Manager/ReEntry.h"
#include "UseItemProto.pb.h"

void ItemPopup::PickQuantity(int itemId) {
  m_ItemId = itemId;
  NewNum = 1;
  MaxNum = Game().GetItemCount(itemId);
  CloseOn(View().CancelBut);
  View().MinusBut.OnPress([this] { Pick(NewNum > 1 ? NewNum - 1 : NewNum, sound::Tab); });
  View().PlusBut.OnPress([this] { Pick(NewNum < MaxNum ? NewNum + 1 : NewNum, sound::Tab); });
  View().MaxBut.OnPress([this] { Pick(MaxNum, sound::Press); });
  ShowQuantity();
  // A use or a sale may have happened, and only its answer was lost.
  Listen(EVENT_REENTERED, [this] {
    SetHeld(Game().GetItemCount(m_ItemId));
    CloseWhenNoneIsLeft();
  });
}

void ItemPopup::Pick(int quantity, int sound) {
  PlaySound(sound);
  NewNum = quantity;
  ShowQuantity();
}

void ItemPopup::ShowQuantity() { View().Number.SetText(host::Format("%s/%s", NewNum, MaxNum)); }

void ItemPopup::Use(int targetItemId, std::function<void(const std::vector<ItemInfo>&)> gained) {
  tutorial::UseItemRequest request;
  request.set_itemid(m_ItemId);
  request.set_itemcount(NewNum);
  request.set_targetitemid(targetItemId);
  const auto used = [this, gained = std::move(gained)](const tutorial::UseItemResponse& answer) {
    PlaySound(sound::Confirm);
    CloseWhenNoneIsLeft();
    if (!answer.isok()) return ShowToast(Tid("TID_Tips_Backpack_0001", InOwnLanguage(answer.causestr())));
    Spend();
    const std::vector<ItemInfo> gains = KnownItems(ItemInfos(answer.itemlist()));
    if (gains.empty()) return CloseWhenNoneIsLeft();
    gained(gains);
  };
  Request(request, used);
}

void ItemPopup::Spend() { SetHeld(std::max(0, MaxNum - NewNum)); }

void ItemPopup::SetHeld(int count) {
  MaxNum = count;
  NewNum = std::min(NewNum, MaxNum);
  ShowQuantity();
}

void ItemPopup::CloseWhenNoneIsLeft() {
  if (MaxNum == 0 && is_shown) Close();
}

void ItemPopup::ShowGains(const std::vector<ItemInfo>& gains) {
  ShowAwards(gains, Kept([this] { CloseWhenNoneIsLeft(); }));
}
