#pragma once
#include <SDL_version.h>

namespace kit {

// Newer systems have SDL 3 behind the name of SDL 2. It writes sound files at a rate of its own, and spoils the text
// and wheel events that a program pushes.
inline bool StandsOnSdl3() {
  SDL_version version;
  SDL_GetVersion(&version);
  return version.patch >= 50;
}

}  // namespace kit
