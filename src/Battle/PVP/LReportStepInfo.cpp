#include "Battle/PVP/LReportStepInfo.h"

#include <array>

#include "Battle/PVP/ReportNumber.h"
#include "Host/Json.h"

namespace {
constexpr std::array<std::string_view, 23> Names{
    "Empty",         "Idle",       "Spell",    "SpellSpeedChange", "AttackStart", "AttackEnd",  "Bullet",
    "BulletHurt",    "HPChange",   "EPChange", "Break_Low",        "BattleHint",  "Seal",       "Tieup",
    "Die",           "Dead",       "Peace",    "BuffStart",        "BuffEnd",     "BuffAction", "SpellIconCreate",
    "SpellIconOver", "BlackScreen"};
}

std::string_view ReportStepName(Enum_Report_Step step) { return Names.at(static_cast<size_t>(step)); }

Enum_Report_Step ReportStepByName(std::string_view name) {
  for (size_t i = 0; i < Names.size(); ++i)
    if (Names[i] == name) return static_cast<Enum_Report_Step>(i);
  return Enum_Report_Step::Empty;
}

host::Json LReportStepInfo::ToJson() const {
  host::Json args = host::Json::object();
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
    if (value.is_boolean())
      args[name] = value.get<bool>();
    else if (value.is_number())
      args[name] = value.get<double>();
    else if (value.is_array())
      args[name] = value.get<std::vector<int>>();
  }
  LReportStepInfo step(json.at("m_PosID").get<int>(),
                       ReportStepByName(json.at("m_Enum_Report_Step").get<std::string>()),
                       json.at("m_EnterTime").get<double>(), json.at("m_DurationTime").get<double>(), std::move(args));
  step.m_Done = json.value("m_Done", false);
  step.m_Ignore = json.value("m_Ignore", false);
  return step;
}
