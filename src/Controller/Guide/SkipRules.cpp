#include "Controller/Guide/SkipRules.h"

#include <algorithm>

#include "Common/ShownScreens.h"
#include "Common/TextTools.h"
#include "Data/EmailState.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Excels/GuideTables.h"

namespace {

enum SkipKind {
  InTeam = 1,
  EquipmentAtItsCap,
  MaterialsOpen,
  ActivityRuns,
  ScreenNotShown,
  LevelWon,
  HeroOwned,
  ItemsHeld,
  MailTaken,
  AchievementTaken,
};

bool Lists(const std::vector<int>& ids, int id) { return std::ranges::count(ids, id) > 0; }
bool Owns(int hero) { return Game().HasTheCard(hero); }
bool Holds(const ItemCount& wanted) { return Game().GetItemCount(wanted.Id) >= wanted.Count; }

// One whom the player lacks can't be asked for.
bool AreInTeam(std::vector<int> heroes) {
  constexpr int Campaign = 1;
  std::erase_if(heroes, [](int hero) { return !Owns(hero); });
  return Game().GetSaveTeamsById(heroes, Campaign);
}

// A title may name its mail for the tutorial: "Welcome|100".
bool MailWaits(int id) {
  return std::ranges::any_of(Game().GetEmails(), [id](const EmailRecord& mail) {
    const std::vector<std::string> title = StringSplit(mail.emailTile, "|");
    const std::string name = title.size() > 1 ? title[1] : std::to_string(mail.emailId);
    return name == std::to_string(id) && mail.emailFlag != email_flag::Taken;
  });
}

bool Applies(const GuideSkip& rule, const std::string& screen) {
  constexpr int Open = 1, Running = 2;
  switch (rule.ID) {
    case InTeam:
      return AreInTeam(rule.Hero);
    case EquipmentAtItsCap:
      return Game().IsEquipmentMaxLevelByHeroAndEquipId(rule.Hero.at(0), rule.Equip);
    case MaterialsOpen:
      return std::ranges::any_of(*Game().GetResourceData(), [&](const MaterialChapter& chapter) {
        return chapter.status == Open && Lists(rule.InstancingType, chapter.chapterId);
      });
    case ActivityRuns:
      return std::ranges::any_of(Game().GetOpenActivityIdList(), [&](const ActivityListEntry& activity) {
        return activity.activityState == Running && Lists(rule.ActivityID, activity.activityId);
      });
    case ScreenNotShown:
      return !IsShownScene(screen);
    case LevelWon:
      return std::ranges::any_of(rule.LevelId, [](int level) { return Game().GetMaxStar(level) > 0; });
    case HeroOwned:  // or the chips to summon him, which `Item` names, are lacking
      return std::ranges::any_of(rule.Hero, Owns) || !std::ranges::all_of(rule.Item, Holds);
    case ItemsHeld:
      return std::ranges::any_of(rule.Item, Holds);
    case MailTaken:
      return !MailWaits(rule.EmailId);
    case AchievementTaken:
      return std::ranges::none_of(Game().GetMissions().achievements,
                                  [&](const MissionEntry& mission) { return mission.cfg->Id == rule.MissionId; });
    default:
      return false;
  }
}

}  // namespace

SkipVerdict JudgeSkip(const LGuideStepConfig& step) {
  if (!step.Skip) return {};
  const GuideSkip& rule = *step.Skip;
  if (rule.ID == MaterialsOpen && !Game().GetResourceData()) return {SkipVerdict::NotYetKnown};
  if (!Applies(rule, step.TriggerUI)) return {};
  return {SkipVerdict::Skip, rule.ID == ActivityRuns || rule.ID == ScreenNotShown ? 0 : rule.StepID};
}
