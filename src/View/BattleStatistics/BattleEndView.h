#pragma once
#include <string>

#include "Manager/UISession.h"

// What the views at the end of a battle share.
class BattleEndView : public UIView {
 public:
  Node GradeEx, Lv, AddEX, Ex, LevelUP, Gold, GoldIcon;  // the player's level, his experience and the gold

 protected:
  void FindGrade(const std::string& path) {
    GradeEx = Find(path);
    Lv = GradeEx.Find("LV");
    AddEX = GradeEx.Find("AddEX");
    Ex = GradeEx.Find("ExBg/Ex");
    LevelUP = GradeEx.Find("ExBg/LevelUP");
    Label(path + "/ExBg/LevelUP/Text", "TID_UI_TeamsUpgrade_0001");
    Gold = GradeEx.Find("Gold");
    GoldIcon = GradeEx.Find("GoldIcon");
  }
  // A piece of advice to the beaten, with the texts of that number.
  Node Advice(const std::string& path, const std::string& text) const {
    Label(path + "/Title", "TID_Button_Battle_" + text);
    Label(path + "/Text", "TID_Des_Battle_" + text);
    return Find(path);
  }
};
