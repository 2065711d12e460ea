#pragma once
#include <string>
#include <vector>

#include "Data/HeroRecord.h"

namespace tutorial {
class EnterGameResponse;
class GemstoneInfo;
class Tattoo;
}  // namespace tutorial

// The emblems and gems that no hero wears.
class GearBag {
 public:
  void InitGear(const tutorial::EnterGameResponse& answer);

  const std::vector<TattooRecord>& GetTattooList() const { return m_TattooList; }
  void AddTattooItem(TattooRecord emblem) { m_TattooList.push_back(std::move(emblem)); }
  void AddTattooItem(const tutorial::Tattoo& emblem);
  void RemoveTattooItem(int64_t id);
  void SetTattooItem(TattooRecord emblem);  // in place of the one with its id, as the newest
  std::string GetTattoo() const;            // "37/100"

  std::vector<GemstoneRecord>& GetGemstoneList() { return m_GemstoneList; }
  GemstoneRecord* GetGemstoneListById(int64_t id);  // nullptr when it is not in the bag
  void AddGemstoneItem(GemstoneRecord gem) { m_GemstoneList.push_back(std::move(gem)); }
  void AddGemstoneItem(const tutorial::GemstoneInfo& gem);
  void SetGemstoneList(int64_t id);  // takes a consumed gem out of the bag
  void SetGemsItem(GemstoneRecord gem);
  // Puts the new gem in place of the old one, in the bag or on the hero, wherever that lies.
  void SetHeroGemsItem(int hero, int64_t oldGem, const GemstoneRecord& gem);
  void SetGemsItemGemstonIsLock(int64_t id, bool locked);
  std::string GetLinghe() const;  // "37/100"
  bool ReturnIsAddGem() const;    // the bag is FULL

 private:
  std::vector<TattooRecord> m_TattooList;
  std::vector<GemstoneRecord> m_GemstoneList;
};
