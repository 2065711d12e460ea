#include "Excels/Formulas/Gear.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "Common/TimeText.h"
#include "Excels/GemTables.h"
#include "Excels/RowOf.h"

namespace formula {
namespace {

using tables::Constants;
using tables::RowOf;

const TattooLevelParam& EmblemLevel(int kind, int level) {
  const auto& levels = RowOf<LTattooConfig>(kind).TattooLvParam;
  const auto found = std::ranges::find(levels, level, &TattooLevelParam::Lv);
  if (found == levels.end())
    throw host::GameError("emblem " + std::to_string(kind) + " has no level " + std::to_string(level));
  return *found;
}

}  // namespace

double GemAttribute(int effect, int level, int star, double factor) {
  const LDefaultConfig& constants = Constants();
  const auto& row = RowOf<LNuclearEffectConfig>(effect);
  const auto& values = constants.NuclearElementBase_PA;
  if (!row.NuclearEffectParam || level < 1 || level > static_cast<int>(values.size()))
    throw host::GameError("no value of gem attribute " + std::to_string(effect) + " at level " + std::to_string(level));
  const double base = row.NuclearEffectParam->ParamA * values[static_cast<size_t>(level - 1)].Value /
                      constants.NuclearElementGeneralParam_PA / row.NuclearEffectParam->ParamB;
  const double stars = 1 + (star - 1) * constants.NuclearElementParam_Star;
  if (row.NuclearCountType == 0) return getIntPart(base * (stars * constants.NuclearElementParam_PA * factor));
  return GetPreciseDecimal(base * stars * factor, 1);
}

double EmblemAttribute(int kind, int quality, int level, size_t place) {
  constexpr double Tolerance = 1e-6;  // 1.4 is stored as a little less
  const double value =
      EmblemLevel(kind, level).BaseParam.at(place).Value * (1 + (quality - 1) * Constants().TattooBaseParam);
  return std::floor(value * 10 + Tolerance) / 10;
}

double EmblemEffect(int kind, int level, size_t place, double base, double added) {
  const TattooLevelParam& row = EmblemLevel(kind, level);
  return base * (1 + ((place == 0 ? row.Skill1Lv : row.Skill2Lv) - 1) * added);
}

}  // namespace formula
