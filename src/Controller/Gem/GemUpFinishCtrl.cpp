#include <algorithm>

#include "Controller/Gear/GearPopups.h"
#include "Controller/Gem/Records.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/GemBoard.h"

namespace {

// A gem before and after its new level. A sub-attribute that is new flashes a moment later.
class GemUpFinishCtrl : public GearResult {
 public:
  using GearResult::GearResult;

  void OnPostLoad() override {
    const auto& data = Data<GemUpFinishData>();
    const GemstoneRecord &before = data.OldGemData, &gem = data.GemData;
    Begin("TID_Gear_Upgraded", sound::Tab, GemUpgradeData{static_cast<const ChosenGem&>(data)});
    SetSprite(m_View.Icon, Game().GetLNuclearElementConfigByID(gem.gemstoneId).ElementIcon);
    AddNumbers("TID_Gear_Level", before.level, gem.level);
    AddAttribute(gem.attriType, before.attriValue, gem.attriValue);
    for (const GemstoneAttachment& part : gem.gemstoneAttList) {
      const auto kept = std::ranges::find(before.gemstoneAttList, part.id, &GemstoneAttachment::id);
      if (kept != before.gemstoneAttList.end())
        AddAttribute(kept->attriType, kept->attriValue, part.attriValue);
      else
        Flash(AddAttribute(part.attriType, part.attriValue, part.attriValue));
    }
  }

 private:
  Node AddAttribute(int type, double before, double after) const {
    return m_View.AddLine(m_View.Rows, Game().GetGemPropertyType(type), GemAmount(type, before),
                          GemAmount(type, after));
  }

  void Flash(Node line) {
    const Node mark = line.Find("New");
    mark.SetActive(true);
    const auto sweep = [mark] { mark.Trigger("changed"); };
    After(1, sweep, host::Clock::Real);
  }
};

}  // namespace

REGISTER_SCREEN(GemUpFinishCtrl, GemUpFinish);
