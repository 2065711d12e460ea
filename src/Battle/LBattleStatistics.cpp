#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattlePVE.h"
#include "Battle/PVP/BattleReport.h"
#include "Battle/PVP/ColumnsToJson.h"
#include "Host/Clock.h"

// Who dealt and healed how much, and the text of a recorded battle.

void LBattleBase::AddResultStatistics(int pos, int heroId) {
  m_TotalOutPutDamages.try_emplace(pos, DamageStatistics{heroId, 0, 0, pos});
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
  host::Json json;
#define PUT(field) json[#field] = ColumnsToJson(card.field)
  // clang-format off
  PUT(Id); PUT(heroId); PUT(LV); PUT(Star); PUT(Name); PUT(Category); PUT(Aptitude); PUT(SPMax); PUT(EnergyBase);
  PUT(Treatment); PUT(CritHurt); PUT(HurtProbability); PUT(AvoidHurtProbability); PUT(ActionForceObtainSpeed);
  PUT(Damage); PUT(Defense); PUT(SkillBreakDurationTime); PUT(HurtAnimTime); PUT(DieEffectDelay);
  PUT(DieDurationTime); PUT(DeadEffect_Own); PUT(DeadEffect_Enemy); PUT(UIHead); PUT(SpUI_Head); PUT(UIPic);
  PUT(Card_Pic); PUT(GemstoneList); PUT(GemstoneSuitList); PUT(TattooObj); PUT(BaseHp); PUT(BaseRestoreHp);
  PUT(BaseAtk); PUT(BaseDef); PUT(BaseMdef); PUT(BaseCri); PUT(BaseHit); PUT(BaseEva); PUT(BaseAntiCri);
  PUT(SkillList); PUT(SkillPool); PUT(KillSkillID); PUT(SpecialSkillID); PUT(AuraSkillID); PUT(SkillListEnemy);
  PUT(SkillPoolEnemy); PUT(KillSkillIDEnemy); PUT(SpecialSkillIDEnemy);
  // clang-format on
#undef PUT
  for (const auto& [name, stat] : ReportStats) json[name] = ReportNumber(card.*stat);
  host::Json& skills = json["SkillLVs"] = host::Json::array();
  for (const auto& skill : card.SkillLVs) skills.push_back({{"skillId", skill.skillId}, {"lv", skill.lv}});
  return json;
}

}  // namespace

std::string LBattlePVE::GetJsonOnBattleFinish(Enum_Result_Type result) const {
  BattleReportData report{
      .Win = result, .EndTime = host::Date(), .m_LevelTypeCfg = m_LevelTypeCfg, .Report = m_TotalOutPutDamages};
  for (const int pos : m_HeroDatas) {
    const LHeroBattle* hero = GetHeroByPosID(pos);
    if (!hero) continue;
    report.HeroDatas.push_back({hero->m_CardCfg.Id, pos, CardToJson(hero->m_CardCfg), hero->m_Steps});
    SortSteps(*report.HeroDatas.back().steps);
  }
  return report.Write();
}
