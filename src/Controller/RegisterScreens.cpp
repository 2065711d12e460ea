#include "Controller/RegisterScreens.h"

// Each feature binds its own screens, in one function that stands beside their controllers.
void RegisterActivityHeroTop(UIManager& ui);
void RegisterAwardScreens(UIManager& ui);
void RegisterDialogScreens(UIManager& ui);
void RegisterExpeditionFailure(UIManager& ui);
void RegisterHeroScreens(UIManager& ui);
void RegisterItemScreens(UIManager& ui);
void RegisterHomeScreens(UIManager& ui);
void RegisterBattleScreens(UIManager& ui);
void RegisterLevelScreens(UIManager& ui);
void RegisterLoadScreens(UIManager& ui);
void RegisterLoginScreens(UIManager& ui);
void RegisterMainPage(UIManager& ui);
void RegisterModeResults(UIManager& ui);
void RegisterNoticeBoard(UIManager& ui);
void RegisterNoticeScreens(UIManager& ui);
void RegisterOwnDownCard(UIManager& ui);
void RegisterPvEOptions(UIManager& ui);
void RegisterQuitScreens(UIManager& ui);
void RegisterTopHome(UIManager& ui);
void RegisterTotalTops(UIManager& ui);
void RegisterTeamsUpgrade(UIManager& ui);
void RegisterTipScreens(UIManager& ui);
void RegisterWorldBossFinish(UIManager& ui);

void RegisterScreens(UIManager& ui) {
  RegisterActivityHeroTop(ui);
  RegisterAwardScreens(ui);
  RegisterDialogScreens(ui);
  RegisterExpeditionFailure(ui);
  RegisterHeroScreens(ui);
  RegisterItemScreens(ui);
  RegisterHomeScreens(ui);
  RegisterBattleScreens(ui);
  RegisterLevelScreens(ui);
  RegisterLoadScreens(ui);
  RegisterLoginScreens(ui);
  RegisterMainPage(ui);
  RegisterModeResults(ui);
  RegisterNoticeBoard(ui);
  RegisterNoticeScreens(ui);
  RegisterOwnDownCard(ui);
  RegisterPvEOptions(ui);
  RegisterQuitScreens(ui);
  RegisterTopHome(ui);
  RegisterTotalTops(ui);
  RegisterTeamsUpgrade(ui);
  RegisterTipScreens(ui);
  RegisterWorldBossFinish(ui);
}
