#pragma once
#include <optional>

#include "Excels/Rows.h"

// One stay in a dungeon, with the row that it was entered by.
class LDuplicate {
 public:
  explicit LDuplicate(const LLevelConfig* theDuplicateCfg = nullptr) : m_DataCfg(theDuplicateCfg) {}
  const LLevelConfig* m_DataCfg;
};

// Remembers that a dungeon was entered, and no more: the battle modes keep the level that is being fought.
class LDuplicateManager {
 public:
  void EnterDuplicate(int /*theDuplicateID*/) { m_CurrentDuplicate.emplace(); }
  const LLevelConfig* GetCurrentDuplicateData() const { return nullptr; }

  std::optional<LDuplicate> m_CurrentDuplicate;
};
