// What the regular does for his heroes.
#include <algorithm>

#include "Data/CurrencyItems.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Host/Pointing.h"
#include "Weeks/Regular.h"
#include "server/Rules/Calendar.h"

using namespace UISessionID;

namespace {

// NextStep holds to the same sum before it raises the level of an accessory.
constexpr int64_t Savings = 10000;  // gold that he keeps from skills, for qualities
const std::string Sheet = "EquipmentDataPlane/Down/";

// Hands out a copy, so the record stays as it was while later steps change the save.
EquipRecord Worn(int hero, int type) { return *Game().GetSaveEquipmentForType(hero, type); }

const LEquipQualityConfig& QualityOf(const EquipRecord& piece) {
  // The key joins the piece and its quality: piece 301 at quality 4 is row 30104. That leaves two
  // digits for the quality.
  return Game().GetEquipQualityConfigByID(piece.equipId * 100 + piece.qualityLevel);
}

const std::vector<ItemCost>& PriceOfQuality(const HeroData& hero) {
  // Keyed like the pieces, by hero and quality. The row must exist, as it is read without a check.
  return LoadTable<LQualityConfig>().Find(hero.heroId * 100 + hero.qualityLevel)->MaterialList;
}

bool HoldsAll(const std::vector<ItemCost>& price) {
  // An empty price counts as paid.
  return std::ranges::all_of(price, [](const ItemCost& cost) { return Game().GetItemCount(cost.Item) >= cost.Cost; });
}

bool MayRise(const HeroData& hero, const EquipRecord& piece) {
  // A piece may get one quality ahead of its hero and no further: with a hero at 2, a piece at 2
  // may rise to 3 and then waits for him.
  return piece.qualityLevel <= hero.qualityLevel && hero.level >= QualityOf(piece).NeedLevel;
}

bool MayRise(const HeroData& hero) {
  const auto isAbove = [&](const EquipRecord& piece) { return piece.qualityLevel > hero.qualityLevel; };
  // The other half of the rule: the hero follows once enough of his pieces are ahead of him. So
  // pieces and hero take turns.
  return std::ranges::count_if(hero.equipList, isAbove) >= Game().m_DefCfg.CardQualityNeed;
}

int FeatureOf(int type) {
  return type == slot::AttackAccessory    ? feature::AttackAccessory
         : type == slot::DefenceAccessory ? feature::DefenceAccessory
                                          : feature::Equipment;
}

// The buttons of the piece's next step; none when he can't pay for it.
std::vector<std::string> NextStep(const HeroData& hero, int type) {
  const EquipRecord piece = Worn(hero.heroId, type);
  const LEquipQualityConfig& quality = QualityOf(piece);
  if (!Game().IsFeatureOpen(FeatureOf(type)) || !Game().GetitemByEquipmentByHeroId(hero.heroId).contains(type))
    return {};
  // At the highest level that its quality allows, the next step is a new quality; below that it is
  // a level.
  if (piece.level >= quality.LevelUp) {
    // Only rank and gold are checked here. If materials are short, the press changes nothing, and
    // RaisePiece stops on that.
    if (!MayRise(hero, piece) || Game().GetGold() < quality.QualityCost) return {};
    return {formula::IsAccessory(type) ? "AccessoryUpDown/MiddleBut" : "MaterialsDown/MiddleBut"};
  }
  if (!formula::IsAccessory(type)) return {"UpDown/LeftBut"};
  if (Game().GetGold() < Savings) return {};
  // Both buttons belong to one step and are pressed in this order.
  return {"MaterialsDown/LeftBut", "MaterialsDown/RightBut"};
}

// The place of the largest tonic that he holds and that is not wasted on the hero, else of the smallest; 0 for none.
int TonicFor(int hero) {
  // What the hero can still take in before he reaches the limit that the player's own level sets.
  const int64_t missing = Game().UpCardNeedExp(Game().GetOwnLevel()) - Game().GetSaveHeroByHeroID(hero).sumExp;
  const std::vector<int>& tonics = Game().m_DefCfg.HeroUpgradeItemList;
  int best = 0;
  // Relies on tonics listed from small to large. The first that he holds is taken in any case, a
  // later one only if it fits. With tonics of 100, 500 and 2000 in the bag and 700 missing the
  // answer is 2; with 50 missing it is 1.
  for (int i = 0; i < std::ssize(tonics); ++i)
    if (Game().GetItemCount(tonics[i]) > 0 && (!best || Game().GetItemConfigByID(tonics[i]).UseGet <= missing))
      best = i + 1;
  return missing > 0 ? best : 0;
}

}  // namespace

int Regular::OpensAt(int feature) {
  // The two events are not looked up among the unlock levels: one takes its level from the
  // activity, the other has a fixed one.
  if (feature == Balloons) return practice::ActivityOf(ENUM_Event::ActivityBalloon).Level;
  return feature == BossFight ? 20 : Game().GetLUpgradeConfigUnlockLv(feature).value();
}

bool Regular::IsOpen(int feature) { return Game().GetOwnLevel() >= OpensAt(feature); }

std::map<int, int64_t> Regular::Lacking() {
  std::map<int, int64_t> lacking;
  for (const int id : Team) {
    const HeroData hero = Hero(id);
    // A hero's own price counts if he may rise already, or if one of his pieces that may rise has
    // materials to pay for, because his turn comes after theirs.
    bool isDue = MayRise(hero);
    for (const EquipRecord& piece : hero.equipList) {
      if (!MayRise(hero, piece)) continue;
      for (const ItemCost& cost : QualityOf(piece).QualityUpList) lacking[cost.Item] += cost.Cost, isDue = true;
    }
    if (isDue)
      for (const ItemCost& cost : PriceOfQuality(hero)) lacking[cost.Item] += cost.Cost;
  }
  // The stock is taken off once, after the needs of the whole team are added up. If two heroes
  // need 8 each and he holds 10, he lacks 6.
  for (auto& [item, count] : lacking) count -= AmountOf(item);
  // What is covered goes out, so that callers can simply ask whether an item is contained.
  std::erase_if(lacking, [](const auto& entry) { return entry.second <= 0; });
  return lacking;
}

void Regular::Summon() {
  for (const LHeroConfig& row : LoadTable<LHeroConfig>()) {
    const int chips = Game().GetStarConfigByID(row.Id * 100 + row.star_level).ComposeCount;
    // Skips heroes whom he has already and those whose chips don't yet reach the number for their
    // first star level.
    if (Game().HasTheCard(row.Id) || Game().GetChipCount(row) < chips) continue;
    if (!Shown(StudentsRegister)) Do(Home, "HeroBut");
    Do(StudentsRegister, "Content/ScrollView/Content/" + std::to_string(row.Id) + "/DianJiChaXun");
    Advance(3);  // he may have a story
    Reach(StudentsRegister);
  }
}

// What pays best comes first, for all five.
void Regular::Grow() {
  for (const int hero : Team) RaiseLevel(hero);
  for (const int hero : Team) RaiseStar(hero);
  // Two rounds, because the pieces lift the hero's quality and a risen hero lets his pieces rise
  // once more.
  for (int rounds = 0; rounds < 2; ++rounds)
    for (const int hero : Team) {
      for (int type = slot::Weapon; type <= slot::DefenceAccessory; ++type) RaisePiece(hero, type);
      RaiseQuality(hero);
    }
  for (const int hero : Team) RaiseSkills(hero);
}

// With the tabs in reach: the pages of level and skills cover them.
void Regular::ShowHero(int hero) {
  // With a hero's page open he changes over by the row of cards below; otherwise he comes through
  // the register.
  if (!Shown(CardUpgrade)) {
    Do(Home, "HeroBut");
    Do(StudentsRegister, "Content/ScrollView/Content/" + std::to_string(hero) + "/Button");
  }
  const std::string button = "Own/Own/" + std::to_string(hero) + "/But";
  Reach(OwnDownCard);
  // Scrolls place by place until the card can be seen, at most once for each hero that he owns.
  for (int place = 1; !Sees(OwnDownCard, button) && place <= std::ssize(Game().GetSaveHeroList()); ++place)
    host::ScrollToPlace(On(OwnDownCard, "Own"), place);  // it makes its cards on the way
  Do(OwnDownCard, button);
}

void Regular::RaiseLevel(int hero) {
  if (!IsOpen(feature::HeroLevel) || !TonicFor(hero)) return;
  ShowHero(hero);
  Do(CardUpgrade, "AttributeBut");
  Do(CardUpgrade, "Attribute/UpgradeBut");
  // The tonic is chosen anew after each press: as the gap shrinks, a smaller one may fit better.
  // Place 0 ends the loop, when the hero is full or the tonics are gone.
  while (const int tonic = TonicFor(hero))
    Do(CardUpgrade, "EXPProps/Frame/EXPProp" + std::to_string(tonic) + "/Button");
  // This page covers the tabs, and ShowHero promises them to the next step, so it has to be
  // closed.
  Do(CardUpgrade, "RoleExp/TopPanle/LeaveBut");
  Used(feature::HeroLevel);
}

void Regular::RaiseStar(int hero) {
  const LStarConfig& star = Game().GetStarConfigByID(hero * 100 + Hero(hero).starLevel);
  // Asked again after each exchange, since the chips in the bag grow meanwhile. Zero or less means
  // enough.
  const auto missing = [&] { return star.SublimeCount - AmountOf(star.ChipItem); };
  // Rounded down to whole chips: 50 stones at 20 a chip make 2.
  const int64_t fromStones = AmountOf(item::UniversalStone) / Game().GetHeroConfigByID(hero).UniversalStone;
  if (!IsOpen(feature::HeroStars) || missing() > fromStones || Game().GetGold() < star.CostMoney) return;
  ShowHero(hero);
  Do(CardUpgrade, "UpStarBut");
  if (missing() > 0) {
    Do(CardUpgrade, "Consume/ChangeBut");
    while (missing() > 0) Do(CardUpUniversalStone, "TenBut");
    Leave(CardUpUniversalStone);
  }
  Do(CardUpgrade, "Consume/DetermineBut");
  Reach(CardUpgrade);
  Used(feature::HeroStars);
}

void Regular::RaisePiece(int hero, int type) {
  if (NextStep(Hero(hero), type).empty()) return;
  ShowHero(hero);
  Do(CardUpgrade, "EquipmentBut");
  Do(CardUpgrade, "Equipment1/" + std::to_string(type) + "/But");
  // The pointer starts out null, so the first round runs. Each later one needs the save to hold
  // new data for the hero; a round that changed nothing leaves the same pointer and ends the loop.
  for (HeroDataPtr before; before != Game().GetSaveHeroData(hero);) {
    before = Game().GetSaveHeroData(hero);
    for (const std::string& button : NextStep(*before, type)) Do(CardUpgrade, Sheet + button);
  }
  Used(FeatureOf(type));
}

void Regular::RaiseQuality(int hero) {
  // Both the pieces and the materials must suffice before a screen is opened.
  if (!MayRise(Hero(hero)) || !HoldsAll(PriceOfQuality(Hero(hero)))) return;
  ShowHero(hero);
  Do(CardUpgrade, "EquipmentBut");
  Do(CardUpgrade, "Equipment1/7/Exp");
  Do(CardUpQualityConsume, "Frame/TupoBtn");
  Reach(CardUpgrade);
}

// He keeps them a few levels below the hero's, so that the points last for all five.
void Regular::RaiseSkills(int id) {
  const auto isDue = [&](int skillId) {
    const HeroData hero = Hero(id);
    const SkillRecord* skill = hero.FindSkill(skillId);
    const LSkillUpgradeConfig& row = Game().GetSkillUpgradeConfigByID(skillId);
    if (!skill || hero.starLevel < row.NeedHeroStar || hero.level < row.NeedHeroLevel) return false;
    const LCostConfig& cost = Game().GetLCostConfig(skill->level);
    // The gap is the larger of the row's adjustment and a sixth of the hero's level. At level 60
    // with an adjustment of 5 it is 10, so skills stop at 50; at level 20 it is 5, and they stop
    // at 15.
    return skill->level < hero.level - std::max(row.LevelLimitAdjustment, hero.level / 6) &&
           Game().GetSkillPoint() >= cost.SkillUpgrade2 && Game().GetGold() >= Savings + cost.SkillUpgrade1;
  };
  const std::vector<int>& skills = Game().GetMaxSkillList(id)->SkillList;
  if (!IsOpen(feature::Skills) || std::ranges::none_of(skills, isDue)) return;
  ShowHero(id);
  Do(CardUpgrade, "AttributeBut");
  Do(CardUpgrade, "Attribute/SkillBut");
  for (size_t slot = 0; slot < skills.size(); ++slot) {
    if (!isDue(skills[slot])) continue;
    Do(CardUpgrade, "Skill/Skill" + std::to_string(slot + 1) + "/Button");
    // Level, points and gold are checked before each press, and the wait lets one step finish
    // before the next.
    for (; isDue(skills[slot]); Advance(0.85)) Do(CardUpgrade, "SkillDataPlane/Button");
    Do(CardUpgrade, "Skill/But");
  }
  Do(CardUpgrade, "Skill/TopPanle/LeaveBut");
  Used(feature::Skills);
}

void Regular::WearGems() {
  if (!IsOpen(feature::Gems)) return;
  // A copy, because wearing and growing gems take them out of the list.
  for (const GemstoneRecord& gem : std::vector(Game().GetGemstoneList())) {
    const auto hasRoom = [&](int id) {
      return std::ranges::count(Hero(id).gemstoneList, gem.shape, &GemstoneRecord::shape) == 0;
    };
    const auto hero = std::ranges::find_if(Team, hasRoom);
    // Passes over a gem for which no hero has a free place of its shape, and one that GrowGem has
    // used up in an earlier round.
    if (hero == std::end(Team) || !Game().GetGemstoneListById(gem.id)) continue;
    ShowHero(*hero);
    Do(CardUpgrade, "GemBut");
    Do(CardUpgrade, "Gem/Frame/Gem" + std::to_string(gem.shape));
    Do(Gem, "List/Scroll/Content/" + std::to_string(gem.id));
    Do(GemInfo, "Frame/Buttons/EquipBtn");
    // Growing needs another gem in the bag as fodder, and happens once a day.
    if (!Game().GetGemstoneList().empty() && !m_Today["gems grown"]) GrowGem(gem.shape);
    Leave(Gem);
    Reach(CardUpgrade);
    Used(feature::Gems);
  }
}

// On the gem screen: the one that is worn there devours the last of the bag.
void Regular::GrowGem(int shape) {
  // The id is noted before the screens change the bag. The caller makes sure that the bag isn't
  // empty.
  const int64_t fodder = Game().GetGemstoneList().back().id;
  Do(Gem, "Frame/Gem" + std::to_string(shape));
  Do(GemInfo, "Frame/Buttons/UpgradeBtn");
  Do(GemUpgrade, "List/Scroll/Content/" + std::to_string(fodder));
  Do(GemUpgrade, "GoBut");
  Reach(GemUpgrade);
  // The devoured gem must have left the bag, or the test fails here.
  EXPECT_FALSE(Game().GetGemstoneListById(fodder));
  Leave(GemUpgrade);
  ++m_Today["gems grown"];
}

// Once, with his strongest hero. What he gets back must grow him again.
void Regular::TryTheReset() {
  const auto isRipe = [](int id) { return Hero(id).level >= Game().m_DefCfg.HeroResetLvLimit; };
  // Waits until every hero of the team has reached the reset level, not just the one who is reset.
  if (HasUsed(feature::HeroReset) || !std::ranges::all_of(Team, isRipe)) return;
  Do(Home, "FatoryBut");
  Do(FactoryHome, "ScrollViewInfo/Content/Regenerate");
  // He picks nobody himself, but takes the hero with whom the screen opens.
  Do(CardReset, "Frame/Bottom/Frame/TupoBtn");
  Do(CardReset, "Animation/BgBtn");
  Used(feature::HeroReset);
}
