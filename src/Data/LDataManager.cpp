#include "Data/LDataManager.h"

#include "Common/Ids.h"
#include "Debug/Log.h"

LDataManager& LDataManager::Instance() {
  static LDataManager manager;
  return manager;
}

void LDataManager::LeaveGame(bool isChange) {
  ResetLogInfo();
  StopLoop();
  StopFetches();
  StopActivityFetches();
  StopGuideFetch();
  ForgetEmails();
  if (OnLeaveGame) OnLeaveGame(isChange);
  ForgetNews();
  ForgetSends();  // also what closing screens asked for: it would act on the next account
}

void LDataManager::PrintAllData() const {
  const PlayerRecord& player = GetOwnData().player;
  Log::Info("player", player.playerId, "level", player.level, "vip", player.vipLevel);
  Log::Info("gold", player.gold, "diamonds", player.diamond, "energy", player.energy);
  Log::Info("heroes", GetSaveHeroList().size(), "items", GetSaveItemList().size(), "emblems", GetTattooList().size());
  Log::Info("levels", GetPVEProgress(campaign::Main).dungeons.size(), "elite",
            GetPVEProgress(campaign::Elite).dungeons.size());
  Log::Info("missions", GetMissions().daily.size() + GetMissions().achievements.size(), "presets",
            GetCorpsPresetList().size());
}
