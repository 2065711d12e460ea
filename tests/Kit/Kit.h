#pragma once
#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "Host/Host.h"
#include "Host/Scene/Press.h"

// What all tests stand on: a game without a window whose clocks only the test moves.
namespace kit {

// A folder of its own that goes with the object.
class TempFolder {
 public:
  TempFolder() : m_Path(std::filesystem::temp_directory_path() / Name()) {
    std::filesystem::remove_all(m_Path);  // a run that was broken off had this number
    std::filesystem::create_directories(m_Path);
  }
  ~TempFolder() { std::filesystem::remove_all(m_Path); }
  TempFolder(const TempFolder&) = delete;
  std::string Path() const { return m_Path.string(); }
  void Write(const std::string& file, const std::string& text) const {
    std::filesystem::create_directories((m_Path / file).parent_path());
    std::ofstream(m_Path / file, std::ios::binary) << text;
  }

 private:
  static std::string Name() {
    static int count = 0;
    return "pemmix-test-" + std::to_string(::getpid()) + "-" + std::to_string(++count);
  }
  std::filesystem::path m_Path;
};

// Starts the host with a fresh home folder and the project's data, and stops it afterwards. Errors that the test didn't
// expect fail it: a test that provokes some takes them with TakeErrors().
class GameTest : public testing::Test {
 protected:
  explicit GameTest(const std::string& dataFolder = {}) {
    HearErrors();
    host::Start({.window = false, .data = dataFolder, .home = m_Home.Path()});
  }
  ~GameTest() override {
    host::Stop();
    host::SetLogHook({});
    for (const std::string& error : m_Errors) ADD_FAILURE() << "logged: " << error;
  }

  // Again after the game has put its own error report there.
  void HearErrors() {
    host::SetLogHook([this](const std::string& text, const std::string& trace, host::LogType type) {
      if (type >= host::LogType::Error) m_Errors.push_back(text + (trace.empty() ? "" : "\n" + trace));
    });
  }
  std::vector<std::string> TakeErrors() { return std::exchange(m_Errors, {}); }

  // From the top, hidden nodes too; a missing one throws and so ends the test.
  static host::Node Find(const std::string& path) {
    if (host::Node found = host::FindAny(path)) return found;
    throw host::GameError("nothing at " + path);
  }
  // Taps on the middle of what stands at the path, as a player would: what lies over it takes the press.
  static void Press(const std::string& path) { Press(Find(path)); }
  static void Press(host::Node node) {
    Hold(node);
    LetGo();
  }
  static void Hold(host::Node node) {
    const host::scene::Record& record = *host::scene::Record::Of(node);
    const host::Vec2 size = node.Size(), pivot = node.Pivot();
    s_Finger = ToScreen(record)({(0.5 - pivot.x) * size.x, (0.5 - pivot.y) * size.y});
    host::PressAt(s_Finger.x + 360, s_Finger.y + 640);
  }
  static void LetGo() { host::ReleaseAt(s_Finger.x + 360, s_Finger.y + 640); }
  // The mouse goes on clicking at one place, whatever comes there meanwhile.
  static void ClickOn(host::Vec2 place, int clicks, double pause) {
    for (; clicks > 0; --clicks) {
      host::scene::PointerClick(place);
      host::scene::PointerUp();
      host::Advance(pause);
    }
  }
  static void Advance(double seconds) { host::Advance(seconds); }
  // Saves what a player would see, when somebody wants to look: SHOTS names the folder.
  static void Shot(const std::string& name) {
    if (const char* folder = std::getenv("SHOTS")) host::Shot(std::string(folder) + "/" + name + ".png");
  }

 private:
  static inline host::Vec2 s_Finger;
  TempFolder m_Home;
  std::vector<std::string> m_Errors;
};

}  // namespace kit
