#include "server/Rules/TowerGuards.h"

#include "Excels/Formulas/Tower.h"
#include "Excels/LevelTables.h"
#include "server/Rules/Growth.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

// One team must outlast many floors. So guards have the level of their floor, but the stars, quality, equipment and
// skills of this lower one.
int GrownAs(int floor) { return 15 + floor * 19 / 20; }

}  // namespace

std::vector<tutorial::Hero> GuardsOf(int floor) {
  if (formula::HoldsChest(floor)) return {};
  const auto& row = RowOf<LDarkSpaceConfig>(floor);
  std::vector<tutorial::Hero> guards = RobotTeam(row.Team, GrownAs(floor));
  for (tutorial::Hero& guard : guards) {
    guard.set_level(row.Level);
    WorkOutHero(guard);
    guard.set_currenthp(guard.hp());
    guard.set_currentenergy(0);
  }
  return guards;
}

}  // namespace practice
