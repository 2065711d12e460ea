#include "Play/OwnState.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <sstream>
#include <vector>

#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Excels/EachColumn.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "server/Clock.h"

namespace {

class Notes {
 public:
  OwnState All;

  template <typename Value>
  void Add(const std::string& name, const Value& value) {
    if constexpr (HasColumns<Value>) {
      EachColumn<Value>([&]<typename Member>(std::string_view column, size_t offset) {
        Add(name + " " + std::string(column),
            *reinterpret_cast<const Member*>(reinterpret_cast<const char*>(&value) + offset));
      });
    } else {
      std::ostringstream text;
      text.precision(14);
      text << value;
      All[name] += text.str() + " ";  // what is held twice shows
    }
  }
  template <typename Value>
  void Add(const std::string& name, const std::optional<Value>& value) {
    if (value) Add(name, *value);
  }
  // Records with an id of their own have no order.
  template <typename Value>
  void Add(const std::string& name, const std::vector<Value>& list) {
    for (const Value& value : list) {
      if constexpr (requires { value.id; })
        Add(name, value.id, value);
      else
        Add(name, value);
    }
  }
  template <typename Value>
  void Add(const std::string& name, int64_t id, const Value& value) {
    Add(name + " " + std::to_string(id), value);
  }
};

void AddPlayer(Notes& notes) {
  PlayerRecord player = Game().GetOwnData().player;
  player.energy = player.areaPower = player.actionPower = player.actionBattlePower = player.skillPoint = 0;
  player.energyTime = player.areaPowerTime = player.actionPowerTime = player.axisTime = 0;
  notes.Add("player", player);
  for (const auto& [id, hero] : Game().GetSaveHeroList()) notes.Add<HeroRecord>("hero", id, *hero);
  for (const auto& [id, item] : Game().GetSaveItemList())
    if (item.itemCount) notes.Add("item", id, item.itemCount);
  notes.Add("gem", Game().GetGemstoneList());
  notes.Add("emblem", Game().GetTattooList());
  for (const auto& [place, team] : Game().GetCorpsPresetList()) notes.Add("team", place, team);
}

// What grows and runs down by itself.
void AddClocks(Notes& notes) {
  notes.Add("grown energy", Game().GetVit());
  notes.Add("grown vigour", Game().GetAreaPower());
  notes.Add("grown action power", Game().GetActionPower());
  notes.Add("grown axis", Game().GetAxis());
  notes.Add("grown skill points", Game().GetSkillPoint());
  const auto in = [now = host::Date()](int64_t seconds) { return now + static_cast<double>(seconds); };
  notes.Add("moment of full energy", in(Game().GetVitTime()));
  notes.Add("moment of full vigour", in(Game().GetAreaPowerTime()));
  notes.Add("moment of full action power", in(Game().GetActionPowerTime()));
  notes.Add("moment of full axis", in(Game().GetAxisTime()));
  for (const ActivityListEntry& activity : *Game().GetActivityTotalInfo())
    notes.Add("moment when an activity ends", activity.activityId, in(activity.activitySeconds.value_or(0)));
  const DateText time = YearToClock(Game().GetActivityServerCurTime());
  notes.Add("moment by the server",
            practice::MomentOf({std::stoi(time.year), std::stoi(time.month), std::stoi(time.day), std::stoi(time.hours),
                                std::stoi(time.minutes), std::stoi(time.seconds)}));
}

// How far a value may move on while he logs in.
double Leeway(const std::string& name) { return name.starts_with("moment") ? 60 : name.starts_with("grown") ? 1 : 0; }

void AddCampaign(Notes& notes) {
  for (const int track : {1, 2}) {
    notes.Add("furthest level", track, Game().GetMaxCheckpoint(track).dungeonId);
    for (auto [id, level] : Game().GetPVEProgress(track).dungeons) {
      level.story = Game().GetDungeonStoryType(id);
      if (Game().GetLevelConfigByID(id).BattleTimes == 0) level.times = 0;  // nobody counts them
      notes.Add("level", id, level);
    }
  }
  for (const LChapterConfig& chapter : Game().GetChapterTable())
    for (const ChapterStarBox& box : chapter.StarBox)
      if (Game().IsStarBoxTaken(chapter.Id, box.ID)) notes.Add("taken star boxes", chapter.Id, box.ID);
}

void AddLists(Notes& notes) {
  const auto [daily, achievements] = Game().GetMissions();
  for (const auto& missions : {daily, achievements})
    for (const MissionEntry& mission : missions) notes.Add("mission", mission.data.missionId, mission.data);
  for (const EmailRecord& mail : Game().GetEmails()) notes.Add("mail", mail.emailId, mail.emailFlag);
  WizardInfo tutorial = Game().WizardInfoData.value_or(WizardInfo());
  tutorial.wizardWeakList.clear();  // it also holds those that only rest until the next login
  notes.Add("tutorial", tutorial);
}

bool IsMail(const OwnState::value_type& entry) { return entry.first.starts_with("mail"); }

// The game keeps fifty mails; which of more than these it holds depends on when they came.
bool IsMailboxFull(const OwnState& state) { return std::ranges::count_if(state, IsMail) == 50; }

}  // namespace

OwnState ReadOwnState() {
  Notes notes;
  AddPlayer(notes);
  AddClocks(notes);
  AddCampaign(notes);
  AddLists(notes);
  return notes.All;
}

std::string Differences(const OwnState& held, const OwnState& fresh) {
  OwnState both = held;
  both.insert(fresh.begin(), fresh.end());
  std::string lines;
  for (const auto& entry : both) {
    const std::string& name = entry.first;
    const bool isInBoth = held.contains(name) && fresh.contains(name);
    if (IsMail(entry) && !isInBoth && (IsMailboxFull(held) || IsMailboxFull(fresh))) continue;
    const auto value = [&](const OwnState& state) { return state.contains(name) ? state.at(name) : "nothing "; };
    const double leeway = isInBoth ? Leeway(name) : 0;
    if (leeway > 0 && std::abs(std::stod(held.at(name)) - std::stod(fresh.at(name))) <= leeway) continue;
    if (value(held) != value(fresh)) lines += name + ": " + value(held) + "is held, " + value(fresh) + "comes\n";
  }
  return lines;
}
