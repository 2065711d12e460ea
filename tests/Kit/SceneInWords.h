#pragma once
#include <string>

#include "Common/TextTools.h"
#include "Host/Scene/Record.h"
#include "UIScripts/Screen.h"

namespace kit {

// The names of the screens that are shown.
inline std::string SceneInWords() {
  std::string scene;
  for (const std::string_view screen : TheUI().ReturnNowScene())
    scene += (scene.empty() ? "" : " ") + GetSessionNameByID(screen);
  return scene;
}

// All texts that can be read, each with its node.
inline std::string WordsInSight() {
  std::string words;
  for (const host::scene::Shown& shown : host::scene::InSight())
    if (const auto& text = shown.record->text; text && !text->text.empty() && shown.opacity > 0.05)
      words += shown.record->Self().Path() + ": " + text->text + "\n";
  return words;
}

}  // namespace kit
