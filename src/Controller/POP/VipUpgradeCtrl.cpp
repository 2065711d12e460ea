/*
 * Shows the step from the old VIP level to the present one and lists the gift items of the present
 * level.
 */
#include "Common/Records/VipUpgradeData.h"
#include "Data/LDataManager.h"
#include "Excels/ShopTables.h"
#include "UIScripts/Screen.h"
#include "View/POP/VipUpgradePlane.h"

namespace {

// A new VIP level, and the pack that it puts on sale.
class VipUpgradeCtrl : public Screen<VipUpgradePlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    // Only the old level is taken from the record; the new one comes from the game data, which
    // must be up to date before this opens.
    const int level = Game().GetVipLevel();
    for (const Node title : {m_View.Title, m_View.GiftTitle}) title.SetText("VIP" + std::to_string(level));
    m_View.OldLevel.SetText("V" + std::to_string(Data<VipUpgradeData>().oldLevel));
    m_View.NewLevel.SetText("V" + std::to_string(level));
    for (const ItemCount& item : Game().GetLLVIPConfigById(level).VIPGift.Item)
      AddItem(m_View.Gifts, {item.Id, item.Count});
    m_View.Exit.OnPress([this] {
      // This panel reports the change on leaving, not on opening.
      EVENT_VIP_CHANGES();
      Close();
    });
  }
};

}  // namespace

REGISTER_SCREEN(VipUpgradeCtrl, VipUpgrade);
