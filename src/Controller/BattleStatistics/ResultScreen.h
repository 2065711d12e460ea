#pragma once
#include <string_view>
#include <vector>

#include "UIScripts/BattleResults.h"
#include "View/BattleStatistics/ResultPanel.h"

// What the results of all modes beside the campaign do alike. A mode announces the outcome, then fills the parts that
// it has.
class ResultScreen : public Screen<ResultPanel> {
 public:
  using Screen::Screen;
  void HideSession(const UICommonHandler* handler) override;

 protected:
  // Sound, banner and light. The caption stands over what was won, or alone when that is nothing.
  void Announce(bool isWon, std::string_view banner, std::string_view caption);
  void AddFact(std::string_view caption, const std::string& value);     // two at the most
  void ShowTeam(const DamageReport& report, bool keepsPlaces = false);  // the player's side
  void ShowGoods(const std::vector<ItemInfo>& items);
  // The same with the player's experience, which fills his bar and is no item.
  void ShowRewards(const std::vector<ItemInfo>& items);
  void OfferReport(DamageReport report, std::vector<RobotDataRow> enemies, bool isWon);
  void Return();  // to the screen from which the battle began

 private:
  ExperienceBars m_Bars;
};
