#include "Controller/CardUpgrade/ItemStock.h"

#include "Common/Records/NItemGetWayInfoData.h"
#include "Data/CurrencyItems.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Manager/QualityColor.h"
#include "UIScripts/Screen.h"

void ShowAmount(Node text, const std::string& amount, bool lacking) {
  text.SetText(amount);
  text.SetTint(lacking ? RedColor : BlackColor);
}

void ShowStock(Node frame, Node icon, Node count, int64_t held) {
  const bool none = held < 1;
  for (const Node image : {frame, icon}) image.SetMaterial(none ? "UIGray" : "");
  frame.SetAlpha(none ? 0.7 : 1);
  ShowAmount(count, std::to_string(held), none);
}

void ShowSources(int itemId, NewType tab) {
  OpenWindow(NItemGetWayInfoData{itemId, UISessionID::CardUpgrade, static_cast<int>(tab)});
}

bool IsShort(const ItemCost& cost) { return AmountOf(cost.Item) < cost.Cost; }

void ListMaterials(Node form, const std::vector<ItemCost>& costs, bool sources) {
  for (const ItemCost& cost : costs) {
    const Node row = AddRow(form, form.Parent(), std::to_string(cost.Item)), place = row.Find("Icon");
    const LItemConfig& item = Game().GetItemConfigByID(cost.Item);
    ShowAmount(row.Find("NumBg/Held"), std::to_string(AmountOf(cost.Item)), IsShort(cost));
    ShowAmount(row.Find("NumBg/Num"), std::to_string(cost.Cost), IsShort(cost));
    WidgetHook hook;
    if (sources) hook.pressed = [id = item.Id](Node) { ShowSources(id, NewType::Equipment); };
    GetMgr(mgr_name::PrefabManager)
        .SetItemByItem(TheUI().m_AssetDic.Form("Item").Create(place), place, item.ItemIcon, item.QualityLevel, hook);
  }
}
