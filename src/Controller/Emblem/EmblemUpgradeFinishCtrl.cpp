#include <optional>

#include "Controller/Emblem/Records.h"
#include "Controller/Gear/GearPopups.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Gear.h"
#include "Manager/Widgets.h"
#include "UIScripts/EmblemBoard.h"

namespace {

// An emblem before and after its new level.
class EmblemUpgradeFinishCtrl : public GearResult {
 public:
  using GearResult::GearResult;

  void OnPostLoad() override {
    const auto& [before, emblem, heroId] = Data<EmblemUpgradeFinishData>();
    Begin("TID_Gear_Upgraded", sound::Press, EmblemUpgradeData{heroId});
    SetSprite(m_View.Icon, Game().GetLTattooConfigByID(emblem.tattooId).TattooIcon);
    AddNumbers("TID_Gear_Level", before.tattooLevel, emblem.tattooLevel);
    for (size_t place = 0; place < formula::EmblemAttributes.size(); ++place)
      m_View.AddLine(m_View.Rows, EmblemAttributeName(place), EmblemBonusAt(before, before.tattooLevel, place),
                     EmblemBonusAt(emblem, emblem.tattooLevel, place));
    host::Guard([this] { AddEffects(Data<EmblemUpgradeFinishData>()); });
  }

 private:
  void AddEffects(const EmblemUpgradeFinishData& data) const {
    const Node area = m_View.Root.Find("Effects");
    size_t place = 0;
    for (const TattooSkillEffect& effect : EffectsOf(data.oldData)) {
      const std::optional<double> before = AttributeOf(data.oldData, effect.ID);
      const double after = formula::EmblemEffect(data.newData.tattooId, data.newData.tattooLevel, place++,
                                                 effect.ParamBase, effect.ParamAdd);
      m_View.AddLine(area, Tid(effect.Des), before ? EmblemAmount(effect.ID, *before) : "",
                     before ? EmblemAmount(effect.ID, after) : "");
      area.SetActive(true);
    }
  }
};

}  // namespace

REGISTER_SCREEN(EmblemUpgradeFinishCtrl, EmblemUpgradeFinish);
