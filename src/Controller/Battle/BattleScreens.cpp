#include "Controller/Battle/BattleUICtrl.h"

void RegisterBattleScreens(UIManager& ui) { ui.Register<BattleUICtrl>(UISessionID::BattleUI); }
