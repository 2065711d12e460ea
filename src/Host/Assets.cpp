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

constexpr int LoadsPerFrame = 200;  // keeps a loading screen moving
const std::initializer_list<std::string_view> Endings = {".xml", ".svg", ".png", ".ogg"};

struct Load {
  std::vector<std::string> Paths;
  std::function<void(std::vector<Asset>)> Done;
  std::function<void(double)> Progress;
  uint64_t Asked = 0;  // the pass in which it was asked for
  std::vector<Asset> Found;
};

struct Folder {
  std::filesystem::file_time_type Changed;
  std::map<std::string, std::string> Names;  // lower case to real
};

struct {
  std::deque<Load> Waiting;
  uint64_t Pass = 0;
  std::map<std::string, Folder> Folders;  // by path
  // What is held somewhere is not loaded again.
  std::map<std::string, std::weak_ptr<const PictureData>> Pictures;
  std::map<std::string, std::weak_ptr<const TemplateData>> Templates;
  std::map<std::string, std::weak_ptr<const ClipData>> Clips;
} g_Assets;

std::string Lower(std::string_view text) {
  std::string lower(text);
  std::ranges::transform(lower, lower.begin(), [](char sign) { return sign >= 'A' && sign <= 'Z' ? sign + 32 : sign; });
  return lower;
}

// The real name of a file or folder, letter case ignored; empty when there is none. A folder is listed once, and again
// when it has changed.
std::string RealName(const std::string& folder, const std::string& lowerName) {
  Folder& listed = g_Assets.Folders[folder];
  if (const auto found = listed.Names.find(lowerName); found != listed.Names.end()) return found->second;
  std::error_code error;
  const auto changed = std::filesystem::last_write_time(folder, error);
  if (error || changed == listed.Changed) return {};
  listed.Changed = changed;
  for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
    const std::string name = file.path().filename().string();
    listed.Names.emplace(Lower(name), name);
  }
  const auto found = listed.Names.find(lowerName);
  return found == listed.Names.end() ? std::string() : found->second;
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
  while (load.Found.size() < load.Paths.size()) {
    if (left-- <= 0) return false;
    load.Found.push_back(LoadAssetNow(load.Paths[load.Found.size()]));
    const double share = double(load.Found.size()) / double(load.Paths.size());
    if (load.Progress) Guard([&] { load.Progress(share); });
  }
  return true;
}

}  // namespace

std::string Sprite::Name() const { return m_Data ? m_Data->name : std::string(); }

Asset LoadAssetNow(const std::string& path) {
  Asset asset{.Path = path};
  const std::string name = path.substr(path.rfind('/') + 1);
  const std::string file = assets::FindFile(path, Endings);
  if (file.empty()) {
    WriteLog(LogType::Error, "no asset \"" + path + "\"");
  } else if (file.ends_with(".xml")) {
    asset.Form = Template(Shared(g_Assets.Templates, file, [&] { return scene::Reader::ReadTemplate(name, file); }));
  } else if (file.ends_with(".svg") || file.ends_with(".png")) {
    asset.Picture = Sprite(Shared(g_Assets.Pictures, file, [&] { return OpenPicture(name, file); }));
  } else {
    asset.Sound = Clip(Shared(g_Assets.Clips, file, [&] { return assets::OpenClip(name, file).Data(); }));
  }
  return asset;
}

void LoadAssets(std::vector<std::string> paths, std::function<void(std::vector<Asset>)> done,
                std::function<void(double)> progress) {
  if (paths.empty())
    done({});
  else
    g_Assets.Waiting.push_back({std::move(paths), std::move(done), std::move(progress), g_Assets.Pass, {}});
}

std::vector<std::string> AssetNames(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code error;
  for (const auto& file : std::filesystem::directory_iterator(assets::FindFile(folder, {""}), error))
    if (std::ranges::count(Endings, file.path().extension().string())) names.push_back(file.path().stem().string());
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
  g_Assets.Waiting.clear();
  g_Assets.Folders.clear();
}

// What the answers ask for waits for the next frame.
void Deliver() {
  int left = LoadsPerFrame;
  ++g_Assets.Pass;
  while (!g_Assets.Waiting.empty() && g_Assets.Waiting.front().Asked < g_Assets.Pass) {
    // Taken out while it runs: its calls may ask for more or stop the host.
    Load load = std::move(g_Assets.Waiting.front());
    g_Assets.Waiting.pop_front();
    if (!Serve(load, left)) {
      g_Assets.Waiting.push_front(std::move(load));
      return;
    }
    Guard([&] { load.Done(std::move(load.Found)); });
  }
}

}  // namespace host::assets
