/*
 * Shows the treasure hunt and its raids: choosing a team, the hunt under way and finished, the
 * homecoming, the logs and the snatching of goods. The hunt's exhibits depend on their order.
 * "team" only chooses heroes, "gone" really sends five, and the two after it move the clock on
 * over that same hunt.
 */
#include "Controller/Hunting/Records.h"
#include "Screens/Gallery.h"
#include "Screens/GalleryRoster.h"
#include "server/Call.h"

namespace gallery {
namespace {

const HuntingFindData Ruins{1, {4, 720}};

std::function<void(practice::Call&)> Later(int hours) {
  // The hours are added to the present time, so they build up: 5 for "running" and 7 more for
  // "finished".
  return [hours](practice::Call&) { practice::SetNow(practice::Now() + hours * practice::Hour); };
}

// Serves both raid messages, the one for a homecoming and the one for the log, which have these
// setters in common.
template <typename Raid>
Raid RaidBy(const char* name, std::vector<practice::Goods> taken) {
  Raid raid;
  raid.set_nickname(name);
  raid.set_areaname("晨星港");
  // Each call adds an empty entry and returns a pointer to it, which is then filled.
  for (const practice::Goods& goods : taken) *raid.add_robitemlist() = goods.Listed();
  return raid;
}

FindFinishData Homecoming() {
  auto raid = RaidBy<tutorial::TreasureHuntRaidInfo>("银月·守夜人", {{item::Gold, 9600}, {item::SkillPoints, 24}});
  raid.set_areaid(1);
  raid.set_rolelevel(47);
  // The raid took a quarter of the figures here: 9600 against 38400 gold, and 24 against 96 skill
  // points.
  return {{raid}, {{item::Gold, 38400}, {item::SkillPoints, 96}, {304103, 1}}};
}

RaidLogData Raids() {
  RaidLogData log{{}, 7'200'000};
  // Rows with stolen goods and rows without any take turns, eight in all, and both log screens
  // show them.
  for (int i = 0; i < 4; ++i) {
    log.Data.push_back(
        RaidBy<tutorial::RobLogInfo>("银月·守夜人", {{304101, 2}, {item::Gold, 8000}, {item::SkillPoints, 16}}));
    log.Data.push_back(RaidBy<tutorial::RobLogInfo>("Ada", {}));
  }
  return log;
}

const std::vector<Exhibit> Exhibits = {
    {HuntingHomeData{HuntingHomeData::Hunt}},
    {Ruins},
    {Ruins, "team", [] { ChooseHeroes(UISessionID::HuntingFind, 4); }},
    {HuntingHomeData{HuntingHomeData::Hunt}, "gone",
     [] {
       Tap("Hunt/StartBut");
       ChooseHeroes(UISessionID::HuntingFind, 5);
       Tap(UISessionID::HuntingFind, "DetermineBut");
     }},
    {HuntingHomeData{HuntingHomeData::Hunt}, "running", {}, Later(5)},
    {HuntingHomeData{HuntingHomeData::Hunt}, "finished", {}, Later(7)},
    {Homecoming},
    {HuntingFindSelTimeData{}},
    {UISessionID::HuntingRule},
    {{UISessionID::FindRecording, Raids}},
    {{UISessionID::SnatchRecording, Raids}},
    {HuntingHomeData{HuntingHomeData::Snatch}, "snatch"},
    {HuntingSnatchData{{1, 304101, 16}}},
    {HuntingSnatchData{{2, 307101, 38}}, "waiting", Taps({"RefreshBut"})},
};
const Wing Hunt("Hunt", Exhibits);

}  // namespace
}  // namespace gallery
