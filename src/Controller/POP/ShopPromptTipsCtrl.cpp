#include "Common/Records/ShopPromptTipsData.h"
#include "Controller/POP/TipSpeaker.h"
#include "Data/LDataManager.h"
#include "UIScripts/Screen.h"
#include "View/POP/PromptTipsPanel.h"

namespace {

// News from the shop, with a button that leads there. Any screen that closes takes them along; they are told again
// until the player has pressed the button or let them stand to their end.
class ShopPromptTipsCtrl : public Screen<PromptTipsPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.m_TextShow.SetText(Data<ShopPromptTipsData>().strShow);
    m_View.m_BtnDothing.Find("Text").SetText(Tid("TID_Button_Common_0300"));
    m_View.m_BtnDothing.OnPress([this] {
      if (Data<ShopPromptTipsData>().callbackDothing) Data<ShopPromptTipsData>().callbackDothing();
      Forget();
      if (is_shown) Close();
    });
    After(10, [this] {
      Forget();
      Close();
    });
    ShowHousekeeper(m_View.Housekeeper);
  }

 private:
  static void Forget() { Game().SetSettlementUnLockGoods({}); }
};

}  // namespace

REGISTER_SCREEN(ShopPromptTipsCtrl, ShopPromptTips);
