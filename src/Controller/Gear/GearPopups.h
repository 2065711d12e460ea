#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "UIScripts/Screen.h"
#include "View/Gear/GearResultPlane.h"
#include "View/Gear/GearSortPlane.h"

// The pop-ups that gems and emblems have alike.

// They close with the sound of a plain press.
inline void CloseGearPopupOn(Node button, std::string_view popup) {
  button.OnPress([popup] {
    PlaySound(sound::Press);
    CloseWindow(popup);
  });
}

// A screen whose list has four orders, numbered from 1.
class SortedList {
 public:
  virtual ~SortedList() = default;
  virtual void SetType(int mode) = 0;
};
using SortNames = std::array<std::string_view, 4>;  // text ids
inline constexpr SortNames GemSortNames = {"TID_Gear_StarsDown", "TID_Gear_StarsUp", "TID_Gear_LevelDown",
                                           "TID_Gear_LevelUp"};
inline constexpr SortNames EmblemSortNames = {"TID_Gear_QualityDown", "TID_Gear_QualityUp", "TID_Gear_LevelDown",
                                              "TID_Gear_LevelUp"};

// Offers the orders, and tells the chosen one to those of the `lists` that are shown.
class SortPopup : public Screen<GearSortPlane> {
 public:
  using Screen::Screen;

 protected:
  void Offer(const SortNames& names, int pressSound, const std::vector<std::string_view>& lists) {
    const auto close = [this, pressSound] {
      PlaySound(pressSound);
      Close();
    };
    m_View.ExitBut.OnPress(close);
    for (int i = 0; i < static_cast<int>(names.size()); ++i) {
      m_View.Types[i].Find("Text").SetText(Tid(names[i]));
      m_View.Types[i].OnPress([close, lists, mode = i + 1] {
        close();
        for (const std::string_view id : lists)
          if (const auto list = TheUI().Shown<SortedList>(id)) list->SetType(mode);
      });
    }
  }
};

// Stands in place of the screen on which a piece has grown. Once it has opened, a tap leads back there.
class GearResult : public Screen<GearResultPlane> {
 public:
  using Screen::Screen;

 protected:
  void Begin(std::string_view title, int pressSound, const Destination& back) {
    GateOpening();
    OnTap(m_View.BGBut, [this, pressSound, back] {
      PlaySound(pressSound);
      Close();
      OpenWindow(back);
    });
    m_View.Title.SetText(Tid(title));
  }

  void AddNumbers(std::string_view name, int before, int after) const {
    m_View.AddLine(m_View.Rows, Tid(name), std::to_string(before), std::to_string(after));
  }
};
