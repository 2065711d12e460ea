/*
 * Holds the behaviour of a single report step: its conversion to and from JSON, typed access to
 * its named arguments, and the ordering of a step list. The accessors share one lookup that finds
 * an argument only if it has the wanted type, and differ in what they do when it finds nothing.
 */
#include "Battle/PVP/LReportStepInfo.h"

#include <algorithm>
#include <array>

#include "Battle/LBattleBase.h"
#include "Battle/PVP/ReportNumber.h"
#include "Host/Json.h"

namespace {
// The enum value is the index, so the order must follow Enum_Report_Step: BuffStart is 17 and so
// is its name. These spellings are what reports contain, and they differ from the enum in places,
// as in SpellIconCreate; changing one makes older texts read as Empty.
constexpr std::array<std::string_view, 23> Names{
    "Empty",         "Idle",       "Spell",    "SpellSpeedChange", "AttackStart", "AttackEnd",  "Bullet",
    "BulletHurt",    "HPChange",   "EPChange", "Break_Low",        "BattleHint",  "Seal",       "Tieup",
    "Die",           "Dead",       "Peace",    "BuffStart",        "BuffEnd",     "BuffAction", "SpellIconCreate",
    "SpellIconOver", "BlackScreen"};

template <typename Value>
const Value* ArgOf(const StepArgs& args, std::string_view name) {
  // A string_view can be looked up without building a string, because StepArgs compares with
  // std::less<>. An argument of another type gives nullptr, just like a missing one.
  const auto found = args.find(name);
  return found == args.end() ? nullptr : std::get_if<Value>(&found->second);
}

std::vector<int> ReadPositions(const host::Json& list) {
  std::vector<int> positions;
  for (const host::Json& pos : list) positions.push_back(WholeNumber(pos.get<double>(), "position"));
  return positions;
}
}  // namespace

// A value outside the enum makes at() throw instead of reading past the table.
std::string_view ReportStepName(Enum_Report_Step step) { return Names.at(static_cast<size_t>(step)); }

Enum_Report_Step ReportStepByName(std::string_view name) {
  for (size_t i = 0; i < Names.size(); ++i)
    if (Names[i] == name) return static_cast<Enum_Report_Step>(i);
  // Reading goes on with an unknown kind, but its name is lost: written again, the step is called
  // Empty.
  return Enum_Report_Step::Empty;
}

host::Json LReportStepInfo::ToJson() const {
  host::Json args = host::Json::object();
  // The map is sorted, so arguments come out by name and not in the order in which they were set.
  for (const auto& [name, value] : m_Args) {
    if (const auto* number = std::get_if<double>(&value))
      args[name] = ReportNumber(*number);
    else if (const auto* flag = std::get_if<bool>(&value))
      args[name] = *flag;
    else
      args[name] = std::get<std::vector<int>>(value);
  }
  return {{"m_PosID", m_PosID},
          {"m_Enum_Report_Step", ReportStepName(m_Enum_Report_Step)},
          {"m_EnterTime", ReportNumber(m_EnterTime)},
          {"m_DurationTime", ReportNumber(m_DurationTime)},
          {"m_Args", std::move(args)},
          {"m_Done", m_Done},
          {"m_Ignore", m_Ignore}};
}

LReportStepInfo LReportStepInfo::FromJson(const host::Json& json) {
  StepArgs args;
  for (const auto& [name, value] : json.at("m_Args").items()) {
    // The JSON type alone decides how an argument is held. Every number becomes a double, so 3 is
    // kept as 3.0 and Whole turns it back; strings, objects and null are dropped without an error.
    if (value.is_boolean())
      args[name] = value.get<bool>();
    else if (value.is_number())
      args[name] = value.get<double>();
    else if (value.is_array())
      args[name] = ReadPositions(value);
  }
  // These members are required and at() throws without them, whereas m_Done and m_Ignore fall back
  // to false.
  LReportStepInfo step(WholeMember(json, "m_PosID", 1, BattlePlaces),
                       ReportStepByName(json.at("m_Enum_Report_Step").get<std::string>()),
                       json.at("m_EnterTime").get<double>(), json.at("m_DurationTime").get<double>(), std::move(args));
  step.m_Done = json.value("m_Done", false);
  step.m_Ignore = json.value("m_Ignore", false);
  return step;
}

std::optional<double> LReportStepInfo::Find(std::string_view name) const {
  // For arguments that may be absent; Number is for those that a step can't do without.
  const double* number = ArgOf<double>(m_Args, name);
  return number ? std::optional(*number) : std::nullopt;
}

double LReportStepInfo::Number(std::string_view name) const {
  if (const double* number = ArgOf<double>(m_Args, name)) return *number;
  throw host::GameError("a step " + std::string(ReportStepName(m_Enum_Report_Step)) + " without " + std::string(name));
}

int LReportStepInfo::Whole(std::string_view name) const { return WholeNumber(Number(name), name); }

bool LReportStepInfo::Flag(std::string_view name) const {
  const bool* flag = ArgOf<bool>(m_Args, name);
  // Only a real boolean counts: a number 1 under that name gives false.
  return flag && *flag;
}

std::vector<int> LReportStepInfo::List(std::string_view name) const {
  const auto* list = ArgOf<std::vector<int>>(m_Args, name);
  return list ? *list : std::vector<int>();
}

void SortSteps(StepList& steps) {
  // Times are compared exactly, without Tolerance. Stable sorting keeps simultaneous steps in
  // their planned order: A at 2, B at 1.5, C at 2 become B, A, C. Only the shared pointers move,
  // so a pointer to a step stays good, while one to a slot of the list may then show another step.
  std::ranges::stable_sort(steps, [](const auto& a, const auto& b) { return a->m_EnterTime < b->m_EnterTime; });
}
