/*
 * Holds the emblems and gems in the bag and edits them by id. Server messages become records
 * first, then take the same path as records made locally. Replacing is removing and then
 * appending, so a changed piece moves to the end of its list. Gem changes that may concern a worn
 * gem also reach into the hero records.
 */
#include "Data/GearBag.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "EnterGame.pb.h"
#include "Excels/DefaultTable.h"

namespace {

template <typename Gear>
auto FindById(std::vector<Gear>& list, int64_t id) {
  // The iterator holds only until the list is next added to or erased from.
  return std::ranges::find_if(list, [id](const Gear& gear) { return gear.id == id; });
}

template <typename Gear>
bool RemoveById(std::vector<Gear>& list, int64_t id) {
  const auto found = FindById(list, id);
  if (found == list.end()) return false;
  list.erase(found);
  return true;
}

std::string CountText(size_t count, int most) { return std::to_string(count) + "/" + std::to_string(most); }

const LDefaultConfig& Constants() { return Game().m_DefCfg; }

}  // namespace

void GearBag::InitGear(const tutorial::EnterGameResponse& answer) {
  m_TattooList = ReadRecords<TattooRecord>(answer.tattoolist());
  m_GemstoneList = ReadRecords<GemstoneRecord>(answer.gemstonelist());
}

void GearBag::AddTattooItem(const tutorial::Tattoo& emblem) { AddTattooItem(ReadRecord<TattooRecord>(emblem)); }

void GearBag::RemoveTattooItem(int64_t id) { RemoveById(m_TattooList, id); }

void GearBag::SetTattooItem(TattooRecord emblem) {
  // An id that is not in the bag removes nothing, and the emblem is then simply added.
  RemoveTattooItem(emblem.id);
  AddTattooItem(std::move(emblem));
}

std::string GearBag::GetTattoo() const { return CountText(m_TattooList.size(), Constants().TattooBackpack); }

GemstoneRecord* GearBag::GetGemstoneListById(int64_t id) {
  const auto gem = FindById(m_GemstoneList, id);
  // This points into the list itself, so don't keep it across adding or removing a gem.
  return gem == m_GemstoneList.end() ? nullptr : &*gem;
}

void GearBag::AddGemstoneItem(const tutorial::GemstoneInfo& gem) { AddGemstoneItem(ReadRecord<GemstoneRecord>(gem)); }

void GearBag::SetGemstoneList(int64_t id) { RemoveById(m_GemstoneList, id); }

void GearBag::SetGemsItem(GemstoneRecord gem) {
  SetGemstoneList(gem.id);
  AddGemstoneItem(std::move(gem));
}

void GearBag::SetHeroGemsItem(int hero, int64_t oldGem, const GemstoneRecord& gem) {
  const HeroDataPtr wearer = Game().GetSaveHeroData(hero);
  // The new gem goes only where the old one was found, so a stale id adds nothing.
  if (wearer && RemoveById(wearer->gemstoneList, oldGem)) wearer->gemstoneList.push_back(gem);
  if (RemoveById(m_GemstoneList, oldGem)) AddGemstoneItem(gem);
}

void GearBag::SetGemsItemGemstonIsLock(int64_t id, bool locked) {
  if (GemstoneRecord* gem = GetGemstoneListById(id)) gem->gemstonIsLock = locked;
  // The hero pointers are shared with the roster, so this changes the stored heroes and not
  // copies.
  for (const auto& [heroId, hero] : Game().GetSaveHeroList())
    for (GemstoneRecord& worn : hero->gemstoneList)
      if (worn.id == id) worn.gemstonIsLock = locked;
}

std::string GearBag::GetLinghe() const { return CountText(m_GemstoneList.size(), Constants().NuclearElementBackpack); }

bool GearBag::ReturnIsAddGem() const {
  // A bag above its limit counts as full too.
  return static_cast<int>(m_GemstoneList.size()) >= Constants().NuclearElementBackpack;
}
