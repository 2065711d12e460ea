#include "Data/Housekeeper.h"

#include <algorithm>

#include "Common/Guide.h"
#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Data/ServerHour.h"
#include "Excels/GuideTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"

namespace {

constexpr int WeakGuideType = 1;
constexpr int Chatter = 1, Offer = 2;
constexpr int MaterialDungeonsFrom = 5;  // o'clock, when the day's attempts are back

bool IsOffered(const LGuideListConfig& guide, const WizardInfo& progress) {
  const auto& finished = progress.wizardWeakList;
  if (std::ranges::find(finished, guide.Id) != finished.end()) return false;
  if (Game().GetOwnLevel() < guide.OpenLevel) return false;
  if (guide.OpenActivity.empty())
    return guide.OpenTime.empty() ||
           (!Game().GetLUpgradeConfigUnlockBool(feature::Materials) && ServerHour() >= MaterialDungeonsFrom);
  const auto* activities = Game().GetActivityTotalInfo();
  return activities && std::ranges::any_of(*activities, [&](const ActivityListEntry& activity) {
           return std::ranges::find(guide.OpenActivity, activity.activityType) != guide.OpenActivity.end();
         });
}

}  // namespace

std::vector<HousekeeperTalkEntry> Housekeeper::GetLHousekeeperConfigTalkList() const {
  std::vector<HousekeeperTalkEntry> talk;
  for (const LHousekeeperConfig& row : LoadTable<LHousekeeperConfig>())
    for (const std::string& text : row.TalkList)
      talk.push_back({text, Chatter, static_cast<int>(talk.size()) + 1, nullptr, {}});
  if (!Game().WizardInfoData) return talk;
  for (const LGuideListConfig& guide : LoadTable<LGuideListConfig>())
    if (guide.Type == WeakGuideType && IsOffered(guide, *Game().WizardInfoData))
      talk.push_back({guide.OpenSystemText, Offer, guide.Id, &guide, guide.HousekeeperGuild});
  return talk;
}

std::optional<Housekeeper::WeakGuide> Housekeeper::ReturnWeakGuide(std::string_view screen) const {
  if (TheGuide().isLGuide()) return {};
  for (const HousekeeperTalkEntry& entry : GetLHousekeeperConfigTalkList()) {
    if (entry.typevalue != Offer) continue;
    const LGuideListConfig& guide = *entry.data;
    const bool isLevelDone = guide.OpenLevelID == 0 || Game().GetMaxStar(guide.OpenLevelID) > 0;
    if (guide.Open_TriggerUI == screen && isLevelDone) return WeakGuide{guide.Id, guide.Open_StartStep.value_or(0)};
    if (guide.Open_TriggerUI2 == screen) return WeakGuide{guide.Id, guide.Open_StartStep2.value_or(0)};
    if (guide.Open_TriggerUI3 == screen) return WeakGuide{guide.Id, guide.Open_StartStep3.value_or(0)};
  }
  return {};
}
