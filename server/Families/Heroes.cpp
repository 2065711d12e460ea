/*
 * Answers the requests by which a hero is gained and grown: the handlers check the request against
 * the tables, take the cost and change the hero. Rows for a star or a quality are found by StepKey
 * from the hero's config id and his present step, and hold the price of the step that follows.
 * ConvertStones prepares for RaiseStar, as it turns universal stones into the chips that the next
 * star takes.
 */
#include <algorithm>
#include <limits>

#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"
#include "HeroComposeProto.pb.h"
#include "HeroLevelUpProto.pb.h"
#include "HeroQualityUpProto.pb.h"
#include "HeroSkillUpProto.pb.h"
#include "HeroStarUpProto.pb.h"
#include "HeroUniversalStoneProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Growth.h"
#include "server/Tables.h"

// Summoning a hero, and his levels, skills, stars and qualities.
namespace practice {
namespace {

const LStarConfig& StarOf(int configId, int star) { return RowOf<LStarConfig>(StepKey(configId, star)); }

void Summon(Call& call, const tutorial::HeroComposeRequest& request, tutorial::HeroComposeResponse&) {
  const auto& heroes = LoadTable<LHeroConfig>();
  // Finds the hero by his chip, looked up at the star he begins with. Display is tested first, so
  // the star row of a hero who is not shown is not asked for.
  const auto hero = std::ranges::find_if(heroes, [&](const LHeroConfig& row) {
    return row.Display != hero_display::Never && StarOf(row.Id, row.star_level).ChipItem == request.herochipid();
  });
  if (hero == heroes.end()) Refuse(Unknown);
  if (call.FindHero(hero->Id)) Refuse(AlreadyTaken);
  call.Take(request.herochipid(), StarOf(hero->Id, hero->star_level).ComposeCount);
  call.AddHero(hero->Id);
}

// Unlike the experience of a battle, what passes the player's level stays with the hero.
void RaiseLevel(Call& call, const tutorial::HeroLevelUpRequest& request, tutorial::HeroLevelUpResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  if (!std::ranges::count(Constants().HeroUpgradeItemList, request.itemid()) || request.itemcount() < 1)
    Refuse(Unknown);
  // Widened before the multiplication, so a large count cannot overflow an int; the sum is
  // compared with the int range before it is stored.
  const int64_t experience =
      hero.currentexp() + int64_t{request.itemcount()} * RowOf<LItemConfig>(request.itemid()).UseGet.value_or(0);
  call.Take(request.itemid(), request.itemcount());
  if (hero.level() >= std::min(call.Role().level(), Constants().max_card_level) ||
      experience > std::numeric_limits<int>::max())
    Refuse(LimitReached);
  hero.set_currentexp(static_cast<int>(experience));
  call.Teach(hero, 0);
}

void RaiseSkill(Call& call, const tutorial::HeroSkillUpRequest& request, tutorial::HeroSkillUpResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  const auto skill = std::ranges::find(*hero.mutable_skilllist(), request.skillid(), &tutorial::Skill::skillid);
  if (skill == hero.mutable_skilllist()->end()) Refuse(Unknown);
  const auto& row = RowOf<LSkillUpgradeConfig>(skill->skillid());
  if (hero.starlevel() < row.NeedHeroStar || hero.level() < row.NeedHeroLevel) Refuse(NotAllowed);
  // With a hero of level 30 and an adjustment of 5, a skill can be raised from 24 to 25 but no
  // further.
  if (skill->level() >= hero.level() - row.LevelLimitAdjustment) Refuse(LimitReached);
  // The row of the present level prices the step to the next, which is also how a hero reset adds
  // skills up.
  const auto& cost = RowOf<LCostConfig>(skill->level());
  call.Take({{item::SkillPoints, cost.SkillUpgrade2}, {item::Gold, cost.SkillUpgrade1}});
  skill->set_level(skill->level() + 1);
  call.Changed(hero);
  Did(call, Deed::SkillUp);
}

void RaiseStar(Call& call, const tutorial::HeroStarUpRequest& request, tutorial::HeroStarUpResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  const LStarConfig& star = StarOf(hero.heroid(), hero.starlevel());
  // A count of 0 marks the last star.
  if (star.SublimeCount == 0) Refuse(LimitReached);
  call.Take({{star.ChipItem, star.SublimeCount}, {item::Gold, star.CostMoney}});
  hero.set_starlevel(hero.starlevel() + 1);
  // TeachSkills is given nothing but the hero, so his new star has to be set first.
  TeachSkills(hero);
  call.Changed(hero);
}

void ConvertStones(Call& call, const tutorial::HeroUniversalStoneRequest& request,
                   tutorial::HeroUniversalStoneResponse&) {
  const tutorial::Hero& hero = call.Hero(request.heroid());
  const LStarConfig& star = StarOf(hero.heroid(), hero.starlevel());
  const int stones = request.universalstonecount(), rate = RowOf<LHeroConfig>(hero.heroid()).UniversalStone;
  // One chip costs rate stones: at a rate of 5, 15 stones make 3 chips and 12 are refused.
  if (request.herochipitemid() != star.ChipItem || stones < 1 || rate < 1 || stones % rate != 0) Refuse(Unknown);
  // Chips may not pass what the next star takes: if it takes 20 and he has 18, 3 more are refused.
  // At the last star the count is 0, so no conversion passes.
  if (call.Count(star.ChipItem) + stones / rate > star.SublimeCount) Refuse(LimitReached);
  call.Take(Constants().UniversalStoneItemID, stones);
  call.Give(star.ChipItem, stones / rate);
}

void RaiseQuality(Call& call, const tutorial::HeroQualityUpRequest& request, tutorial::HeroQualityUpResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  const int row = StepKey(hero.heroid(), hero.qualitylevel());
  // Neighbouring qualities have neighbouring keys, so a missing next row means that this quality
  // is the last.
  if (!LoadTable<LQualityConfig>().Find(row + 1)) Refuse(LimitReached);
  // Strictly above: a piece of the hero's own quality does not count towards the number needed.
  const auto above = [&](const tutorial::Equip& piece) { return piece.qualitylevel() > hero.qualitylevel(); };
  if (std::ranges::count_if(hero.equiplist(), above) < Constants().CardQualityNeed) Refuse(NotAllowed);
  call.Take(RowOf<LQualityConfig>(row).MaterialList);
  hero.set_qualitylevel(hero.qualitylevel() + 1);
  call.Changed(hero);
}

}  // namespace

// None of them asks for its feature's level: the advice after a defeat opens tabs that are still locked.
FAMILY(Heroes) {
  serve(Summon);
  serve(RaiseLevel);
  serve(RaiseSkill);
  serve(RaiseStar);
  serve(ConvertStones);
  serve(RaiseQuality);
}

}  // namespace practice
