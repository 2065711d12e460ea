/*
 * Looks up one item by the id in its record and fills the panel with its texts, stars, quality and
 * icon; the exit button closes it.
 */
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/Prop2Panel.h"

namespace {

// An item in full, with its story and stars.
class Prop2Ctrl : public Screen<Prop2Panel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const LItemConfig& item = Game().GetItemConfigByID(Data<Prop2Data>().cfg);
    m_View.m_TextPropName.SetText(Tid("TID_UI_Common_Heading", Tid(item.ItemName)));
    m_View.m_TextDes.SetText(Tid(item.ItemStory));
    m_View.m_TextStory.SetText(Tid(item.ItemDes));
    // The star images are numbered from 1: a StarLevel of 4 shows img1 to img4 and hides img5 and
    // img6.
    for (int i = 1; i <= 6; ++i) m_View.m_StarParent.Find("img" + std::to_string(i)).SetActive(item.StarLevel >= i);
    GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_120ByItem(m_View.m_ImageEq, item.QualityLevel);
    SetSprite(m_View.m_EqParent, item.ItemIcon);
    m_View.m_BtnExit.OnPress([this] { Close(); });
  }
};

}  // namespace

REGISTER_SCREEN(Prop2Ctrl, Prop2);
