#include "Host/Storage.h"

#include <fcntl.h>
#include <unistd.h>

#include <charconv>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/Json.h"

namespace host {
namespace {

// What is kept, and the file that it goes to with the end of a frame. Without a started host it lives in memory.
struct {
  std::string File;
  Json Values = Json::object();
  bool Changed = false;
} g_Storage;

// The new file takes the old one's place only when it is whole and on the disk.
void WriteWhole(const std::string& file, const std::string& text) {
  const std::string fresh = file + ".new";
  const int out = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  bool written = out >= 0;
  for (size_t at = 0; written && at < text.size();) {
    const ssize_t count = write(out, text.data() + at, text.size() - at);
    if (count > 0)
      at += count;
    else if (errno != EINTR)
      written = false;
  }
  written = written && fsync(out) == 0;
  int error = errno;
  if (out >= 0) close(out);
  if (written && std::rename(fresh.c_str(), file.c_str()) == 0) return;
  if (written) error = errno;
  WriteLog(LogType::Error, file + " can't be written: " + std::strerror(error));
}

void Set(std::string_view key, Json value) {
  Json& kept = g_Storage.Values[std::string(key)];
  if (kept == value) return;
  kept = std::move(value);
  g_Storage.Changed = true;
}

const Json* Seek(std::string_view key) {
  const auto found = g_Storage.Values.find(std::string(key));
  return found == g_Storage.Values.end() ? nullptr : &*found;
}

}  // namespace

namespace storage {

std::string Text(std::string_view key, std::string_view otherwise) {
  const Json* value = Seek(key);
  if (!value) return std::string(otherwise);
  return value->is_string() ? value->get<std::string>() : value->dump();
}
void SetText(std::string_view key, std::string_view text) { Set(key, std::string(text)); }

int64_t Number(std::string_view key, int64_t otherwise) {
  const Json* value = Seek(key);
  if (!value) return otherwise;
  if (value->is_number_integer()) return value->get<int64_t>();
  const std::string text = Text(key);
  int64_t number = otherwise;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}
void SetNumber(std::string_view key, int64_t number) { Set(key, number); }

bool Has(std::string_view key) { return Seek(key) != nullptr; }
void Remove(std::string_view key) {
  if (g_Storage.Values.erase(std::string(key))) g_Storage.Changed = true;
}

}  // namespace storage

namespace frame {

void OpenStorage(const std::string& folder) {
  g_Storage = {folder + "/storage.json"};
  std::ifstream file(g_Storage.File, std::ios::binary);
  if (!file) return;
  std::ostringstream text;
  text << file.rdbuf();
  Json values = TryReadJson(text.str());
  if (values.is_object()) {
    g_Storage.Values = std::move(values);
    return;
  }
  const std::string aside = g_Storage.File + ".broken";
  WriteLog(LogType::Error, g_Storage.File + " can't be read; it was put aside as " + aside);
  std::error_code none;
  std::filesystem::rename(g_Storage.File, aside, none);
}

void SaveStorage() {
  if (!g_Storage.Changed || g_Storage.File.empty()) return;
  g_Storage.Changed = false;
  WriteWhole(g_Storage.File, WriteJson(g_Storage.Values));
}

void CloseStorage() {
  SaveStorage();
  g_Storage = {};
}

}  // namespace frame
}  // namespace host
