#include "Controller/CardUpgrade/ItemStock.h"
#include "UIScripts/Screen.h"
#include "View/CardUpgrade/CardUpQualityTipsPanel.h"

namespace {

// Lists the materials of a quality. It has no button: who opens it closes it.
class CardUpQualityTipsCtrl : public Screen<CardUpQualityTipsPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override { ListMaterials(m_View.ConsumeItem, Data<CardUpQualityTipsData>().ConsumeList, false); }
};

}  // namespace

REGISTER_SCREEN(CardUpQualityTipsCtrl, CardUpQualityTips);
