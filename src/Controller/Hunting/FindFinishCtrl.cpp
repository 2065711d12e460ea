/*
 * Shows the items a hunt brought and a row for each of its areas, filled from the data the screen
 * was opened with. Raids take the first rows in the order of the log, and the rows left over say
 * that nobody came. Both kinds of row start from AddArea and differ in the parts they switch on
 * afterwards.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "Controller/Hunting/Records.h"
#include "Data/FromServer.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Screen.h"
#include "View/Hunting/FindFinishPanel.h"

namespace {

constexpr int Areas = 3;

// The end of a hunt: what it brought, and in which of its areas it was robbed.
class FindFinishCtrl : public Screen<FindFinishPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    SetCurrency(Wealth::None, Wealth::None, Wealth::None);
    OnTap(m_View.DetermineBut, [this] {
      Close();
      TheUI().GoBack();
    });
    const auto& end = Data<FindFinishData>();
    for (const ItemInfo& item : KnownItems(end.items)) AddItem(m_View.Rewards, item);
    int area = 0;
    // Areas count from 1. One raid fills row 1 and leaves rows 2 and 3 to SetInfoPre_Null; with
    // three or more raids no empty row follows.
    for (const auto& raid : end.logs) SetInfoPre_Data(++area, raid);
    while (area < Areas) SetInfoPre_Null(++area);
  }

 private:
  Node AddArea(int area, const char* status, const char* report) {
    const Node row = AddRow(m_View.InfoPre, m_View.InfoPre.Parent(), "Area" + std::to_string(area));
    // A fourth raid would still get its row, but without a title, as the hunt has three areas to
    // name.
    row.Find("Title").SetText(area <= Areas ? Tid("TID_UI_FindFinish_Area", area) : "");
    row.Find("Status").SetText(Tid(status));
    row.Find("Report").SetText(Tid(report));
    return row;
  }

  void SetInfoPre_Data(int area, const tutorial::TreasureHuntRaidInfo& raid) {
    const Node row = AddArea(area, "TID_UI_FindFinish_Raider", "TID_UI_FindFinish_Taken");
    row.Find("EnemyInfo").SetActive(true);
    row.Find("EnemyInfo/Server").SetText(Tid("TID_UI_FindFinish_Server", raid.areaid()));
    row.Find("EnemyInfo/Name")
        .SetText(Tid("TID_UI_Common_Remark", ShownName(raid.nickname()), "Lv." + std::to_string(raid.rolelevel())));
    const std::vector<ItemInfo> taken = KnownItems(ItemInfos(raid.robitemlist()));
    // The row has places for two items, Reward1 and Reward2; further ones aren't shown.
    for (size_t i = 0; i < std::min<size_t>(taken.size(), 2); ++i) {
      const Node place = row.Find("Reward" + std::to_string(i + 1));
      place.SetActive(true);
      place.Find("Text").SetText(taken[i].Count);
      AddItemWithoutCount(place.Find("Icon"), taken[i].Id, {.istop = true, .lenth = 10});
    }
  }

  void SetInfoPre_Null(int area) {
    AddArea(area, "TID_UI_FindFinish_Nobody", "TID_UI_FindFinish_Safe").Find("Safe").SetActive(true);
  }
};

}  // namespace

REGISTER_SCREEN(FindFinishCtrl, FindFinish);
