#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattlePVE.h"
#include "Battle/PVP/LReportStepInfo.h"
#include "Battle/PVP/ReportNumber.h"
#include "Data/LDataManager.h"
#include "Excels/LevelTables.h"
#include "Host/Clock.h"

// Who dealt and healed how much, and the text of a recorded battle.

void LBattleBase::AddResultStatistics(int pos, int heroId) {
  m_TotalOutPutDamages.try_emplace(pos, DamageStatistics{heroId, 0, 0, pos});
}

void LBattleBase::ClearAllResultStatistics() {
  for (auto& [pos, row] : m_TotalOutPutDamages) row.damage = 0;
}

void LBattleBase::SetResultStatistics(int sourcePos, double healthChange) {
  const auto row = m_TotalOutPutDamages.find(sourcePos);
  if (row == m_TotalOutPutDamages.end()) return;
  if (healthChange < 0)
    row->second.damage -= healthChange;
  else
    row->second.addHealth += healthChange;
}

void LBattleBase::CreateHeroDatasTable(const LHeroBattleBase& hero) { m_HeroDatas.push_back(hero.m_PosID); }

namespace {

host::Json CardToJson(const CardProperty& card) {
  host::Json skills = host::Json::array();
  for (const auto& skill : card.SkillLVs) skills.push_back({{"skillId", skill.skillId}, {"lv", skill.lv}});
  return {{"Id", card.Id},
          {"heroId", card.heroId},
          {"LV", card.LV},
          {"Star", card.Star},
          {"HealthMax", ReportNumber(card.HealthMax)},
          {"EnergyMax", ReportNumber(card.EnergyMax)},
          {"SPMax", ReportNumber(card.SPMax)},
          {"PA", ReportNumber(card.PA)},
          {"ARM", ReportNumber(card.ARM)},
          {"MA", ReportNumber(card.MA)},
          {"MR", ReportNumber(card.MR)},
          {"CRI", ReportNumber(card.CRI)},
          {"AntiCRI", ReportNumber(card.AntiCRI)},
          {"HIT", ReportNumber(card.HIT)},
          {"EVA", ReportNumber(card.EVA)},
          {"Restore", ReportNumber(card.Restore)},
          {"SkillLVs", std::move(skills)}};
}

host::Json StepsToJson(std::vector<std::shared_ptr<LReportStepInfo>> steps) {
  std::stable_sort(steps.begin(), steps.end(),
                   [](const auto& a, const auto& b) { return a->m_EnterTime < b->m_EnterTime; });
  host::Json list = host::Json::array();
  for (const auto& step : steps) list.push_back(step->ToJson());
  return list;
}

}  // namespace

std::string LBattlePVE::GetJsonOnBattleFinish(Enum_Result_Type result) const {
  host::Json heroes = host::Json::array();
  for (const int pos : m_HeroDatas)
    if (const LHeroBattle* hero = GetHeroByPosID(pos))
      heroes.push_back({{"id", hero->m_CardCfg.Id},
                        {"pos", pos},
                        {"data", CardToJson(hero->m_CardCfg)},
                        {"steps", StepsToJson(hero->m_Steps)}});
  host::Json statistics = host::Json::object();
  for (const auto& [pos, row] : m_TotalOutPutDamages)
    statistics[std::to_string(pos)] = {{"heroId", row.heroId},
                                       {"damage", ReportNumber(row.damage)},
                                       {"addHealth", ReportNumber(row.addHealth)},
                                       {"PosID", row.PosID}};
  return host::WriteJson(
      {{"Win", static_cast<int>(result)},
       {"EndTime", host::Date()},
       {"m_LevelTypeCfg", {{"Id", m_LevelTypeCfg->Id}, {"BattleTimeOutSeconds", m_LevelTypeCfg->BattleTimeOutSeconds}}},
       {"HeroDatas", std::move(heroes)},
       {"Report", std::move(statistics)}});
}
