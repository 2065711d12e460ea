#include "Data/LDataManager.h"
#include "Excels/ShopTables.h"
#include "Excels/Table.h"
#include "View/Event/TimeCardEventPanel.h"

namespace {

// A poster for the week, month and year cards of the shop.
class TimeCardEventCtrl : public EventPage<TimeCardEventPanel> {
 public:
  using EventPage::EventPage;

 private:
  void Fill() override {
    m_View.BtnGo.OnPress([this] { GoRecharge(); });
    constexpr int TimeCard = 1;
    constexpr std::array Days = {7, 30, 365};
    for (const LRechargeConfig& goods : Game().GetChargeGoodsConfig())
      for (size_t slot = 0; slot < Days.size(); ++slot)
        if (goods.Type == TimeCard && goods.MonthCard_Validity == Days[slot] * 24) ShowCard(m_View.Items[slot], goods);
  }

  static void ShowCard(Node slot, const LRechargeConfig& card) {
    slot.Find("TimeTips/Day").SetText(host::ShowNumber(card.MonthCard_KeepOnTime.value_or(0) / 24.0));
    if (!card.MonthCard_DailyMailGift.empty()) slot.Find("Award/Value").SetText(card.MonthCard_DailyMailGift[0].Count);
  }
};

}  // namespace

REGISTER_SCREEN(TimeCardEventCtrl, TimeCardEvent);
