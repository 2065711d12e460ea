#include "Common/Records/NItemGetWayInfoData.h"
#include "Controller/CardUpgrade/Records.h"
#include "Controller/Gear/GearPopups.h"
#include "Controller/Gem/Records.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/GemBoard.h"
#include "View/Gem/GemPokedexInfoPlane.h"

namespace {

// One set of the catalogue: its effects, its gem of each shape, and where that comes from.
class GemPokedexInfoCtrl : public Screen<GemPokedexInfoPlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseGearPopupOn(m_View.BGBut, GetSessionId());
    const LNuclearSetConfig& set = Game().GetLNuclearSetConfigByID(Data<GemPokedexInfoData>().SetId);
    m_View.ProText.SetText(Tid(set.NuclearSetName));
    ShowSetLines(m_View.Frame, set.Id);
    for (int i = 0; i < GemSlots::Shapes; ++i) {
      const Node button = m_View.Branches.Child(i);
      SetSprite(button.Find("Icon"), set.SetDictionary.BranchIcon.at(i));
      button.OnPress([this, &set, i] { ShowBranch(set.SetDictionary, i); });
    }
    ShowBranch(set.SetDictionary, 0);
  }

 private:
  void ShowBranch(const GemSetDictionary& branches, int shown) {
    for (int i = 0; i < GemSlots::Shapes; ++i) m_View.Branches.Child(i).Find("Select").SetActive(i == shown);
    SetSprite(m_View.SelectTypeIcon, branches.BranchIcon.at(shown));
    m_View.Name.SetText(Tid(branches.BranchName.at(shown)));
    m_View.MasterInfo.SetText(Tid(branches.BranchDes.at(shown)));
    m_View.GetWay_Btn.OnPress([item = branches.BranchGetWayList.at(shown)] {
      OpenWindow(NItemGetWayInfoData{item, UISessionID::CardUpgrade, static_cast<int>(NewType::Gem), true});
    });
  }
};

}  // namespace

REGISTER_SCREEN(GemPokedexInfoCtrl, GemPokedexInfo);
