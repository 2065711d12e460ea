#include "Host/Errors.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <memory>
#include <utility>

#include "Host/Device.h"
#include "Host/Frame.h"

namespace host {
namespace {

constexpr auto LogFile = "PemmixOutLog.txt";
constexpr size_t LongestLog = 4 << 20;  // a longer one starts anew with the next run
constexpr size_t LongestWaiting = 64 << 10;

struct {
  std::string Path;
  std::ofstream File;
  std::string Waiting;  // written before the file was open
  LogHook Hook;
} g_Log;

std::string DescribeCalls(void* const* calls, int count) {
  std::string trace;
  for (int i = 0; i < count; ++i) {
    Dl_info info{};
    // A return address lies behind its call, which may be the last instruction of the function.
    if (!dladdr(static_cast<char*>(calls[i]) - 1, &info) || !info.dli_sname) continue;
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), &std::free);
    trace += std::string("  ") + (status == 0 ? name.get() : info.dli_sname) + '\n';
  }
  return trace;
}

void Write(LogType type, std::string_view text, const std::string& trace) {
  static constexpr const char* Names[] = {"Info", "Warning", "Error", "Exception"};
  const std::string line = std::string(Names[static_cast<int>(type)]) + ' ' + std::string(text) + '\n' + trace;
  if (g_Log.File.is_open())
    g_Log.File << line << std::flush;
  else if (g_Log.Waiting.size() < LongestWaiting)
    g_Log.Waiting += line;
  if (type >= LogType::Error) std::fputs(line.c_str(), stderr);
  if (!g_Log.Hook) return;
  const LogHook hook = g_Log.Hook;  // may replace itself
  try {
    hook(std::string(text), trace, type);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The log hook failed: %s\n", error.what());
  }
}

}  // namespace

GameError::GameError(const std::string& text) : std::runtime_error(text) {
  m_Count = backtrace(m_Calls.data(), static_cast<int>(m_Calls.size()));
}
std::string GameError::Trace() const { return m_Count > 1 ? DescribeCalls(m_Calls.data() + 1, m_Count - 1) : ""; }

std::string CallTrace() {
  void* calls[24];
  const int count = backtrace(calls, 24);
  return count > 1 ? DescribeCalls(calls + 1, count - 1) : "";
}

bool Guard(const std::function<void()>& work) noexcept {
  try {
    work();
    return true;
  } catch (const GameError& error) {
    Write(LogType::Exception, error.what(), error.Trace());
  } catch (const std::exception& error) {
    Write(LogType::Exception, error.what(), CallTrace());
  } catch (...) {
    Write(LogType::Exception, "something unknown was thrown", CallTrace());
  }
  return false;
}

void WriteLog(LogType type, std::string_view text) {
  Write(type, text, type >= LogType::Error ? CallTrace() : std::string());
}

LogHook SetLogHook(LogHook hook) { return std::exchange(g_Log.Hook, std::move(hook)); }

std::string ReadLogTail(size_t bytes) {
  const std::string path = g_Log.Path.empty() ? DataPath() + '/' + LogFile : g_Log.Path;
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file) return path + ": " + std::strerror(errno);
  const size_t size = file.tellg();
  std::string tail(std::min(bytes, size), '\0');
  file.seekg(static_cast<std::streamoff>(size - tail.size()));
  file.read(tail.data(), static_cast<std::streamsize>(tail.size()));
  return tail;
}

void DeleteLog() {
  g_Log.Waiting.clear();
  if (g_Log.File.is_open()) g_Log.File = std::ofstream(g_Log.Path, std::ios::trunc);
}

namespace frame {

void OpenLog(const std::string& folder) {
  g_Log.Path = folder + '/' + LogFile;
  std::error_code none;
  const auto size = std::filesystem::file_size(g_Log.Path, none);
  g_Log.File.open(g_Log.Path, !none && size > LongestLog ? std::ios::trunc : std::ios::app);
  if (g_Log.File) g_Log.File << std::exchange(g_Log.Waiting, {}) << std::flush;
}
void CloseLog() { g_Log.File = {}; }

}  // namespace frame
}  // namespace host
