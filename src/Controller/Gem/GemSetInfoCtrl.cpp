#include "Common/Records/GemSetInfoData.h"
#include "Controller/Gear/GearPopups.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/GemBoard.h"
#include "View/Gem/GemSetInfoPlane.h"

namespace {

// What a set does, and how much of that the hero has, while its entry is held.
class GemSetInfoCtrl : public Screen<GemSetInfoPlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseGearPopupOn(m_View.BgBut, GetSessionId());
    const auto& data = Data<GemSetInfoData>();
    const LNuclearSetConfig& set = Game().GetLNuclearSetConfigByID(data.id);
    SetSprite(m_View.Icon, set.NuclearSetIcon);
    m_View.Name.SetText(Tid(set.NuclearSetName));
    ShowSetLines(m_View.Frame, set.Id, data.Index);
    m_View.DropInfoDes.SetText(Tid(set.SourceDes));
  }
};

}  // namespace

REGISTER_SCREEN(GemSetInfoCtrl, GemSetInfo);
