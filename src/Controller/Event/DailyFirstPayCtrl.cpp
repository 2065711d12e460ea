#include "UIScripts/OfferPage.h"

namespace {

// A reward for the first recharge of each day.
class DailyFirstPayCtrl : public OfferPage<> {
 public:
  using OfferPage::OfferPage;

 private:
  void Fill() override {
    ShowPeriod();
    m_View.Title.SetText(Tid("TID_UI_DailyFirstPay_Title"));
    Refresh(true);
  }
};

}  // namespace

REGISTER_SCREEN(DailyFirstPayCtrl, DailyFirstPay);
