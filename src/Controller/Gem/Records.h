#pragma once
#include "Common/UISessionID.h"
#include "Data/HeroRecord.h"

// Gem: the gems of one hero, and those of the bag.
struct GemData {
  static constexpr auto Id = UISessionID::Gem;
  enum Mode { ByShape = 1, BySet };
  Mode Type = ByShape;
  int heroId = 0;       // config id
  int SelectIndex = 1;  // the shape that is selected first
};

// GemCtrlSelectType: asks how the gem screen shall list.
struct GemCtrlSelectTypeData {
  static constexpr auto Id = UISessionID::GemCtrlSelectType;
  int heroId = 0;
};

// Why a gem is shown in detail.
enum class GemMode {
  PutOn = 1,  // from the bag, and its slot is empty
  Replace,    // from the bag, for the one in its slot
  TakeOff,    // worn, on the gem screen
  Look,       // to be devoured; or the worn one beside its rival
  Worn = 6,   // on the hero screen
};

// A gem, and how the player came to it.
struct ChosenGem {
  GemstoneRecord GemData;
  int heroId = 0;
  GemMode IsPutOn = GemMode::PutOn;
  bool IsReturnCard = false;  // from the hero screen, not from the gem screen
};

// GemInfo: a gem that was tapped on the gem screen or among those to be devoured.
struct GemInfoData : ChosenGem {
  static constexpr auto Id = UISessionID::GemInfo;
};

// GemInfoTwo: a gem that the hero wears.
struct GemInfoTwoData : ChosenGem {
  static constexpr auto Id = UISessionID::GemInfoTwo;
};

// GemUpgrade: a gem grows by devouring others.
struct GemUpgradeData : ChosenGem {
  static constexpr auto Id = UISessionID::GemUpgrade;
};

// GemUpFinish: it has gained a level.
struct GemUpFinishData : ChosenGem {
  static constexpr auto Id = UISessionID::GemUpFinish;
  GemstoneRecord OldGemData;
};

// GemPokedexInfo: one set of the catalogue.
struct GemPokedexInfoData {
  static constexpr auto Id = UISessionID::GemPokedexInfo;
  int SetId = 0;
};
