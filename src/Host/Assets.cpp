#include "Host/Assets.h"

#include <SDL_image.h>

#include <algorithm>
#include <deque>
#include <filesystem>
#include <fstream>
#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/Scene/AssetStore.h"
#include "Host/Scene/PictureData.h"
#include "Host/Scene/Reader.h"
#include "Host/Scene/Theme.h"

namespace host {
namespace {

constexpr int kLoadsPerFrame = 200;  // keeps a loading screen moving
const std::initializer_list<std::string_view> kEndings = {".xml", ".svg", ".png", ".ogg", ".wav"};

struct Load {
  std::vector<std::string> paths;
  std::function<void(std::vector<Asset>)> done;
  std::function<void(double)> progress;
  uint64_t asked = 0;  // the pass in which it was asked for
  std::vector<Asset> found;
};

struct Folder {
  std::filesystem::file_time_type changed;
  std::map<std::string, std::string> names;  // lower case to real
};

struct {
  std::deque<Load> waiting;
  uint64_t pass = 0;
  std::map<std::string, Folder> folders;  // by path
  // What is held somewhere is not loaded again.
  std::map<std::string, std::weak_ptr<const PictureData>> pictures;
  std::map<std::string, std::weak_ptr<const TemplateData>> templates;
  std::map<std::string, std::weak_ptr<const ClipData>> clips;
} g_Assets;

std::string Lower(std::string_view text) {
  std::string lower(text);
  std::ranges::transform(lower, lower.begin(), [](char sign) { return sign >= 'A' && sign <= 'Z' ? sign + 32 : sign; });
  return lower;
}

// The real name of a file or folder, letter case ignored; empty when there is none. A folder is listed once, and again
// when it has changed.
std::string RealName(const std::string& folder, const std::string& lowerName) {
  Folder& listed = g_Assets.folders[folder];
  if (const auto found = listed.names.find(lowerName); found != listed.names.end()) return found->second;
  std::error_code error;
  const auto changed = std::filesystem::last_write_time(folder, error);
  if (error || changed == listed.changed) return {};
  listed.changed = changed;
  for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
    const std::string name = file.path().filename().string();
    listed.names.emplace(Lower(name), name);
  }
  const auto found = listed.names.find(lowerName);
  return found == listed.names.end() ? std::string() : found->second;
}

std::string ReadFile(const std::string& file) {
  std::ostringstream bytes;
  bytes << std::ifstream(file, std::ios::binary).rdbuf();
  return std::move(bytes).str();
}

// The size a drawing asks for: its width and height, else its view box.
Vec2 DrawingSize(const std::string& drawing) {
  pugi::xml_document document;
  document.load_buffer(drawing.data(), drawing.size());
  const pugi::xml_node root = document.document_element();
  Vec2 size{root.attribute("width").as_double(), root.attribute("height").as_double()};
  const std::string_view box = root.attribute("viewBox").value();
  if (size.x <= 0 || size.y <= 0)
    std::sscanf(std::string(box).c_str(), "%*f%*[ ,]%*f%*[ ,]%lf%*[ ,]%lf", &size.x, &size.y);
  return size;
}

std::shared_ptr<const PictureData> OpenPicture(const std::string& name, const std::string& file) {
  static uint64_t lastId = 0;
  auto data = std::make_shared<PictureData>();
  data->name = name;
  data->id = ++lastId;
  if (file.ends_with(".svg")) {
    data->drawing = ReadFile(file);
    data->size = DrawingSize(data->drawing);
  } else if (SDL_Surface* loaded = IMG_Load(file.c_str())) {
    data->pixels.reset(SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
    data->size = {double(loaded->w), double(loaded->h)};
    SDL_FreeSurface(loaded);
  }
  if (data->size.x > 0 && data->size.y > 0) return data;
  WriteLog(LogType::Error, file + ": not a picture");
  return nullptr;
}

template <typename Data, typename Open>
std::shared_ptr<const Data> Shared(std::map<std::string, std::weak_ptr<const Data>>& held, const std::string& file,
                                   Open open) {
  if (auto data = held[file].lock()) return data;
  std::shared_ptr<const Data> data = open();
  held[file] = data;
  return data;
}

// Gives false when the load has to go on in the next frame.
bool Serve(Load& load, int& left) {
  while (load.found.size() < load.paths.size()) {
    if (left-- <= 0) return false;
    load.found.push_back(LoadAssetNow(load.paths[load.found.size()]));
    const double share = double(load.found.size()) / double(load.paths.size());
    if (load.progress) Guard([&] { load.progress(share); });
  }
  return true;
}

}  // namespace

std::string Sprite::Name() const { return m_Data ? m_Data->name : std::string(); }

Asset LoadAssetNow(const std::string& path) {
  Asset asset{.Path = path};
  const std::string name = path.substr(path.rfind('/') + 1);
  const std::string file = assets::FindFile(path, kEndings);
  if (file.empty()) {
    WriteLog(LogType::Error, "no asset \"" + path + "\"");
  } else if (file.ends_with(".xml")) {
    asset.Form = Template(Shared(g_Assets.templates, file, [&] { return scene::Reader::ReadTemplate(name, file); }));
  } else if (file.ends_with(".svg") || file.ends_with(".png")) {
    asset.Picture = Sprite(Shared(g_Assets.pictures, file, [&] { return OpenPicture(name, file); }));
  } else {
    asset.Sound = Clip(Shared(g_Assets.clips, file, [&] { return assets::OpenClip(name, file).Data(); }));
  }
  return asset;
}

void LoadAssets(std::vector<std::string> paths, std::function<void(std::vector<Asset>)> done,
                std::function<void(double)> progress) {
  if (paths.empty())
    done({});
  else
    g_Assets.waiting.push_back({std::move(paths), std::move(done), std::move(progress), g_Assets.pass, {}});
}

std::vector<std::string> AssetNames(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code error;
  for (const auto& file : std::filesystem::directory_iterator(assets::FindFile(folder, {""}), error))
    if (std::ranges::count(kEndings, file.path().extension().string())) names.push_back(file.path().stem().string());
  std::ranges::sort(names);
  return names;
}

std::unique_ptr<std::string> ReadDataFile(const std::string& path) {
  const std::string file = assets::FindFile(path, {""});
  return file.empty() ? nullptr : std::make_unique<std::string>(ReadFile(file));
}

}  // namespace host

namespace host::assets {

std::string FindFile(std::string_view path, std::initializer_list<std::string_view> endings) {
  std::string folder = frame::DataFolder();
  std::string rest = Lower(path);
  for (size_t slash; (slash = rest.find('/')) != rest.npos; rest.erase(0, slash + 1)) {
    const std::string name = RealName(folder, rest.substr(0, slash));
    if (name.empty()) return {};
    folder += "/" + name;
  }
  for (const std::string_view ending : endings)
    if (const std::string name = RealName(folder, rest + std::string(ending)); !name.empty())
      return folder + "/" + name;
  return {};
}

void Start() { scene::LoadTheme(frame::DataFolder() + "/theme"); }

void Stop() {
  g_Assets.waiting.clear();
  g_Assets.folders.clear();
}

// What the answers ask for waits for the next frame.
void Deliver() {
  int left = kLoadsPerFrame;
  ++g_Assets.pass;
  while (!g_Assets.waiting.empty() && g_Assets.waiting.front().asked < g_Assets.pass) {
    // Taken out while it runs: its calls may ask for more or stop the host.
    Load load = std::move(g_Assets.waiting.front());
    g_Assets.waiting.pop_front();
    if (!Serve(load, left)) {
      g_Assets.waiting.push_front(std::move(load));
      return;
    }
    Guard([&] { load.done(std::move(load.found)); });
  }
}

}  // namespace host::assets
