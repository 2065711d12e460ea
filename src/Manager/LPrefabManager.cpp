#include "Manager/LPrefabManager.h"

#include <array>
#include <string>

#include "Common/ShowPart.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Framework/FWFacade.h"
#include "Manager/ComponentManager.h"
#include "Manager/QualityColor.h"
#include "Manager/Texts.h"
#include "Manager/UIManager.h"

namespace {

host::Sprite Picture(int id) { return GetMgr(mgr_name::ComMag).GetBuffSprite(id); }
Node Part(Node widget, std::string_view path) { return GetMgr(mgr_name::ComMag).RewriteFindChild(widget, path); }

// The frame of that name and number; number 0 is the first. Below it the template's own frame comes back.
void SetFrame(Node image, const char* name, int number) {
  if (number < 0)
    image.ResetPicture();
  else
    image.SetPicture(TheUI().m_AssetDic.Picture(name + std::to_string(number)));
}

void SetPicture(Node image, int id) {
  if (id)
    image.SetPicture(Picture(id));
  else
    image.ResetPicture();
}

void SetStars(Node widget, std::string_view path, int stars) {
  for (int i = 1; i <= 7; ++i) Reveal(Part(widget, std::string(path) + std::to_string(i)), i <= stars);
}

void PutUnder(Node parent, Node widget) {
  if (!(widget.Parent() == parent)) widget.SetParent(parent);
}

FilledWidget FillItem(Node widget, Node parent, int icon, WidgetHook hook) {
  PutUnder(parent, widget);
  FilledWidget filled{widget, Part(widget, "Body/Icon"), Part(widget, "Button")};
  SetPicture(filled.Icon, icon);
  HookUp(filled.Button, std::move(hook));
  return filled;
}

}  // namespace

void HookUp(Node button, WidgetHook hook) {
  if (!hook.pressed) return;
  button.SetActive(true);
  button.SetHook({[button, pressed = std::move(hook.pressed)] { pressed(button); },
                  [button, released = std::move(hook.released)](bool) {
                    if (released) released(button);
                  },
                  {}});
}

void LPrefabManager::SetQualityLevel_111_130ByHero(Node image, int quality) {
  if (quality == 0 || QualityBand(quality))
    SetFrame(image, "Commom_Background_RectangleInfo", QualityBand(quality) - 1);
}

void LPrefabManager::SetQualityLevel_111_130ByItem(Node image, int quality) {
  if (quality >= 0 && quality <= 5) SetFrame(image, "Commom_Background_RectangleInfo", quality - 1);
}

void LPrefabManager::SetQualityLevel_111_120ByItem(Node image, int quality) {
  if (quality >= 0 && quality <= 5) SetFrame(image, "Commom_Background_Rectangle", quality - 1);
}

void LPrefabManager::SetQualityLevel_258_364ByHero(Node image, int quality) {
  if (quality == 0)
    SetFrame(image, "Hero_Background_Rectangle", 5);  // a hero's chip
  else if (const int band = QualityBand(quality))
    SetFrame(image, "Hero_Background_Rectangle", band - 1);
}

FilledWidget LPrefabManager::SetItemByItem(Node widget, Node parent, int icon, int quality, WidgetHook hook) {
  if (!widget || !parent) return {};
  SetQualityLevel_111_130ByItem(Part(widget, "Quality"), quality);
  return FillItem(widget, parent, icon, std::move(hook));
}

FilledWidget LPrefabManager::SetItemByHero(Node widget, Node parent, int icon, int quality, WidgetHook hook) {
  if (!widget || !parent) return {};
  SetQualityLevel_111_130ByHero(Part(widget, "Quality"), quality);
  return FillItem(widget, parent, icon, std::move(hook));
}

FilledWidget LPrefabManager::SetItemWithCountByItem(Node widget, Node parent, int icon, int quality,
                                                    std::optional<int64_t> count, WidgetHook hook) {
  if (!widget || !parent) return {};
  PutUnder(parent, widget);
  FilledWidget filled{widget, Part(widget, "eq/Item"), Part(widget, "Button")};
  SetPicture(filled.Icon, icon);
  SetQualityLevel_111_130ByItem(Part(widget, "imgBack"), quality);
  Part(widget, "Text").SetText(count ? std::to_string(*count) : "");
  HookUp(filled.Button, std::move(hook));
  return filled;
}

FilledWidget LPrefabManager::SetNPackItem(Node widget, Node parent, int kind, int icon, int quality, int64_t count) {
  if (!widget || !parent) return {};
  PutUnder(parent, widget);
  Part(widget, "imgPackBack").SetActive(kind == 0);
  const Node content = Part(widget, "Content");
  content.SetActive(kind != 0);
  if (kind == 0) return {widget, {}, {}};
  FilledWidget filled{widget, Part(content, "icon/Item"), {}};
  SetPicture(filled.Icon, icon);
  SetQualityLevel_111_130ByItem(Part(content, "imgBack"), quality);
  Part(content, "Text").SetText((kind == 2 ? "x" : "") + std::to_string(count));
  return filled;
}

FilledWidget LPrefabManager::SetSquareCard(Node widget, Node parent, int portrait, int level,
                                           std::optional<int64_t> power, int stars, int quality, WidgetHook hook) {
  if (!widget || !parent) return {};
  PutUnder(parent, widget);
  FilledWidget filled{widget, Part(widget, "Body/Icon"), Part(widget, "But")};
  SetPicture(filled.Icon, portrait);
  Part(widget, "Lv/Text").SetText(level);
  Part(widget, "FC").SetText(Tid("TID_UI_Card_0007") + " " + (power ? std::to_string(*power) : "??"));
  SetStars(widget, "star/star", stars);
  SetQualityLevel_111_130ByHero(Part(widget, "Quality"), quality);
  const Node plus = Part(widget, "QualityUpper");
  const int grade = GetFrameLv(quality);
  if (grade) {
    plus.SetTint(*GetColorByQualityAdd(quality));
    plus.SetText("+" + std::to_string(grade));
  }
  Reveal(plus, grade);
  HookUp(filled.Button, std::move(hook));
  return filled;
}

Node LPrefabManager::SetSquareHero2(Node widget, Node parent, int heroId, int portrait, std::optional<int64_t> power,
                                    std::optional<int> stars, int quality, bool keepPlace) {
  if (parent) widget.SetParent(parent, keepPlace ? host::Place::Local : host::Place::Reset);
  const LHeroConfig& hero = Game().GetHeroConfigByID(heroId);
  if (hero.category >= 1 && hero.category <= 3) Part(widget, "Category").SetPicture(Picture(60000000 + hero.category));
  constexpr std::array<const char*, 3> Badges = {"Potential/R", "Potential/SR", "Potential/SSR"};
  for (int i = 0; i < 3; ++i) Reveal(Part(widget, Badges[i]), hero.aptitude == i + 1);
  Part(widget, "Name").SetText(Tid("TID_UI_Card_FullName", Tid(hero.Title), Tid(hero.Name)));
  Part(widget, "FC").SetText(power ? std::to_string(*power) : "");
  Part(widget, "FCtext").SetText(power ? Tid("TID_UI_Card_0007") : "");
  SetQualityLevel_258_364ByHero(Part(widget, "Quality"), quality);
  SetPicture(Part(widget, "Body/Icon"), portrait);
  const Node marks = Part(widget, "star");
  for (int i = 0; i < 7; ++i)
    GetMgr(mgr_name::ComMag).RewriteGetChild(marks, i).SetActive(i < stars.value_or(0));  // they stand in the middle
  return widget;
}
