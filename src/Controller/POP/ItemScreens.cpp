/*
 * Shows items in three pop-ups: a short tip, the list of places an item comes from, and a full
 * view with stars. The tip and the list share HaveText and ShowName. For the list, each id in
 * GetWayList becomes a Source, which settles on construction whether the place is open; the list
 * is then sorted and drawn as rows, and a press runs Go, which closes the pop-ups and opens the
 * place. RegisterItemScreens hands the three to the UI manager.
 */
#include <algorithm>
#include <map>

#include "Common/TextTools.h"
#include "Controller/POP/TipPlace.h"
#include "Data/CurrencyItems.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Manager/QualityColor.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/ItemViews.h"

namespace {

LDataManager& Tables() { return LDataManager::Instance(); }

std::string HaveText(const LItemConfig& item) {
  // An item with a Class is asked for as a currency first; when that gives nothing, the item count
  // stands in. The count is fetched either way, as value_or takes a finished argument.
  const auto currency = item.Class ? GetCurrenciesNumber(item.Id) : std::nullopt;
  return Tid("TID_UI_Common_0006", currency.value_or(Tables().GetItemCount(item.Id)));
}

void ShowName(Node text, const LItemConfig& item) {
  text.SetText(Tid(item.ItemName));
  SetItemTxtColor(text, item.QualityLevel);
}

// Explains an item while a finger holds it.
class NItemCtrl : public Screen<NItemPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<NItemData>();
    const LItemConfig& item = Tables().GetItemConfigByID(data.cfg);
    GetMgr(mgr_name::PrefabManager)
        .SetItemByItem(m_View.m_Item, m_View.m_Item.Parent(), item.ItemIcon, item.QualityLevel);
    ShowName(m_View.m_TextName, item);
    m_View.m_TextHave.SetText(HaveText(item));
    m_View.m_TextDes.SetText(Tid(item.ItemDes));
    m_View.m_TextNeedLV.SetActive(item.IsUse == 1);
    m_View.m_TextNeedLV.SetText(Tid("TID_UI_Common_0005") + std::to_string(item.UseLevel));
    m_View.m_Gold.SetActive(item.IsSell == 1);
    m_View.m_TextGoldCount.SetText(item.SellingPrice);
    // topInfo gives way to the contents: an item with a CanGetList hides it even when it can be
    // used or sold.
    m_View.topInfo.SetActive(item.CanGetList.empty() && (item.IsUse == 1 || item.IsSell == 1));

    m_View.CanGetItemList.SetActive(!item.CanGetList.empty());
    for (const ItemCount& content : item.CanGetList) AddContent(content, item.CanGetListType.value_or(0));
    m_View.SourceDes.SetActive(data.isSourceDes && !item.ItemSource.empty());
    if (!item.ItemSource.empty()) m_View.SourceDes.SetText(Tid(item.ItemSource));
    StandOver(m_View.m_Content, data.obj, data.istop ? data.lenth : 0);
  }

 private:
  // One thing that a gift box holds: framed (type 0), with its count too (1), or bare (2).
  void AddContent(const ItemCount& content, int type) {
    const LItemConfig& item = Tables().GetItemConfigByID(content.Id);
    Node row = m_View.CanGetItemList.Child(0).Clone();
    row.SetParent(m_View.CanGetItemList);
    row.SetActive(true);
    const Node widget = row.Find("Item");
    GetMgr(mgr_name::PrefabManager)
        .SetItemWithCountByItem(widget, row, item.ItemIcon, item.QualityLevel,
                                type == 1 ? std::optional(content.Count) : std::nullopt);
    widget.Find("imgBack").SetActive(type != 2);
    row.Find("Name").SetText(Tid(item.ItemName));
  }
};

// A place where an item comes from, as the player stands now.
struct Source {
  // A pointer rather than a reference, so that a Source can be assigned and thus sorted. It points
  // at the table's own row, which must outlive the press handlers that hold a Source.
  const LGetWayConfig* Row;
  std::map<std::string, int> Link;  // what the screen behind it opens with
  bool Open = false;

  explicit Source(int id) : Row(&Tables().GetGetWayConfigByID(id)) {
    // Link has to be filled before IsLevel, which looks for Chapter in it. An argument that cannot
    // be read leaves the map empty, and the place is then judged by LinkID like any other feature.
    if (Row->LinkCode) Link = StrToTable(Row->LinkCode->Argument).value_or(Link);
    if (IsLevel())
      Open = Tables().IsChapterUnlockByChapterId(Link["Chapter"]) &&
             (!Link.contains("Level") || Tables().GetLevelUnlock(Link["Level"]));
    else
      Open = Tables().IsFeatureOpen(Row->LinkID);
  }

  bool IsLevel() const { return Row->LinkCode && Row->LinkCode->Screen == "NLevel" && Link.contains("Chapter"); }

  // The attempts left of a level that has only some: "(2/3)".
  std::string Attempts() {
    if (!IsLevel() || !Open || !Link.contains("Level")) return {};
    const int most = Tables().GetLevelConfigByID(Link["Level"]).BattleTimes;
    // 0 stands for no limit, so there is nothing to count down.
    if (most == 0) return {};
    // With BattleTimes 3 and one attempt used, left is 2 and the text becomes (2/3).
    const int left = most - Tables().GetCheckpointData(Link["Level"])->times;
    return "(" + std::to_string(left) + "/" + std::to_string(most) + ")";
  }
};

// Where an item comes from. A press on a place leads there.
class NItemGetWayInfoCtrl : public Screen<NItemGetWayInfoPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<NItemGetWayInfoData>();
    const LItemConfig& item = Tables().GetItemConfigByID(data.cfg);  // gems stand there, too
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(m_View.QualityLevel, item.QualityLevel);
    SetSprite(m_View.ItemIcon, item.ItemIcon);
    ShowName(m_View.m_TextName, item);
    m_View.m_TextHave.SetText(data.isGem ? "" : HaveText(item));

    std::vector<Source> sources(item.GetWayList.begin(), item.GetWayList.end());
    // Open places come first, then the lower Sequence; equal ones keep the order of GetWayList.
    // Open 5, closed 1 and open 2 end up as open 2, open 5, closed 1.
    std::ranges::stable_sort(sources, [](const Source& a, const Source& b) {
      return a.Open != b.Open ? a.Open : a.Row->Sequence < b.Row->Sequence;
    });
    for (Source& source : sources) AddSource(source);
    CloseOn(m_View.BGBut);
  }

 private:
  void AddSource(Source& source) {
    Node row = TheUI().m_AssetDic.Form("GetWayItem").Create(m_View.Content);
    SetSprite(row.Find("Icon"), source.Row->Icon);
    row.Find("Title").SetText(Tid(source.Row->Title));
    row.Find("Des").SetText(Tid(source.Row->Des) + source.Attempts());
    // A place can be open without a LinkCode; its row then shows neither mark and takes no press.
    const bool leads = source.Open && source.Row->LinkCode;
    row.Find("Open").SetActive(leads);
    row.Find("Open/Text").SetText(Tid("TID_Button_Common_0300"));
    row.Find("Locked").SetActive(!source.Open);
    // The handler holds its own copy, since the vector in OnPostLoad is gone by the time of a
    // press.
    if (leads) row.OnPress([this, source] { Go(source); });
  }

  void Go(const Source& source) {
    const std::string_view target = UIManager::IdOf(source.Row->LinkCode->Screen);
    if (!Offers(target)) return;
    Log::Info("item source", source.Row->Id);
    PlaySound(5002);
    // Copied, not referenced, because it is still read after ClosePoP has closed the pop-ups.
    const auto data = Data<NItemGetWayInfoData>();
    TheUI().ClosePoP();
    if (data.UISession == UISessionID::CardUpgrade) Tables().SetCardUpgradeType(data.UItype);
    if (data.UISession == UISessionID::Shop) Tables().SetShopType(data.UItype);

    // A screen that leads to itself opens anew.
    const bool leaves = !data.UISession.empty() && data.UISession != UISessionID::Shop;
    // From CardUpgrade to CardUpgrade the window closes before Open, so that it loads again. With
    // another target the new window opens first and the old one closes after it.
    if (leaves && data.UISession == target) CloseWindow(target);
    Open(target, source.Link);
    if (leaves && data.UISession != target) CloseWindow(data.UISession);
  }

  // link comes by value because [] inserts 0 for a missing key: a link with Chapter 3 and no Type
  // or Level opens NLevelData{0, 3, 0}.
  static void Open(std::string_view target, std::map<std::string, int> link) {
    if (target == UISessionID::LiangJin) {
      Tables().SetLiangJinType(link["_Index"]);
      OpenWindow(target);
    } else if (target == UISessionID::Shop) {
      Tables().SetShopType(link["mType"]);
      OpenWindow(target, ShopData{link["mType"]});
    } else if (target == UISessionID::NLevel) {
      OpenWindow(target, NLevelData{link["Type"], link["Chapter"], link["Level"]});
    } else {
      OpenWindow(target);
    }
  }
};

// An item in full, with its story and stars.
class Prop2Ctrl : public Screen<Prop2Panel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const LItemConfig& item = Tables().GetItemConfigByID(Data<Prop2Data>().cfg);
    m_View.m_TextPropName.SetText("[ " + Tid(item.ItemName) + " ]");
    m_View.m_TextDes.SetText(Tid(item.ItemStory));
    m_View.m_TextStory.SetText(Tid(item.ItemDes));
    // StarLevel 4 switches img1 to img4 on and img5 and img6 off, so the view must hold all six.
    for (int i = 1; i <= 6; ++i) m_View.m_StarParent.Find("img" + std::to_string(i)).SetActive(item.StarLevel >= i);
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_120ByItem(m_View.m_ImageEq, item.QualityLevel);
    SetSprite(m_View.m_EqParent, item.ItemIcon);
    m_View.m_BtnExit.OnPress([this] { Close(); });
  }
};

}  // namespace

void RegisterItemScreens(UIManager& ui) {
  ui.Register<NItemCtrl>(UISessionID::NItem);
  ui.Register<NItemGetWayInfoCtrl>(UISessionID::NItemGetWayInfo);
  ui.Register<Prop2Ctrl>(UISessionID::Prop2);
}
