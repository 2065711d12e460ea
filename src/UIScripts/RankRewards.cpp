#include "UIScripts/RankRewards.h"

#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "UIScripts/Screen.h"

std::string NumberedRules(int description) {
  std::string rules;
  int number = 0;
  for (const auto& paragraph : Game().GetDescriptionConfigByID(description).DesList)
    rules += Tid("TID_UI_Rules_Number", ++number) + Tid(paragraph.Des) + "\r\n";
  return rules;
}

std::string BracketTitle(const Range& places) {
  return places.First == places.Last ? Tid("TID_UI_Common_0603", places.First)
                                     : Tid("TID_UI_Common_0604", places.First, places.Last);
}

std::string BracketHint(const Range& places) {
  return places.First == places.Last ? Tid("TID_UI_Common_0600", places.First)
                                     : Tid("TID_UI_Common_0601", places.First, places.Last);
}

Node AddBracket(Node form, Node list, const std::string& title) {
  const Node line = AddRow(form, list);
  line.Find("Rewards/NameBg/Name").SetText(title);
  return line.Find("Rewards/Corp");
}
