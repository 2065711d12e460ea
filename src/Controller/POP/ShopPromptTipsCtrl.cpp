#include "Common/Records/ShopPromptTipsData.h"
#include "Controller/POP/TipSpeaker.h"
#include "Data/LDataManager.h"
#include "UIScripts/Screen.h"
#include "View/POP/PromptTipsPanel.h"

namespace {

// News from the shop, with a button that leads there. Once answered or ignored for a while it isn't told again.
class ShopPromptTipsCtrl : public Screen<PromptTipsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.m_TextShow.SetText(Data<ShopPromptTipsData>().strShow);
    m_View.m_BtnDothing.Find("Text").SetText(Tid("TID_Button_Common_0300"));
    m_View.m_BtnDothing.OnPress([this] {
      if (Data<ShopPromptTipsData>().callbackDothing) Data<ShopPromptTipsData>().callbackDothing();
      Forget();
    });
    After(10, [this] { Forget(); });
    ShowHousekeeper(m_View.Housekeeper);
  }

 private:
  void Forget() {
    Game().SetSettlementUnLockGoods({});
    if (is_shown) Close();
  }
};

}  // namespace

REGISTER_SCREEN(ShopPromptTipsCtrl, ShopPromptTips);
