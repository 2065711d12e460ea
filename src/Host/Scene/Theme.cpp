#include "Host/Scene/Theme.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include "Host/Scene/Motion.h"
#include "Host/Scene/Particles.h"
#include "Host/Scene/Reader.h"

namespace host::scene {

namespace {

struct Theme {
  std::map<std::string, Color, std::less<>> colors;
  std::map<std::string, StyleValues, std::less<>> styles;
  std::map<std::string, Material, std::less<>> materials;
  std::map<std::string, std::shared_ptr<const Motion>, std::less<>> motions;
  std::map<std::string, std::shared_ptr<const Effect>, std::less<>> effects;
};
Theme theTheme;

template <typename Map>
auto Look(const Map& map, std::string_view name) {
  const auto found = map.find(name);
  return found == map.end() ? nullptr : &found->second;
}

// A style holds its own attributes and those of its bases.
void ReadStyle(const Element& element, const std::string& name) {
  StyleValues values = element.Values();
  std::erase_if(values, [](const auto& value) { return value.name == "name" || value.name == "base"; });
  theTheme.styles[name] = std::move(values);
}

void ReadMaterial(const Element& element, const std::string& name) {
  Material material{.id = static_cast<uint32_t>(theTheme.materials.size()) + 1,
                    .saturation = element.Number("saturation", 1),
                    .color = element.Colour("color"),
                    .light = element.Colour("light"),
                    .lightShare = element.Number("light-share")};
  theTheme.materials.emplace(name, material);
  element.ReportUnknown();
}

void ReadEntries(const Element& root) {
  for (const Element& element : root.Children()) {
    const std::string name = element.Text("name");
    const std::string_view kind = element.Kind();
    if (name.empty())
      element.Error("<" + std::string(kind) + "> needs a name");
    else if (kind == "Color" ? FindColor(name) != nullptr : kind == "Style" && FindStyle(name))
      element.Error("\"" + name + "\" stands here twice");
    else if (kind == "Color")
      theTheme.colors[name] = element.Colour("value");
    else if (kind == "Style")
      ReadStyle(element, name);
    else if (kind == "Material")
      ReadMaterial(element, name);
    else if (kind == "Motion")
      theTheme.motions[name] = ReadMotion(element);
    else if (kind == "Effect")
      theTheme.effects[name] = ReadEffect(element);
    else
      element.Error("unknown element <" + std::string(kind) + ">");
  }
}

}  // namespace

// A style's bases and colours may stand in an earlier file.
void LoadTheme(const std::string& folder) {
  theTheme = {};
  std::set<std::string> files;
  std::error_code error;
  for (const auto& file : std::filesystem::directory_iterator(folder, error))
    if (file.path().extension() == ".xml") files.insert(file.path().string());
  for (const std::string& file : files)
    if (const std::optional<Element> root = Reader::Open(file)) ReadEntries(*root);
}

const Color* FindColor(std::string_view name) { return Look(theTheme.colors, name); }
const StyleValues* FindStyle(std::string_view name) { return Look(theTheme.styles, name); }
const Material* FindMaterial(std::string_view name) { return Look(theTheme.materials, name); }

std::shared_ptr<const Motion> FindMotion(std::string_view name) {
  const auto* const motion = Look(theTheme.motions, name);
  return motion ? *motion : nullptr;
}
std::shared_ptr<const Effect> FindEffect(std::string_view name) {
  const auto* const effect = Look(theTheme.effects, name);
  return effect ? *effect : nullptr;
}

std::shared_ptr<const BoxLook> ShareBox(const BoxLook& look) {
  static std::vector<std::shared_ptr<const BoxLook>> looks;
  const auto found = std::ranges::find_if(looks, [&](const auto& each) {
    return each->top == look.top && each->bottom == look.bottom && each->borderColor == look.borderColor &&
           each->border == look.border && each->radius == look.radius && each->shadow == look.shadow &&
           each->lip == look.lip && each->lipColor == look.lipColor && each->shine == look.shine;
  });
  if (found != looks.end()) return *found;
  auto shared = std::make_shared<BoxLook>(look);
  shared->id = looks.size() + 1;
  return looks.emplace_back(std::move(shared));
}

}  // namespace host::scene
