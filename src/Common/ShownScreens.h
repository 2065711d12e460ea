#pragma once
#include <functional>
#include <string_view>

// Whether a screen is shown, for the layers below the screens. The screen manager puts itself here at start-up.
inline std::function<bool(std::string_view id)> IsShownScene = [](std::string_view) { return false; };
