#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "Common/UISessionID.h"
#include "Data/CardProperty.h"

// The tabs of the hero screen, as SetCardUpgradeType stores them.
enum class NewType { Attribute = 1, Equipment, Upgrade, UpStar, Skill, Index, Gem, Emblem };

// CardUpUniversalStone: turns universal stones into that hero's chips.
struct CardUpUniversalStoneData {
  static constexpr auto Id = UISessionID::CardUpUniversalStone;
  int HeroId = 0;
  std::function<void()> BackCall;  // after each conversion
};

// CardStarUpgrade and CardUpQuality: a hero before and after the step.
struct HeroStepData {
  HeroDataPtr OldData, NewData;
};

// CardUpQualityConsume: what the hero's next quality costs.
struct CardUpQualityConsumeData {
  static constexpr auto Id = UISessionID::CardUpQualityConsume;
  int HeroId = 0;
  NewType Tab = NewType::Equipment;  // that the hero screen shows after a success
};

// CardUpQualityTips: only the materials.
struct CardUpQualityTipsData {
  static constexpr auto Id = UISessionID::CardUpQualityTips;
  std::vector<ItemCost> ConsumeList;
};

// The materials chosen for an accessory: one item id for each unit. None until a choice was made.
using MaterialList = std::optional<std::vector<int>>;

// SelectMaterial: chooses them.
struct SelectMaterialData {
  static constexpr auto Id = UISessionID::SelectMaterial;
  int Class = 0;  // of the materials
  EquipRecord Piece;
  MaterialList Chosen;
};
