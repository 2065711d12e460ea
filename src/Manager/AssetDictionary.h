#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "Host/Assets.h"
#include "Host/Node.h"

// The assets that are known by name: all files of UI2/ImagePrefabs and UI2/ItemPre, by folder. They are loaded at
// start-up. A widget that several screens make copies of belongs there.
std::vector<std::pair<std::string, std::vector<std::string>>> NamedAssets();

// The assets that widgets are made of, by name or by resource id, for the whole run. Start-up fills it; what it still
// lacks when somebody asks is loaded in that moment, so it serves small assets. Id 0 stands for none.
class AssetDictionary {
 public:
  // A picture: the sprite itself, or that of an image template.
  host::Sprite Picture(int id);
  host::Sprite Picture(std::string_view name);
  host::Template Form(int id);
  host::Node Create(int id, host::Node parent);  // an instance of the template, or the picture, filling the parent
  host::Template Form(std::string_view name);

  void Put(int id, host::Asset asset);
  void Put(std::string_view name, host::Asset asset);
  bool Has(int id) const { return m_ById.contains(id); }
  bool Has(std::string_view name) const { return m_ByName.contains(std::string(name)); }
  size_t Count() const { return m_ById.size() + m_ByName.size(); }

 private:
  const host::Asset& Get(int id);
  const host::Asset& Get(std::string_view name);
  std::unordered_map<int, host::Asset> m_ById;
  std::unordered_map<std::string, host::Asset> m_ByName;
};
