#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <utility>

#include "UIScripts/Screen.h"
#include "View/Forge/ForgePanel.h"

namespace tutorial {
class SmeltGetInfoResponse;
class SmeltSlotInfo;
}  // namespace tutorial

// The forge: four furnaces for materials and four for gems. It keeps nothing, and asks the server after every change.
class ForgeCtrl : public Screen<ForgePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler) override;
  void SetTypePanle(int kind);  // only that kind's furnaces, until the next opening

  static void ShowCurrencies(int kind);  // what that kind of smelting is paid with

 private:
  using Slot = std::pair<int, int>;  // kind and number
  struct Countdown {
    int64_t Left = 0;  // a second less than it shows
    host::Timer Timer;
  };

  void Fetch();
  void CloseDialogAndFetch();
  void Clear();
  void ShowSlots(const tutorial::SmeltGetInfoResponse& answer);
  void SetSlotPre(Node row, Slot slot, const tutorial::SmeltSlotInfo& info);
  void ShowFinished(Node row, Slot slot);
  void CountDown(Node row, Slot slot, int seconds);

  void OfferUnlock(int kind, int unlocked);
  void OfferSpeedUp(Slot slot, int blueprint);
  void SpeedUp(Slot slot, int tools);
  void Collect(Slot slot);

  std::map<Slot, Countdown> m_Countdowns;
  std::set<int> m_Busy;  // config ids
  int m_SmeltTimes = 0;
};
