#include <algorithm>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "Common/Ids.h"
#include "Excels/ShopTables.h"
#include "LuckyDrawGetInfoProto.pb.h"
#include "LuckyDrawProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

// The odds of one draw type, from data/Server/draws.json.
struct Odds {
  explicit Odds(const host::Json& json)
      : SSR(json.value("SSR", 0.0)),
        SR(json.value("SR", 0.0)),
        CertainEvery(json.value("CertainEvery", 0)),
        First(json.value("First", 0)),
        Featured(json.value("Featured", std::vector<int>())),
        FeaturedWeight(json.value("FeaturedWeight", 1)) {}

  double SSR, SR;             // shares; the rest is R
  int CertainEvery;           // SR or better at the latest with this draw in a row; 0: no such promise
  int First;                  // the hero of the first single draw, for a player who lacks him
  std::vector<int> Featured;  // the week's heroes
  int FeaturedWeight;         // each of them comes so many times as often as another one of his rarity
};

Odds OddsOf(int type) {
  static const host::Json all = ReadDataJson("Server/draws.json");
  return Odds(all.at(type - 1));
}

// A player's past with one draw type.
struct DrawPast {
  int Misses = 0;  // R heroes in a row
  bool DrewSingly = false;
  STORED(DrawPast, Misses, DrewSingly)
};
struct Draws {
  std::map<int, DrawPast> ByType;
  STORED(Draws, ByType)
};

// Draws up to the next certain one, and with it.
int UntilCertain(const Odds& odds, const DrawPast& past) { return std::max(odds.CertainEvery - past.Misses, 0); }

int Pick(const std::vector<int>& heroes, const Odds& odds) {
  std::vector<int> lots;
  for (const int hero : heroes)
    lots.insert(lots.end(), std::ranges::count(odds.Featured, hero) ? odds.FeaturedWeight : 1, hero);
  return Luck().Pick(lots);
}

int RollHero(const LLuckyDrawConfig& pool, const Odds& odds, DrawPast& past) {
  const double roll = Luck().Share();
  const bool misses = roll >= odds.SSR + odds.SR && UntilCertain(odds, past) != 1;
  past.Misses = misses ? past.Misses + 1 : 0;
  return Pick(misses ? pool.List_R : roll < odds.SSR ? pool.List_SSR : pool.List_SR, odds);
}

void Draw(Call& call, const tutorial::LuckyDrawRequest& request, tutorial::LuckyDrawResponse& answer) {
  const auto& pool = AskedRow<LLuckyDrawConfig>(request.lunkydrawtype());
  const int times = request.times();
  if (times != 1 && times != 10) Refuse(NotAllowed);
  call.Take({pool.CostOf(times)});

  const Odds odds = OddsOf(pool.Id);
  DrawPast& past = call.Me.Get<Draws>().ByType[pool.Id];
  const bool isFirst = times == 1 && !std::exchange(past.DrewSingly, true);
  for (int card = 0; card < times; ++card) {
    const int hero = isFirst && odds.First && !call.FindHero(odds.First) ? odds.First : RollHero(pool, odds, past);
    tutorial::LuckyDrawResult& result = *answer.add_data();
    *result.mutable_heroitem() = Goods(hero, 1).Listed();
    *result.mutable_item() = (call.FindHero(hero) ? ChipsForDouble(hero) : Goods()).Listed();
    call.AddHero(hero);
  }
  answer.set_luckydrawtimes(UntilCertain(odds, past));
  Did(call, Deed::Draw, times);
}

void Describe(Call& call, const tutorial::LuckyDrawGetInfoRequest& request,
              tutorial::LuckyDrawGetInfoResponse& answer) {
  const int type = AskedRow<LLuckyDrawConfig>(request.luckydrawtype()).Id;
  const Odds odds = OddsOf(type);
  answer.set_luckydrawtimes(UntilCertain(odds, call.Me.Get<Draws>().ByType[type]));
  if (odds.Featured.empty()) return;
  answer.mutable_heroidlist()->Assign(odds.Featured.begin(), odds.Featured.end());
  answer.set_seconds(ThisWeek(0).SecondsLeft());  // as long as the events of the week
}

}  // namespace

FAMILY(Alchemy) {
  serve(Draw, feature::Alchemy);
  serve(Describe, feature::Alchemy);
}

}  // namespace practice
