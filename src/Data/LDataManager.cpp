#include "Data/LDataManager.h"

#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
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
