/*
 * Shows the hero screens for three stages of growth: one hero just added, one halfway and one
 * fully grown. Prepare makes the three, and Tab opens the upgrade screen for one of them on a
 * given tab. Step and Reset supply what a single record can't: a before and after of the same
 * hero, and a reset confirmed by tapping.
 */
#include <string>

#include "Common/Records/CardUpgradeData.h"
#include "Common/Records/RoleAttributeData.h"
#include "Controller/CardReset/Records.h"
#include "Controller/CardUpgrade/Records.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/Formulas/Heroes.h"
#include "Growth/Grown.h"
#include "Kit/Setting.h"
#include "Screens/Gallery.h"

namespace gallery {
namespace {

constexpr int Halfway = 1002, Grown = 1001;
const int New = kit::Setting("HERO", 1005);  // any but these two

void Prepare(practice::Call& call) {
  call.Role().set_level(60);
  call.AddHero(New);
  grown::Make(call, Halfway,
              {.Level = 32, .Star = 3, .Quality = 5, .SkillLevel = 20, .PieceQuality = 6, .PieceLevel = 99});
  // The grown hero is at level 60, the same as the role; the halfway one is at 32.
  grown::Make(call, Grown, {.Level = 60, .Star = 6, .Quality = 13, .SkillLevel = 57, .PieceQuality = 13});
  grown::Wear(call, Grown, {600001, 600002, 600003, 600004, 600011, 600018}, 820020);
  call.Grant({{511008, 10}, {511011, 3}, {304100, 4}, {304101, 2}});
}

Exhibit Tab(int hero, NewType tab, const std::string& name, std::vector<std::string> taps = {}) {
  // The record for the screen names only the hero. The tab is kept in the game's shared state, so
  // it is set before the screen opens, and each exhibit has to set its own.
  return {.Opens = CardUpgradeData{hero}, .Name = name, .Then = Taps(std::move(taps)), .Before = [tab] {
            Game().SetCardUpgradeType(static_cast<int>(tab));
          }};
}

HeroStepData Step() {
  // The earlier state is a copy of the saved hero. Changing the original instead would alter the
  // player's data for the exhibits that follow.
  const HeroDataPtr after = Game().GetSaveHeroData(Halfway), before = std::make_shared<HeroData>(*after);
  --before->qualityLevel;
  before->HealthMax -= 400, before->PA -= 60, before->fc -= 150;
  return {before, after};
}

// The first confirmation is refused, since the server has previewed nobody; the second one has that done.
void Reset() {
  for (int i = 0; i < 3; ++i) {
    // Clears away the prompt that the last tap brought up, so that the button can be tapped again.
    CloseWindow(UISessionID::PromptTips);
    Tap("Frame/Bottom/Frame/TupoBtn");
  }
}

std::vector<Exhibit> Exhibits() {
  const std::string fill = "EquipmentDataPlane/Down/MaterialsDown/LeftBut";
  // The extra views come first here, and the plain tabs are put in front of them below.
  std::vector<Exhibit> all = {
      {UISessionID::StudentsRegister},
      Tab(New, NewType::Equipment, "new-ring", {"Equipment1/5/But", fill}),
      Tab(New, NewType::Skill, "new-skill", {"Skill/Skill3/Button"}),
      Tab(Halfway, NewType::Equipment, "halfway-equipment"),
      Tab(Halfway, NewType::Equipment, "halfway-ring", {"Equipment1/5/But"}),
      Tab(Halfway, NewType::UpStar, "halfway-stars"),
      Tab(Grown, NewType::Skill, "grown-skill", {"Skill/Skill1/Button"}),
      Tab(Grown, NewType::Gem, "grown-totals", {"Gem/ProFrame/RightBtn"}),
      {CardUpUniversalStoneData{New}},
      {Opener(UISessionID::CardStarUpgrade, Step)},
      {Opener(UISessionID::CardUpQuality, Step)},
      {CardUpQualityConsumeData{Halfway}},
      {CardUpQualityTipsData{{{300006, 20}, {300007, 4000}}}},
      {[] {
        return SelectMaterialData{item_class::AttackMaterial,
                                  *Game().GetSaveEquipmentForType(New, slot::AttackAccessory),
                                  std::vector{304100, 304101}};
      }},
      {RoleAttributeData{Grown}},
      {RoleAttributeData{1020}, "foreign"},
      {CardResetData{Halfway,
                     {{302005, 12}, {302001, 3}, {item::Gold, 123456}, {300001, 99999}, {300006, 7}, {303000, 2}}}},
      {CardResetData{Halfway}, "done", Reset}};
  int tab = 0;
  // The names must follow the order of NewType, whose values are counted from 1: "stats" is 1 and
  // "emblem" is 8.
  for (const std::string name : {"stats", "equipment", "level", "stars", "skills", "profile", "gems", "emblem"}) {
    // Inserting at the front reverses the order, so the list begins with "grown-emblem" and
    // "new-emblem" and comes to "new-stats" last. The number goes up here only, and the next line
    // uses the same tab for the grown hero.
    all.insert(all.begin(), Tab(New, static_cast<NewType>(++tab), "new-" + name));
    all.insert(all.begin(), Tab(Grown, static_cast<NewType>(tab), "grown-" + name));
  }
  return all;
}
const Wing Heroes("Heroes", Exhibits(), Prepare);

}  // namespace
}  // namespace gallery
