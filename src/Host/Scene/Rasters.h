#pragma once
#include <functional>
#include <future>
#include <list>
#include <unordered_map>

#include "Host/Scene/Canvas.h"
#include "Host/Scene/Pixels.h"

namespace host::scene {

// What a raster was drawn from. Every box look, picture and paragraph has a number of its own.
struct RasterKey {
  enum Kind : uint32_t { Box, Picture, Text } kind;
  uint32_t material;
  uint64_t source;
  uint32_t width, height;
  uint32_t detail, detail2;  // what else changes the drawing
  friend bool operator==(const RasterKey&, const RasterKey&) = default;
};

// The rasters that were drawn lately. Beyond a number of pixels, those that were not shown for the longest time end.
class Rasters {
 public:
  using Job = std::function<Pixels()>;
  size_t MostPixels = 24'000'000;  // as many as 26 screens have, in 96 MB

  // Drawn now unless it is there, or awaited when it has been begun.
  template <typename Draw>
  const Raster& Get(const RasterKey& key, const Material* material, const Draw& draw) {
    const Raster* const known = Use(key);
    return known ? *known : Make(key, material, draw);
  }
  // Has it drawn on another core, unless it is there. The job must touch nothing of the scene.
  void Begin(const RasterKey& key, const Material* material, Job job);
  // Between two drawings: takes in what the other cores have finished, and ends what is too much.
  void Tidy();

 private:
  struct Hash {
    size_t operator()(const RasterKey& key) const;
  };
  struct Entry {
    RasterKey key;
    Raster raster;
    uint64_t used;  // the drawing that showed it last
  };

  const Raster* Use(const RasterKey& key);
  const Raster& Make(const RasterKey& key, const Material* material, const Job& job);
  const Raster& Keep(const RasterKey& key, std::future<Sheet> coming);

  std::list<Entry> m_All;  // the one used last is the first
  std::unordered_map<RasterKey, std::list<Entry>::iterator, Hash> m_ByKey;
  std::unordered_map<RasterKey, std::future<Sheet>, Hash> m_Coming;
  size_t m_Pixels = 0;
  uint64_t m_Drawing = 0;
};

}  // namespace host::scene
