#pragma once
#include <map>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Kinds of steps of a battle report. A report holds their names.
enum class Enum_Report_Step {
  Empty,
  Idle,
  Spell,
  SpellSpeedChange,
  AttackStart,
  AttackEnd,
  Bullet,
  BulletHurt,
  HPChange,
  EPChange,
  Break_Low,
  BattleHint,
  Seal,
  Tieup,
  Die,
  Dead,
  Peace,
  BuffStart,
  BuffEnd,
  BuffAction,
  SpellIcon_Create,
  SpellIcon_Over,
  BlackScreen
};
std::string_view ReportStepName(Enum_Report_Step step);
Enum_Report_Step ReportStepByName(std::string_view name);  // an unknown name gives Empty

using StepValue = std::variant<double, bool, std::vector<int>>;
using StepArgs = std::map<std::string, StepValue, std::less<>>;

// Something that happened to a hero, or was done by it, at one moment of a report.
class LReportStepInfo {
 public:
  LReportStepInfo(int pos, Enum_Report_Step step, double enterTime, double durationTime, StepArgs args)
      : m_PosID(pos),
        m_Enum_Report_Step(step),
        m_EnterTime(enterTime),
        m_DurationTime(durationTime),
        m_Args(std::move(args)) {}

  nlohmann::ordered_json ToJson() const;
  static LReportStepInfo FromJson(const nlohmann::ordered_json& json);  // throws when it is no step

  bool Is(Enum_Report_Step kind) const { return m_Enum_Report_Step == kind; }
  double EndTime() const { return m_EnterTime + m_DurationTime; }
  // Both ends count, and times are sums with rounding errors.
  static constexpr double Tolerance = 1e-9;
  bool Covers(double time) const { return m_EnterTime <= time + Tolerance && time <= EndTime() + Tolerance; }

  // Arguments. A number that is missing throws; a missing flag is false and a missing list empty.
  std::optional<double> Find(std::string_view name) const;
  double Number(std::string_view name) const;
  int Whole(std::string_view name) const;
  bool Flag(std::string_view name) const;
  std::vector<int> List(std::string_view name) const;

  int m_PosID;
  Enum_Report_Step m_Enum_Report_Step;
  double m_EnterTime;     // seconds on the time line of the list that holds the step
  double m_DurationTime;  // seconds
  StepArgs m_Args;
  bool m_Done = false;  // carried out, in the simulation
  bool m_Ignore = false;
};

using StepList = std::vector<std::shared_ptr<LReportStepInfo>>;
void SortSteps(StepList& steps);  // by enter time; equal ones keep their order
