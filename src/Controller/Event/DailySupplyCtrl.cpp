#include <algorithm>
#include <utility>

#include "Controller/POP/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/ItemTables.h"
#include "Manager/Widgets.h"
#include "SupplyActivityTakeProto.pb.h"
#include "View/Event/DailySupplyPanel.h"

namespace {

// Three meals a day: free in their hours, for diamonds afterwards.
class DailySupplyCtrl : public EventPage<DailySupplyPanel> {
 public:
  using EventPage::EventPage;

 private:
  enum TakeType { InTime, MakeUp };

  static const LActivitySupplyConfig& Supplies() { return Game().GetActivitySupplyConfigByID(1); }

  void Fill() override {
    Listen(EVENT_DATA_UPDATE, [this] { Draw(); });  // a meal is served
    Refresh(true);
  }

  void Draw() override {
    const auto today = DetailsAs<SupplyActivity>();
    const auto& windows = Supplies().GetAward1;
    for (size_t i = 0; i < std::min(windows.size(), m_View.Windows.size()); ++i) {
      const Node row = m_View.Windows[i];
      const SupplyWindow& window = windows[i];
      const int number = static_cast<int>(i) + 1;
      SetCostTypeIconByItem(row.Find("Award/Icon"), window.Award.Id);
      row.Find("Award/Value").SetText(window.Award.Count);
      row.Find("Time/Text").SetText(Tid("TID_UI_DailySupply_Time", window.StarTime, window.EndTime));
      const bool isTaken = i < today.supplyTakeState.size() && today.supplyTakeState[i] == 1;
      const std::string_view shown = isTaken ? "HelisReceiveBut" : ButtonFor(window, today);
      for (const std::string_view name : {"HelisReceiveBut", "NotStartedBut", "ReceiveBut", "ReplacementBut"})
        row.Find(name).SetActive(name == shown);
      row.Find("ReceiveBut").OnPress([this, number] { Take(InTime, number); });
      row.Find("ReplacementBut").OnPress([this, number, made = today.num] { OfferMakeUp(number, made); });
    }
  }

  static std::string_view ButtonFor(const SupplyWindow& window, const SupplyActivity& today) {
    const double now = today.hour + today.minute / 60.0;
    if (today.hour < Game().m_DefCfg.sign_in_day_reset || now > window.EndTime) return "ReplacementBut";
    return now < window.StarTime ? "NotStartedBut" : "ReceiveBut";
  }

  void OfferMakeUp(int number, int made) {
    const auto& costs = Supplies().SupplementCost;
    if (made < 0 || std::cmp_greater_equal(made, costs.size())) return Refuse(Tid("TID_UI_DailySupply_NoMore"));
    PlaySound(sound::Press);
    const int64_t cost = costs[made].Cost;
    const ItemCount& award = Supplies().GetAward1[number - 1].Award;
    const auto makeUp = Kept([this, number, cost] {
      if (Game().GetGem() < cost) return Shortage(item::Diamonds, Tid("TID_Tips_DailySupply_0002"));
      Take(MakeUp, number);
    });
    const std::string question =
        Tid("TID_UI_DailySupply_0010", Tid(Game().GetItemConfigByID(award.Id).ItemName), award.Count);
    OpenWindow(CostDialog(question, item::Diamonds, cost, makeUp));
  }

  void Take(TakeType type, int number) {
    PlaySound(sound::Press);
    tutorial::SupplyActivityTakeRequest request;
    request.set_taketype(type);
    request.set_takenum(number);
    Ask(request, [this, type, &award = Supplies().GetAward1[number - 1].Award] {
      if (type == MakeUp) CloseWindow(UISessionID::Dialog);
      Reward({{award.Id, award.Count}});
    });
  }
};

}  // namespace

REGISTER_SCREEN(DailySupplyCtrl, DailySupply);
