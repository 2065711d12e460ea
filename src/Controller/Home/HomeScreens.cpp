#include "Controller/Home/HomeCtrl.h"

void RegisterHomeScreens(UIManager& ui) { ui.Register<HomeCtrl>(UISessionID::Home); }
