/*
 * Keeps the player's heroes by config id and answers questions about their growth from the tables.
 * A server hero is checked against the tables, given its stats, texts and pictures, and only then
 * stored. Most other methods combine that stored hero with his star rows, which are found by hero
 * and star together, and with the item counts. Ownership matters: some lookups give null or false
 * for a hero who is not owned, while those through Owned throw.
 */
#include "Data/HeroRoster.h"

#include <algorithm>
#include <tuple>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "EnterGame.pb.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/StepKey.h"
#include "Excels/Table.h"

namespace {

constexpr int TopStar = 7;
constexpr int HeroChip = 2;  // item type

const LStarConfig* StarRow(int hero, int star) { return LoadTable<LStarConfig>().Find(StepKey(hero, star)); }

// The lowest star of the hero whose row passes the test.
template <typename Test>
int LowestStar(int hero, Test test) {
  // Stars without a row are skipped. The top star is not tested but is the answer when none below
  // it passes, so a 7 may also mean that nothing matched.
  for (int star = 1; star < TopStar; ++star)
    if (const LStarConfig* row = StarRow(hero, star); row && test(*row)) return star;
  return TopStar;
}

// Fails for a hero ahead of our tables: screens and battles could not show or use him.
void NeedRows(const HeroRecord& hero) {
  Game().GetStarConfigByID(StepKey(hero.heroId, hero.starLevel));
  for (const SkillRecord& skill : hero.skillList) Game().GetSkillUpgradeConfigByID(skill.skillId);
  for (const EquipRecord& piece : hero.equipList)
    Game().GetEquipQualityConfigByID(StepKey(piece.equipId, piece.qualityLevel));
}

bool HasChips(const LStarConfig& star) { return Game().GetItemCount(star.ChipItem) >= star.SublimeCount; }

}  // namespace

// ---- From the server ----

void HeroRoster::InitSaveHeroList(const tutorial::EnterGameResponse& answer) {
  m_SaveHeroList.clear();
  // Each hero has a guard of his own, so one that fails does not cost the player the rest.
  for (const tutorial::Hero& hero : answer.herolist()) host::Guard([&] { SetSaveHero(hero); });
}

void HeroRoster::SetSaveHero(const tutorial::Hero& message) {
  // Each update builds a new object and stores it last. A failure on the way leaves the earlier
  // entry in place, and whoever holds the earlier pointer keeps the old values.
  const auto hero = std::make_shared<HeroData>();
  static_cast<HeroRecord&>(*hero) = ToHeroRecord(message);
  NeedRows(*hero);
  static_cast<HeroStats&>(*hero) = ToStats(*hero);
  const HeroDisplayRow row = GetHeroConfigJudgmentWakeByID(hero->heroId);
  hero->Name = Game().GetLanguageConfigByID(row.cfg->Name);
  hero->description = Game().GetLanguageConfigByID(row.cfg->description);
  hero->Title = row.cfg->Title;
  hero->category = row.cfg->category;
  hero->aptitude = row.cfg->aptitude;
  hero->Sex = row.cfg->Sex;
  hero->Card_Pic = row.Card_Pic;
  hero->UIHead = row.UIHead;
  hero->SpUI_Head = row.SpUI_Head;
  m_SaveHeroList.insert_or_assign(hero->heroId, hero);
}

HeroDataPtr HeroRoster::GetSaveHeroData(int hero) const {
  const auto found = m_SaveHeroList.find(hero);
  return found == m_SaveHeroList.end() ? nullptr : found->second;
}

const HeroData& HeroRoster::Owned(int hero) const {
  const HeroDataPtr owned = GetSaveHeroData(hero);
  if (!owned) throw host::GameError("hero " + std::to_string(hero) + " is not owned");
  return *owned;
}

HeroGrowth HeroRoster::GetSaveHeroByHeroID(int hero) const {
  const HeroData& owned = Owned(hero);
  // currentExp counts only inside the level, so the levels below are added: with needs of 100 and
  // 200, a level 3 hero with 50 has 350 in all.
  return {owned, owned.currentExp + UpCardNeedExp(owned.level), GetHeroMaxStar(hero)};
}

const std::vector<GemstoneRecord>& HeroRoster::GetSaveHeroDataGemstoneList(int hero) const {
  return Owned(hero).gemstoneList;
}

// ---- Level and experience ----

HeroRoster::Level HeroRoster::CalculateCradLV(int64_t sumExp) const {
  const auto& levels = Game().GetHeroUpgradeTable();
  for (const LHeroUpgradeConfig& row : levels) {
    // Takes off the need of each level until the rest no longer fills one. With needs of 100 and
    // 200, 250 leaves 150 after level 1 and gives level 2 with 150 of 200. Exactly 100 is already
    // level 2 with 0.
    if (sumExp < row.Need) return {row.Id, sumExp, row.Need};
    sumExp -= row.Need;
  }
  // Past the last row the level stays at the number of rows, and a need of 0 tells that no further
  // level follows.
  return {static_cast<int>(levels.size()), sumExp, 0};
}

int64_t HeroRoster::UpCardNeedExp(int level) const {
  int64_t exp = 0;
  // The hero's own level is not included, so level 1 gives 0.
  for (int below = 1; below < level; ++below) exp += Game().GetHeroUpgradeConfigByID(below).Need;
  return exp;
}

// ---- Stars and skills ----

HeroDisplayRow HeroRoster::GetHeroConfigJudgmentWakeByID(int hero) const {
  const LHeroConfig& row = Game().GetHeroConfigByID(hero);
  // An empty picture list gives 0 instead of reading past its end.
  const auto first = [](const std::vector<int>& pictures) { return pictures.empty() ? 0 : pictures.front(); };
  return {&row,
          first(row.Body_Own),
          first(row.Body_Enemy),
          first(row.Action_Head),
          first(row.UIHead),
          first(row.SpUI_Head),
          first(row.Card_Pic),
          first(row.ArtShowPic)};
}

int HeroRoster::GetHeroMaxStar(int hero) const {
  // The highest star is the one from which no further step costs chips.
  return LowestStar(hero, [](const LStarConfig& row) { return row.SublimeCount == 0; });
}

bool HeroRoster::IsWake(int hero) const {
  const HeroDataPtr owned = GetSaveHeroData(hero);
  // Both tests are needed: the hero must be able to reach the top star, and must have reached it.
  return owned && GetHeroMaxStar(hero) == TopStar && owned->starLevel == TopStar;
}

const LStarConfig* HeroRoster::GetMaxSkillList(int hero) const {
  const LStarConfig* top = StarRow(hero, TopStar);
  // Heroes without a row for the top star use the one below, which may be missing too and then
  // gives null.
  return top ? top : StarRow(hero, TopStar - 1);
}

const LStarConfig* HeroRoster::GetMinSkillList(int hero) const { return StarRow(hero, 1); }

const LStarConfig* HeroRoster::GetStarConfigWithHeroIDAndStarLevel(int hero, int star) const {
  return StarRow(hero, star);
}

int HeroRoster::GetUnlockStarByHeroSkillID(int hero, int skill) const {
  return LowestStar(
      hero, [skill](const LStarConfig& row) { return std::ranges::find(row.SkillList, skill) != row.SkillList.end(); });
}

int HeroRoster::GetChipCount(const LHeroConfig& hero) const {
  // This goes by the star that the hero starts with in the config, not by the one he has now, so
  // it works for heroes not owned as well.
  return Game().GetItemCount(Game().GetStarConfigByID(StepKey(hero.Id, hero.star_level)).ChipItem);
}

std::map<int, HeroRoster::DisplayState> HeroRoster::GetHeroListByNatureType(int nature) const {
  std::map<int, DisplayState> heroes;
  for (const LHeroConfig& row : Game().GetHeroTable()) {
    if (std::ranges::find(row.Nature, nature) == row.Nature.end()) continue;
    const LStarConfig* star = StarRow(row.Id, row.star_level);
    // With a ComposeCount of 30, 30 chips are enough and 29 are not.
    const bool canCompose = star && Game().GetItemCount(star->ChipItem) >= star->ComposeCount;
    // The order decides: a fixed Display wins over ownership, and ownership over chips, so an
    // owned hero is not offered for composing again.
    heroes[row.Id] = row.Display == hero_display::Always  ? DisplayState::Obtained
                     : row.Display == hero_display::Never ? DisplayState::Unknown
                     : HasTheCard(row.Id)                 ? DisplayState::Obtained
                     : canCompose                         ? DisplayState::CanActivate
                                                          : DisplayState::Grey;
  }
  return heroes;
}

// ---- Red dots and saved teams ----

bool HeroRoster::GetStrItemByHeroID(int hero) const {
  const HeroDataPtr owned = GetSaveHeroData(hero);
  const LStarConfig* star = owned ? StarRow(hero, owned->starLevel) : nullptr;
  // The row of the highest star asks for 0 chips, which any count meets, so the star itself has to
  // be compared as well.
  return star && HasChips(*star) && Game().GetGold() >= star->CostMoney && owned->starLevel < GetHeroMaxStar(hero);
}

bool HeroRoster::GetStrItemByHero() const {
  constexpr int LastStar = 6;
  for (const auto& [id, hero] : m_SaveHeroList)
    if (const LStarConfig* star = StarRow(id, hero->starLevel); hero->starLevel != LastStar && star && HasChips(*star))
      return true;
  for (const auto& [id, item] : Game().GetSaveItemList()) {
    const LItemConfig* row = item.itemCount > 0 ? Game().GetItemTable().Find(id) : nullptr;
    // Only chips in stock that name a hero not yet owned go on, as the loop above has dealt with
    // the owned ones.
    if (!row || row->Type != HeroChip || !row->UseGet || HasTheCard(*row->UseGet)) continue;
    const LStarConfig* star = StarRow(*row->UseGet, 1);
    if (star && item.itemCount > star->SublimeCount) return true;
  }
  return false;
}

bool HeroRoster::GetSaveTeamsById(const std::vector<int>& heroes, int levelType) const {
  // Counts the matches over the slots of the saved team, in any order: heroes 11 and 12 against a
  // team of 12, 14 and 11 give 2, which is enough. An empty list passes for any team.
  size_t found = 0;
  for (const auto& [slot, hero] : GetCorpData(Game().GetLevelTypeConfig(levelType)))
    found += static_cast<size_t>(std::ranges::count(heroes, hero));
  return found >= heroes.size();
}

std::vector<HeroDataPtr> RetrueTableSort(const std::map<int, HeroDataPtr>& heroes) {
  std::vector<HeroDataPtr> sorted;
  for (const auto& [id, hero] : heroes) sorted.push_back(hero);
  const auto strength = [](const HeroDataPtr& hero) {
    // The minus signs put the highest first while the id still rises, so a power of 900 comes
    // before 800. The id settles full ties, which keeps the order the same from one call to the
    // next.
    return std::make_tuple(-hero->fc, -hero->starLevel, -hero->qualityLevel, hero->heroId);
  };
  std::ranges::sort(sorted, [&](const auto& a, const auto& b) { return strength(a) < strength(b); });
  return sorted;
}
