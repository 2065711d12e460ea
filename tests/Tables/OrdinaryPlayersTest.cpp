// The story must carry those who play along, and neither know nor use all that makes a team strong.
#include <gmock/gmock.h>

#include "Excels/Formulas/Heroes.h"
#include "Excels/HeroTables.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "server/Tables.h"

namespace {

struct Case {
  int Level, HeroLevel, Star, Quality;
  int Pieces;  // 0 as they came
};

class OrdinaryPlayers : public kit::GameTest, public testing::WithParamInterface<Case> {
 protected:
  // His accessories are as he found them.
  static tutorial::Hero Grown(int id) {
    const Case& own = GetParam();
    if (own.Pieces == 0) return kit::MakeHero(id, own.HeroLevel, own.Star, own.Quality);
    tutorial::Hero hero = kit::MakeHero(id, own.HeroLevel, own.Star, own.Quality);
    for (auto& piece : *hero.mutable_equiplist()) {
      const bool isAccessory = formula::IsAccessory(practice::RowOf<LEquipConfig>(piece.equipid()).Type);
      piece.set_qualitylevel(isAccessory ? 1 : own.Pieces);
      piece.set_level(isAccessory ? 1 : 5);
    }
    practice::WorkOutHero(hero);
    return hero;
  }
};

TEST_P(OrdinaryPlayers, WinWithTheFirstFive) {
  constexpr int Fights = 60;
  kit::BattleSetup setup;
  setup.level = GetParam().Level;
  setup.player.automatic = true;
  for (const int id : {1021, 1001, 1002, 1016, 1004}) setup.own.push_back(Grown(id));
  EXPECT_GE(kit::CountWins(setup, Fights), Fights * 2 / 3);
}

INSTANTIATE_TEST_SUITE_P(, OrdinaryPlayers,
                         testing::Values(Case{10104, 3, 1, 1, 0}, Case{10105, 3, 1, 1, 0}, Case{10206, 5, 1, 1, 1},
                                         Case{10306, 6, 1, 2, 2}, Case{10608, 25, 2, 5, 6}, Case{40101, 12, 1, 2, 3},
                                         Case{40201, 12, 1, 2, 3}, Case{40401, 12, 1, 2, 3}),
                         [](const auto& info) { return "Level" + std::to_string(info.param.Level); });

}  // namespace
