/*
 * Fills a tip from one item row: icon, name, amount and description, then whatever applies of
 * level, price, contents and source. Parts that do not apply are hidden, though some of their
 * texts are set all the same. AddContent draws the rows of a gift box, and StandOver places the
 * filled tip by data.obj.
 */
#include "Controller/POP/ItemTexts.h"
#include "Controller/POP/TipPlace.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "UIScripts/Screen.h"
#include "View/POP/NItemPanel.h"

namespace {

// Explains an item while a finger holds it.
class NItemCtrl : public Screen<NItemPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<NItemData>();
    const LItemConfig& item = Game().GetItemConfigByID(data.cfg);
    GetMgr(mgr_name::PrefabManager)
        .SetItemByItem(m_View.m_Item, m_View.m_Item.Parent(), item.ItemIcon, item.QualityLevel);
    ShowName(m_View.m_TextName, item);
    // HaveText gives an empty string for the two experience items, so the field is then blank.
    m_View.m_TextHave.SetText(HaveText(item));
    m_View.m_TextDes.SetText(Tid(item.ItemDes));
    m_View.m_TextNeedLV.SetActive(item.IsUse == 1);
    m_View.m_TextNeedLV.SetText(Tid("TID_UI_Common_0005") + std::to_string(item.UseLevel));
    m_View.m_Gold.SetActive(item.IsSell == 1);
    m_View.m_TextGoldCount.SetText(item.SellingPrice);
    // An item with contents hides topInfo, even when it can be used or sold.
    m_View.topInfo.SetActive(item.CanGetList.empty() && (item.IsUse == 1 || item.IsSell == 1));

    m_View.CanGetItemList.SetActive(!item.CanGetList.empty());
    // A missing CanGetListType counts as 0, framed and without a count.
    for (const ItemCount& content : item.CanGetList) AddContent(content, item.CanGetListType.value_or(0));
    m_View.SourceDes.SetActive(data.isSourceDes && !item.ItemSource.empty());
    if (!item.ItemSource.empty()) m_View.SourceDes.SetText(Tid(item.ItemSource));
    // lenth is used only when istop is set; otherwise 0 is passed.
    StandOver(m_View.m_Content, data.obj, data.istop ? data.lenth : 0);
  }

 private:
  // One thing that a gift box holds: framed (type 0), with its count too (1), or bare (2).
  void AddContent(const ItemCount& content, int type) {
    const LItemConfig& item = Game().GetItemConfigByID(content.Id);
    const Node row = AddRow(m_View.CanGetItemList.Child(0), m_View.CanGetItemList);
    const Node widget = row.Find("Item");
    GetMgr(mgr_name::PrefabManager)
        .SetItemWithCountByItem(widget, row, item.ItemIcon, item.QualityLevel,
                                type == 1 ? std::optional(content.Count) : std::nullopt);
    widget.Find("imgBack").SetActive(type != 2);
    row.Find("Name").SetText(Tid(item.ItemName));
  }
};

}  // namespace

REGISTER_SCREEN(NItemCtrl, NItem);
