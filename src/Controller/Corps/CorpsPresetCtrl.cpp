#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "Controller/Corps/Records.h"
#include "Data/LDataManager.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Screen.h"
#include "View/Corps/CorpsPresetPanel.h"

namespace {

// The saved teams, the strongest first, and below them the empty positions. Each leads to the editor.
class CorpsPresetCtrl : public Screen<CorpsPresetPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    SetCurrency(Wealth::None, Wealth::None, Wealth::None);
    LeaveOn(m_View.LeaveBut);
    const auto& presets = Game().GetCorpsPresetList();
    std::vector<std::pair<int64_t, Node>> filled;
    for (int position = 0; position < formula::Presets; ++position) {
      const Node row = m_View.Corps[position];
      CorpsFormationData editor{position};
      if (const auto stored = presets.find(position); stored != presets.end()) {
        editor.Stored = stored->second;
        filled.emplace_back(SetCorp(row, stored->second), row);
      }
      ShowFilled(row, editor.Stored.has_value());
      OnTap(row.Find("AdjustmentBut"), [this, editor] { LeaveFor(editor); });
    }
    std::ranges::stable_sort(filled, std::greater(), &std::pair<int64_t, Node>::first);
    for (int order = 0; auto& [power, row] : filled) row.SetOrder(order++);
    m_View.Count.SetText(host::Format("%d/%d", filled.size(), formula::Presets));
  }

 private:
  // Gives the team's power.
  int64_t SetCorp(Node row, const TeamsRecord& preset) {
    int64_t power = 0;
    for (size_t place = 0; place < std::min<size_t>(preset.teamsHeroIds.size(), 5); ++place) {
      const HeroDataPtr hero = Game().GetSaveHeroData(preset.teamsHeroIds[place]);
      if (!hero) continue;
      AddOwnHero(row.Find("Corp/Hero" + std::to_string(place + 1)), hero->heroId);
      power += hero->fc;
    }
    row.Find("Name").SetText(preset.teamsName);
    row.Find("FCText").SetText(Tid("TID_UI_Card_0007"));
    row.Find("FC").SetText(power);
    return power;
  }

  static void ShowFilled(Node row, bool isFilled) {
    for (const Node part : row.Find("Corp").Children()) part.SetActive((part.Name() != "BG") == isFilled);
    row.Find("YouImg").SetActive(isFilled);
    row.Find("WuImg").SetActive(!isFilled);
  }
};

}  // namespace

REGISTER_SCREEN(CorpsPresetCtrl, CorpsPreset);
