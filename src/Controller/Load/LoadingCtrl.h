#pragma once
#include <functional>

#include "UIScripts/Screen.h"
#include "View/Load/LoadingPanel.h"

// The progress bar of the start-up.
class LoadingCtrl : public Screen<LoadingPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;
  // Lets the bar run to index / count, never back; `full` runs once when it stands at 1.
  void Load(int index, int count, std::function<void()> full = {});

 private:
  void Step();

  double m_Target = 0;
  std::function<void()> m_Full;
};
