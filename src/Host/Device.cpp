#include "Host/Device.h"

#include <cstdlib>
#include <filesystem>

#include "Host/Frame.h"

namespace host {
namespace {

struct {
  std::string Data = SOURCE_DATA;
  std::string Home;
} g_Folders;

std::string UsualHome() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/pemmix";
  if (const char* home = std::getenv("HOME"); home && *home) return std::string(home) + "/.local/share/pemmix";
  return (std::filesystem::temp_directory_path() / "pemmix").string();
}

}  // namespace

std::string DataPath() { return g_Folders.Home.empty() ? UsualHome() : g_Folders.Home; }

namespace frame {

void SetFolders(const std::string& data, const std::string& home) {
  g_Folders.Data = data.empty() ? SOURCE_DATA : data;
  g_Folders.Home = home;
  std::filesystem::create_directories(DataPath());
}
const std::string& DataFolder() { return g_Folders.Data; }

}  // namespace frame
}  // namespace host
