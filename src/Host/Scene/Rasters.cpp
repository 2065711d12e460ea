#include "Host/Scene/Rasters.h"

#include <cstring>
#include <optional>

#include "Host/Errors.h"
#include "Host/Scene/Store.h"

namespace host::scene {

namespace {

size_t PixelsOf(const Raster& raster) { return static_cast<size_t>(raster.width) * raster.height; }

std::future<Sheet> Launch(std::launch when, const RasterKey& key, const Material* material, Rasters::Job job) {
  Work& work = TheStore().work;
  ++(key.kind == RasterKey::Box ? work.boxes : key.kind == RasterKey::Text ? work.texts : work.pictures);
  return std::async(when, [job = std::move(job), material = material ? std::optional(*material) : std::nullopt] {
    Pixels pixels = job();
    if (material) ApplyMaterial(pixels, *material);
    return Sheet(pixels);
  });
}

}  // namespace

size_t Rasters::Hash::operator()(const RasterKey& key) const {
  uint64_t parts[4], hash = 0;
  static_assert(sizeof(parts) == sizeof(key));
  std::memcpy(parts, &key, sizeof(key));
  for (const uint64_t part : parts) hash = (hash ^ part) * 0x9E3779B97F4A7C15, hash ^= hash >> 29;
  return hash;
}

const Raster* Rasters::Use(const RasterKey& key) {
  const auto found = m_ByKey.find(key);
  if (found == m_ByKey.end()) return nullptr;
  m_All.splice(m_All.begin(), m_All, found->second);
  m_All.front().used = m_Drawing;
  return &m_All.front().raster;
}

const Raster& Rasters::Make(const RasterKey& key, const Material* material, const Job& job) {
  if (auto coming = m_Coming.extract(key)) return Keep(key, std::move(coming.mapped()));
  return Keep(key, Launch(std::launch::deferred, key, material, job));
}

void Rasters::Begin(const RasterKey& key, const Material* material, Job job) {
  if (Use(key) || m_Coming.contains(key)) return;
  m_Coming.emplace(key, Launch(std::launch::async, key, material, std::move(job)));
}

// What can't be drawn is told once, and stays clear.
const Raster& Rasters::Keep(const RasterKey& key, std::future<Sheet> coming) {
  Sheet sheet(Pixels(1, 1));
  Guard([&] { sheet = coming.get(); });
  const Entry& entry = m_All.emplace_front(key, std::move(sheet), m_Drawing);
  m_ByKey.emplace(key, m_All.begin());
  m_Pixels += PixelsOf(entry.raster);
  return entry.raster;
}

void Rasters::Tidy() {
  for (auto coming = m_Coming.begin(); coming != m_Coming.end();) {
    if (coming->second.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
      ++coming;
      continue;
    }
    Keep(coming->first, std::move(coming->second));
    coming = m_Coming.erase(coming);
  }
  while (m_Pixels > MostPixels && m_All.back().used != m_Drawing) {
    m_Pixels -= PixelsOf(m_All.back().raster);
    m_ByKey.erase(m_All.back().key);
    m_All.pop_back();
  }
  ++m_Drawing;
}

}  // namespace host::scene
