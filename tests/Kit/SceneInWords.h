#pragma once
#include <string>

#include "Common/TextTools.h"
#include "UIScripts/Screen.h"

namespace kit {

// The names of the screens that are shown.
inline std::string SceneInWords() {
  std::string scene;
  for (const std::string_view screen : TheUI().ReturnNowScene())
    scene += (scene.empty() ? "" : " ") + GetSessionNameByID(screen);
  return scene;
}

}  // namespace kit
