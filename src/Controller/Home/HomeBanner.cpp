#include <algorithm>

#include "Controller/Event/Records.h"
#include "Controller/Home/HomeCtrl.h"
#include "Data/LDataManager.h"

namespace {

constexpr int RefetchedActivity = 21;
constexpr double TurnSeconds = 7;

}  // namespace

void HomeCtrl::ShowBanner() {
  m_Banner.clear();
  m_BannerShown = 0;
  if (const auto* activities = Game().GetActivityTotalInfo())
    std::ranges::copy_if(*activities, std::back_inserter(m_Banner), [](const ActivityListEntry& activity) {
      return activity.displayType == event_tab::LimitedTime && activity.resId != 0 &&
             host::Guard([&] { Game().GetResConfigByID(static_cast<int>(activity.resId)); });
    });

  for (const ActivityListEntry& activity : m_Banner)
    if (activity.activityId == RefetchedActivity)
      Game().SendActivityTotalInfoByEnum(TypeOf(activity), RefetchedActivity);

  const Node dot = m_View.EventDots.Child(0);
  for (size_t i = 0; i < m_Banner.size(); ++i) AddRow(dot, m_View.EventDots);
  ShowBannerPrompt();
  if (m_Banner.empty()) return;
  ShowBannerPicture();
  Every(TurnSeconds, TurnSeconds, [this] {
    m_BannerShown = (m_BannerShown + 1) % m_Banner.size();
    ShowBannerPicture();
  });
  OnTap(m_View.Event, [this] {
    Game().GetLUpgradeConfigUnlock(feature::Events, [this] {
      Close();
      OpenWindow(EventHomeData{event_tab::LimitedTime});
    });
  });
}

void HomeCtrl::ShowBannerPicture() {
  m_View.EventPicture.SetPicture(TheUI().m_AssetDic.Picture(static_cast<int>(m_Banner[m_BannerShown].resId)));
  for (size_t i = 0; i < m_Banner.size(); ++i)
    m_View.EventDots.Child(static_cast<int>(i) + 1).Find("On").SetActive(i == m_BannerShown);
}

void HomeCtrl::ShowBannerPrompt() {
  const Node prompt = m_View.Event.Find("Prompt");
  prompt.SetActive(false);
  const auto* activities = Game().GetActivityTotalInfo();
  if (!activities) return;
  for (const ActivityListEntry& activity : *activities) {
    if (activity.displayType != event_tab::LimitedTime) continue;
    if (TypeOf(activity) == ENUM_Event::ActivityEnergyReward) {
      Game().SendActivityTotalInfoByEnum(TypeOf(activity), activity.activityId, [prompt, activity] {
        if (HasRedDot(activity)) prompt.SetActive(true);
      });
    } else if (activity.activityGetRewardState == 1) {
      prompt.SetActive(true);
      break;
    }
  }
}
