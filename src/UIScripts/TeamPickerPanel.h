#pragma once
#include <array>
#include <string>

#include "Data/LDataManager.h"
#include "Manager/UISession.h"
#include "UIScripts/TeamPicker.h"

// The view of a screen that holds a TeamPicker. Its template uses BattleOptions/Roster as "Roster" and, after it,
// BattleOptions/Places as "Team".
class TeamPickerPanel : public UIView {
 public:
  // With all of the player's heroes, the strongest first.
  TeamPicker::Setup Picker() const {
    TeamPicker::Setup setup = m_Picker;
    setup.Heroes = RetrueTableSort(Game().GetSaveHeroList());
    return setup;
  }

 protected:
  void FindPicker(std::array<const char*, 3> categories = {"TID_Button_Common_0201", "TID_Button_Common_0202",
                                                           "TID_Button_Common_0203"}) {
    m_Picker = {.Root = Root, .Scroll = Find("Roster/AllHero"), .Grid = Find("Roster/AllHero/All")};
    for (size_t i = 0; i < m_Picker.Places.size(); ++i)
      m_Picker.Places[i] = Button("Team/Hero" + std::to_string(i + 1), "TID_Button_Team_0002");
    m_Picker.Filters = {Button("Roster/WholeBut", "TID_Button_Common_0200"),
                        Button("Roster/TenacityBut", categories[0]), Button("Roster/SlaughterBut", categories[1]),
                        Button("Roster/MagicBut", categories[2])};
  }

 private:
  TeamPicker::Setup m_Picker;
};
