#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Host/Types.h"

struct SDL_Surface;

namespace host {

// A picture file: its bytes for vector drawings, which are drawn anew for each size shown, else its pixels.
struct PictureData {
  std::string name;
  uint64_t id = 0;
  Vec2 size;            // as the file says
  std::string drawing;  // SVG text; empty for pixels
  std::shared_ptr<SDL_Surface> pixels;
};

}  // namespace host
