#include "Controller/Emblem/EmblemBag.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "Data/LDataManager.h"

namespace {

using SortKey = std::tuple<bool, int, int, int, int64_t>;

SortKey KeyOf(const TattooRecord& emblem, int mode) {
  const bool locked = emblem.tattooIsLock;
  const int quality = emblem.tattooQuality, level = emblem.tattooLevel, kind = emblem.tattooId;
  switch (mode) {
    case EmblemOrder::QualityDown:
      return {locked, -quality, -level, -kind, emblem.id};
    case EmblemOrder::QualityUp:
      return {locked, quality, level, kind, emblem.id};
    case EmblemOrder::LevelDown:
      return {locked, -level, -quality, -kind, emblem.id};
    case EmblemOrder::LevelUp:
      return {locked, level, quality, kind, emblem.id};
    default:
      return {locked, level, emblem.tattooStar, kind, emblem.id};
  }
}

}  // namespace

const TattooRecord* FindEmblem(int64_t id) {
  const auto& bag = Game().GetTattooList();
  const auto found = std::ranges::find(bag, id, &TattooRecord::id);
  return found == bag.end() ? nullptr : &*found;
}

void SetEmblemLock(int64_t id, bool locked) {
  const TattooRecord* held = FindEmblem(id);
  if (!held) return;
  TattooRecord emblem = *held;
  emblem.tattooIsLock = locked;
  Game().SetTattooItem(std::move(emblem));
}

void EmblemOrder::Sort(int mode) {
  std::vector<SortKey> keys;
  for (const TattooRecord& emblem : Game().GetTattooList()) keys.push_back(KeyOf(emblem, mode));
  std::ranges::sort(keys);
  m_Places.clear();
  for (const SortKey& key : keys) m_Places.emplace(std::get<int64_t>(key), m_Places.size());
}

std::vector<const TattooRecord*> EmblemOrder::Listed() const {
  std::vector<const TattooRecord*> listed(m_Places.size());
  for (const TattooRecord& emblem : Game().GetTattooList()) {
    const auto place = m_Places.find(emblem.id);
    (place == m_Places.end() ? listed.emplace_back() : listed[place->second]) = &emblem;
  }
  std::erase(listed, nullptr);
  return listed;
}
