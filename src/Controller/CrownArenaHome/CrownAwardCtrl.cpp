#include "Controller/CrownArenaHome/CrownPlaces.h"
#include "Controller/CrownArenaHome/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ArenaTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "View/CrownArenaHome/CrownAwardPanel.h"

namespace {

constexpr int CrownRules = 9;

// What the player's place in the crown arena earns each day, and what the others do.
class CrownAwardCtrl : public RulesScreen<CrownAwardPanel> {
 public:
  using RulesScreen::RulesScreen;

  void OnPostLoad() override {
    CloseOn(m_View.BGBut);
    const RankRecord& own = Data<CrownAwardData>().OwnData;
    m_View.NotFight.SetActive(own.rank == NoCrownRank);
    m_View.TopInfo.SetActive(own.rank != NoCrownRank);
    m_View.TopInfo.Find("Num").SetText(Tid("TID_UI_Common_0602", own.rank));
    AddItems(m_View.TopInfo.Find("Corp"), DailyCrownAward(own));

    m_View.Title.SetText(Tid(Game().GetDescriptionConfigByID(CrownRules).DesName));
    m_View.Rules.SetText(NumberedRules(CrownRules));
    for (const LLadderRankingConfig& row : Game().GetLLadderRankingConfig())
      if (row.DailyAwardVisible == 1)
        ListBracket(Tid("TID_UI_CrownAward_Des_0001", RangeText(row.Rank)), AwardItems(row.DailyAward));
  }
};

}  // namespace

REGISTER_SCREEN(CrownAwardCtrl, CrownAward);
