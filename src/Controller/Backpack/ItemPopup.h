#pragma once
#include <functional>
#include <vector>

#include "UIScripts/Screen.h"
#include "View/Backpack/ItemPopupPanel.h"

// A pop-up over the bag in which the player picks how many of an item he gives up. It counts by itself what is left.
class ItemPopup : public ScreenBase {
 public:
  using ScreenBase::ScreenBase;
  ItemPopupPanel& View() override = 0;

 protected:
  void PickQuantity(int itemId);
  virtual void ShowQuantity();
  // Uses the picked quantity; `gained` gets what that gave, if anything.
  void Use(int targetItemId, std::function<void(const std::vector<ItemInfo>&)> gained);
  void Spend();  // the picked quantity is gone
  void CloseWhenNoneIsLeft();
  void ShowGains(const std::vector<ItemInfo>& gains);

  int m_ItemId = 0;
  int NewNum = 1, MaxNum = 0;  // picked, and held

 private:
  void Pick(int quantity, int sound);
  void SetHeld(int count);
};
