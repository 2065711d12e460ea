#include "Data/LDataManager.h"

#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "Debug/Log.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Clock.h"
#include "Host/Device.h"

LDataManager& LDataManager::Instance() {
  static LDataManager manager;
  return manager;
}

void LDataManager::LeaveGame(bool isChange) {
  if (IsShownScene(UISessionID::BattleUI)) EVENT_BATTLE_FINISH();
  ResetLogInfo();
  const std::string& channel = host::TheSettings().Channel;
  if (!isChange && host::TheSdk() && (channel == "DAVIVIZADUDO" || channel == "orel")) host::TheSdk()->Logout();
  StopLoop();
  StopFetches();
  StopActivityFetches();
  StopGuideFetch();
  ForgetEmails();
  ForgetSends();
  host::SetTimeScale(1);
  if (OnLeaveGame) OnLeaveGame(isChange);
}

void LDataManager::PrintAllData() const {
  const PlayerRecord& player = GetOwnData().player;
  Log::Info("player", player.playerId, "level", player.level, "vip", player.vipLevel);
  Log::Info("gold", player.gold, "diamonds", player.diamond, "energy", player.energy);
  Log::Info("heroes", GetSaveHeroList().size(), "items", GetSaveItemList().size(), "emblems", GetTattooList().size());
  Log::Info("levels", GetPVEProgress(1).dungeons.size(), "elite", GetPVEProgress(2).dungeons.size());
  Log::Info("missions", GetMissions().daily.size() + GetMissions().achievements.size(), "presets",
            GetCorpsPresetList().size());
}
