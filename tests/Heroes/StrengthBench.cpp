// Puts each hero into the usual team, in place of one with the same talent, and fights all elite levels. Prints the
// share won, in the place that suits the hero best, sorted by rarity:
//
//     build/tests/bench_Heroes [fights on each level] [hero]
//
// What to change for it are the skills in data/tools/tables/heroes_*.py; docs/balance.md tells which shares are usual.
#include <cstdio>

#include "Common/Ids.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "server/Rules/Robots.h"

namespace {

int WonByTeam(const std::vector<int>& heroes, int fights) {
  int wins = 0, levels = 0;
  for (const LChapterConfig& chapter : Game().GetChapterTable()) {
    if (chapter.Type != campaign::Elite) continue;
    for (const ChapterLevel& entry : chapter.LevelList) {
      const int enemyLevel = kit::EnemyLevel(Game().GetLevelConfigByID(entry.Param));
      kit::BattleSetup setup{.level = entry.Param, .player = {.automatic = true}};
      for (const int hero : heroes) setup.own.push_back(practice::UsualHero(hero, enemyLevel, hero));
      wins += kit::CountWins(setup, fights);
      ++levels;
    }
  }
  return wins * 100 / (levels * fights);
}

void Measure(int fights, int only) {
  const std::vector<int> usual = {1021, 1001, 1002, 1016, 1004};
  std::printf("the usual team: %d %%\n", WonByTeam(usual, fights));
  std::vector<std::tuple<int, int, int>> found;  // rarity, share, hero
  for (const LHeroConfig& hero : LoadTable<LHeroConfig>()) {
    if (hero.Display == hero_display::Never || std::ranges::count(usual, hero.Id) || (only && only != hero.Id))
      continue;
    int best = 0;
    for (size_t place = 0; place < usual.size(); ++place) {
      if (Game().GetHeroConfigByID(usual[place]).category != hero.category) continue;
      std::vector<int> team = usual;
      team[place] = hero.Id;
      best = std::max(best, WonByTeam(team, fights));
    }
    found.emplace_back(hero.aptitude, best, hero.Id);
  }
  std::ranges::sort(found);
  for (const auto& [rarity, share, hero] : found) {
    const std::string& name = LoadTable<LLanguageConfig>().Find(Game().GetHeroConfigByID(hero).Name)->English;
    std::printf("%-3s %d %-8s %2d %%\n", std::array{"R", "SR", "SSR"}.at(rarity - 1), hero, name.c_str(), share);
  }
}

}  // namespace

int main(int argc, char** argv) {
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  Measure(argc > 1 ? std::atoi(argv[1]) : 10, argc > 2 ? std::atoi(argv[2]) : 0);
  host::Stop();
}
