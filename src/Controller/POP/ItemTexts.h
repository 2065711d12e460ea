#pragma once
#include <string>

#include "Data/CurrencyItems.h"
#include "Excels/ItemTables.h"
#include "Manager/QualityColor.h"
#include "Manager/Texts.h"
#include "Manager/UISession.h"

// What the pop-ups about an item write alike.

// Nobody has a store of experience.
inline std::string HaveText(const LItemConfig& item) {
  const bool isExperience = item.Id == item::HeroExperience || item.Id == item::PlayerExperience;
  return isExperience ? "" : Tid("TID_UI_Common_0006", AmountOf(item.Id));
}

inline void ShowName(Node text, const LItemConfig& item) {
  text.SetText(Tid(item.ItemName));
  SetItemTxtColor(text, item.QualityLevel);
}
