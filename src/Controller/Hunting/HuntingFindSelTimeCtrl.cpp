/*
 * Labels each button of the view with a duration from the stage table. A tap joins that stage with
 * the hunt type from the screen's data and passes both on, to the opener's callback if there is
 * one.
 */
#include "Controller/Hunting/HuntDuration.h"
#include "Controller/Hunting/Records.h"
#include "Data/LDataManager.h"
#include "UIScripts/Screen.h"
#include "View/Hunting/HuntingFindSelTimePanel.h"

namespace {

// The choice of a hunt's duration. No screen offers it at present.
class HuntingFindSelTimeCtrl : public Screen<HuntingFindSelTimePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.btnExit);
    for (size_t i = 0; i < m_View.Times.size(); ++i) {
      // The tap action keeps this reference, so it must point into the config table and not at a
      // local copy.
      const SearchStage& stage = Game().m_DefCfg.Treasure_SearchStage.at(i);
      m_View.Times[i].Find("Text").SetText(DurationText(stage));
      OnTap(m_View.Times[i], [this, &stage] { Choose(stage); });
    }
  }

 private:
  void Choose(const SearchStage& stage) {
    const auto& data = Data<HuntingFindSelTimeData>();
    const HuntingFindData hunt{data.StageType, stage};
    PlaySound(sound::Press);
    Close();
    data.theCallBack ? data.theCallBack(hunt) : OpenWindow(hunt);
  }
};

}  // namespace

REGISTER_SCREEN(HuntingFindSelTimeCtrl, HuntingFindSelTime);
