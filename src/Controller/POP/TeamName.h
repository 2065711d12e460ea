#pragma once
#include <string>

#include "Data/LDataManager.h"
#include "Excels/Formulas/Presets.h"
#include "UIScripts/Screen.h"

// Whether a saved team may be called that. If not, a toast tells why.
inline bool CheckTeamName(const std::string& name) {
  const char* fault = name.empty()                                             ? "TID_Tips_Team_0001"
                      : Game().GetSensitiveWords(name)                         ? "TID_Tips_Common_0003"
                      : host::CountCharacters(name) > formula::LongestTeamName ? "TID_Tips_Team_0002"
                                                                               : nullptr;
  if (fault) ShowToast(Tid(fault));
  return !fault;
}
