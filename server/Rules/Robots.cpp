#include "server/Rules/Robots.h"

#include <algorithm>

#include "Common/Ids.h"
#include "Excels/Formulas/RobotNames.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "server/Dice.h"
#include "server/Rules/Growth.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Company = 40;
constexpr int SkillsBehind = 5;  // levels

// In a mixed order.
const std::vector<formula::RobotName>& Names() {
  static const auto names = [] {
    std::vector<formula::RobotName> mixed = formula::RobotNames();
    Dice(7).Shuffle(mixed);
    return mixed;
  }();
  return names;
}

const host::Json& GrowthOf(const char* player, int level) {
  static const host::Json players = ReadDataJson("Server/growth.json");
  return players.at(player).at(level - 1);
}

int64_t IdOf(uint64_t seed) { return 1 + static_cast<int64_t>(seed % (FirstRole - 1)); }

std::vector<tutorial::Hero> MakeHeroes(uint64_t seed, int level, size_t count) {
  Dice dice(seed);
  const std::vector<int> kinds = ShuffledHeroes(dice);
  std::vector<tutorial::Hero> heroes;
  for (size_t place = 0; place < std::min(count, kinds.size()); ++place) {
    const int behind = place < TeamSize ? 0 : dice.Roll(3, 10);
    heroes.push_back(UsualHero(kinds[place], level - behind, IdOf(seed) * 100 + static_cast<int>(place) + 1));
  }
  return heroes;
}

// Every level of a track up to the one at which the player stands, most of them with all stars.
void PlayCampaign(int type, int level, Dice& dice, tutorial::PveInfo& track) {
  int levels = level * 3 / 2;
  for (const LChapterConfig& chapter : LoadTable<LChapterConfig>()) {
    if (chapter.Type != type) continue;
    for (size_t place = 1; place <= chapter.LevelList.size() && levels > 0; ++place, --levels) {
      auto& dungeon = *track.add_dungeons();
      dungeon.set_chapterid(chapter.Id);
      dungeon.set_dungeonid(static_cast<int>(place));
      dungeon.set_flag(std::min(3, dice.Roll(2, 5)));
    }
  }
}

}  // namespace

std::vector<int> ShuffledHeroes(Dice& dice) {
  std::vector<int> kinds;
  for (const LHeroConfig& row : LoadTable<LHeroConfig>())
    if (row.Display != hero_display::Never) kinds.push_back(row.Id);
  dice.Shuffle(kinds);
  return kinds;
}

tutorial::Hero UsualHero(int configId, int level, int64_t id, const char* player) {
  level = std::clamp(level, 1, Constants().max_card_level);
  const host::Json& usual = GrowthOf(player, level);
  tutorial::Hero hero = NewHero(configId, id);
  hero.set_level(level);
  hero.set_starlevel(std::max<int>(hero.starlevel(), usual.at("star")));
  hero.set_qualitylevel(usual.at("quality"));
  for (auto& piece : *hero.mutable_equiplist()) {
    const host::Json& grown = usual.at("pieces").at(RowOf<LEquipConfig>(piece.equipid()).Type - 1);
    piece.set_qualitylevel(grown.at(0));
    piece.set_level(grown.at(1));
  }
  TeachSkills(hero);
  for (auto& skill : *hero.mutable_skilllist()) skill.set_level(std::max(1, level - SkillsBehind));
  WorkOutHero(hero);
  return hero;
}

std::vector<tutorial::Hero> RobotTeam(uint64_t seed, int level) { return MakeHeroes(seed, level, TeamSize); }

PlayerState MakeRobot(uint64_t seed, int level) {
  level = std::clamp(level, 1, Constants().max_role_level);
  Dice dice(~seed);
  PlayerState robot;
  for (tutorial::Hero& hero : MakeHeroes(seed, level, TeamSize + level / 4)) *robot.add_herolist() = std::move(hero);
  auto& player = *robot.mutable_player();
  player.set_playerid(IdOf(seed));
  player.set_nickname(Names()[seed % Names().size()].Chinese);
  player.set_level(level);
  player.set_viplevel(std::max(0, dice.Roll(-4, 6)));
  player.set_headportrait(robot.herolist(0).heroid());
  PlayCampaign(campaign::Main, level, dice, *robot.mutable_pvenormalinfo());
  PlayCampaign(campaign::Elite, level, dice, *robot.mutable_pveeliteinfo());
  return robot;
}

const std::vector<PlayerState>& Robots() {
  static const std::vector<PlayerState> robots = [] {
    std::vector<PlayerState> made;
    for (int i = 0; i < Company; ++i)
      made.push_back(MakeRobot(i, 2 + i * (Constants().max_role_level - 2) / (Company - 1)));
    return made;
  }();
  return robots;
}

bool IsRobotName(const std::string& name) {
  return std::ranges::any_of(Names(),
                             [&](const auto& taken) { return name == taken.Chinese || name == taken.English; });
}

}  // namespace practice
