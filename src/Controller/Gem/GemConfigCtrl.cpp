#include "Common/Records/GemConfigData.h"
#include "Data/LDataManager.h"
#include "UIScripts/Screen.h"
#include "View/Gem/GemCardPlane.h"

namespace {

// A gem among rewards, while its entry is held.
class GemConfigCtrl : public Screen<GemCardPlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const GemstoneRecord* gem = Game().GetGemstoneListById(Data<GemConfigData>().GemId);
    if (!gem) return Close();
    m_View.Show(*gem);
    m_View.ShowAttributes(*gem);
  }
};

}  // namespace

REGISTER_SCREEN(GemConfigCtrl, GemConfig);
