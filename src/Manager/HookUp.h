#pragma once
#include <utility>

#include "Manager/LPrefabManager.h"

// Gives a press area what happens while it is held, as a rule an item's tip.
inline void HookUp(host::Node button, WidgetHook hook) {
  if (!hook.pressed) return;
  button.SetActive(true);
  button.SetHook({[button, pressed = std::move(hook.pressed)] { pressed(button); },
                  [button, released = std::move(hook.released)](bool) {
                    if (released) released(button);
                  },
                  {}});
}
