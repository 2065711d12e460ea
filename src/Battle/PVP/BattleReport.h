#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Battle/BattleRecords.h"
#include "Battle/PVP/LReportStepInfo.h"
#include "Data/CardProperty.h"
#include "Host/Json.h"

// The numbers of a card, by the names that they have in a team and in a report.
inline constexpr std::pair<const char*, double HeroStats::*> ReportStats[] = {{"HealthMax", &HeroStats::HealthMax},
                                                                              {"EnergyMax", &HeroStats::EnergyMax},
                                                                              {"PA", &HeroStats::PA},
                                                                              {"ARM", &HeroStats::ARM},
                                                                              {"MA", &HeroStats::MA},
                                                                              {"MR", &HeroStats::MR},
                                                                              {"CRI", &HeroStats::CRI},
                                                                              {"AntiCRI", &HeroStats::AntiCRI},
                                                                              {"HIT", &HeroStats::HIT},
                                                                              {"EVA", &HeroStats::EVA},
                                                                              {"Restore", &HeroStats::Restore}};

// One hero of a report.
struct ReportHeroData {
  int id = 0;
  int pos = 0;
  host::Json data;                // its card, or the record that it was made from
  std::optional<StepList> steps;  // none in a battle that never began
};

// A battle written down: live battles and the offline one write it, the replay reads it.
struct BattleReportData {
  Enum_Result_Type Win = Enum_Result_Type::Failure;
  std::optional<double> EndTime;
  const LLevelTypeConfig* m_LevelTypeCfg = nullptr;  // only live battles name theirs
  std::vector<ReportHeroData> HeroDatas;
  std::map<int, DamageStatistics> Report;  // by position

  std::string Write() const;
  // A text that has no hero, two on one place, or a step that can't be read throws.
  static BattleReportData Read(std::string_view text);
};
