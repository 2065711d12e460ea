#pragma once
#include <functional>
#include <optional>
#include <string>

#include "Controller/CardUpgrade/HeroPage.h"
#include "Excels/Formulas/Heroes.h"

// A copy of one piece of equipment, with its rows.
struct Piece : EquipRecord {
  static Piece Of(int heroId, int type);  // as the hero wears it now
  int Cap() const { return static_cast<int>(Quality.LevelUp); }
  const LCostConfig& NextLevel() const;
  // Names it in a request.
  template <typename Message>
  Message Request() const {
    Message request;
    request.set_heroid(heroId);
    request.set_equipid(id);
    return request;
  }

  int Type;
  const LEquipQualityConfig& Quality;
  const LEquipStarConfig& Star;
};

// One way to raise a piece, in the lower part of the equipment page. All of them write into the same two blocks of
// numbers: one with a single column, one that compares old and new.
class EquipmentSheet : public HeroPage {
 public:
  using HeroPage::HeroPage;

 protected:
  Piece Present(int type) const { return Piece::Of(Hero().heroId, type); }
  void Open(Node sheet, const char* motion, bool withExperience = false);  // in place of the others
  bool HasGold(int64_t gold);                                              // else it refuses

  void ShowNumbers(const Piece& piece, const std::string& level);
  void ShowNextQuality(const Piece& piece);
  void ShowAtLevel(const Piece& piece, std::optional<int> level);  // without a level there is nothing new yet

 private:
  using Foresight = std::function<std::optional<std::string>(const EquipAttribute&)>;
  void ShowBlock(CardUpgradePanel::PieceBlock& block, const Piece& piece, const Foresight& then);
};
