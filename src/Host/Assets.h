#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Host/Types.h"

namespace host {

class Node;
struct PictureData;
struct TemplateData;
struct ClipData;

// A picture, a template or a sound clip. Handles share what they name: it goes with its last holder.
// An empty handle tests false; every use of it does nothing.
class Sprite {
 public:
  Sprite() = default;
  explicit Sprite(std::shared_ptr<const PictureData> data) : m_Data(std::move(data)) {}
  explicit operator bool() const { return m_Data != nullptr; }
  friend bool operator==(const Sprite& a, const Sprite& b) { return a.m_Data == b.m_Data; }
  std::string Name() const;  // the asset's name, the last part of its path
  const std::shared_ptr<const PictureData>& Data() const { return m_Data; }

 private:
  std::shared_ptr<const PictureData> m_Data;
};

class Template {
 public:
  Template() = default;
  explicit Template(std::shared_ptr<const TemplateData> data) : m_Data(std::move(data)) {}
  explicit operator bool() const { return m_Data != nullptr; }
  friend bool operator==(const Template& a, const Template& b) { return a.m_Data == b.m_Data; }
  std::string Name() const;
  // Without an instance: of the root, or of the child at `path`.
  Sprite Picture(std::string_view path = {}) const;
  std::string Material(std::string_view path = {}) const;
  Vec2 Size(std::string_view path = {}) const;
  Node Create(Node parent) const;   // a new instance, reset under its parent
  Node Create() const;              // without a parent
  void Renew(Node instance) const;  // a hidden instance becomes as it was made, whatever was done to it
  const std::shared_ptr<const TemplateData>& Data() const { return m_Data; }

 private:
  std::shared_ptr<const TemplateData> m_Data;
};

class Clip {
 public:
  Clip() = default;
  explicit Clip(std::shared_ptr<const ClipData> data) : m_Data(std::move(data)) {}
  explicit operator bool() const { return m_Data != nullptr; }
  friend bool operator==(const Clip& a, const Clip& b) { return a.m_Data == b.m_Data; }
  std::string Name() const;
  double Length() const;  // seconds, read from the file: right without a sound device too
  const std::shared_ptr<const ClipData>& Data() const { return m_Data; }

 private:
  std::shared_ptr<const ClipData> m_Data;
};

// One loaded asset: that member is set which fits its kind, none when the asset is missing.
struct Asset {
  std::string Path;
  host::Sprite Picture;
  host::Template Form;
  host::Clip Sound;
  explicit operator bool() const { return Picture || Form || Sound; }
};

// Loads assets by path ("bundle/name", letter case ignored). `done` runs on a later frame, in the order in which loads
// were asked for, with one entry per path in the order of the paths; a missing asset is one error line and an entry
// that tests false. Only an empty list answers at once. `progress` gets the loaded fraction, 1 included, before `done`.
// The file decides the kind: .xml is a template, .svg and .png pictures, .ogg sounds.
void LoadAssets(std::vector<std::string> paths, std::function<void(std::vector<Asset>)> done,
                std::function<void(double)> progress = {});

// The same at once, for start-up, tests and what is known to be small.
Asset LoadAssetNow(const std::string& path);

// The names of the assets in a folder, sorted and without their endings.
std::vector<std::string> AssetNames(const std::string& folder);

// The text of a data file below `data/`, or nothing when there is none.
std::unique_ptr<std::string> ReadDataFile(const std::string& path);

}  // namespace host
