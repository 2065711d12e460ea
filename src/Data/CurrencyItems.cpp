#include "Data/CurrencyItems.h"

#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Host/Text.h"

namespace {

LDataManager& Data() { return LDataManager::Instance(); }
int ClassOf(int item) { return Data().GetItemConfigByID(item).Class; }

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
      return Data().GetVit();
    case 3:
      return Data().GetSkillPoint();
    case 8:
      return Data().GetAreaPower();
    case 9:
      return Data().GetAxis();
    case 10:
      return Data().GetGold();
    case 11:
      return Data().GetGem();
    case 12:
      return Data().GetArenaCoin();
    case 13:
      return Data().GetFarawayCoin();
    default:
      return {};
  }
}

std::string GetCurrenciesNumberString(int item) {
  const auto lack = [](const char* currency) {
    return host::Format(Data().GetLanguageConfigByID("TID_Des_Common_0401"), currency);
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
