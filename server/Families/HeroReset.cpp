/*
 * Sets a hero back for a price and returns 70 percent of what his growth cost. Preview remembers
 * the hero and lists the goods; Reset takes the hero from that memory and not from its request, so
 * it has to follow a Preview. Both build an Investment from the hero as he is at that moment,
 * which Reset must do before it lowers his levels.
 */
#include <map>
#include <ranges>
#include <string>
#include <utility>
#include <vector>

#include "Excels/Formulas/Heroes.h"
#include "Excels/StepKey.h"
#include "HeroResetConfirmProto.pb.h"
#include "HeroResetPreviewProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/AccessoryGold.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

// A hero goes back to his beginnings, and a part of what he cost comes back.
namespace practice {
namespace {

constexpr int ReturnedPercent = 70;

struct HeroResets {
  int64_t Previewed = 0;             // the server id of the hero that a confirmation resets
  std::map<std::string, int> Times;  // by config id
  STORED(HeroResets, Previewed, Times)
};

// A hero without earlier resets gets a new entry of 0. The result is a reference, which lets Reset
// raise the count in place.
int& ResetsOf(Call& call, const tutorial::Hero& hero) {
  return call.Me.Get<HeroResets>().Times[std::to_string(hero.heroid())];
}

// What it takes by the tables to grow a hero that far, and the gold that was paid for his accessories' levels.
class Investment {
 public:
  Investment(Call& call, const tutorial::Hero& hero) : m_Experience(hero.currentexp()) {
    m_Items[item::Gold] = call.Me.Get<AccessoryGold>().Paid[hero.id()];
    // The rows up to the level before his are what he has passed: at level 4 these are rows 1, 2
    // and 3. The experience towards level 5 is already in m_Experience.
    for (int level = 1; level < hero.level(); ++level) m_Experience += RowOf<LHeroUpgradeConfig>(level).Need;
    for (int quality = 1; quality < hero.qualitylevel(); ++quality)
      Add(RowOf<LQualityConfig>(StepKey(hero.heroid(), quality)).MaterialList);
    for (const tutorial::Equip& piece : hero.equiplist()) AddPiece(piece);
    AddSkills(hero);
  }

  std::vector<Goods> Returned() const {
    std::vector<Goods> goods = TonicsWorthAtMost(Share(m_Experience));
    for (const auto& [item, count] : m_Items)
      if (Share(count) > 0) goods.emplace_back(item, Share(count));
    for (const auto& [type, experience] : m_AccessoryExperience) AddMaterials(goods, type, Share(experience));
    return goods;
  }

 private:
  // Rounds down, and is applied to totals: a sum of 5 returns 3, while five single units would
  // each return 0.
  static int64_t Share(int64_t whole) { return whole * ReturnedPercent / 100; }

  // An accessory's experience as materials, the largest first.
  static void AddMaterials(std::vector<Goods>& goods, int type, int64_t experience) {
    const auto& kinds =
        type == slot::AttackAccessory ? Constants().AtkAccessoriesItemList : Constants().DefAccessoriesItemList;
    // Expects the constants to list the kinds from small to large. With kinds worth 10, 50 and
    // 250, an experience of 375 gives one of 250, two of 50 and two of 10; the last 5 are lost.
    for (const int kind : kinds | std::views::reverse) {
      const int each = *RowOf<LItemConfig>(kind).UseGet;
      if (experience >= each) goods.emplace_back(kind, experience / each);
      experience %= each;
    }
  }

  void Add(const std::vector<ItemCost>& costs) {
    for (const ItemCost& cost : costs) m_Items[cost.Item] += cost.Cost;
  }

  void AddPiece(const tutorial::Equip& piece) {
    const int type = RowOf<LEquipConfig>(piece.equipid()).Type;
    if (formula::IsAccessory(type)) m_AccessoryExperience[type] += piece.exp();
    // Levels start again from 1 in each quality. A piece of quality 3 and level 5 counts qualities
    // 1 and 2 up to their LevelUp, and then four steps in quality 3.
    for (int quality = 1; quality <= piece.qualitylevel(); ++quality) {
      const auto& row = RowOf<LEquipQualityConfig>(StepKey(piece.equipid(), quality));
      const bool passed = quality < piece.qualitylevel();
      for (int level = 1; level < (passed ? row.LevelUp : piece.level()); ++level) {
        const auto& cost = RowOf<LCostConfig>(row.CostParam + level);
        // Accessories are levelled with experience, and the gold paid for that came in through the
        // constructor, so adding it here would count it twice.
        if (formula::IsAccessory(type))
          m_AccessoryExperience[type] += cost.AccessoriesExp;
        else
          m_Items[item::Gold] += cost.EquipQuality;
      }
      // The quality the piece has now was not left yet, so the price of leaving it was not paid.
      if (!passed) continue;
      m_Items[item::Gold] += row.QualityCost;
      Add(row.QualityUpList);
      if (row.QualityCost2) m_Items[row.QualityCost2->Id] += row.QualityCost2->Count;
    }
  }

  // They count only from a certain sum of levels on.
  void AddSkills(const tutorial::Hero& hero) {
    int levels = 0;
    for (const tutorial::Skill& skill : hero.skilllist()) levels += skill.level();
    // Once the sum reaches the limit the skills count in full, not just the levels above it.
    if (levels < Constants().HeroResetSkillLvLimit) return;
    for (const tutorial::Skill& skill : hero.skilllist())
      for (int level = 1; level < skill.level(); ++level) {
        m_Items[item::Gold] += RowOf<LCostConfig>(level).SkillUpgrade1;
        m_Items[item::SkillPoints] += RowOf<LCostConfig>(level).SkillUpgrade2;
      }
  }

  int64_t m_Experience;
  // Pieces of the same slot type share one sum, so their experience is turned into materials
  // together.
  std::map<int, int64_t> m_Items, m_AccessoryExperience;  // by item, and by slot
};

void Preview(Call& call, const tutorial::HeroResetPreviewRequest& request, tutorial::HeroResetPreviewResponse& answer) {
  const tutorial::Hero& hero = call.Hero(request.heroid());
  call.Me.Get<HeroResets>().Previewed = hero.id();
  // Returned hands over a vector of its own, so the loop does not depend on the temporary
  // Investment.
  for (const Goods& goods : Investment(call, hero).Returned()) *answer.add_itemlist() = goods.Listed();
  answer.set_resetnum(ResetsOf(call, hero));
}

void Reset(Call& call, const tutorial::HeroResetConfirmRequest&, tutorial::HeroResetConfirmResponse&) {
  // Taking the id out makes a preview good for one reset.
  const int64_t previewed = std::exchange(call.Me.Get<HeroResets>().Previewed, 0);
  if (!previewed) Refuse(NotAllowed);
  tutorial::Hero& hero = call.Hero(previewed);
  // The price goes by the number of earlier resets, so the first one is asked for with 0 and the
  // count rises afterwards.
  const auto price = formula::ResetPrice(RowOf<LHeroConfig>(hero.heroid()).aptitude, ResetsOf(call, hero)++,
                                         [&](int item) { return call.Count(item); });
  // Gems and tattoos are not part of the refund, so the hero must carry none.
  if (hero.level() < Constants().HeroResetLvLimit || !hero.gemstonelist().empty() || !hero.tattooobj().empty() ||
      !price)
    Refuse(NotAllowed);
  // The price is taken before the refund arrives, so the returned goods cannot pay for it.
  call.Take(price->Id, price->Count);
  call.Grant(Investment(call, hero).Returned());

  // Erased after Investment has read it; if it stayed, the next reset would return the same gold
  // again.
  call.Me.Get<AccessoryGold>().Paid.erase(hero.id());
  hero.set_level(1);
  hero.set_currentexp(0);
  hero.set_qualitylevel(1);
  // Skills fall to 1 even if their levels were too few to be refunded. The stars are left as they
  // are.
  for (tutorial::Skill& skill : *hero.mutable_skilllist()) skill.set_level(1);
  for (tutorial::Equip& piece : *hero.mutable_equiplist()) {
    piece.set_qualitylevel(1);
    piece.set_level(1);
    piece.set_exp(0);
  }
  call.Changed(hero);
}

}  // namespace

FAMILY(HeroReset) {
  serve(Preview);
  serve(Reset);
}

}  // namespace practice
