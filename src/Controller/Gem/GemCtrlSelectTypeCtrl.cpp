#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/Gem/Records.h"
#include "View/Gem/GemCtrlSelectTypePlane.h"

namespace {

// On the way to the gem screen: by shape or by set?
class GemCtrlSelectTypeCtrl : public Screen<GemCtrlSelectTypePlane> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.ExitBut.OnPress([this] {
      if (const auto screen = TheHeroScreen()) screen->RefreshGem();
      PlaySound(sound::Tab);
      Close();
    });
    m_View.ShapeBut.OnPress([this] { Choose(GemData::ByShape); });
    m_View.SetBut.OnPress([this] { Choose(GemData::BySet); });
  }

 private:
  void Choose(GemData::Mode mode) {
    PlaySound(sound::Tab);
    Close();
    PlaySound(sound::Tab);
    OpenWindow(GemData{mode, Data<GemCtrlSelectTypeData>().heroId});
  }
};

}  // namespace

REGISTER_SCREEN(GemCtrlSelectTypeCtrl, GemCtrlSelectType);
