/*
 * Starts the host, sets up the game and runs it until the host's loop returns; an exception ends
 * the program with code 1.
 */
#include <iostream>
#include <string_view>

#include "Director/Main.h"
#include "EventSystem/SharedEnums.h"
#include "Host/Device.h"
#include "Host/Host.h"

int main(int count, char** words) {
  try {
    host::Start({});
    // Stands between Start and Main so that Main already sees the chosen language.
    if (count > 1 && std::string_view(words[1]) == "--english")
      host::TheSettings().Language = static_cast<int>(Enum_SystemLanguage::English);
    Main();
    host::Run();
    host::Stop();
  } catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return 1;
  }
}
