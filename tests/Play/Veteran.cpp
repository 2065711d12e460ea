#include "Play/Veteran.h"

#include <algorithm>

#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "server/Call.h"
#include "server/Dice.h"
#include "server/Rules/Robots.h"
#include "server/Rules/TowerClimber.h"
#include "server/Tables.h"

using namespace practice;

namespace {

void GrowHeroes(Call& call, int level) {
  for (const int id : ShuffledHeroes(Luck()))
    if (call.Game().herolist_size() < 5 + level / 4 && !call.FindHero(id)) call.AddHero(id);
  for (tutorial::Hero& hero : *call.Game().mutable_herolist()) {
    hero = UsualHero(hero.heroid(), level - Luck().Roll(0, 6), hero.id());
    if (Luck().Chance(0.4))  // ready for the next quality
      hero.set_qualitylevel(std::max(1, hero.qualitylevel() - 1));
    call.Changed(hero);
  }
}

void FillBags(Call& call, int level) {
  for (const LItemConfig& row : LoadTable<LItemConfig>()) {
    const bool isEmblem = row.UseGet && LoadTable<LTattooConfig>().Find(*row.UseGet);
    if (!row.IsGet || isEmblem || row.Class == item_class::HeroCard || Luck().Chance(0.1)) continue;
    const int most = row.IsUse || Luck().Chance(0.3) ? level : 15 * level;
    call.Grant(row.Id, std::min(row.Stack, Luck().Roll(1, most)));
  }
  std::vector<int> gems;
  for (const LNuclearElementConfig& row : LoadTable<LNuclearElementConfig>()) gems.push_back(row.Id);
  for (int count = call.HasFeature(feature::Gems) ? level : 0; count > 0; --count) call.Grant(Luck().Pick(gems), 1);
}

}  // namespace

void Endow(Call& call) {
  const int level = call.Role().level();
  if (level == 1) return;
  call.Role().set_exp(RowOf<LUpgradeConfig>(level).Need * 0.95);
  GrowHeroes(call, level);
  FillBags(call, level);
  if (call.HasFeature(feature::Tower)) call.Me.Get<TowerClimber>().BestFloor = Luck().Roll(0, level / 2);
  call.Grant(item::Gold, 1000 * level * level);
  for (const int coins : {item::Diamonds, item::ArenaCoins, item::ExpeditionCoins, item::ChallengeCoins})
    call.Grant(coins, 300 * level);
}
