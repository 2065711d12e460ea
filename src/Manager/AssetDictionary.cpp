#include "Manager/AssetDictionary.h"

#include <algorithm>

#include "Common/TextTools.h"
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Host/Errors.h"

const std::vector<std::pair<std::string, std::vector<std::string>>>& NamedAssets() {
  static const std::vector<std::pair<std::string, std::vector<std::string>>> assets = {
      {"Assets/Res_CN/Prefabs/UI2/ImagePrefabs",
       StringSplit("Commom_Background_Rectangle0 Commom_Background_Rectangle1 Commom_Background_Rectangle2 "
                   "Commom_Background_Rectangle3 Commom_Background_Rectangle4 Commom_Background_RectangleInfo0 "
                   "Commom_Background_RectangleInfo1 Commom_Background_RectangleInfo2 "
                   "Commom_Background_RectangleInfo3 Commom_Background_RectangleInfo4 Hero_Background_Rectangle0 "
                   "Hero_Background_Rectangle1 Hero_Background_Rectangle2 Hero_Background_Rectangle3 "
                   "Hero_Background_Rectangle4 Hero_Background_Rectangle5 frame_tipsmall_hong frame_tipsmall_huang "
                   "frame_wu_01 Button_xiao_01 Button_xiao_02 Button_xuanze01 Button_xuanze02 Button_xuanze03 "
                   "frame_jineng_01 frame_jineng_02 Zhuangbei_da_0 Zhuangbei_da_1 Zhuangbei_da_2 Zhuangbei_da_3 "
                   "Zhuangbei_da_4 Zhuangbei_xiao_0 Zhuangbei_xiao_1 Zhuangbei_xiao_2 Zhuangbei_xiao_3 "
                   "Zhuangbei_xiao_4 frame_paiming_01 frame_paiming_02 frame_paiming_03 frame_paiming_04 "
                   "frame_xuanqu_01 frame_xuanqu_02 Picture",
                   " ")},
      {"Assets/Res_CN/Prefabs/UI2/ItemPre",
       StringSplit("Item ItemEquip ItemWithCount ItemCard SquareCard SquareHero2 NPackItem ArenaDown ArenaTop "
                   "GetWayItem nLevelChapter nLevelItemInfo ExpeditionStageRewardItem",
                   " ")},
  };
  return assets;
}

namespace {

// The path of a named asset; empty for an unknown name.
std::string PathOf(std::string_view name) {
  for (const auto& [folder, names] : NamedAssets())
    if (std::ranges::find(names, name) != names.end()) return folder + "/" + std::string(name);
  return {};
}

host::Sprite PictureOf(const host::Asset& asset) { return asset.Picture ? asset.Picture : asset.Form.Picture(); }

}  // namespace

host::Sprite AssetDictionary::Picture(int id) { return PictureOf(Get(id)); }
host::Sprite AssetDictionary::Picture(std::string_view name) { return PictureOf(Get(name)); }
host::Template AssetDictionary::Form(int id) { return Get(id).Form; }
host::Template AssetDictionary::Form(std::string_view name) { return Get(name).Form; }

host::Node AssetDictionary::Create(int id, host::Node parent) {
  const host::Asset& asset = Get(id);
  if (!asset.Picture) return asset.Form.Create(parent);
  host::Node image = Form("Picture").Create(parent);
  image.SetPicture(asset.Picture);
  return image;
}

void AssetDictionary::Put(int id, host::Asset asset) { m_ById.insert_or_assign(id, std::move(asset)); }
void AssetDictionary::Put(std::string_view name, host::Asset asset) {
  m_ByName.insert_or_assign(std::string(name), std::move(asset));
}

const host::Asset& AssetDictionary::Get(int id) {
  const auto [entry, missing] = m_ById.try_emplace(id);
  if (missing && id) entry->second = host::LoadAssetNow(LDataManager::Instance().GetResConfigByID(id).ResName);
  return entry->second;
}

const host::Asset& AssetDictionary::Get(std::string_view name) {
  const auto [entry, missing] = m_ByName.try_emplace(std::string(name));
  if (missing) {
    const std::string path = PathOf(name);
    if (path.empty()) throw host::GameError("no asset is named " + std::string(name));
    entry->second = host::LoadAssetNow(path);
  }
  return entry->second;
}
