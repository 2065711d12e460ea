/*
 * Turns a battle report into JSON text and back. Write puts down the outcome, the level type's
 * columns, the heroes with their steps and the damage rows; Read is strict about heroes and steps,
 * which a replay depends on, and lenient about the outcome. Level data is not restored from the
 * text but looked up again by its Id.
 */
#include "Battle/PVP/BattleReport.h"

#include <set>
#include <type_traits>

#include "Battle/LBattleBase.h"
#include "Battle/PVP/ColumnsToJson.h"
#include "Data/LDataManager.h"
#include "Excels/LevelTables.h"

using host::Json;

namespace {

Json HeroToJson(const ReportHeroData& hero) {
  Json json = {{"id", hero.id}, {"pos", hero.pos}, {"data", hero.data}};
  // The member is left out, not written as an empty list, so that reading can tell a battle that
  // never began from a hero without steps.
  if (!hero.steps) return json;
  Json& steps = json["steps"] = Json::array();
  for (const auto& step : *hero.steps) steps.push_back(step->ToJson());
  return json;
}

ReportHeroData ReadHero(const Json& json) {
  ReportHeroData hero{.id = WholeMember(json, "id"),
                      .pos = WholeMember(json, "pos", 1, BattlePlaces),
                      .data = json.value("data", Json::object())};
  const auto steps = json.find("steps");
  if (steps == json.end()) return hero;
  if (!steps->is_array()) throw host::GameError("the steps of a report's hero are no list");
  // Makes the optional hold a list even when the loop adds nothing: "steps": [] gives an empty
  // list, a missing member gives none.
  hero.steps.emplace();
  for (const Json& step : *steps)
    hero.steps->push_back(std::make_shared<LReportStepInfo>(LReportStepInfo::FromJson(step)));
  return hero;
}

// The outcome decides nothing in a replay, so what can't be read of it is left out.
template <typename Number>
std::optional<Number> FindNumber(const Json& record, const char* member) {
  const auto found = record.find(member);
  // An integral type takes only JSON integers, so a Win of 1.0 is skipped, while an EndTime of 20
  // is accepted as a double.
  if (found == record.end() || !(std::is_integral_v<Number> ? found->is_number_integer() : found->is_number()))
    return {};
  return found->get<Number>();
}

void ReadOutcome(const Json& json, BattleReportData& report) {
  if (const auto win = FindNumber<int>(json, "Win")) report.Win = static_cast<Enum_Result_Type>(*win);
  report.EndTime = FindNumber<double>(json, "EndTime");
  // The key of a row is ignored and its PosID decides the place. A row without one is dropped, and
  // of two with the same PosID the later stays.
  for (const Json& row : json.value("Report", Json::object()))
    if (const auto pos = FindNumber<int>(row, "PosID"))
      report.Report[*pos] = {FindNumber<int>(row, "heroId").value_or(0), FindNumber<double>(row, "damage").value_or(0),
                             FindNumber<double>(row, "addHealth").value_or(0), *pos};
}

}  // namespace

// EndTime and m_LevelTypeCfg are written only when they are set, so a missing member means unknown
// and not zero.
std::string BattleReportData::Write() const {
  Json json = {{"Win", static_cast<int>(Win)}};
  if (EndTime) json["EndTime"] = ReportNumber(*EndTime);
  if (m_LevelTypeCfg) json["m_LevelTypeCfg"] = ColumnsToJson(*m_LevelTypeCfg);
  // Both members stand before the long one is filled: an object that grows copies what it holds.
  json["HeroDatas"] = Json::array();
  json["Report"] = Json::object();
  for (const ReportHeroData& hero : HeroDatas) json["HeroDatas"].push_back(HeroToJson(hero));
  for (const auto& [pos, row] : Report)
    json["Report"][std::to_string(pos)] = {{"heroId", row.heroId},
                                           {"damage", ReportNumber(row.damage)},
                                           {"addHealth", ReportNumber(row.addHealth)},
                                           {"PosID", row.PosID}};
  return host::WriteJson(json);
}

BattleReportData BattleReportData::Read(std::string_view text) {
  const Json json = host::ReadJson(text);
  const Json& heroes = json.at("HeroDatas");
  if (!heroes.is_array() || heroes.empty()) throw host::GameError("a report without heroes");
  BattleReportData report;
  std::set<int> places;
  // The hero is appended first and its place then goes into the set; insert reports false when
  // that place was there already.
  for (const Json& hero : heroes)
    if (!places.insert(report.HeroDatas.emplace_back(ReadHero(hero)).pos).second)
      throw host::GameError("a report with two heroes on one place");
  // Only Id is used of the written columns. The pointer leads to the row held by the data manager,
  // so the report doesn't own it, and null counts the same as a missing member.
  if (const Json type = json.value("m_LevelTypeCfg", Json()); !type.is_null())
    report.m_LevelTypeCfg = &LDataManager::Instance().GetLevelTypeConfig(WholeMember(type, "Id"));
  ReadOutcome(json, report);
  return report;
}
