#include "View/CardUpgrade/CardUpgradePanel.h"

#include <string>

#include "Manager/Widgets.h"
#include "View/CardUpgrade/StatLines.h"

using namespace std::string_literals;

void CardUpgradePanel::Start() {
  FindTabs();
  FindSummary();
  FindLevel();
  FindSkills();
  FindEquipment();
  FindStars();

  Gem = Find("Gem");
  Label("Gem/ChangeBtn/Text", "TID_Hero_ChangeGems");
  Label("Gem/PokedexBtn/Text", "TID_Hero_GemCatalogue");
  Emblem = Find("Emblem");
  Label("Emblem/UpgradeBtn/Text", "TID_Button_Card_0010");
  Label("Emblem/ComposeBtn/Text", "TID_Hero_MixEmblems");
  Label("Emblem/Frame/ChangeBtn/Text", "TID_Hero_ChangeEmblem");
}

CardUpgradePanel::Six CardUpgradePanel::Numbered(const std::string& path) const {
  Six nodes;
  for (size_t i = 0; i < nodes.size(); ++i) nodes[i] = Find(path + std::to_string(i + 1));
  return nodes;
}

void CardUpgradePanel::FindTabs() {
  Label("Top/Name", "TID_UI_Card_0001");
  LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
  AttributeBut = Button("AttributeBut", "TID_Button_Card_0100");
  EquipmentBut = Button("EquipmentBut", "TID_Button_Card_0103");
  UpStarBut = Button("UpStarBut", "TID_Button_Card_0104");
  GemBut = Button("GemBut", "TID_Hero_GemTab");
  SpEQBut = Button("SpEQBut", "TID_Hero_EmblemTab");
  Attribute = Find("Attribute");
  UpgradeBut = Button("Attribute/UpgradeBut", "TID_Button_Card_0101");
  SkillBut = Button("Attribute/SkillBut", "TID_Button_Card_0102");
  InfoBut = Button("Attribute/InfoBut", "TID_Button_Card_0105");
  ResetBut = Button("Attribute/ResetBut", "TID_Hero_Refine");
}

void CardUpgradePanel::FindSummary() {
  Role = Find("Role");
  RoleCard = Find("Role/SquareHero2");
  Attribute2 = Find("Attribute2");
  Label("Attribute2/Lv/Title", "TID_Hero_Level");
  SummaryValues[0] = Find("Attribute2/Lv/Value");
  for (size_t i = 0; i < MainStatLines; ++i) {
    Label("Attribute2/"s + StatLines[i].Name + "/Title", StatLines[i].Label);
    SummaryValues[i + 1] = Find("Attribute2/"s + StatLines[i].Name + "/Value");
  }

  Index = Find("Index");
  Info_Head = Find("Index/Info/HeadItem/HeadIcon");
  Info_NiName = Find("Index/Info/Name/NiName");
  Info_TitleName = Find("Index/Info/Name/TitleName");
  Info_FC_Value = Find("Index/Info/FC/Value");
  Label("Index/Info/FC/Text", "TID_UI_Card_0011");
  Categories = {Find("Index/Info/Type/Jianreng"), Find("Index/Info/Type/shalu"), Find("Index/Info/Type/Moneng")};
  for (int i = 0; i < 3; ++i) SetSprite(Categories[i], 60000001 + i);
  Label("Index/Attribute/Lv/Title/Text", "TID_UI_Card_0019");
  ProfileValues[0] = Find("Index/Attribute/Lv/Value");
  for (size_t i = 0; i < StatLines.size(); ++i) {
    Label("Index/Attribute/"s + StatLines[i].Name + "/Title/Text", StatLines[i].Label);
    ProfileValues[i + 1] = Find("Index/Attribute/"s + StatLines[i].Name + "/Value");
  }
  Label("Index/Des/Backdrop/Title/Name/Text", "TID_UI_Card_0030");
  Label("Index/Des/Location/Title/Name/Text", "TID_UI_Card_0031");
  Backdrop_txt = Find("Index/Des/Backdrop/DescribeDes/Des");
  Location_txt = Find("Index/Des/Location/LocateDes/Des");
  CloseIndex_But = Find("Index/TopPanle/LeaveBut");
}

void CardUpgradePanel::FindLevel() {
  RoleExp = Find("RoleExp");
  RoleExp_HeroLV = Find("RoleExp/HeroLV");
  RoleExp_EXPtxt = Find("RoleExp/EXPtxt");
  RoleExp_EXPImg = Find("RoleExp/EXPImgPrent/EXPImg");
  CloseRoleExp_But = Find("RoleExp/TopPanle/LeaveBut");
  EXPProps = Find("EXPProps");
  Label("EXPProps/Prompt/Text", "TID_Des_Card_0109");
  EXPProp = Numbered("EXPProps/Frame/EXPProp");
  for (size_t i = 0; i < EXPProp.size(); ++i) {
    const std::string number = std::to_string(i + 1);
    const std::string prop = "EXPProps/Frame/EXPProp" + number + "/Img" + number;
    Label(prop + "/Text", "TID_Hero_Exp");
    EXPPropImg[i] = Find(prop + "/Vaule");
  }
}

void CardUpgradePanel::FindSkills() {
  Skill = Find("Skill");
  Label("Skill/Prompt/Text", "TID_Des_Card_0111");
  Skills = Numbered("Skill/Skill");
  for (const Node slot : Skills) Label("Skill/" + slot.Name() + "/IsUnlock/Text", "TID_UI_Card_0028");
  SD_But = Find("Skill/But");
  CloseSkill_But = Find("Skill/TopPanle/LeaveBut");

  SkillDataPlane = Find("SkillDataPlane");
  Label("SkillDataPlane/Consume1/Text", "TID_UI_Common_0300");
  Label("SkillDataPlane/Consume2/Text", "TID_UI_Common_0300");
  SD_Icon = SkillDataPlane.Find("SklillFrame/Icon");
  SD_Name = SkillDataPlane.Find("Name");
  SD_Properties = SkillDataPlane.Find("Properties");
  SD_CD = SkillDataPlane.Find("CD");
  SD_Lv = SkillDataPlane.Find("Lv");
  SD_Introduce = SkillDataPlane.Find("Introduce");
  SD_Skill = SkillDataPlane.Find("Skill");
  SD_Gold = SkillDataPlane.Find("Gold");
  SD_Button = Button("SkillDataPlane/Button", "TID_Button_Card_0013");
}

CardUpgradePanel::PieceBlock CardUpgradePanel::FindPieceBlock(const std::string& path, bool twoColumns) const {
  const Node block = Find(path);
  const auto line = [&](const char* name) -> PieceLine {
    const Node row = block.Find(name);
    if (!twoColumns) return {row, row.Find("Text"), row.Find("Pro/Value"), {}, {}};
    return {row, row.Find("Text"), row.Find("Value/OldValue"), row.Find("Value/ToImage"), row.Find("Value/NewValue")};
  };
  Label(path + "/Quality/Text", "TID_UI_Card_0113");
  Label(path + "/LV/Text", "TID_Hero_PieceLevel");
  return {block, line("Quality"), line("LV"), {line("Pro1"), line("Pro2")}};
}

void CardUpgradePanel::FindEquipment() {
  Equipment1 = Find("Equipment1");
  Pieces = Numbered("Equipment1/");
  Equipment1_7 = Find("Equipment1/7");
  Equipment1_7_Exp = Find("Equipment1/7/Exp");
  Label("Equipment1/7/Text1", "TID_UI_Equip_0004");
  Label("Equipment1/7/Lv/Text", "TID_Hero_Break");
  Label("EquipmentUpSucceed/Img/Text", "TID_UI_EquipmentUpSucceed_0001");

  EquipmentDataPlane = Find("EquipmentDataPlane");
  ED_EquipmentPre = EquipmentDataPlane.Find("BG/EquipmentPre/Icon");
  ED_Name = EquipmentDataPlane.Find("BG/Name");
  ED_EXP = EquipmentDataPlane.Find("BG/EXPBanner");
  AddEXP = ED_EXP.Find("AddEXP");
  NewEXP = ED_EXP.Find("NewEXP");
  EXPValue = ED_EXP.Find("Value");
  ED_A_Attribute = FindPieceBlock("EquipmentDataPlane/Attribute", false);
  ED_A_Attribute2 = FindPieceBlock("EquipmentDataPlane/AttributeTwo", true);

  const std::string down = "EquipmentDataPlane/Down/";
  for (const char* sheet : {"UpDown", "MaterialsDown", "AccessoryUpDown"})
    Label(down + sheet + "/Gold/HuoBi/Text", "TID_UI_Common_0300");
  UpDown = Find(down + "UpDown");
  UpGold = UpDown.Find("Gold/ConsumeValue/Value1/Value");
  UpLeftBut = Button(down + "UpDown/LeftBut", "TID_Button_Card_0009");
  UpRightBut = Button(down + "UpDown/RightBut", "TID_Button_Card_0010");

  MaterialsDown = Find(down + "MaterialsDown");
  Materials = Numbered(down + "MaterialsDown/Materials/Material");
  MaterialsGold = MaterialsDown.Find("Gold/ConsumeValue/Value1/Value");
  MaterialsLeftBut = Button(down + "MaterialsDown/LeftBut", "TID_Button_Common_0010");
  MaterialsMiddleBut = Button(down + "MaterialsDown/MiddleBut", "TID_Button_Card_0020");
  MaterialsRightBut = Button(down + "MaterialsDown/RightBut", "TID_Button_Card_0010");

  AccessoryUpDown = Find(down + "AccessoryUpDown");
  AccessoryUpDown_TipsItemName = AccessoryUpDown.Find("EquipTips/Tips1/Text1");
  AccessoryUpDown_TipsItemText = AccessoryUpDown.Find("EquipTips/Tips1/Text2");
  AccessoryUpDown_TipsItemIcon = AccessoryUpDown.Find("EquipTips/Tips1/ItemIcon");
  AccessoryUpDown_Gold = AccessoryUpDown.Find("Gold/ConsumeValue/Value1/Value");
  AccessoryUpDown_JinJiBi = AccessoryUpDown.Find("Gold/ConsumeValue/Value2/Value");
  AccessoryUpDown_Icon = AccessoryUpDown.Find("Gold/ConsumeValue/Value2/Icon/Image");
  AccessoryUpDown_MiddleBut = Button(down + "AccessoryUpDown/MiddleBut", "TID_Button_Card_0020");
}

void CardUpgradePanel::FindStars() {
  static constexpr std::array<StatLine, MainStatLines> Lines = {{{"Lift", "TID_Hero_StarLife"},
                                                                 {"Recover", "TID_Hero_StarRecover"},
                                                                 {"Attack", "TID_Hero_StarAttack"},
                                                                 {"Armor", "TID_Hero_StarArmor"},
                                                                 {"MagicResistance", "TID_Hero_StarResistance"}}};
  Star = Find("Star");
  Label("Star/ProFrame/ProTitle/Text", "TID_Hero_StarStats");
  HeroPre = Find("Star/HeroPre/Head");
  Stars = Numbered("Star/Star");
  StarValue_OldValue = Find("Star/ProFrame/StarValue/OldValue");
  StarValue_NewValue = Find("Star/ProFrame/StarValue/NewValue");
  StarValue_toImage = Find("Star/ProFrame/StarValue/toImage");
  StarNewValue = Find("Star/ProFrame/ProValue/NewValue");
  StarToImage = Find("Star/ProFrame/ProValue/toImage");
  for (size_t i = 0; i < Lines.size(); ++i) {
    const std::string before = "Star/ProFrame/ProValue/OldValue/"s + Lines[i].Name;
    const std::string after = "Star/ProFrame/ProValue/NewValue/"s + Lines[i].Name;
    Label(before + "/Text", Lines[i].Label);
    Label(after + "/Text", Lines[i].Label);
    StarOldValues[i] = Find(before + "/Value");
    StarNewValues[i] = Find(after + "/Value");
  }
  StarSkillText = Find("Star/ProFrame/StarSkillValue");
  GetWayBtn = Button("Star/GetWayBtn", "TID_Hero_FindChips");

  Consume = Find("Consume");
  Label("Consume/HuoBi/Text", "TID_UI_StarUpgrade_0011");
  Consume_Gold = Find("Consume/Gold");
  Consume_ChangeBut = Button("Consume/ChangeBut", "TID_Button_Card_0005");
  Consume_DetermineBut = Button("Consume/DetermineBut", "TID_Button_Card_0006");
}
