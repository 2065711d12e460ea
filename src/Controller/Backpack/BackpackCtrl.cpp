#include <algorithm>
#include <map>

#include "Controller/Backpack/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Excels/TextTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GreyWhileLocked.h"
#include "View/Backpack/BackpackPanel.h"

namespace {

constexpr int PerRow = 5, RowsInSight = 4;

// What the player holds, in the order of the items' ids, and a pane that tells of the chosen one.
class BackpackCtrl : public Screen<BackpackPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
    LeaveOn(m_View.LeaveBut);
    for (const auto& [type, button] : m_View.Tabs)
      OnTap(button, [this, type] {
        if (type == Type) return;
        PlaySound(sound::Tab);
        ShowTab(type);
      });
    Listen(UI_EVENT_REFRESH_ITEM, [this](int id, int64_t count) { OnItem(id, count); });

    m_itemDic.clear();
    for (const auto& [id, item] : Game().GetSaveItemList())
      if (item.itemCount > 0 && Game().GetItemConfigByID(id).IsGet == 1) m_itemDic[id] = item.itemCount;
    ShowTab(BackpackPanel::All);
    newObjectSetParent(Game().GetLHousekeeperConfigByID(1).UIPic, m_View.Housekeeper);
  }

 private:
  void ShowTab(int type) {
    Type = type;
    for (const auto& [tab, button] : m_View.Tabs) SetBut1(button, tab == type);
    CreateAllItem();
    SetFirstTradeInfopanle();
  }

  void CreateAllItem() {
    m_Selected = 0;
    BackpackTable.clear();
    host::ListSetup grid{.cell = TheUI().m_AssetDic.Form("NPackItem"),
                         .perLine = PerRow,
                         .live = PerRow * (RowsInSight + 1),
                         .gap = {20, 20},
                         .start = 8};
    for (const auto& [id, count] : m_itemDic) {
      if (Type != BackpackPanel::All && Game().GetItemConfigByID(id).Type != Type) continue;
      BackpackTable.push_back(id);
      grid.keys.push_back(std::to_string(id));
    }
    for (const Node part : {m_View.ScrollView, m_View.Filled, m_View.Detail}) part.SetActive(!BackpackTable.empty());
    m_View.Empty.SetActive(BackpackTable.empty());
    grid.fill = [this](Node cell, const std::string&, int place) { CreatOneItem(cell, BackpackTable[place - 1]); };
    m_View.ScrollView.SetList(std::move(grid));
    m_View.ScrollView.SetScrollPos({0, 0});
    m_View.ScrollView.SetScrollOn(false, BackpackTable.size() > PerRow * RowsInSight);
  }

  void CreatOneItem(Node cell, int id) {
    const LItemConfig& item = Game().GetItemConfigByID(id);
    GetMgr(mgr_name::PrefabManager)
        .SetNPackItem(cell, cell.Parent(), 2, item.ItemIcon, item.QualityLevel, m_itemDic.at(id));
    cell.Find("Select").SetActive(id == m_Selected);
    cell.OnPress([this, id] { Select(id); });
  }

  void SetFirstTradeInfopanle() {
    if (!BackpackTable.empty()) Select(BackpackTable.front());
  }

  void Select(int id) {
    m_Selected = id;
    m_View.ScrollView.RefreshList();
    SetTradeInfoPanle(Game().GetItemConfigByID(id));
  }

  void SetTradeInfoPanle(const LItemConfig& item) {
    m_View.Name.SetText(Tid("TID_UI_Common_Heading", Tid(item.ItemName)));
    m_View.Level.SetText(Game().GetOwnLevel() >= item.UseLevel ? "" : Tid("TID_Des_Common_0109", item.UseLevel));
    SetSprite(m_View.Icon, item.ItemIcon);
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(m_View.Quality, item.QualityLevel);
    m_View.Story.SetText(Tid(item.ItemStory));
    m_View.Des.SetText(item.ItemDes == item.ItemStory || item.ItemDes.empty() ? "" : Tid(item.ItemDes));

    const bool sells = item.IsSell == 1;
    m_View.PriceTitle.SetActive(sells);
    m_View.PriceIcon.SetActive(sells);
    m_View.Price.SetText(sells ? std::to_string(item.SellingPrice) : Tid("TID_UI_Backpack_0001"));
    m_View.SellBut.SetEnabled(sells);
    GreyWhileLocked(m_View.SellBut, feature::Selling);
    m_View.SellBut.Find("Text").SetTint(sells ? host::Color{1, 1, 1, 1} : host::Color{0, 0, 0, 1});
    m_View.SellBut.OnPress([&item] {
      Game().GetLUpgradeConfigUnlock(feature::Selling, [&item] {
        PlaySound(sound::Press);
        OpenWindow(TradeInformationData{item.Id, true});
      });
    });
    m_View.UseBut.SetEnabled(item.IsUse == 1);
    m_View.UseBut.OnPress([&item] {
      PlaySound(sound::Press);
      if (item.SelectGift) return OpenWindow(SelectAwardData{item.Id});
      OpenWindow(TradeInformationData{item.Id, false});
    });
  }

  void OnItem(int id, int64_t count) {
    // After a lost connection the server tells of every item.
    if (count == (m_itemDic.contains(id) ? m_itemDic.at(id) : 0)) return;
    if (count <= 0) {
      m_itemDic.erase(id);
      return ShowTab(Type);
    }
    if (m_itemDic.insert_or_assign(id, count).second) {
      const bool wasEmpty = BackpackTable.empty();
      CreateAllItem();
      if (wasEmpty) SetFirstTradeInfopanle();
      return;
    }
    const auto listed = std::ranges::find(BackpackTable, id);
    if (listed != BackpackTable.end() && m_View.ScrollView.Cell(listed - BackpackTable.begin() + 1)) Select(id);
  }

  std::map<int, int64_t> m_itemDic;  // counts by item id
  int Type = BackpackPanel::All;
  std::vector<int> BackpackTable;  // the items of that tab
  int m_Selected = 0;
};

}  // namespace

REGISTER_SCREEN(BackpackCtrl, Backpack);
