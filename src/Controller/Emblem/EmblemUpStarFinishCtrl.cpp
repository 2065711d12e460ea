#include "Controller/Emblem/Records.h"
#include "Controller/Gear/GearPopups.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/GearList.h"

namespace {

// An emblem's stars and level limit, before and after its new star.
class EmblemUpStarFinishCtrl : public GearResult {
 public:
  using GearResult::GearResult;

  void OnPostLoad() override {
    const auto& [emblem, heroId] = Data<EmblemUpStarFinishData>();
    const int star = emblem.tattooStar;
    Begin("TID_Gear_StarRaised", sound::Press, EmblemUpgradeData{heroId});
    SetSprite(m_View.Icon, Game().GetLTattooConfigByID(emblem.tattooId).TattooIcon);
    const Node stars = AddRow(m_View.Root.Find("Stars"), m_View.Rows);
    ShowFirst(stars.Find("Old"), star);
    ShowFirst(stars.Find("New"), star + 1);
    AddNumbers("TID_Gear_LevelLimit", Game().GetLTattooStarConfigById(star).UpperLimit,
               Game().GetLTattooStarConfigById(star + 1).UpperLimit);
  }
};

}  // namespace

REGISTER_SCREEN(EmblemUpStarFinishCtrl, EmblemUpStarFinish);
