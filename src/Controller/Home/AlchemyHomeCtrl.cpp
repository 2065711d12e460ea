#include "Data/LDataManager.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Screen.h"
#include "View/Home/AlchemyHomePanel.h"

namespace {

// The choice between the three draws.
class AlchemyHomeCtrl : public Screen<AlchemyHomePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    LeaveOn(m_View.LeaveBut);
    SetCurrency(Wealth::MatrixItem, Wealth::SMatrixItem, Wealth::LianJinGem2);
    int drawType = 0;
    for (auto& [button, lock] : m_View.Entries) {
      lock.SetActive(Game().GetLUpgradeConfigUnlockBool(feature::Alchemy));
      OnTap(button, [this, drawType = ++drawType] { Enter(drawType); });
    }
  }

 private:
  void Enter(int drawType) {
    Game().GetLUpgradeConfigUnlock(feature::Alchemy, [&] {
      Game().SetLiangJinType(drawType);
      LeaveFor(UISessionID::LiangJin);
    });
  }
};

}  // namespace

REGISTER_SCREEN(AlchemyHomeCtrl, AlchemyHome);
