#include "UIScripts/HeroLooks.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Framework/FWFacade.h"
#include "Manager/LPrefabManager.h"
#include "Manager/LResManager.h"
#include "Manager/QualityColor.h"
#include "Manager/Texts.h"
#include "Manager/Widgets.h"

using host::Node;

namespace {

constexpr int CategoryIcons = 60000000;  // and the category
constexpr int ChipFrame = 0;             // in place of a quality

// What every card of the roster shows; all that only some show is put away.
void FillStudent(Node card, int heroId, int stars, int quality) {
  const HeroDisplayRow row = Game().GetHeroConfigJudgmentWakeByID(heroId);
  const bool grey = quality == ChipFrame;
  const Node category = card.Find("imgName/imgIcon"), picture = card.Find("iconParent/Icon");
  const Node potential = card.Find("Potential");
  if (row.cfg->category >= 1 && row.cfg->category <= 3) SetSprite(category, CategoryIcons + row.cfg->category);
  SetSprite(picture, row.Card_Pic);
  for (int i = 0; i < potential.ChildCount(); ++i) potential.Child(i).SetActive(i + 1 == row.cfg->aptitude);
  for (const Node part : {category, picture, potential}) part.SetMaterial(grey ? "UIGray" : "");

  const Node name = card.Find("imgName/Name"), title = card.Find("imgName/TitleText");
  name.SetText(Tid(row.cfg->Name));
  title.SetText(Tid(row.cfg->Title));
  for (const Node text : {name, title})
    text.SetTint(grey ? host::Color::Bytes(140, 140, 140) : host::Color::Bytes(255, 255, 255));

  GetMgr(mgr_name::PrefabManager).SetQualityLevel_258_364ByHero(card.Find("imgBack"), quality);
  const Node marks = card.Find("Star");
  for (int i = 0; i < marks.ChildCount(); ++i) marks.Child(i).SetActive(i < stars);
  for (const char* part : {"textLV", "textAdd"}) card.Find(part).SetActive(!grey);
  card.Find("imgSuiPian").SetActive(grey);
  for (const char* part : {"imgHint", "DianJiChaXun"}) card.Find(part).SetActive(false);
}

}  // namespace

std::string GradeText(int quality) {
  const int grade = GetFrameLv(quality);
  return grade ? "+" + std::to_string(grade) : "";
}

void ShowGrade(Node text, int quality) {
  text.SetText(GradeText(quality));
  if (GetFrameLv(quality)) text.SetTint(*GetColorByQualityAdd(quality));
}

void ShowGradedName(Node text, int heroId, int quality) {
  text.SetText(Tid(Game().GetHeroConfigByID(heroId).Name) + GradeText(quality));
  if (const auto color = GetColorByQualityAdd(quality)) text.SetTint(*color);
}

// The figures are large: each goes with its screen, and none into the dictionary of assets.
void ShowFigure(Node image, int heroId) {
  image.SetPicture({});
  GetMgr(mgr_name::ResManager)
      .GetSpriteByID(Game().GetHeroConfigByID(heroId).NewBatDebutPic,
                     [image](const host::Sprite& picture) { image.SetPicture(picture); });
}

void SetStudentsRegisterItem(Node card, int heroId, int level, int starLevel, int qualityLevel) {
  FillStudent(card, heroId, starLevel, qualityLevel);
  card.Find("textLV").SetText("Lv " + std::to_string(level));
  ShowGrade(card.Find("textAdd"), qualityLevel);
}

void SetWantedStudent(Node card, int heroId, int chips, int needed) {
  FillStudent(card, heroId, 0, ChipFrame);
  card.Find("imgSuiPian/Text").SetText(OutOf(std::min(chips, needed), needed));
  card.Find("imgSuiPian/Fill").SetFill(FillOf(chips, needed));
}

std::string OutOf(int64_t part, int64_t whole) { return std::to_string(part) + "/" + std::to_string(whole); }

double FillOf(int64_t part, int64_t whole) {
  return part >= whole ? 1 : static_cast<double>(part) / static_cast<double>(whole);
}

bool CanGrow(int heroId) {
  const auto open = [](int feature) { return !Game().GetLUpgradeConfigUnlockBool(feature); };
  return (open(feature::HeroStars) && Game().GetStrItemByHeroID(heroId)) ||
         (open(feature::Equipment) && !Game().GetitemByEquipmentByHeroId(heroId).empty()) ||
         (open(feature::Skills) && Game().GetSatisfySkillUpgrade(heroId)) ||
         (open(feature::HeroLevel) && Game().GetCardLevelUpgrade(heroId));
}
