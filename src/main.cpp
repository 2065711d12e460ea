#include <iostream>

#include "Director/Main.h"
#include "Host/Host.h"

int main() {
  try {
    host::Start({});
    Main();
    host::Run();
    host::Stop();
  } catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return 1;
  }
}
