#include "Controller/Level/NLevelCtrl.h"

void RegisterLevelInformation(UIManager& ui);
void RegisterStarScreens(UIManager& ui);
void RegisterDifficulties(UIManager& ui);
void RegisterMaterialInformation(UIManager& ui);
void RegisterMaterialResult(UIManager& ui);
void RegisterSettlement(UIManager& ui);
void RegisterStatistics(UIManager& ui);

// The campaign, from the map to the end of a battle.
void RegisterLevelScreens(UIManager& ui) {
  ui.Register<NLevelCtrl>(UISessionID::NLevel);
  RegisterLevelInformation(ui);
  RegisterStarScreens(ui);
  RegisterDifficulties(ui);
  RegisterMaterialInformation(ui);
  RegisterMaterialResult(ui);
  RegisterSettlement(ui);
  RegisterStatistics(ui);
}
