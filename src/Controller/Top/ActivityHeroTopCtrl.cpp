#include <algorithm>
#include <map>

#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Host/Json.h"
#include "UIScripts/Ranking.h"
#include "View/Top/ActivityHeroTopPanel.h"

namespace {

// The places that the hero-ranking event rewards: who holds each one, his points, and what it pays.
class ActivityHeroTopCtrl : public Screen<ActivityHeroTopPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<ActivityHeroTopData>();
    GateOpening();
    CloseOn(m_View.BGBut, data.theCallBack);

    const host::Json params = host::ReadJson(data.uiParams);
    const auto text = [&](size_t number) {
      const host::Json texts = params.value("PrefabDes", host::Json::array());
      return number < texts.size() ? texts[number].get<std::string>() : std::string();
    };
    m_PlaceText = text(15);
    m_PointsText = text(16);
    m_Places.clear();
    m_Awards.clear();
    for (const host::Json& award : params.value("RankingAward", host::Json::array())) {
      const int place = m_Places.emplace_back(award.at("Ranking"));
      m_Awards[place].clear();
      for (const host::Json& item : award.at("AwardList")) m_Awards[place].push_back({item.at("Item"), item.at("Num")});
    }

    host::ListSetup setup;
    setup.keys.resize(m_Places.size());
    setup.live = 5;
    setup.gap = {0, 7};
    setup.fill = [this](Node row, const std::string&, int line) { Fill(row, m_Places[line - 1]); };
    m_View.Scroll.SetList(std::move(setup));
  }

 private:
  void Fill(Node row, int place) {
    const auto& players = Data<ActivityHeroTopData>().rankData;
    const auto holder =
        std::find_if(players.rbegin(), players.rend(), [&](const auto& row) { return row.rank == place; });
    const bool isHeld = holder != players.rend();
    row.Find("Place").SetText(
        host::Format(m_PlaceText, place, isHeld ? ShownName(holder->nickName) : Tid("TID_UI_ActivityHeroTop_0002")));
    row.Find("Points").SetText(isHeld ? host::Format(m_PointsText, holder->rankValue) : "");
    const Node awards = row.Find("Awards");
    awards.DestroyChildren();
    for (const ItemInfo& item : m_Awards[place]) {
      const LItemConfig& config = Game().GetItemConfigByID(item.Id);
      GetMgr(mgr_name::PrefabManager)
          .SetItemWithCountByItem(TheUI().m_AssetDic.Form("ItemWithCount").Create(awards), awards, config.ItemIcon,
                                  config.QualityLevel, item.Count, TipOf(item, {.istop = true, .lenth = 53}));
    }
  }

  std::vector<int> m_Places;  // as the event lists them
  std::map<int, std::vector<ItemInfo>> m_Awards;
  std::string m_PlaceText, m_PointsText;
};

}  // namespace

REGISTER_SCREEN(ActivityHeroTopCtrl, ActivityHeroTop);
