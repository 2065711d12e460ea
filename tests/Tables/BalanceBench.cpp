// Fights levels many times with the team for which they are made, and prints how it goes:
//
//     build/tests/bench_Tables [battles for each level] [first chapter] [last chapter]
//
// The aims stand in docs/balance.md. What to change for them is in data/tools/tables/balance.py;
// data/Server/growth.json tells the growth of both teams by level.
#include <cstdio>

#include "Common/Ids.h"
#include "Excels/Table.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "server/Rules/Robots.h"

namespace {

// The story and the first level of each material dungeon are made for everybody.
bool IsForAll(const LChapterConfig& chapter, int position) {
  return chapter.Type == campaign::Main || (chapter.Type != campaign::Elite && position == 1);
}

// Who fights for the player there: those whom everybody has. They come together one by one.
std::vector<int> Heroes(int level) {
  if (level == 10101) return {1001, 1002};
  if (level == 10102) return {1001, 1016, 1004, 1002};
  return {1021, 1001, 1002, 1016, 1004};
}

void Measure(const LChapterConfig& chapter, int battles) {
  for (const ChapterLevel& entry : chapter.LevelList) {
    const LLevelConfig& level = LDataManager::Instance().GetLevelConfigByID(entry.Param);
    const int enemyLevel = kit::EnemyLevel(level);
    const bool isLesson = level.Id <= 10103;  // for one who has grown nobody yet, and releases no ultimate
    const bool isFirst = chapter.Id == 101;   // nobody has told the player of equipment yet
    const char* player = IsForAll(chapter, entry.ID) ? "ordinary" : "usual";
    kit::BattleSetup setup;
    setup.level = level.Id;
    setup.player.automatic = setup.player.taps = !isLesson;
    for (const int hero : Heroes(level.Id)) {
      setup.own.push_back(isFirst ? kit::MakeHero(hero, isLesson ? 1 : 3)
                                  : practice::UsualHero(hero, enemyLevel, hero, player));
    }
    int wins = 0, stars = 0, timeouts = 0;
    double seconds = 0;
    for (const kit::BattleOutcome& outcome : kit::RunBattles(setup, battles)) {
      if (!outcome.result) continue;
      wins += outcome.result->isWin == Enum_Result_Type::Victory;
      timeouts += outcome.result->isWin == Enum_Result_Type::TimeOut;
      stars += outcome.result->star;
      seconds += outcome.seconds;
    }
    std::printf("%d  %-5s level %2d  won %3d%%  stars %.1f  %3.0f s  timeouts %d\n", level.Id,
                entry.Type == 2 ? "boss" : "", enemyLevel, wins * 100 / battles, stars / std::max(1.0, wins * 1.0),
                seconds / battles, timeouts);
    std::fflush(stdout);
  }
}

}  // namespace

int main(int argc, char** argv) {
  const auto argument = [&](int place, int otherwise) { return argc > place ? std::atoi(argv[place]) : otherwise; };
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  for (const LChapterConfig& chapter : LDataManager::Instance().GetChapterTable()) {
    if (chapter.Id >= argument(2, 101) && chapter.Id <= argument(3, 999)) Measure(chapter, argument(1, 20));
  }
  host::Stop();
}
