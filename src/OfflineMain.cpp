#include <iostream>

#include "Battle/PVP/LPVPMain.h"
#include "Host/Host.h"

// Fights two teams off-screen and prints the report; without arguments, two built-in ones.
int main(int count, char** arguments) {
  if (count != 1 && count != 3) {
    std::cerr << "usage: offline-battle [OWN_TEAM_JSON ENEMY_TEAM_JSON]" << std::endl;
    return 2;
  }
  try {
    host::Start({.window = false});
    std::cout << (count == 3 ? LPVPMain::Main(arguments[1], arguments[2])
                             : LPVPMain::Main(LPVPMain::SampleOwn, LPVPMain::SampleEnemy))
              << std::endl;
    host::Stop();
  } catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return 1;
  }
}
