#include "Data/CurrencyItems.h"

#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Host/Text.h"

namespace {

int ClassOf(int item) { return Game().GetItemConfigByID(item).Class; }

}  // namespace

bool ItemIsCurrencies(int item) {
  switch (ClassOf(item)) {
    case 1:
    case 3:
    case 7:
    case 8:
    case 10:
    case 11:
    case 12:
    case 13:
    case 33:
    case 66:
      return true;
    default:
      return false;
  }
}

std::optional<int64_t> GetCurrenciesNumber(int item) {
  switch (ClassOf(item)) {
    case 1:
      return Game().GetVit();
    case 3:
      return Game().GetSkillPoint();
    case 8:
      return Game().GetAreaPower();
    case 9:
      return Game().GetAxis();
    case 10:
      return Game().GetGold();
    case 11:
      return Game().GetGem();
    case 12:
      return Game().GetArenaCoin();
    case 13:
      return Game().GetFarawayCoin();
    default:
      return {};
  }
}

std::string GetCurrenciesNumberString(int item) {
  const auto lack = [](const char* currency) {
    return host::Format(Game().GetLanguageConfigByID("TID_Des_Common_0401"), currency);
  };
  switch (ClassOf(item)) {
    case 1:
      return lack("机能");
    case 3:
      return lack("技能点");
    case 10:
      return lack("金币");
    case 11:
      return lack("钻石");
    default:
      return {};
  }
}
