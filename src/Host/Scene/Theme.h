#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Host/Scene/Element.h"
#include "Host/Scene/Record.h"

namespace host::scene {

// A change of colours that the looks of a node and of all below it go through: first less colourful, then multiplied by
// a colour, then mixed with a light.
struct Material {
  uint32_t id = 0;
  double saturation = 1;
  Color color;
  Color light;
  double lightShare = 0;
};

struct Motion;
struct Effect;
using StyleValues = std::vector<StyleValue>;

// The theme's named looks. A pointer is good until the theme is read anew; null: no such name.
void LoadTheme(const std::string& folder);  // all its files, in the order of their names
const Color* FindColor(std::string_view name);
const StyleValues* FindStyle(std::string_view name);
const Material* FindMaterial(std::string_view name);
std::shared_ptr<const Motion> FindMotion(std::string_view name);
std::shared_ptr<const Effect> FindEffect(std::string_view name);

// One shared object for equal looks.
std::shared_ptr<const BoxLook> ShareBox(const BoxLook& look);

}  // namespace host::scene
