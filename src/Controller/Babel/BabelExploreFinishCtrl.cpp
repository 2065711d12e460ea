#include "Controller/Babel/Records.h"
#include "Data/FromServer.h"
#include "UIScripts/Screen.h"
#include "View/Babel/BabelExploreFinishPanel.h"

namespace {

// How far a sweep of the tower came, and what it brought.
class BabelExploreFinishCtrl : public Screen<BabelExploreFinishPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<BabelExploreFinishData>();
    m_View.BGBut.OnPress(data.theCallBack);
    m_View.Report.SetText(Tid("TID_UI_Babel_SweepReport", data.theCen));
    for (const ItemInfo& item : KnownItems(data.ItemInfoList)) AddItem(m_View.ItemList, {item.Id, item.Count});
  }
};

}  // namespace

REGISTER_SCREEN(BabelExploreFinishCtrl, BabelExploreFinish);
