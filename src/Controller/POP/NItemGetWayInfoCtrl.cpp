/*
 * Lists the places an item comes from and leads to the one pressed. OnPostLoad turns each id of
 * GetWayList into a Source, which decides at once whether the place is open, sorts them, and lets
 * AddSource draw a row apiece. Only a row whose place is open and has a LinkCode takes a press; Go
 * then closes the pop-ups, deals with the screen they stood on and calls Open with the link's
 * arguments.
 */
#include <algorithm>
#include <map>

#include "Common/Records/NItemGetWayInfoData.h"
#include "Common/Records/ShopData.h"
#include "Common/TextTools.h"
#include "Controller/Level/Records.h"
#include "Controller/POP/ItemTexts.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/NItemGetWayInfoPanel.h"

namespace {

// A place where an item comes from, as the player stands now.
struct Source {
  const LGetWayConfig* Row;
  std::map<std::string, int> Link;  // what the screen behind it opens with
  bool Open = false;

  explicit Source(int id) : Row(&Game().GetGetWayConfigByID(id)) {
    if (Row->LinkCode) Link = StrToTable(Row->LinkCode->Argument).value_or(Link);
    // IsLevel reads Link, so the line above must run first. A link to NLevel without a Chapter
    // does not count as a level and goes by LinkID.
    if (IsLevel())
      Open = Game().IsChapterUnlockByChapterId(Link["Chapter"]) &&
             (!Link.contains("Level") || Game().GetLevelUnlock(Link["Level"]));
    else
      Open = Game().IsFeatureOpen(Row->LinkID);
  }

  bool IsLevel() const { return Row->LinkCode && Row->LinkCode->Screen == "NLevel" && Link.contains("Chapter"); }

  // The attempts left of a level that has only some: "(2/3)".
  std::string Attempts() {
    // The [] below can insert into Link, which is why this method is not const; the check for
    // Level keeps it from adding a level 0.
    if (!IsLevel() || !Open || !Link.contains("Level")) return {};
    const int most = Game().GetLevelConfigByID(Link["Level"]).BattleTimes;
    if (most == 0) return {};
    const int left = most - Game().GetCheckpointData(Link["Level"])->times;
    return "(" + std::to_string(left) + "/" + std::to_string(most) + ")";
  }
};

// Where an item comes from. A press on a place leads there.
class NItemGetWayInfoCtrl : public Screen<NItemGetWayInfoPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<NItemGetWayInfoData>();
    const LItemConfig& item = Game().GetItemConfigByID(data.cfg);  // gems stand there, too
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(m_View.QualityLevel, item.QualityLevel);
    SetSprite(m_View.ItemIcon, item.ItemIcon);
    ShowName(m_View.m_TextName, item);
    m_View.m_TextHave.SetText(data.isGem ? "" : HaveText(item));

    std::vector<Source> sources(item.GetWayList.begin(), item.GetWayList.end());
    // Open places lead; within each group the lower Sequence comes first, and ties keep the order
    // of GetWayList.
    std::ranges::stable_sort(sources, [](const Source& a, const Source& b) {
      return a.Open != b.Open ? a.Open : a.Row->Sequence < b.Row->Sequence;
    });
    for (Source& source : sources) AddSource(source);
    CloseOn(m_View.BGBut);
  }

 private:
  void AddSource(Source& source) {
    const Node row = TheUI().m_AssetDic.Form("GetWayItem").Create(m_View.Content);
    SetSprite(row.Find("Icon"), source.Row->Icon);
    row.Find("Title").SetText(Tid(source.Row->Title));
    row.Find("Des").SetText(Tid(source.Row->Des) + source.Attempts());
    const bool leads = source.Open && source.Row->LinkCode;
    row.Find("Open").SetActive(leads);
    row.Find("Open/Text").SetText(Tid("TID_Button_Common_0300"));
    row.Find("Locked").SetActive(!source.Open);
    if (leads) row.OnPress([this, source] { Go(source); });
  }

  void Go(const Source& source) {
    const std::string_view target = UIManager::IdOf(source.Row->LinkCode->Screen);
    Log::Info("item source", source.Row->Id);
    PlaySound(sound::Back);
    // A copy, as it is still read after ClosePoP.
    const auto data = Data<NItemGetWayInfoData>();
    TheUI().ClosePoP();
    if (data.UISession == UISessionID::CardUpgrade) Game().SetCardUpgradeType(data.UItype);

    // The full screen must not stay open under the next one. One that leads to itself opens anew.
    const bool leaves = IsFullScreen(data.UISession) && data.UISession != UISessionID::Shop;
    // Three ways out: a caller that is no full screen, or is the shop, has CloseNORMAL run first;
    // a full screen leading to itself closes and then opens; one leading elsewhere closes only
    // after the target has been opened.
    if (!leaves) TheUI().CloseNORMAL();
    if (leaves && data.UISession == target) CloseWindow(target);
    Open(target, source.Link);
    if (leaves && data.UISession != target) CloseWindow(data.UISession);
  }

  // A copy, so that [] may add missing keys as 0: a shop link without mType opens ShopData{0}.
  static void Open(std::string_view target, std::map<std::string, int> link) {
    if (target == UISessionID::LiangJin) {
      Game().SetLiangJinType(link["_Index"]);
      OpenWindow(target);
    } else if (target == UISessionID::Shop) {
      OpenWindow(ShopData{link["mType"]});
    } else if (target == UISessionID::NLevel) {
      OpenWindow(NLevelData{link["Type"], link["Chapter"], link["Level"]});
    } else {
      OpenWindow(target);
    }
  }
};

}  // namespace

REGISTER_SCREEN(NItemGetWayInfoCtrl, NItemGetWayInfo);
