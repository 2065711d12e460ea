#include "Manager/Texts.h"

#include <cmath>

#include "Data/LDataManager.h"
#include "Excels/TextTables.h"

std::string Tid(std::string_view id) { return Game().GetLanguageConfigByID(id); }

std::string WeekdayName(int day) { return Tid("TID_UI_Weekday_" + std::to_string(day)); }

std::string SkillText(std::string_view id, int level) {
  std::string text = Tid(id);
  int place = 0;
  for (const SkillTextParam& param : Game().GetLanguageConfigByIDtoDecParam(id)) {
    double value = param.Base + param.Growth * (level - 1);
    if (param.Decimals >= 0 && param.Decimals <= 5) {
      const double unit = std::pow(10, param.Decimals);
      value = std::trunc(value * unit + std::copysign(1e-7, value)) / unit;  // 0.29 is no 0.28
    }
    const std::string mark = "{" + std::to_string(++place) + "}", number = host::ShowNumber(value);
    for (size_t at = text.find(mark); at != std::string::npos; at = text.find(mark, at + number.size()))
      text.replace(at, mark.size(), number);
  }
  return text;
}
