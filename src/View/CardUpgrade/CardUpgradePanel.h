#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// The hero screen: its tabs, and the panels that they show.
class CardUpgradePanel : public UIView {
 public:
  using Six = std::array<Node, 6>;
  // One line of a piece of equipment. In the block with one column it has no arrow and no new value.
  struct PieceLine {
    Node Line, Title, OldValue, ToImage, NewValue;
  };
  struct PieceBlock {
    Node Block;
    PieceLine Quality, LV;
    std::array<PieceLine, 2> Pro;
  };

  void Start() override;

  Node LeaveBut, AttributeBut, EquipmentBut, UpStarBut, GemBut, SpEQBut;
  Node Gem, Emblem;

  // Card, summary and profile.
  Node Attribute, UpgradeBut, SkillBut, InfoBut, ResetBut, Role, RoleCard, Attribute2;
  Six SummaryValues;  // level, health, restore, attack, armour, resistance
  Node Index, Info_Head, Info_NiName, Info_TitleName, Info_FC_Value, Backdrop_txt, Location_txt, CloseIndex_But;
  std::array<Node, 3> Categories;
  std::array<Node, 10> ProfileValues;  // the same, then hit, dodge, crit and its resistance

  // Level.
  Node RoleExp, RoleExp_HeroLV, RoleExp_EXPtxt, RoleExp_EXPImg, CloseRoleExp_But, EXPProps;
  Six EXPProp, EXPPropImg;

  // Skills.
  Node Skill, SD_But, CloseSkill_But;
  Six Skills;
  Node SkillDataPlane, SD_Icon, SD_Name, SD_Properties, SD_CD, SD_Lv, SD_Introduce, SD_Skill, SD_Gold, SD_Button;

  // Equipment.
  Node Equipment1, Equipment1_7, Equipment1_7_Exp;
  Six Pieces;
  Node EquipmentDataPlane, ED_EquipmentPre, ED_Name, ED_EXP, AddEXP, NewEXP, EXPValue;
  PieceBlock ED_A_Attribute, ED_A_Attribute2;
  Node UpDown, UpGold, UpLeftBut, UpRightBut;
  Node MaterialsDown, MaterialsGold, MaterialsLeftBut, MaterialsMiddleBut, MaterialsRightBut;
  Six Materials;
  Node AccessoryUpDown, AccessoryUpDown_TipsItemName, AccessoryUpDown_TipsItemText, AccessoryUpDown_TipsItemIcon;
  Node AccessoryUpDown_Gold, AccessoryUpDown_JinJiBi, AccessoryUpDown_Icon, AccessoryUpDown_MiddleBut;

  // Stars.
  Node Star, HeroPre, StarValue_OldValue, StarValue_NewValue, StarValue_toImage, StarNewValue, StarToImage;
  Node StarSkillText, GetWayBtn, Consume, Consume_Gold, Consume_ChangeBut, Consume_DetermineBut;
  Six Stars;
  std::array<Node, 5> StarOldValues, StarNewValues;

 private:
  Six Numbered(const std::string& path) const;
  PieceBlock FindPieceBlock(const std::string& path, bool twoColumns) const;
  void FindTabs();
  void FindSummary();
  void FindLevel();
  void FindSkills();
  void FindEquipment();
  void FindStars();
};
