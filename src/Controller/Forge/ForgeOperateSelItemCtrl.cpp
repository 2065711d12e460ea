#include <string>

#include "Controller/Forge/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Forge.h"
#include "UIScripts/Screen.h"
#include "View/Forge/ForgeOperateSelItemPanel.h"

namespace {

// The player chooses one of the blueprints that he holds.
class ForgeOperateSelItemCtrl : public Screen<ForgeOperateSelItemPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.btnExit);
    const LDefaultConfig& constants = Game().m_DefCfg;
    const bool isForMaterials = Data<ForgeOperateSelItemData>().Type == smelt::Materials;
    for (const int blueprint : isForMaterials ? constants.ForgeItemList_Equip : constants.ForgeItemList_Gem)
      SetItem(blueprint);
  }

 private:
  void SetItem(int blueprint) {
    const Node row = AddRow(m_View.ItemPre, m_View.ItemPre.Parent(), std::to_string(blueprint));
    row.Find("Name").SetText(Tid(Game().GetItemConfigByID(blueprint).ItemName));
    row.Find("Count").SetText(Tid("TID_UI_Common_0009", Game().GetItemCount(blueprint)));
    AddItemWithoutCount(row.Find("Icon"), blueprint, {.istop = true, .isSourceDes = true, .lenth = 45});
    OnTap(row, [this, blueprint] { Choose(blueprint); });
  }

  void Choose(int blueprint) {
    if (Game().GetItemCount(blueprint) == 0) return Shortage(blueprint, Tid("TID_Des_Common_0200"));
    PlaySound(sound::Confirm);
    if (const auto& chosen = Data<ForgeOperateSelItemData>().theCallback) chosen(blueprint);
    Close();
  }
};

}  // namespace

REGISTER_SCREEN(ForgeOperateSelItemCtrl, ForgeOperateSelItem);
