#include <string>

#include "Controller/Gear/GearPopups.h"
#include "Controller/Gem/Records.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Excels/Table.h"
#include "Manager/Widgets.h"
#include "View/Gem/GemPokedexPlane.h"

namespace {

// The catalogue of all gem sets.
class GemPokedexCtrl : public Screen<GemPokedexPlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseGearPopupOn(m_View.BGBut, GetSessionId());
    for (int id = 1; const LNuclearSetConfig* set = Game().GetLNuclearSetConfig().Find(id); ++id) {
      const Node entry = AddRow(m_View.GemSetItem, m_View.Content, std::to_string(id));
      entry.Find("Name").SetText(Tid(set->NuclearSetName));
      SetSprite(entry.Find("Icon"), set->NuclearSetIcon);
      entry.OnPress([this, id] { OpenAbove(GemPokedexInfoData{id}); });
    }
  }
};

}  // namespace

REGISTER_SCREEN(GemPokedexCtrl, GemPokedex);
