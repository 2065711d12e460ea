#pragma once
#include <fstream>
#include <string>

namespace kit {

// The megabytes that this process holds resident when the object is made, and the most that it ever held.
struct MemoryUse {
  int Now = Read("VmRSS:"), Most = Read("VmHWM:");

 private:
  static int Read(const std::string& name) {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word && word != name;) continue;
    int kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
  }
};

}  // namespace kit
