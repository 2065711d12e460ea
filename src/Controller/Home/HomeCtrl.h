#pragma once
#include <vector>

#include "Data/ActivityRecords.h"
#include "UIScripts/Screen.h"
#include "View/Home/HomeCtrlPanel.h"

// The home hub: the town in which the player lands after the login, and from which every feature is reached. Each
// showing starts afresh.
class HomeCtrl : public Screen<HomeCtrlPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler = nullptr) override;

 private:
  void ShowAfterTutorial();  // housekeeper, banner and chat
  void ShowTimeOfDay();
  void OnOpened();
  void BindEntrances();
  void BindMoreFrame();
  void ShowMore(bool shown);
  void HoldEnergyForTip();

  void ShowPlayer();
  void ShowLocks();
  void Refresh();  // the red dots

  void ShowDailyEvents();
  void ShowFirstPay();
  void OfferFirstPay();

  // The housekeeper talks for ten seconds and is silent for ten, by turns.
  void StartTalking();
  void TalkOrPause();
  void Say();

  // The banner turns over the running limited-time activities.
  void ShowBanner();
  void ShowBannerPicture();
  void ShowBannerPrompt();

  bool m_TalkIsDue = true;
  std::vector<ActivityListEntry> m_Banner;
  size_t m_BannerShown = 0;
};
