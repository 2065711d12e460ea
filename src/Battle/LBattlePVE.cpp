#include "Battle/LBattlePVE.h"

#include <algorithm>
#include <cmath>

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Common/Ids.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/LevelTables.h"
#include "Excels/TextTables.h"
#include "Host/Clock.h"

// The course of a battle: waves, their end, and the result. Its set-up stands in LBattlePVESetup.cpp.

namespace {
constexpr double MonstersAfter = 1.25;  // seconds from a wave's start to its enemies
constexpr double EndAfter = 1;          // from the death that empties a side to the end of the wave
}  // namespace

// ---- A wave ----

void LBattlePVE::StartBattle() {
  if (!m_BattleWave) return;
  m_BattleGotResult = false;
  m_BattleWave->ResetData();
  ResetQueue();
  m_Round = std::min(m_Round + 1, m_MaxRound);
  const bool isWorldBoss = m_LevelCfg && m_LevelCfg->Type == static_cast<int>(LevelType::WorldBoss);
  EVENT_UI_REFRESH_BATTLE_COUNT(m_Round, m_MaxRound, isWorldBoss, GetBgImgId(), GetBgMusicId());
  m_Handles.Add(host::Clock::Game, MonstersAfter, [this] { CreateEnemys(); });
}

void LBattlePVE::FireFlight() {
  for (int pos = FirstEnemyPlace; pos <= BattlePlaces; ++pos) m_TotalOutPutDamages.erase(pos);
  for (const auto& hero : m_Heros)
    if (hero) AddResultStatistics(hero->m_PosID, hero->m_CardCfg.Id);
  OnBattleStart();
  GlobleBattleState = Enum_Battlefield_Type::Start;
  UseHaloSkill();
  EVENT_BATTLE_START(TimeOutSeconds());
  m_Transitions = false;
  const auto heroes = m_Heros;
  for (const auto& hero : heroes)
    if (hero) hero->AddEnergy(0);  // full ones report their ultimates now
}

void LBattlePVE::OnBattleStart() {
  m_TimeOutTimer.Once(host::Clock::Game, TimeOutSeconds(), [this] { OnTimeOut(); });
  OnBattlePause();
  m_TimeDuration = 0;
  NotifyHeroAutoFight();
}

void LBattlePVE::OnTimeOut() {
  // A side that fell in time has decided the wave, which ends when its last hero lies on the ground.
  if (GetOwnLiveNumber() == 0 || GetEnemyLiveNumber() == 0)
    return m_TimeOutTimer.Once(host::Clock::Game, EndAfter, [this] { OnTimeOut(); });
  m_TimeDuration = static_cast<int>(TimeOutSeconds());
  OnBattleStop();
  CloseLevelBattle(Enum_Result_Type::TimeOut);
}

void LBattlePVE::OnHeroDead(int pos) {
  if (GlobleBattleState != Enum_Battlefield_Type::Start) return;
  if (IsOwnPlace(pos)) ++m_DieCount;
  // The death that empties a side decides; those that follow change nothing.
  if (m_BattleGotResult || m_BattleDelayTime.Active()) return;
  const bool lost = GetTotalOwnLiveNumber() < 1;
  if (!lost && GetTotalEnemyLiveNumber() >= 1) return;
  m_BattleDelayTime.Once(host::Clock::Game, EndAfter, [this, lost] { EndWave(!lost); });
}

void LBattlePVE::EndWave(bool won) {
  OnBattleStop();
  if (!won)
    CloseLevelBattle(Enum_Result_Type::Failure);
  else if (m_Round >= m_MaxRound)
    CloseLevelBattle(Enum_Result_Type::Victory);
  else if (GetOwnLiveNumber() == 0)
    CloseLevelBattle(Enum_Result_Type::Failure);  // the last one fell right behind the last enemy
  else
    EVENT_CREATE_NEXT_BATTLE();
}

void LBattlePVE::OnBattleStop() {
  m_BattleGotResult = true;
  GlobleBattleState = Enum_Battlefield_Type::Stop;
  EVENT_BATTLE_STOP();
  if (m_TimeOutTimer.Active()) {
    m_TimeDuration = static_cast<int>(TimeOutSeconds()) - static_cast<int>(m_TimeOutTimer.Left() + 0.005);
    m_TimeOutTimer.Cancel();
  }
  m_BattleDelayTime.Cancel();
  if (host::TimeScale() == 0) host::SetTimeScale(1);
  g_KillSkillCount_Own = 0;
  g_KillSkillCount_Own1 = 0;
  EVENT_BATTLE_STOP_DONE();
  EVENT_KILLSKILL_BANALL(false);
  m_Transitions = true;
}

void LBattlePVE::OnBattleNext() {
  if (!m_BattleWave || !m_BattleGotResult) return;  // a second tap must not skip a wave
  for (int pos = 1; pos <= SidePlaces; ++pos)
    if (LHeroBattle* hero = GetHeroByPosID(pos)) hero->RewardOnWonStage();
  StartBattle();
}

void LBattlePVE::OnBattlePause() { m_TimeOutTimer.SetPaused(GlobleBattlePause); }

void LBattlePVE::OnHalfwayQuit() {
  if (!m_BattleWave) return;
  OnBattleStop();
  CloseLevelBattle(ResultOfQuit());
}

double LBattlePVE::TimeOutSeconds() const {
  return m_LevelCfg ? m_LevelCfg->BattleTimeOutSeconds : m_LevelTypeCfg->BattleTimeOutSeconds;
}

double LBattlePVE::GetActionPointsOnStartByPos(int pos) const {
  const auto& shares = m_LevelTypeCfg->ActionPointsOnStart;
  return pos >= 1 && pos <= static_cast<int>(shares.size()) ? shares[pos - 1] : 0;
}

int LBattlePVE::GetBgImgId() const {
  return m_LevelCfg ? m_LevelCfg->BGRes.at(m_Round - 1) : m_LevelTypeCfg->BackgroundRes;
}

int LBattlePVE::GetBgMusicId() const { return m_LevelCfg ? m_LevelCfg->Music.at(m_Round - 1) : m_LevelTypeCfg->Music; }

// ---- The end ----

void LBattlePVE::CloseLevelBattle(Enum_Result_Type result) {
  if (!m_BattleWave) return;
  m_BattleWave.reset();
  m_CreateListener.Remove();
  m_Handles.Cancel();
  const std::string report = IsRecording() ? GetJsonOnBattleFinish(result) : "";
  if (const auto onClose = std::exchange(m_CallbackOnCloseBattle, nullptr)) host::Guard([&] { onClose(result); });
  GlobleBattleState = Enum_Battlefield_Type::Over;
  host::SetTimeScale(1);
  EVENT_BATTLEUI_SHOW(false);

  int effect = g_Effect_Lost;
  if (result == Enum_Result_Type::Victory) effect = g_Effect_Won;
  if (result == Enum_Result_Type::TimeOut) effect = g_Effect_Timeout;
  if (result == Enum_Result_Type::Reneging) effect = g_Effect_Reneging;
  PlayTemporarySound(result == Enum_Result_Type::Victory ? sound::BattleWon : sound::BattleNotWon);
  EVENT_EFFECTS_CREATE({.posID = g_EffectPosID, .resID = effect});
  m_FinishTimer.Once(host::Clock::Game, Game().GetResConfigByID(effect).LifeTime.value_or(0),
                     [this, result, report] { Finish(result, report); });
}

void LBattlePVE::Finish(Enum_Result_Type result, const std::string& report) {
  EVENT_BATTLE_FINISH();
  BattleResultData data;
  data.isWin = result;
  data.damageReport = m_TotalOutPutDamages;
  data.enemyHeros = m_EnemyHeros;
  data.reportSteps = report;
  FillResult(data);
  EVENT_BATTLE_RESULT_STATISTICS(data.damageReport, result == Enum_Result_Type::Victory, IsAgainstPlayers());
  const auto onResult = std::exchange(m_CallbackOnResult, nullptr);
  EventUnbind();
  if (onResult) host::Guard([&] { onResult(data); });
  if (GlobleBattleState == Enum_Battlefield_Type::Over)
    CloseWindow(UISessionID::BattleUI);  // else the next one has begun
}

void LBattlePVE::FillResult(BattleResultData& result) const {
  if (!m_LevelCfg) return;
  if (result.isWin == Enum_Result_Type::Victory) result.star = CalculateStar();
  if (m_LevelCfg->Type == static_cast<int>(LevelType::WorldBoss)) return;
  if (const auto* progress = Game().GetCheckpointData(m_LevelCfg->Id)) result.oldStar = progress->flag;
}

int LBattlePVE::CalculateStar() const {
  return EarnsStar(m_LevelCfg->Star01) + EarnsStar(m_LevelCfg->Star02) + EarnsStar(m_LevelCfg->Star03);
}

bool LBattlePVE::EarnsStar(const StarCondition& condition) const {
  enum Kind { Always = 1, Deaths = 2, Time = 3, Aptitude = 4 };
  switch (condition.Kind) {
    case Always:
      return true;
    case Deaths:
      return condition.Value >= m_DieCount;
    case Time:
      return condition.Value / 1000.0 >= m_TimeDuration;
    case Aptitude:
      return condition.Value >= std::count_if(m_Heros.begin() + 1, m_Heros.begin() + FirstEnemyPlace,
                                              [](const auto& hero) { return hero && hero->m_CardCfg.Aptitude > 1; });
    default:
      return false;
  }
}

// Ends all that the battle still waits for.
void LBattlePVE::EventUnbind() {
  m_InProgress = false;
  m_Listeners.clear();
  m_CreateListener.Remove();
  m_Handles.Cancel();
  m_BulletTimers.Cancel();
  m_TimeOutTimer.Cancel();
  m_BattleDelayTime.Cancel();
  m_FinishTimer.Cancel();
}

void LBattlePVE::LeaveBattle() {
  if (!m_InProgress) return;
  m_BattleWave.reset();
  EventUnbind();
  m_CallbackOnResult = nullptr;
  m_CallbackOnCloseBattle = nullptr;
  GlobleBattleState = Enum_Battlefield_Type::Over;
  EVENT_BATTLE_FINISH();
  ReleaseHolds();
  host::SetTimeScale(1);
}
