#include "Common/TimeText.h"
#include "Manager/Widgets.h"
#include "UIScripts/Ranking.h"
#include "View/Arena/ArenaTopPanel.h"

namespace {

enum Season { Current, Last };

// One of the ladder's two rankings, of this season and of the last one.
class ArenaTopCtrl : public Screen<ArenaTopPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<ArenaTopData>();
    GateOpening();
    CloseOn(m_View.BGBut, data.theCallBack);
    if (data.theType == ArenaTopData::Level) m_View.Title.SetText(Tid("TID_UI_ArenaTop_Level"));
    if (data.theType == ArenaTopData::Peak) m_View.Title.SetText(Tid("TID_UI_ArenaTop_Peak"));
    for (const Season season : {Current, Last}) OnTap(m_View.Tabs[season], [this, season] { Choose(season); });
    Show(Current);
  }

 private:
  const RankingData& RankingOf(Season season) const {
    return season == Current ? Data<ArenaTopData>().cur : Data<ArenaTopData>().last;
  }

  void Choose(Season season) {
    if (m_View.Lists[season].Active()) return;
    if (season == Last && RankingOf(Last).rankData.empty()) return ShowToast(Tid("TID_Tips_ArenaTop_0001"));
    PlaySound(sound::Press);
    Show(season);
  }

  void Show(Season shown) {
    for (const Season season : {Current, Last}) {
      const bool isShown = season == shown;
      m_View.Lists[season].SetActive(isShown);
      SetWideBut(m_View.Tabs[season], isShown);
    }
    const RankingData& ranking = RankingOf(shown);
    const RankingList list{ranking.rankData, Tid("TID_UI_PVP_0009"), Tid("TID_UI_ArenaTop_Team")};
    ShowRanking(m_View.Lists[shown], list);
    m_View.Lists[shown].SetScrollOn(false, std::ssize(list.Rows) >= list.Places);
    ShowOwnRank(m_View.MyDesign, FindOwnRank(ranking.rankData, IntToText(ranking.myValue)));
  }
};

}  // namespace

REGISTER_SCREEN(ArenaTopCtrl, ArenaTop);
