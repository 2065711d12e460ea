#include "Controller/Home/FactoryHomeCtrl.h"
#include "Controller/Home/HomeCtrl.h"
#include "Controller/Home/PlayInfoCtrl.h"
#include "Controller/Home/ZCHomeCtrl.h"

void RegisterHomeScreens(UIManager& ui) {
  ui.Register<HomeCtrl>(UISessionID::Home);
  ui.Register<ZCHomeCtrl>(UISessionID::ZCHome);
  ui.Register<FactoryHomeCtrl>(UISessionID::FactoryHome);
  ui.Register<PlayInfoCtrl>(UISessionID::PlayInfo);
}
