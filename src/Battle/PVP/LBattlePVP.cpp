/*
 * Fights a whole battle in a loop with no real time passing. PlaceTeams reads both teams and lets
 * the heroes plan; PerformStep then picks the earliest planned step among them, moves the clock to
 * it and hands it to the heroes, who may plan or shift further steps. A death that empties a side,
 * the time limit or a lack of steps leads to CloseBattle, which gathers the step lists for the
 * report. An object can't be used for a second battle, since nothing resets its fighters or
 * m_BattleFinished.
 */
#include "Battle/PVP/LBattlePVP.h"

#include <algorithm>

#include "Battle/Hero/LHeroPVP.h"
#include "Battle/PVP/ReportNumber.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/LevelTables.h"

namespace {

constexpr double EndAfter = 3.6;  // seconds from the death that empties a side

// The hero's design at star 1 and level 1, with the numbers and skill levels of the record.
CardProperty ReadCard(int id, const host::Json& record) {
  CardProperty card = LDataManager::Instance().GetCardGeneralProperty(id, 1, 1);
  // A number missing in the record becomes 0; the value of the design is not kept.
  for (const auto& [name, stat] : ReportStats) card.*stat = record.value(name, 0.0);
  // The design's skills are dropped first, otherwise the record's would be added to them.
  card.SkillLVs.clear();
  for (const host::Json& skill : record.value("SkillList", host::Json::array()))
    card.SkillLVs.push_back({WholeMember(skill, "Id"), WholeMember(skill, "Level")});
  return card;
}

}  // namespace

// Defined here and not in the header, because destroying the unique_ptr fighters needs the
// complete LHeroPVP, which the header only declares.
LBattlePVP::LBattlePVP() = default;
LBattlePVP::~LBattlePVP() = default;

// ---- Start ----

std::string LBattlePVP::StartBattle(std::string_view own, std::string_view enemy) {
  PlaceTeams(own, enemy);
  return StartBattleFunc();
}

void LBattlePVP::PlaceTeams(std::string_view own, std::string_view enemy) {
  m_Time_Ending = LDataManager::Instance().GetLevelTypeConfig(static_cast<int>(LevelType::Arena)).BattleTimeOutSeconds;
  PlaceTeam(own, 1);
  PlaceTeam(enemy, FirstEnemyPlace);
  // A second pass, after both teams stand: a hero that plans its first skill can then find its
  // opponents.
  for (const auto& [pos, hero] : m_Fighters) {
    hero->StartBattle(0);
    AddResultStatistics(pos, hero->m_CardCfg.Id);
  }
}

void LBattlePVP::PlaceTeam(std::string_view text, int firstPos) {
  const host::Json team = host::ReadJson(text);
  if (!team.is_array()) throw host::GameError("a team is no list");
  for (const host::Json& record : team) {
    const int id = WholeMember(record, "Id");
    // Tested before Pos is read, so an empty place needs no valid position.
    if (id == 0) continue;
    // The own team may use places 1 to SidePlaces, the enemy the same number from FirstEnemyPlace
    // on.
    const int pos = WholeMember(record, "Pos", firstPos, firstPos + SidePlaces - 1);
    if (GetHero(pos)) throw host::GameError("two heroes on place " + std::to_string(pos));
    // The map owns the hero, which gets this battle by reference and so must not outlive it.
    m_Fighters.emplace(pos, std::make_unique<LHeroPVP>(ReadCard(id, record), pos, *this));
    m_Report.HeroDatas.push_back({.id = id, .pos = pos, .data = record});
  }
}

std::string LBattlePVP::StartBattleFunc() {
  while (IsRunning()) PerformStep();
  m_Report.Report = m_TotalOutPutDamages;
  std::string text = m_Report.Write();
  Log::BattleInfo(text);
  return text;
}

LHeroPVP* LBattlePVP::GetHero(int pos) const {
  const auto found = m_Fighters.find(pos);
  return found == m_Fighters.end() ? nullptr : found->second.get();
}

LHeroBattleBase* LBattlePVP::GetHeroBaseByPosID(int pos) const { return GetHero(pos); }

// ---- Steps ----

bool LBattlePVP::IsRunning() const { return !m_BattleFinished && GetOwnLiveNumber() > 0 && GetEnemyLiveNumber() > 0; }

void LBattlePVP::PerformStep() {
  if (m_BattleFinished) return;
  LHeroPVP* owner = nullptr;
  const std::shared_ptr<LReportStepInfo>* next = nullptr;
  for (const auto& [pos, hero] : m_Fighters) {  // of equal times the lowest position comes first
    const auto* step = hero->GetNextStep();
    // Only a strictly earlier time replaces the choice: if places 2 and 7 both have a step at 1.5,
    // place 2 acts first and 7 at the next call.
    if (!step || (next && (*next)->m_EnterTime <= (*step)->m_EnterTime)) continue;
    next = step;
    owner = hero.get();
  }
  // Having nothing left to do also counts as a timeout, and the report then ends at the limit, not
  // at the last step.
  if (!next || m_Time_Current >= m_Time_Ending) return CloseBattle(Enum_Result_Type::TimeOut, m_Time_Ending);

  const std::shared_ptr<LReportStepInfo> step = *next;  // what it does may take it off its list
  // Set before the step is performed, so code called from Perform sees it as carried out already.
  step->m_Done = true;
  m_Time_Current = step->m_EnterTime;
  // The limit itself is excluded: with a limit of 90, a step entering at 90 is not performed.
  if (m_Time_Current >= m_Time_Ending) return CloseBattle(Enum_Result_Type::TimeOut, m_Time_Ending);
  Perform(*owner, *step);
}

void LBattlePVP::Perform(LHeroPVP& owner, LReportStepInfo& step) {
  // Kinds that aren't listed change nothing here; they have only moved the clock.
  switch (step.m_Enum_Report_Step) {
    case Enum_Report_Step::Spell:
      return owner.RecountSpellTimeByStep(step.m_EnterTime, step);
    case Enum_Report_Step::AttackStart:
    case Enum_Report_Step::AttackEnd:
      return BroadcastHeroAttack(step);
    case Enum_Report_Step::Bullet:
      // List gives a copy, so the loop doesn't depend on the step's arguments staying unchanged.
      // Places without a hero are passed over.
      for (const int pos : step.List("targets"))
        if (LHeroPVP* target = GetHero(pos)) target->OnReceiverBullet(step, step.m_EnterTime);
      return;
    case Enum_Report_Step::BuffStart:
      return owner.OnBuffAttach(step);
    case Enum_Report_Step::BuffEnd:
      return owner.OnBuffDetach(step);
    case Enum_Report_Step::BuffAction:
      return owner.OnBuffActoin(step);
    default:
      return;
  }
}

void LBattlePVP::BroadcastHeroAttack(const LReportStepInfo& step) {
  // The attacker itself is told too, along with both teams.
  for (const auto& [pos, hero] : m_Fighters) hero->OnAnySkillAttack(step);
}

// ---- Freezes ----

double LBattlePVP::GetFreezeTime(int pos) const {
  // With a freeze by place 2 until 4.5, an opponent gets 4.5 and a teammate of 2 gets 0. The end
  // is not cleared when it has passed; it is then just a time that lies behind.
  return m_FreezeTime.pos != 0 && !IsSameTeamByPos(pos, m_FreezeTime.pos) ? m_FreezeTime.time : 0;
}

double LBattlePVP::GetSuperSkillCanStartTime(int pos) const {
  return std::max(GetFreezeTime(pos), GetFreezeTimeGloble());
}

void LBattlePVP::AddFreezeTimeWithoutAttacker(int attackerPos, double time, double seconds) {
  // The attacker's teammates are shifted as well, unlike in GetFreezeTime, where only opponents
  // are held.
  for (const auto& [pos, hero] : m_Fighters)
    if (pos != attackerPos) hero->AddTimeOnAttack(time, seconds);
}

void LBattlePVP::AddFreezeTimeToSpellWithoutAttacker(int attackerPos, double time, double seconds) {
  for (const auto& [pos, hero] : m_Fighters)
    if (pos != attackerPos) hero->AddSpellTime(time, seconds);
}

// ---- The end ----

void LBattlePVP::OnHeroDead(int /*pos*/, double time) {
  // The own side is asked first, so if both are empty the battle counts as a Failure. A last enemy
  // dying at 20 gives a Victory that ends at 23.6, and such an end may lie beyond the time limit.
  if (GetOwnLiveNumber() == 0)
    CloseBattle(Enum_Result_Type::Failure, time + EndAfter);
  else if (GetEnemyLiveNumber() == 0)
    CloseBattle(Enum_Result_Type::Victory, time + EndAfter);
}

void LBattlePVP::CloseBattle(Enum_Result_Type result, double endTime) {
  // The first result stands. Later calls, such as another death after the decision, change
  // nothing.
  if (std::exchange(m_BattleFinished, true)) return;
  m_Report.Win = result;
  m_Report.EndTime = endTime;
  for (ReportHeroData& record : m_Report.HeroDatas) {
    LHeroPVP& hero = *GetHero(record.pos);
    // Stopped before its list is taken, so that what the stop does to the steps gets into the
    // report. The copied list shares its step objects with the hero.
    hero.OnBattleStop(endTime);
    record.steps = hero.m_Steps;
  }
}
