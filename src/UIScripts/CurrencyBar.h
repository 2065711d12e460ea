#pragma once
#include "EventSystem/SharedEnums.h"
#include "UIScripts/Screen.h"

// What the screen in front asks of the currency bar.
class CurrencyBar {
 public:
  virtual ~CurrencyBar() = default;
  virtual void SetCurrency(Wealth first, Wealth second, Wealth third) = 0;
  virtual void ShowShortcuts() = 0;  // the "+" buttons, unless a lesson runs
};

// Shows up to three amounts; Wealth::None leaves a place empty.
inline void SetCurrency(Wealth first, Wealth second, Wealth third) {
  if (const auto bar = TheUI().Shown<CurrencyBar>(UISessionID::MainPage)) bar->SetCurrency(first, second, third);
}
