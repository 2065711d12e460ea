/*
 * Finds out by an item's class whether it stands for a currency, how much the player has of it and
 * what to say when it runs short. Each function starts from ClassOf and has its own list of
 * classes, so a class known to one may fall to the default of another. Amounts of currencies come
 * from the player's getters, other amounts from the bag and the gemstone list.
 */
#include "Data/CurrencyItems.h"

#include <algorithm>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Host/Text.h"

namespace {

constexpr int Spare = 66;  // the class of a currency that no item has yet

int ClassOf(int item) { return Game().GetItemConfigByID(item).Class; }

}  // namespace

bool ItemIsCurrencies(int item) {
  switch (ClassOf(item)) {
    case item_class::Energy:
    case item_class::SkillPoints:
    case item_class::ActionPower:
    case item_class::Vigour:
    case item_class::Gold:
    case item_class::Diamonds:
    case item_class::ArenaCoins:
    case item_class::ExpeditionCoins:
    case item_class::UniversalStone:
    case Spare:
      return true;
    default:
      return false;
  }
}

int64_t AmountOf(int item) {
  switch (ClassOf(item)) {
    case item_class::Energy:
      return Game().GetVit();
    case item_class::SkillPoints:
      return Game().GetSkillPoint();
    case item_class::ActionPower:
      return Game().GetActionPower();
    case item_class::Vigour:
      return Game().GetAreaPower();
    case item_class::Axis:
      return Game().GetAxis();
    case item_class::Gold:
      return Game().GetGold();
    case item_class::Diamonds:
      return Game().GetGem();
    case item_class::ArenaCoins:
      return Game().GetArenaCoin();
    case item_class::ExpeditionCoins:
      return Game().GetFarawayCoin();
    case item_class::ChallengeCoins:
      return Game().GetPkCoin();
    default:
      // Gemstones are counted one record at a time on top of the bag: with none in the bag and
      // three records of this id the answer is 3. Classes without a case above, the universal
      // stone among them, are counted this way too.
      return Game().GetItemCount(item) +
             std::ranges::count(Game().GetGemstoneList(), item, &GemstoneRecord::gemstoneId);
  }
}

std::optional<int64_t> GetCurrenciesNumber(int item) {
  switch (ClassOf(item)) {
    case item_class::Energy:
    case item_class::SkillPoints:
    case item_class::Vigour:
    case item_class::Axis:
    case item_class::Gold:
    case item_class::Diamonds:
    case item_class::ArenaCoins:
    case item_class::ExpeditionCoins:
      return AmountOf(item);
    default:
      return {};
  }
}

std::string GetCurrenciesNumberString(int item) {
  const auto lack = [](const char* currency) {
    // The common text is a pattern that the currency's own text is put into.
    return host::Format(Game().GetLanguageConfigByID("TID_Des_Common_0401"), Game().GetLanguageConfigByID(currency));
  };
  switch (ClassOf(item)) {
    case item_class::Energy:
      return lack("TID_Lack_Energy");
    case item_class::SkillPoints:
      return lack("TID_Lack_SkillPoints");
    case item_class::Gold:
      return lack("TID_Lack_Gold");
    case item_class::Diamonds:
      return lack("TID_Lack_Diamonds");
    default:
      return {};
  }
}
