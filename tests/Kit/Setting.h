#pragma once
#include <cstdlib>

namespace kit {

// A number from the environment, by which somebody lets a test go further or another way.
inline int Setting(const char* name, int usual) {
  const char* text = std::getenv(name);
  return text ? std::atoi(text) : usual;
}

}  // namespace kit
