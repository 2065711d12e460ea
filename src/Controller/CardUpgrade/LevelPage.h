#pragma once
#include <cstdint>
#include <deque>
#include <optional>
#include <string>

#include "Controller/CardUpgrade/HeroPage.h"

// The hero drinks tonics. While a finger holds one, the page works out by itself what they do; the server hears of the
// whole run at its end.
class LevelPage : public HeroPage {
 public:
  using HeroPage::HeroPage;
  void Start();
  void SetRoleExp();
  void SetEXPProps();

 private:
  // The tonics of one press, and the hero after them.
  struct Run {
    size_t Slot = 0;
    int Held = 0, Fed = 0;
    int64_t SumExp = 0;
    int Level = 0;
    double PointerDownTime = 0;
  };
  // Where the bar goes next, and what the texts say once it is there.
  struct Target {
    double Fill = 1;
    std::optional<int> Level;
    std::string Text;
  };

  void ShowCount(size_t slot, int count);
  void Press(size_t slot);
  void AddExp();
  void End();
  void Redraw();
  void OnFrame(double seconds);
  void StepBar(double seconds);

  std::optional<Run> m_Run;
  std::deque<Target> m_Tars;
  bool m_Pressed = false;
  double m_MedicineInterval = 0;  // since the last tonic of a hold
};
