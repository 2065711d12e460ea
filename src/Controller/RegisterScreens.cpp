#include "Controller/RegisterScreens.h"

// Each feature binds its own screens, in one function that stands beside their controllers.
void RegisterLoadScreens(UIManager& ui);
void RegisterLoginScreens(UIManager& ui);
void RegisterNoticeScreens(UIManager& ui);
void RegisterQuitScreens(UIManager& ui);
void RegisterTotalTops(UIManager& ui);

void RegisterScreens(UIManager& ui) {
  RegisterLoadScreens(ui);
  RegisterLoginScreens(ui);
  RegisterNoticeScreens(ui);
  RegisterQuitScreens(ui);
  RegisterTotalTops(ui);
}
