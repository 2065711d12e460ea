/*
 * Replays a battle report through the battle view. The text of a report, passed in, fought out
 * locally or sent by the server, ends up in Play, which builds a record and a player for each hero
 * before it installs them. Then the view sets the pace: its embattle event leads to CreateHeros,
 * its create event to StartBattle, and the heroes run their steps and report back through
 * OnHeroFinish. m_HeroCount is above 0 while they do, and LeaveBattle clears it.
 */
#include "Battle/PVPClient/LPVPClient.h"

#include "Battle/BattleState.h"
#include "Battle/Hero/LHeroPVPClient.h"
#include "Battle/PVP/BattleReport.h"
#include "Battle/PVP/LBattlePVP.h"
#include "Battle/PVP/ReportNumber.h"
#include "Common/Message.h"
#include "Common/Protocol.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/StepKey.h"
#include "PvpCombat.pb.h"

namespace {

// What the view needs to build a hero and to load all that it can show.
HeroRecordPtr ToRecord(const ReportHeroData& hero) {
  constexpr int MostStars = 99;  // the key of a star row has two digits for them
  const LDataManager& data = LDataManager::Instance();
  auto record = std::make_shared<HeroRecord>();
  record->heroId = data.GetHeroConfigByID(hero.id).Id;
  record->level = WholeNumber(hero.data.value("LV", 1.0), "LV");
  record->starLevel = WholeNumber(hero.data.value("Star", 1.0), "Star", 1, MostStars);
  const LStarConfig& star = data.GetStarConfigByID(StepKey(hero.id, record->starLevel));
  for (const int skill : IsOwnPlace(hero.pos) ? star.SkillList : star.SkillListEnemy)
    record->skillList.push_back({.skillId = skill, .level = 1});
  return record;
}

}  // namespace

// The static pointer keeps the instance alive while a server answer is pending, whose callback
// holds a bare this. make_shared needs the constructor to be public.
LPVPClient& LPVPClient::Instance() {
  static const auto instance = std::make_shared<LPVPClient>();
  return *instance;
}

LPVPClient::LPVPClient() { Log::BattleInfo("FootStep: PVPClient Init"); }

// ---- Where a report comes from ----

void LPVPClient::Start(std::string_view report) {
  host::Guard([&] { Play(report); });
}

void LPVPClient::RequestBattleLocal(std::string_view own, std::string_view enemy) {
  // The temporary LBattlePVP lives until Play returns, and a throw from the fight meets the same
  // guard as one from a bad report.
  host::Guard([&] { Play(LBattlePVP().StartBattle(own, enemy)); });
}

void LPVPClient::RequestBattle(const std::string& own, int64_t opponentId) {
  tutorial::PvpCombatRequest request;
  request.set_heros(own);
  request.set_opponentid(opponentId);
  SendToServer(Wire<tutorial::PvpCombatRequest>::Key, request.SerializeAsString(), [this](const MessageAnswer& answer) {
    if (!answer) return;
    tutorial::PvpCombatResponse response;
    answer.Decode(response) ? Start(response.report()) : Log::Error("the answer with a battle report can't be read");
  });
}

// ---- Set-up ----

void LPVPClient::Play(std::string_view text) {
  // All that can fail comes before anything changes.
  const BattleReportData report = BattleReportData::Read(text);
  std::map<int, HeroRecordPtr> records;
  std::map<int, std::shared_ptr<LHeroPVPClient>> players;
  for (const ReportHeroData& hero : report.HeroDatas) {
    // The reference names the map's own slot, which stays valid while a std::map grows.
    const HeroRecordPtr& record = records[hero.pos] = ToRecord(hero);
    CardProperty card = LDataManager::Instance().GetHeroProperty(*record);
    // The report's maximum health replaces the one from LDataManager; a report without it gives 0.
    card.HealthMax = hero.data.value("HealthMax", 0.0);
    players[hero.pos] =
        std::make_shared<LHeroPVPClient>(std::move(card), hero.pos, hero.steps.value_or(StepList()), *this);
  }

  MakeCurrent();
  GlobleBattleState = Enum_Battlefield_Type::Start;
  host::SetTimeScale(1);
  m_Win = report.Win;
  m_EndTime = report.EndTime;
  m_Report = report.Report;
  m_Records = std::move(records);
  m_Players = std::move(players);
  m_HeroCount = m_Players.size();
  // Both listeners are in place before the event below goes out, or an answer given inside that
  // call would be missed.
  m_QuitListener = EVENT_BATTLE_HALFWAY_QUIT.Add([this] { LeaveBattle(); });
  m_ViewListener = EVENT_BATTLE_EMBATTLE_COMPLETE.Add([this] { CreateHeros(); });
  EVENT_BATTLE_EMBATTLE_PVP({.levelTypeCfg = report.m_LevelTypeCfg, .heroAndEnemyData = m_Records});
}

LHeroPVPClient* LPVPClient::GetHeroByPos(int pos) const {
  const auto found = m_Players.find(pos);
  return found == m_Players.end() ? nullptr : found->second.get();
}

void LPVPClient::CreateHeros() {
  CreateHeroInfo request;
  for (const auto& [pos, record] : m_Records) {
    request.positions.push_back(pos);
    request.ids.push_back(record->heroId);
    request.serverHeros.push_back(record);
  }
  // The same member now holds the listener of the next phase, again set before the event that it
  // answers.
  m_ViewListener = EVENT_BATTLE_CREATEHERO_COMPLETE.Add([this](const std::vector<int>& positions) {
    if (positions.size() == m_Records.size()) StartBattle();
  });
  EVENT_BATTLE_CREATEHERO(request);
}

// The countdown is the arena's, however long the report is; nothing happens when it runs out.
void LPVPClient::StartBattle() {
  m_ViewListener.Remove();
  EVENT_BATTLE_START(
      LDataManager::Instance().GetLevelTypeConfig(static_cast<int>(LevelType::Arena)).BattleTimeOutSeconds);
  // A hero without steps could finish at once and end the replay inside this loop. The copy keeps
  // the heroes and the iteration valid if m_Players is replaced meanwhile, and the count check
  // stops the rest from starting.
  const auto players = m_Players;
  for (const auto& [pos, hero] : players)
    if (m_HeroCount > 0) hero->StartBattle();
}

// ---- The end ----

void LPVPClient::OnHeroFinish(int /*pos*/) {
  // With three heroes the count goes 3, 2, 1; the third call leaves it at 1, since LeaveBattle
  // takes 0 to mean that nothing runs.
  if (m_HeroCount > 1)
    --m_HeroCount;
  else
    LeaveBattle();
}

// The heroes stay until the next replay: one of them may be the caller.
void LPVPClient::LeaveBattle() {
  // Cleared before anything else, so that a call that comes back from Stop or from an event below
  // returns here.
  if (std::exchange(m_HeroCount, 0) == 0) return;
  m_ViewListener.Remove();
  m_QuitListener.Remove();
  for (const auto& [pos, hero] : m_Players) hero->Stop();
  EVENT_BATTLE_STOP();
  EVENT_BATTLE_FINISH();
  GlobleBattleState = Enum_Battlefield_Type::Over;
  ReleaseHolds();
  host::SetTimeScale(1);
  CloseWindow(UISessionID::BattleUI);
}
