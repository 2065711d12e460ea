#include "server/Robots.h"

#include <algorithm>
#include <random>

#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/TextTables.h"
#include "server/Growth.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Count = 40, HighestLevel = 60, FirstId = 1001, MainStory = 1;

using Dice = std::mt19937;
int Roll(Dice& dice, int lowest, int highest) { return lowest + static_cast<int>(dice() % (highest - lowest + 1)); }

std::string MakeName(Dice& dice) {
  const int parts = static_cast<int>(LoadTable<LRandomNameConfig>().size());
  const auto row = [&]() -> const LRandomNameConfig& { return RowOf<LRandomNameConfig>(Roll(dice, 1, parts)); };
  std::string name;
  for (const std::string& part : {row().Name1, row().Name2, row().Name3})
    if (const LLanguageConfig* text = LoadTable<LLanguageConfig>().Find(part)) name += text->Chinese;
  return name;
}

// As a hero usually stands when its player has reached that level.
void AddHero(tutorial::EnterGameResponse& robot, const LHeroConfig& row, int level) {
  tutorial::Hero& hero = *robot.add_herolist();
  hero.set_id(robot.player().playerid() * 100 + robot.herolist_size());
  hero.set_heroid(row.Id);
  hero.set_level(level);
  hero.set_starlevel(1 + (level + 1) / 12);
  hero.set_qualitylevel(std::min(13, 2 + (level + 1) / 6));
  hero.set_currentexp(0);
  TeachSkills(hero);
  WorkOutHero(hero);
}

// Every level up to the one at which the player stands, most of them with all stars.
void PlayCampaign(tutorial::EnterGameResponse& robot, Dice& dice) {
  int levels = robot.player().level() * 2;
  for (const LChapterConfig& chapter : LoadTable<LChapterConfig>()) {
    if (chapter.Type != MainStory) continue;
    for (size_t place = 1; place <= chapter.LevelList.size() && levels > 0; ++place, --levels) {
      auto& dungeon = *robot.mutable_pvenormalinfo()->add_dungeons();
      dungeon.set_chapterid(chapter.Id);
      dungeon.set_dungeonid(static_cast<int>(place));
      dungeon.set_flag(std::min(3, Roll(dice, 2, 5)));
    }
  }
}

tutorial::EnterGameResponse MakeRobot(int number, Dice& dice) {
  tutorial::EnterGameResponse robot;
  auto& player = *robot.mutable_player();
  player.set_playerid(FirstId + number);
  player.set_nickname(MakeName(dice));
  player.set_level(2 + number * (HighestLevel - 2) / (Count - 1));
  player.set_viplevel(std::max(0, Roll(dice, -4, 6)));

  std::vector<const LHeroConfig*> heroes;
  for (const LHeroConfig& row : LoadTable<LHeroConfig>())
    if (row.Display != 2) heroes.push_back(&row);
  std::shuffle(heroes.begin(), heroes.end(), dice);
  heroes.resize(std::min<size_t>(heroes.size(), 5 + player.level() / 4));
  for (const LHeroConfig* row : heroes) AddHero(robot, *row, std::max(1, player.level() - Roll(dice, 0, 4)));
  player.set_headportrait(heroes.front()->Id);
  PlayCampaign(robot, dice);
  return robot;
}

}  // namespace

const std::vector<tutorial::EnterGameResponse>& Robots() {
  static const std::vector<tutorial::EnterGameResponse> robots = [] {
    Dice dice(7);
    std::vector<tutorial::EnterGameResponse> made;
    for (int i = 0; i < Count; ++i) made.push_back(MakeRobot(i, dice));
    return made;
  }();
  return robots;
}

}  // namespace practice
