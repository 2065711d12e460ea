#include "Controller/EquipmentUp/EquipmentSheet.h"

#include <algorithm>
#include <array>
#include <map>

#include "Common/ShowPart.h"
#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/StepKey.h"
#include "Manager/QualityColor.h"
#include "UIScripts/HeroLooks.h"

namespace {

std::string GetAttributeTitle(int type) {
  constexpr int MagicAttack = 4;
  static const std::map<int, const char*> titles = {
      {1, "TID_UI_Card_0012"}, {2, "TID_UI_Card_0013"}, {3, "TID_UI_Card_0014"},
      {5, "TID_UI_Card_0016"}, {6, "TID_UI_Card_0017"}, {7, "TID_UI_Card_0021"},
      {8, "TID_UI_Card_0020"}, {9, "TID_UI_Card_0022"}, {10, "TID_UI_Card_0025"}};
  if (type == MagicAttack) throw host::GameError("填写了 魔攻");
  const auto title = titles.find(type);
  return title == titles.end() ? "" : Tid(title->second);
}

// The name of a quality, in its colour.
std::string GetQualityPromptTxt(int quality) {
  constexpr std::array Colors = {"#6CD100", "#29C0FF", "#D375FF", "#FFA922", "#FF5C92"};
  const int band = QualityBand(quality);
  if (!band) return {};
  const std::string name = Tid("TID_Hero_Quality_" + std::to_string(band)) + GradeText(quality);
  return std::string("<color=") + Colors[band - 1] + ">" + name + "</color>";
}

std::string Bonus(const EquipAttribute& attribute, int level, const Piece& piece) {
  return "+" + std::to_string(static_cast<int64_t>(formula::EquipValue(attribute, level, piece.Star)));
}

void ShowLine(CardUpgradePanel::PieceLine& line, const std::string& now, const std::optional<std::string>& then = {}) {
  line.OldValue.SetText(now);
  line.NewValue.SetText(then.value_or(""));
  for (const Node part : {line.ToImage, line.NewValue}) part.SetActive(then.has_value());
}

}  // namespace

Piece Piece::Of(int heroId, int type) {
  const auto worn = Game().GetSaveEquipmentForType(heroId, type);
  if (!worn) throw host::GameError("hero " + std::to_string(heroId) + " has no piece of type " + std::to_string(type));
  return {*worn, type, Game().GetEquipQualityConfigByID(StepKey(worn->equipId, worn->qualityLevel)),
          Game().GetEquipStarConfigByID(StepKey(worn->equipId, worn->starLevel))};
}

const LCostConfig& Piece::NextLevel() const { return Game().GetLCostConfig(Quality.CostParam + level); }

void EquipmentSheet::Open(Node sheet, const char* motion, bool withExperience) {
  if (!sheet.Active()) m_View.Root.Trigger(motion);
  for (const Node each : {m_View.UpDown, m_View.MaterialsDown, m_View.AccessoryUpDown}) each.SetActive(each == sheet);
  Reveal(m_View.ED_EXP, withExperience);
}

bool EquipmentSheet::HasGold(int64_t gold) {
  if (Game().GetGold() >= gold) return true;
  m_Screen.Refuse(NotEnoughOf(item::Gold));
  return false;
}

// There are two lines for attributes: the first and the last one.
void EquipmentSheet::ShowBlock(CardUpgradePanel::PieceBlock& block, const Piece& piece, const Foresight& then) {
  for (const Node each : {m_View.ED_A_Attribute.Block, m_View.ED_A_Attribute2.Block}) Reveal(each, each == block.Block);
  const std::vector<EquipAttribute>& attributes = piece.Quality.Attribute;
  for (size_t i = 0; i < block.Pro.size(); ++i) {
    block.Pro[i].Line.SetActive(i < attributes.size());
    if (i >= attributes.size()) continue;
    const EquipAttribute& attribute = i == 0 ? attributes.front() : attributes.back();
    block.Pro[i].Title.SetText(GetAttributeTitle(attribute.Type));
    ShowLine(block.Pro[i], Bonus(attribute, piece.level, piece), then ? then(attribute) : std::nullopt);
  }
}

void EquipmentSheet::ShowNumbers(const Piece& piece, const std::string& level) {
  auto& block = m_View.ED_A_Attribute;
  ShowLine(block.Quality, GetQualityPromptTxt(piece.qualityLevel));
  ShowLine(block.LV, level);
  ShowBlock(block, piece, {});
}

void EquipmentSheet::ShowNextQuality(const Piece& piece) {
  if (formula::IsTopQuality(piece.Quality)) return ShowNumbers(piece, "--/--");
  auto& block = m_View.ED_A_Attribute2;
  const LEquipQualityConfig& next = Game().GetEquipQualityConfigByID(StepKey(piece.equipId, piece.qualityLevel + 1));
  ShowLine(block.Quality, GetQualityPromptTxt(piece.qualityLevel), GetQualityPromptTxt(next.QualityLevel));
  ShowLine(block.LV, OutOf(piece.level, piece.Cap()),
           formula::IsTopQuality(next) ? "--/--" : OutOf(1, static_cast<int>(next.LevelUp)));
  ShowBlock(block, piece, [&](const EquipAttribute& attribute) -> std::optional<std::string> {
    const auto same = std::ranges::find(next.Attribute, attribute.Type, &EquipAttribute::Type);
    if (same == next.Attribute.end()) return {};
    return Bonus(*same, 1, piece);
  });
}

void EquipmentSheet::ShowAtLevel(const Piece& piece, std::optional<int> level) {
  auto& block = m_View.ED_A_Attribute2;
  ShowLine(block.Quality, GetQualityPromptTxt(piece.qualityLevel));
  ShowLine(block.LV, OutOf(piece.level, piece.Cap()), level ? std::optional(OutOf(*level, piece.Cap())) : std::nullopt);
  ShowBlock(block, piece, [&](const EquipAttribute& attribute) {
    return level ? std::optional(Bonus(attribute, *level, piece)) : std::nullopt;
  });
}
