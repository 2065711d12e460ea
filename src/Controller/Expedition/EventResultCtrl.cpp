#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "Controller/Expedition/Records.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Boards.h"
#include "Host/Json.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/RewardSlots.h"
#include "View/Expedition/EventResultPanel.h"

namespace {

constexpr int CategoryIcons = 60000000;  // and the category

std::string Coloured(bool isFull, const std::string& text) {
  return (isFull ? "<color=#4AFFFF>" : "<color=#F52F65>") + text + "</color>";
}
std::string Rate(bool isFull, int percent) { return Coloured(isFull, "[ " + std::to_string(percent) + "% ]"); }

// The long report of a timed instruction, with the odds that its heroes had. Its button claims what they found.
class EventResultCtrl : public WithRewardSlots<Screen<EventResultPanel>> {
 public:
  using WithRewardSlots::WithRewardSlots;

  void OnPostLoad() override {
    m_View.ClaimBut.OnPress([this] { Claim(); });
    if (!Report().ZCQfig) throw host::GameError("a report without its instruction");
    const std::optional<EventCondition> condition = Condition();
    ShowOdds(condition);
    m_View.Plain.SetActive(!condition);
    m_View.Wished.SetActive(condition.has_value());
    if (condition && !condition->Param.empty()) ShowCondition(condition->Type, condition->Param.front());
    ShowRewards();
  }

 private:
  const EventResultData& Report() const { return Data<EventResultData>(); }

  // Only the first condition counts here, with its first value. This screen reads type 1 as the category and 2 as the
  // sex, the other way round than the dispatch, and takes a hero's name from the instruction itself.
  std::optional<EventCondition> Condition() const {
    if (Report().ZCQfig->ExtraCondition.empty()) return {};
    EventCondition condition = Report().ZCQfig->ExtraCondition.front();
    if (condition.Type == wish::Hero) {
      const host::Json named = host::TryReadJson(Report().Instruction.extracondstr());
      condition.Param = named.is_object() ? named.value("Param", std::vector<int>()) : std::vector<int>();
    } else if (condition.Type == wish::Sex || condition.Type == wish::Category) {
      condition.Type = condition.Type == wish::Sex ? wish::Category : wish::Sex;
    }
    if (condition.Param.size() > 1) condition.Param.resize(1);
    return condition;
  }

  void ShowOdds(const std::optional<EventCondition>& condition) {
    const LZCleanerEventConfig& row = *Report().ZCQfig;
    int64_t power = 0;
    int suited = 0;
    double rate = 0;
    for (const int id : Report().HeroIdList) {
      const HeroDataPtr hero = Game().GetSaveHeroData(id);
      const int own = hero ? hero->fc : 0;
      const bool suits = condition && MeetsCondition(id, *condition);
      power += own;
      suited += suits;
      rate += ErrandShare(row, own, suits ? condition->AddPro : 1);
    }
    const int percent = static_cast<int>(rate * 100);
    m_View.Base.Find("Rate").SetText(percent <= 100 ? Rate(false, percent) : Rate(true, 100));
    m_View.Extra.Find("Rate").SetText(percent >= 200 ? Coloured(true, "[ 100%] ")
                                                     : Rate(false, std::max(0, percent - 100)));

    if (row.EventParam2 != 0 && row.EventParam2 != 1) return;
    const int places = row.EventParam2 == 0 ? 5 : 1;
    const bool isFull = places == 1 ? suited > 0 : suited == places;
    m_View.Wished.Find("Count").SetText(Coloured(isFull, std::to_string(suited) + "/" + std::to_string(places)));
    for (const Node group : {m_View.Plain, m_View.Wished})
      group.Find("Power").SetText(std::to_string(power) + "/" + std::to_string(places * row.EventFightingPower));
  }

  void ShowCondition(int type, int value) {
    const Node icon = m_View.Wished.Find("Icon");
    if (type == wish::Category && value >= 1 && value <= 3) SetSprite(icon, CategoryIcons + value);
    if (type == wish::Sex) icon.SetPicture(TheUI().m_AssetDic.Picture(value == 1 ? "icon_yuan_nan" : "icon_yuan_nv"));
    if (type == wish::Hero) SetSprite(icon, Game().GetHeroConfigJudgmentWakeByID(value).UIHead);
  }

  void ShowRewards() {
    const EventResultData& report = Report();
    for (size_t i = 0; i < report.ShownBase.size(); ++i)
      FillSlot(m_View.Base.Find(i == 0 ? "Reward1" : "Reward2"), report.ShownBase[i]);
    for (const ItemInfo& item : report.ShownExtra) FillSlot(m_View.Extra.Find("Reward1"), item);
    ShowState(m_View.Base, !report.baseItems.empty());
    ShowState(m_View.Extra, !report.extraItems.empty());
    const bool isAnyFound = !report.baseItems.empty() || !report.extraItems.empty();
    if (isAnyFound) m_View.ClaimBut.SetPicture(TheUI().m_AssetDic.Picture("Button_xuanze02"));
    m_View.ClaimBut.Find("Text").SetText(
        Tid(isAnyFound ? "TID_Button_EventResult_0002" : "TID_Button_EventResult_0001"));
  }

  static void ShowState(Node block, bool isFound) {
    if (isFound) block.Find("State").SetPicture(TheUI().m_AssetDic.Picture("yuanzheng_win"));
    block.Find("StateText").SetText(Tid(isFound ? "TID_UI_EventResult_0002" : "TID_UI_EventResult_0003"));
  }

  void Claim() {
    const auto leave = [this] {
      Close();
      CloseWindow(UISessionID::ExpeditionEvent);
    };
    Request(
        Report().Claim,
        [this, leave] {
          std::vector<ItemInfo> found = Report().baseItems;
          found.insert(found.end(), Report().extraItems.begin(), Report().extraItems.end());
          SetCurrency(Wealth::None, Wealth::AdvanceItem, Wealth::XinDongli);
          leave();
          CloseWindow(UISessionID::ExpeditionHome);
          TheUI().PopTop();
          TheUI().PopTop();
          OpenWindow(UISessionID::ExpeditionHome);
          if (!found.empty()) ShowAwards(found);
        },
        [leave](int) {
          leave();
          TheUI().GoBack();
        });
  }
};

}  // namespace

REGISTER_SCREEN(EventResultCtrl, EventResult);
