#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "UIScripts/Screen.h"

namespace kit {

// What a player sees, hears and is told.
class Onlooker {
 protected:
  static bool Shown(std::string_view screen) { return TheUI().IsShownScene(screen); }
  // A node of a shown screen; without a path, its root.
  static Node On(std::string_view screen, const std::string& path = {}) {
    if (!Shown(screen)) throw host::GameError("not shown: " + std::string(screen));
    const Node root = TheUI().Return(screen)->View().Root;
    return path.empty() ? root : root.Find(path);
  }

  std::vector<int> Sounds;
  std::optional<int> Music;  // what plays in the background
  std::string Toast;         // the last one

 private:
  Listener m_Hears = EVENT_PLAYER_EFFECTMUSIC.Add([this](int voice) { Sounds.push_back(voice); });
  Listener m_HearsMusic = EVENT_PLAYER_BGMUSIC.Add([this](std::optional<int> voice) { Music = voice; });
  Listener m_Reads = EVENT_MESSAGE_CHANGES.Add([this](int, const std::string& text) { Toast = text; });
};

}  // namespace kit
