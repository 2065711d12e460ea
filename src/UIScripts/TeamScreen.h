#pragma once
#include <cstdint>
#include <vector>

#include "Battle/BattleRecords.h"
#include "UIScripts/LineUp.h"
#include "UIScripts/Screen.h"

struct LLevelConfig;

// The last team of a level type, as far as the player still owns its heroes.
struct SavedTeam {
  LineUp Heroes{};                 // config ids by place, 0 = empty
  std::vector<int> Members;        // config ids without the empty places, as battles against other teams take them
  std::vector<int64_t> ServerIds;  // of the members, as requests name them
  int64_t Power = 0;
};
SavedTeam ReadTeam(int levelType);

// A screen from which the player's saved team goes to fight.
class TeamCtrl : public ScreenBase {
 public:
  using ScreenBase::ScreenBase;

 protected:
  // Reads the team anew and fills a block of the template Level/Team with it; its "AdjustmentBut" is the screen's.
  void ShowTeam(Node block, int levelType);
  // The same, but a saved team without members shows its empty places and the power 0.
  void ShowModeTeam(Node block, int levelType);
  // Closes the screen, and leads the team into the waves of that level.
  void FightLevel(const LLevelConfig& level, BattleResultCallback onResult);

  SavedTeam m_Team;

 private:
  void FillTeam(Node block, bool showsPlaces, bool showsPower);
};

// The same with its view, as `Screen` has it.
template <typename Panel>
class TeamScreen : public TeamCtrl {
 public:
  using TeamCtrl::TeamCtrl;
  UIView& View() override { return m_View; }
  Panel m_View;
};
