#pragma once
#include <cstdint>
#include <optional>
#include <string>

// Some items stand for currencies, whose amounts the player's record holds and not the bag.
int64_t AmountOf(int item);  // how much the player has of it, be it a currency or in the bag
bool ItemIsCurrencies(int item);
std::optional<int64_t> GetCurrenciesNumber(int item);  // none for what lies in the bag, and for some currencies
std::string GetCurrenciesNumberString(int item);       // the text of a shortage, "" for most
