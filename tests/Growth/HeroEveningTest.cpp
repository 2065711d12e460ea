#include <map>
#include <string>

#include "Excels/Formulas/Heroes.h"
#include "Growth/Grown.h"
#include "Kit/Evening.h"

namespace {

constexpr int Ada = 1001;
constexpr auto Roster = UISessionID::StudentsRegister, Growth = UISessionID::CardUpgrade,
               Reset = UISessionID::CardReset;
const std::string Down = "EquipmentDataPlane/Down/";

class HeroEvening : public kit::Evening {
 protected:
  static HeroData Hero() { return *Game().GetSaveHeroData(Ada); }
  static std::string Says(const std::string& path) { return On(Growth, path).Text(); }
  void Do(const std::string& path) { PressOn(Growth, path); }
  void OpenAda() { PressOn(Roster, "Content/ScrollView/Content/1001/Button"); }
  void RaisePiece(int type) {
    Do("Equipment1/" + std::to_string(type) + "/But");
    Do(Down + "UpDown/LeftBut");
    Do(Down + "MaterialsDown/MiddleBut");
  }
  void OpenReset() {
    PressOn(UISessionID::Home, "FatoryBut");
    PressOn(UISessionID::FactoryHome, "ScrollViewInfo/Content/Regenerate");
  }
};

TEST_F(HeroEvening, AHeroIsSummonedAnotherGrowsInEveryWayAndIsReset) {
  EnterAs(20, [](practice::Call& call) {
    call.Give({{302005, 5}, {511007, 10}, {511001, 15}, {item::UniversalStone, 10}, {300006, 20}, {300007, 4}});
    call.Give({{item::Gold, 50000}, {item::SkillPoints, 10}});
  });
  PressOn(UISessionID::Home, "HeroBut");
  PressOn(Roster, "Content/ScrollView/Content/1007/DianJiChaXun");
  PressOn(UISessionID::GetCard, "LeaveBut");
  EXPECT_TRUE(Game().HasTheCard(1007));
  OpenAda();

  Do("Attribute/UpgradeBut");
  Advance(0.3);
  Hold(On(Growth, "EXPProps/Frame/EXPProp6/Button"));
  Advance(2);
  LetGo();
  Advance(1);
  const std::string experience = Says("RoleExp/EXPtxt");
  EXPECT_EQ(Says("RoleExp/HeroLV") + " " + experience, "20 9460/4160");
  Do("RoleExp/TopPanle/LeaveBut");
  Do("Attribute/SkillBut");
  Do("Skill/Skill1/Button");
  Do("SkillDataPlane/Button");
  EXPECT_EQ(Says("SkillDataPlane/Lv"), "Lv 2/20");
  Do("UpStarBut");
  Do("Consume/ChangeBut");
  PressOn(UISessionID::CardUpUniversalStone, "TenBut");
  PressOn(UISessionID::CardUpUniversalStone, "ExitBut/Tips");
  Do("Consume/DetermineBut");
  ASSERT_TRUE(UntilShown(UISessionID::CardStarUpgrade));
  EXPECT_EQ(On(UISessionID::CardStarUpgrade, "AttributeTwo/Life/NewValue").Text(), std::to_string(Hero().hp));
  EXPECT_LT(std::stoi(On(UISessionID::CardStarUpgrade, "AttributeTwo/Life/OldValue").Text()), Hero().hp);
  PressOn(UISessionID::CardStarUpgrade, "BGBut");

  Do("EquipmentBut");
  for (const int type : {slot::Weapon, slot::Top, slot::Bottom, slot::Shoes}) RaisePiece(type);
  Shot("hero-piece-raised");
  Do("Equipment1/7/Exp");
  PressOn(UISessionID::CardUpQualityConsume, "Frame/TupoBtn");
  PressOn(UISessionID::CardUpQuality, "BGBut");
  EXPECT_EQ(Hero().qualityLevel, 2);
  EXPECT_EQ(Says("Equipment1/7/Text2"), "0/4");

  // To the source of his chips, into a team there, and back.
  Do("UpStarBut");
  Do("Star/GetWayBtn");
  ASSERT_TRUE(UntilShown(UISessionID::NItemGetWayInfo));
  Tap(On(UISessionID::NItemGetWayInfo).FindAll("GetWayItem").at(1));  // below the arena shop
  PressOn(UISessionID::NLevel, "Content/ScrollViewInfo/Content/20105/Card");
  PressOn(UISessionID::PvELevelInformation, "Team/AdjustmentBut");
  ASSERT_TRUE(UntilShown(UISessionID::PvEOptions));
  Advance(1);
  Hold(On(UISessionID::PvEOptions, "AllHero/All/1@1001"));
  Advance(2);
  LetGo();
  EXPECT_EQ(On(UISessionID::RoleAttribute, "Attribute/Attack_value").Text(), std::to_string(Hero().atk));
  PressOn(UISessionID::RoleAttribute, "BGBut/Tips");
  PressOn(UISessionID::PvEOptions, "CancelBut");
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");
  PressOn(UISessionID::NLevel, "Content/btnFanHui");
  ASSERT_TRUE(UntilShown(Growth));
  EXPECT_EQ(On(Growth, "Star").Opacity(), 1);
  EXPECT_EQ(Says("Star/ProFrame/ProValue/OldValue/Attack/Value"), std::to_string(Hero().atk));

  const std::string attack = Says("Attribute2/Attack/Value"), tonics = Says("EXPProps/Frame/EXPProp6/Text");
  LogInAgain();
  PressOn(UISessionID::Home, "HeroBut");
  OpenAda();
  Do("Attribute/UpgradeBut");
  EXPECT_EQ(Says("Attribute2/Attack/Value"), attack);
  EXPECT_EQ(Says("RoleExp/EXPtxt"), experience);
  EXPECT_EQ(Says("EXPProps/Frame/EXPProp6/Text"), tonics);
  Do("LeaveBut");
  PressOn(Roster, "Content/btnFanHui");

  OpenReset();
  PressOn(UISessionID::OwnDownCard, "Own/Own/1007/But");
  PressOn(UISessionID::OwnDownCard, "Own/Own/1001/But");
  std::map<int, int64_t> expected;
  const auto held = [](int item) { return item == item::Gold ? Game().GetGold() : Game().GetItemCount(item); };
  for (const Node row : On(Reset, "Frame/GetItem/ScrollView/GetItemList").Children())
    if (row.Visible())
      expected[std::stoi(row.Name())] = held(std::stoi(row.Name())) + std::stoi(row.Find("NumBg/Num").Text());
  EXPECT_GT(expected.size(), 5u);
  PressOn(Reset, "Frame/Bottom/Frame/TupoBtn");
  PressOn(Reset, "Animation/BgBtn");
  EXPECT_EQ(On(Reset, "Frame/Consume/Value").Text(), "60") << "the price of the next reset";
  for (const Node row : On(Reset, "Frame/GetItem/ScrollView/GetItemList").Children()) EXPECT_FALSE(row.Visible());
  EXPECT_EQ(Hero().level, 1);
  EXPECT_EQ(Hero().starLevel, 2);
  for (const auto& [item, count] : expected) EXPECT_EQ(held(item), count) << item;
  LogInAgain([](practice::Call& call) { grown::Make(call, Ada, {.Level = 20, .Star = 2}); });
  OpenReset();
  ASSERT_TRUE(UntilShown(Reset));
  EXPECT_EQ(On(Reset, "Frame/Consume/Value").Text(), "60") << "the price of a second reset";
}

TEST_F(HeroEvening, WeaponAndRingRiseByAQualityAndStaySo) {
  EnterAs(25, [](practice::Call& call) { call.Give({{item::Gold, 9000}, {item::ArenaCoins, 15}, {304101, 2}}); });
  PressOn(UISessionID::Home, "HeroBut");
  OpenAda();
  Do("EquipmentBut");
  RaisePiece(slot::Weapon);
  Do("Equipment1/5/But");
  Do(Down + "MaterialsDown/Materials/Material1/Material/Button");
  for (int i = 0; i < 2; ++i) PressOn(UISessionID::SelectMaterial, "Matters/Matter2/AddBut");
  PressOn(UISessionID::SelectMaterial, "DetermineBut");
  Do(Down + "MaterialsDown/RightBut");
  Do(Down + "AccessoryUpDown/MiddleBut");
  LogInAgain();
  for (const int type : {slot::Weapon, slot::AttackAccessory}) {
    EXPECT_EQ(Game().GetSaveEquipmentForType(Ada, type)->qualityLevel, 2);
    EXPECT_EQ(Game().GetSaveEquipmentForType(Ada, type)->level, 1);
  }
  EXPECT_EQ(Game().GetArenaCoin(), 0);
}

}  // namespace
