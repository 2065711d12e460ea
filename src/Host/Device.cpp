#include "Host/Device.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <random>

#include "Host/Frame.h"
#include "Host/Scene/Reader.h"
#include "Host/Storage.h"
#include "Host/Text.h"

namespace host {
namespace {

constexpr int Chinese = 6, English = 10;  // of Enum_SystemLanguage

struct {
  std::string Data = SOURCE_DATA;
  std::string Home;
  Settings Set;
  std::shared_ptr<ChannelSdk> Sdk;
  int Language = Chinese;
} g_Device;

std::string UsualHome() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/pemmix";
  if (const char* home = std::getenv("HOME"); home && *home) return std::string(home) + "/.local/share/pemmix";
  return (std::filesystem::temp_directory_path() / "pemmix").string();
}

int ReadLanguage(const scene::Element& settings, int otherwise) {
  const double language = settings.Number("Language", otherwise);
  if (language == Chinese || language == English) return static_cast<int>(language);
  settings.Error("Language is 6 for Chinese or 10 for English");
  return otherwise;
}

void ReadSettings(const std::string& file, Settings& settings) {
  if (!std::filesystem::exists(file)) return;
  const auto element = scene::Reader::Open(file);
  if (!element) return;
  const std::map<std::string, std::string*> texts = {
      {"Channel", &settings.Channel},         {"PartnerChannel", &settings.PartnerChannel},
      {"LoginUrl", &settings.LoginUrl},       {"RegisterUrl", &settings.RegisterUrl},
      {"AreaListUrl", &settings.AreaListUrl}, {"NoticeUrl", &settings.NoticeUrl},
      {"OrderUrl", &settings.OrderUrl},       {"ErrorReportUrl", &settings.ErrorReportUrl},
  };
  for (const auto& [name, value, origin] : element->Values()) {
    if (const auto text = texts.find(name); text != texts.end())
      *text->second = value;
    else if (name == "GuideMode")
      settings.GuideMode = static_cast<int>(element->Number(name, settings.GuideMode));
    else if (name == "Language")
      settings.Language = ReadLanguage(*element, settings.Language);
    else
      settings.Others[name] = value;
  }
  for (const scene::Element& child : element->Children())
    child.Error("settings are attributes, not elements like <" + std::string(child.Kind()) + ">");
}

}  // namespace

// The system's own number for this machine, made unreadable: it is nobody else's business.
std::string Handset() {
  std::ifstream file("/etc/machine-id");
  std::string id;
  if (!(file >> id)) return {};
  uint64_t sum = 0xcbf29ce484222325;
  for (const char sign : "pemmix" + id) sum = (sum ^ static_cast<unsigned char>(sign)) * 0x100000001b3;
  return std::to_string(sum);
}

std::string DeviceId() {
  constexpr auto key = "DeviceId";
  if (!storage::Has(key)) {
    std::random_device random;
    std::string id;
    for (int i = 0; i < 4; ++i) id += Format("%010d", random());
    storage::SetText(key, id);
  }
  return storage::Text(key);
}

std::string Version() { return "1.0.0"; }
std::string DataPath() { return g_Device.Home.empty() ? UsualHome() : g_Device.Home; }
int Language() { return g_Device.Language; }
void SetLanguage(int language) { g_Device.Language = language; }
Settings& TheSettings() { return g_Device.Set; }
ChannelSdk* TheSdk() { return g_Device.Sdk.get(); }
void SetSdk(std::shared_ptr<ChannelSdk> sdk) { g_Device.Sdk = std::move(sdk); }

namespace frame {

void SetFolders(const std::string& data, const std::string& home) {
  g_Device.Data = data.empty() ? SOURCE_DATA : data;
  g_Device.Home = home;
  std::error_code none;  // whoever can't write there says so
  std::filesystem::create_directories(DataPath(), none);
}
const std::string& DataFolder() { return g_Device.Data; }

void ReadSettings() {
  g_Device.Set = {};
  g_Device.Language = Chinese;
  for (const std::string& folder : {DataFolder(), DataPath()})
    host::ReadSettings(folder + "/settings.xml", g_Device.Set);
}

}  // namespace frame
}  // namespace host
