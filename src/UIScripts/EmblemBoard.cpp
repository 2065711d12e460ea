#include "UIScripts/EmblemBoard.h"

#include <algorithm>
#include <array>

#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/Formulas/Gear.h"
#include "Excels/Table.h"
#include "Host/Json.h"
#include "Manager/Texts.h"
#include "Manager/Widgets.h"
#include "UIScripts/GearList.h"

using host::Node;

const TattooRecord* WornEmblem(const HeroRecord& hero) {
  return hero.tattooObj.empty() ? nullptr : &hero.tattooObj.front();
}

std::optional<double> AttributeOf(const TattooRecord& emblem, int attribute) {
  const auto found = std::ranges::find(emblem.tattoAttriList, attribute, &TattooAttri::attriId);
  return found == emblem.tattoAttriList.end() ? std::nullopt : std::optional(found->attriValue);
}

std::string EmblemAmount(int attribute, double value) {
  constexpr std::array Flat = {52, 54, 58, 60, 70, 72, 74, 76, 78, 80};
  return host::ShowNumber(value) + (std::ranges::count(Flat, attribute) ? "" : "%");
}

std::string EmblemAttributeName(size_t place) {
  constexpr std::array Names = {"TID_UI_Card_0012", "TID_UI_Card_0014", "TID_UI_Card_0016", "TID_UI_Card_0017"};
  return Tid(Names.at(place));
}

std::string EmblemBonusAt(const TattooRecord& emblem, int level, size_t place) {
  return EmblemAmount(formula::EmblemAttributes.at(place),
                      formula::EmblemAttribute(emblem.tattooId, emblem.tattooQuality, level, place));
}

std::vector<TattooSkillEffect> EffectsOf(const TattooRecord& emblem) {
  const host::Json list = host::TryReadJson(emblem.tattooSkillEffectStr);
  std::vector<TattooSkillEffect> effects;
  if (!list.is_array()) return effects;
  for (const host::Json& entry : list) {
    const auto has = [&](const char* member) { return entry.contains(member) && entry[member].is_number(); };
    if (!has("ID") || !entry.contains("Des")) continue;
    TattooSkillEffect& effect = effects.emplace_back();
    effect.ID = entry["ID"].get<int>();
    effect.Des = host::TextOf(entry, "Des");
    effect.ParamBase = has("ParamBase") ? entry["ParamBase"].get<double>() : 0;
    effect.ParamAdd = has("ParamAdd") ? entry["ParamAdd"].get<double>() : 0;
  }
  return effects;
}

void ShowEmblem(Node frame, int heroPicture, const TattooRecord* emblem, const std::string& levelSign) {
  const LTattooConfig* kind = emblem ? Game().GetLTattooConfig().Find(emblem->tattooId) : nullptr;
  if (emblem && !kind) Log::Error("an emblem of an unknown kind is not shown:", emblem->id);
  SetSprite(frame.Find("Head/Icon"), heroPicture);
  frame.Find("EmblemBG/Sign").SetActive(kind == nullptr);
  frame.Find("EmblemBG/Icon").SetActive(kind != nullptr);
  SetSprite(frame.Find("EmblemBG/Icon"), kind ? kind->TattooIcon : 0);
  frame.Find("Name").SetText(kind ? Tid(kind->TattooName) : "");
  frame.Find("Lv").SetText(emblem ? levelSign + std::to_string(emblem->tattooLevel) : "");
  ShowFirst(frame.Find("star"), emblem ? emblem->tattooStar : 0);
}

void ShowEmblemBonuses(Node rows, const TattooRecord* emblem) {
  for (size_t place = 0; place < formula::EmblemAttributes.size(); ++place) {
    const int attribute = formula::EmblemAttributes[place];
    const std::optional<double> value = emblem ? AttributeOf(*emblem, attribute) : std::nullopt;
    const Node row = rows.Child(static_cast<int>(place));
    row.Find("Text").SetText(EmblemAttributeName(place));
    row.Find("OldValue").SetText(value ? EmblemAmount(attribute, *value) : Tid("TID_Hero_NoBonus"));
  }
}

void ShowEmblemEffects(Node area, const TattooRecord* emblem) {
  const std::vector<TattooSkillEffect> effects = emblem ? EffectsOf(*emblem) : std::vector<TattooSkillEffect>();
  const Node rows = area.Find("SkillPro");
  ShowFirst(rows, static_cast<int>(effects.size()));
  for (int i = 0; i < rows.ChildCount() && rows.Child(i).Active(); ++i) {
    const TattooSkillEffect& effect = effects[i];
    const std::optional<double> value = AttributeOf(*emblem, effect.ID);
    rows.Child(i).Find("Value").SetText(value ? "+" + EmblemAmount(effect.ID, *value) : "");
    host::Guard([&] { rows.Child(i).Find("Text").SetText(Tid(effect.Des)); });
  }
  area.Find("NoSkill").SetText(Tid("TID_Hero_NoEmblemSkill"));
  area.Find("NoSkill").SetActive(effects.empty());
}
