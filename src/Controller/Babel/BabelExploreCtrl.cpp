#include <string>

#include "Common/TimeText.h"
#include "Controller/Babel/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Tower.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/Babel/BabelExplorePanel.h"

namespace {

// Offers a sweep of the tower or its reset, and shows how far a sweep has come.
class BabelExploreCtrl : public Screen<BabelExplorePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    using enum BabelExploreData::Mode;
    const auto& data = Data<BabelExploreData>();
    m_Sweep = formula::BabelHomeCen(data.State->maxfloor());
    m_View.btnNothing.OnPress(data.btnNothing);
    m_View.btnDothing.OnPress(data.btnDothing);
    m_View.btnAlone.OnPress(data.btnDothing);
    m_View.Process.SetActive(data.Type == Sweeping || data.Type == Swept);
    m_View.QText.SetActive(data.Type == OfferSweep);
    m_View.ResetText.SetActive(data.Type == OfferReset);
    m_View.multi.SetActive(data.Type != Swept);
    m_View.btnAlone.SetActive(data.Type == Swept);
    m_View.Consume.SetActive(data.Type == Sweeping || data.Type == OfferSweep);
    m_View.textCount.SetText(m_Sweep.speedUpItems);
    SetCostTypeIconByItem(m_View.CostIcon, Game().m_DefCfg.SpeedUpItemID);

    const int top = Game().GetDarkSpaceConfigLenth(), minutes = static_cast<int>(m_Sweep.minutes);
    switch (data.Type) {
      case Sweeping:
        LabelButtons("TID_Button_Babel_Leave", "TID_Button_Babel_FinishNow");
        m_View.Title.SetText(Tid("TID_UI_Babel_Sweeping", m_Sweep.shownFloor, top));
        ShowProgress();
        return Every(1, 1, [this] { ShowProgress(); }, host::Clock::Real);
      case OfferSweep:
        LabelButtons("TID_Button_Babel_Sweep", "TID_Button_Babel_SweepAtOnce");
        return m_View.QText.SetText(Tid("TID_UI_Babel_SweepOffer", m_Sweep.shownFloor, minutes / 60, minutes % 60));
      case OfferReset:
        LabelButtons("TID_Button_Common_0002", "TID_Button_Common_0001");
        return m_View.ResetsLeft.SetText(Tid("TID_UI_Babel_ResetsLeft", data.State->resetcount()));
      case Swept:
        m_View.Title.SetText(Tid("TID_UI_Babel_Swept", m_Sweep.shownFloor, top));
        m_View.Tip.SetText(Tid("TID_UI_Babel_SweepDone"));
        m_View.Clock.SetActive(false);
        return m_View.Bar.SetFill(0);
    }
  }

 private:
  void LabelButtons(const char* left, const char* right) {
    m_View.btnNothing.Find("Text").SetText(Tid(left));
    m_View.btnDothing.Find("Text").SetText(Tid(right));
  }

  void ShowProgress() {
    const int left = Data<BabelExploreData>().State->sweepcountdown();
    m_View.Tip.SetText(Tid("TID_UI_Babel_SweepFloor", m_Sweep.FloorAt(left)));
    m_View.Clock.SetText(SecondsToClock(left));
    m_View.Bar.SetFill(m_Sweep.minutes > 0 ? left / (m_Sweep.minutes * 60) : 0);
  }

  formula::TowerSweep m_Sweep{};
};

}  // namespace

REGISTER_SCREEN(BabelExploreCtrl, BabelExplore);
