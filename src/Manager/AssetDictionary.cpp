/*
 * Hands out pictures, templates and instances from two tables, one keyed by resource id and one by
 * name. The public getters go through the private Get, which fills a missing entry before
 * returning a reference to it. An id gets its path from the resource table, a name from a search
 * of the named folders.
 */
#include "Manager/AssetDictionary.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Host/Errors.h"

std::vector<std::pair<std::string, std::vector<std::string>>> NamedAssets() {
  std::vector<std::pair<std::string, std::vector<std::string>>> assets;
  for (const char* folder : {"Assets/Res_CN/Prefabs/UI2/ImagePrefabs", "Assets/Res_CN/Prefabs/UI2/ItemPre",
                             "Assets/Res_CN/Prefabs/UI2/Guide"})
    assets.emplace_back(folder, host::AssetNames(folder));
  return assets;
}

namespace {

// The path of a named asset; empty for an unknown name.
std::string PathOf(std::string_view name) {
  // The folders are searched in their listed order, so a name that occurs in two of them resolves
  // to the earlier one.
  for (const auto& [folder, names] : NamedAssets())
    if (std::ranges::find(names, name) != names.end()) return folder + "/" + std::string(name);
  return {};
}

// The asset's own picture wins; the template is asked only when there is none.
host::Sprite PictureOf(const host::Asset& asset) { return asset.Picture ? asset.Picture : asset.Form.Picture(); }

}  // namespace

host::Sprite AssetDictionary::Picture(int id) { return PictureOf(Get(id)); }
host::Sprite AssetDictionary::Picture(std::string_view name) { return PictureOf(Get(name)); }
host::Template AssetDictionary::Form(int id) { return Get(id).Form; }
host::Template AssetDictionary::Form(std::string_view name) { return Get(name).Form; }

host::Node AssetDictionary::Create(int id, host::Node parent) {
  const host::Asset& asset = Get(id);
  if (!asset.Picture) return asset.Form.Create(parent);
  // The reference to the asset survives this lookup even if it loads "Picture", because inserting
  // into an unordered_map does not move its elements.
  const host::Node image = Form("Picture").Create(parent);
  image.SetPicture(asset.Picture);
  return image;
}

void AssetDictionary::Put(int id, host::Asset asset) { m_ById.insert_or_assign(id, std::move(asset)); }
void AssetDictionary::Put(std::string_view name, host::Asset asset) {
  m_ByName.insert_or_assign(std::string(name), std::move(asset));
}

const host::Asset& AssetDictionary::Get(int id) {
  // Loading comes before storing, so a load that throws leaves no entry behind. Id 0 gets an empty
  // asset without a look into the table.
  if (!m_ById.contains(id)) Put(id, id ? host::LoadAssetNow(Game().GetResConfigByID(id).ResName) : host::Asset());
  return m_ById.at(id);
}

const host::Asset& AssetDictionary::Get(std::string_view name) {
  if (!Has(name)) {
    const std::string path = PathOf(name);
    if (path.empty()) throw host::GameError("no asset is named " + std::string(name));
    Put(name, host::LoadAssetNow(path));
  }
  return m_ByName.at(std::string(name));
}
