#include <algorithm>
#include <string>

#include "Controller/CardUpgrade/ItemStock.h"
#include "Controller/CardUpgrade/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/StepKey.h"
#include "HeroUniversalStoneProto.pb.h"
#include "Manager/ReEntry.h"
#include "UIScripts/HeroLooks.h"
#include "UIScripts/Screen.h"
#include "UIScripts/SingleClick.h"
#include "View/CardUpgrade/CardUpUniversalStonePanel.h"

namespace {

int Stone() { return Game().m_DefCfg.UniversalStoneItemID; }
std::string Times(int count) { return "<color=#FFE500FF>x" + std::to_string(count) + "</color>"; }

// Turns universal stones into a hero's chips, no more than his next star needs.
class CardUpUniversalStoneCtrl : public Screen<CardUpUniversalStonePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.ExitBut.OnPress([this] { Close(); });
    m_View.OneBut.OnPress([this] { ChangeStone(1); });
    m_View.TenBut.OnPress(SingleClick([this] { ChangeStone(10); }));
    m_View.Prompt.SetText(Tid("TID_Des_Card_0113", Times(Rate()), Hero().Name, Times(1),
                              Tid(Game().GetItemConfigByID(Stone()).ItemName)));
    SetExp();
    Listen(EVENT_REENTERED, [this] { SetExp(); });
  }

 private:
  HeroData Hero() const { return Game().GetSaveHeroByHeroID(Data<CardUpUniversalStoneData>().HeroId); }
  const LStarConfig& Star() const { return Game().GetStarConfigByID(StepKey(Hero().heroId, Hero().starLevel)); }
  int Rate() const { return Game().GetHeroConfigByID(Hero().heroId).UniversalStone; }

  void SetExp() {
    const int chips = Game().GetItemCount(Star().ChipItem);
    m_View.Proportion.SetText(OutOf(chips, Star().SublimeCount));
    m_View.NumberImg.SetFill(FillOf(chips, Star().SublimeCount));
    ReturnWidgets();
    ShowItem(m_View.Prefab1, Stone());
    ShowItem(m_View.Prefab2, Star().ChipItem);
  }

  void ShowItem(Node parent, int id) {
    const LItemConfig& row = Game().GetItemConfigByID(id);
    GetMgr(mgr_name::PrefabManager)
        .SetItemWithCountByItem(TakeWidget("ItemWithCount"), parent, row.ItemIcon, row.QualityLevel,
                                Game().GetItemCount(id), {[id](Node) { ShowSources(id, NewType::UpStar); }, {}});
  }

  void ChangeStone(int count) {
    const int missing = Star().SublimeCount - Game().GetItemCount(Star().ChipItem);
    const int stones = Game().GetItemCount(Stone());
    if (missing <= 0) return ShowToast(Tid("TID_Des_StarUpgrade_001"));
    const int spent = std::min({count, std::max(stones, 1), missing}) * Rate();
    if (stones < spent) return ShowToast(Tid("TID_Des_StarUpgrade_002"));
    tutorial::HeroUniversalStoneRequest request;
    request.set_herochipitemid(Star().ChipItem);
    request.set_universalstonecount(spent);
    request.set_heroid(Hero().id);
    Request(request, [this] {
      if (is_shown) SetExp();
      if (const auto& redraw = Data<CardUpUniversalStoneData>().BackCall) redraw();
    });
  }
};

}  // namespace

REGISTER_SCREEN(CardUpUniversalStoneCtrl, CardUpUniversalStone);
