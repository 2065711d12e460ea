/*
 * Shows up to two currencies with the time to their next point and to the full amount. The seconds
 * are copied from the record once, and a timer then lowers the copies and redraws both pairs of
 * lines through Show. CurrencyOf supplies the name and the minutes for a point, and an empty
 * answer from it hides that pair.
 */
#include <array>

#include "Common/TimeText.h"
#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "UIScripts/Screen.h"
#include "View/POP/RecoverTimePanel.h"

namespace {

// When a currency that grows by itself gets its next point, and when it is full. Counts down from what it was opened
// with.
class RecoverTimeCtrl : public Screen<RecoverTimePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<RecoverTimeData>();
    m_Left = {data.Value1, data.Value2};
    m_View.ValueTips.SetText(Tid("TID_UI_RecoverTime_0002", CurrencyOf(data.Enum1).Minutes));
    // This call already takes a second off: a record value of 1500 first shows as 1499.
    Refresh();
    Every(1, 1, [this] { Refresh(); });
  }

 private:
  struct Currency {
    const char* Name = nullptr;  // text id
    int Minutes = 0;             // for one point
  };
  static Currency CurrencyOf(Wealth kind) {
    const LDefaultConfig& constants = Game().m_DefCfg;
    switch (kind) {
      case Wealth::Vit:
        return {"TID_Data_ItemName_0201002", constants.refresh_power};
      case Wealth::Vigor:
        return {"TID_Data_ItemName_0201007", constants.vitality_refresh};
      case Wealth::XinDongli:
        return {"TID_Data_ItemName_0201006", constants.action_point_refresh};
      case Wealth::Axis:
        return {"TID_Data_ItemName_0201008", constants.battle_action_point_refresh};
      default:
        return {};
    }
  }

  // The counters run on below zero, so a currency counts as full at 0 and at anything less.
  void Refresh() {
    for (int64_t& left : m_Left) --left;
    const auto& data = Data<RecoverTimeData>();
    Show(CurrencyOf(data.Enum1), m_Left[0], m_View.Lines[0], m_View.Lines[1]);
    Show(CurrencyOf(data.Enum2), m_Left[1], m_View.Lines[2], m_View.Lines[3]);
    m_View.Tips.SetActive(m_Left[0] > 0 || m_Left[1] > 0);
  }

  static void Show(const Currency& currency, int64_t left, RecoverTimePanel::Line& next, RecoverTimePanel::Line& all) {
    next.Point.SetActive(currency.Name);
    all.Point.SetActive(currency.Name && left > 0);
    // Without a name Minutes is 0, and the remainder below would divide by zero.
    if (!currency.Name) return;
    const std::string name = Tid(currency.Name);
    next.Text.SetText(Tid(left > 0 ? "TID_UI_Common_0154" : "TID_UI_Common_0156", name));
    // At 5 minutes a point and 1499 seconds left, 1499 % 300 = 299 seconds remain until the next
    // point, while the other line shows all 1499.
    next.Value.SetText(left > 0 ? SecondsToClock(static_cast<double>(left % (currency.Minutes * 60))) : "");
    all.Text.SetText(Tid("TID_UI_Common_0155", name));
    all.Value.SetText(SecondsToClock(static_cast<double>(left)));
  }

  std::array<int64_t, 2> m_Left = {};  // seconds until full
};

}  // namespace

REGISTER_SCREEN(RecoverTimeCtrl, RecoverTime);
