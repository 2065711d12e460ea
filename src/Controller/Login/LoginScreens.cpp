#include "Controller/Login/LogonCtrl.h"

void RegisterLoginScreens(UIManager& ui) { ui.Register<LogonCtrl>(UISessionID::Logon); }
