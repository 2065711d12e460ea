#include "Manager/LResManager.h"

#include <algorithm>

#include "Common/TextTools.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/TextTables.h"

namespace {

std::string ResPath(int id) { return Game().GetResConfigByID(id).ResName; }

std::string VoicePath(int voice) {
  const auto* row = Game().GetVoiceConfigByIDIsRetuenNull(voice);
  return row ? row->VoicePath : "";
}

// Loads the paths of all ids at once and answers with what arrived, by id.
void LoadById(std::vector<int> ids, std::vector<std::string> paths, LResManager::Done done,
              LResManager::Progress progress) {
  host::LoadAssets(
      std::move(paths),
      [ids = std::move(ids), done = std::move(done)](const std::vector<host::Asset>& assets) {
        LResManager::Assets found;
        for (size_t i = 0; i < ids.size(); ++i)
          if (assets[i]) found[ids[i]] = assets[i];
        done(found);
      },
      std::move(progress));
}

}  // namespace

void LResManager::GetPrefabByPath(std::string_view path, std::function<void(const host::Template&)> done) {
  host::LoadAssets({std::string(path)}, [done = std::move(done)](const std::vector<host::Asset>& assets) {
    if (assets[0].Form)
      done(assets[0].Form);
    else if (assets[0])
      Log::Error("no template:", assets[0].Path);
  });
}

void LResManager::GetPrefabByID(int id, std::function<void(const host::Template&)> done) {
  if (id) GetPrefabByPath(ResPath(id), std::move(done));
}

void LResManager::GetSpriteByPath(std::string_view path, std::function<void(const host::Sprite&)> done) {
  host::LoadAssets({std::string(path)}, [done = std::move(done)](const std::vector<host::Asset>& assets) {
    done(assets[0].Picture ? assets[0].Picture : assets[0].Form.Picture());
  });
}

void LResManager::GetSpriteByID(int id, std::function<void(const host::Sprite&)> done) {
  if (id) GetSpriteByPath(ResPath(id), std::move(done));
}

void LResManager::GetAudioClipByPath(std::string_view path, std::function<void(const host::Clip&)> done) {
  host::LoadAssets({std::string(path)},
                   [done = std::move(done)](const std::vector<host::Asset>& assets) { done(assets[0].Sound); });
}

void LResManager::GetAudioClipById(int voice, std::function<void(const host::Clip&)> done) {
  if (const std::string path = VoicePath(voice); !path.empty()) GetAudioClipByPath(path, std::move(done));
}

void LResManager::GetAssetsByPath(std::string_view bundle, const std::vector<std::string>& names,
                                  std::function<void(const std::vector<host::Asset>&)> done) {
  std::vector<std::string> paths;
  for (const std::string& name : names) paths.push_back(std::string(bundle) + "/" + name);
  host::LoadAssets(std::move(paths), std::move(done));
}

void LResManager::LoadAssetByResList(const std::vector<int>& ids, Done done, Progress progress) {
  std::vector<int> wanted;
  std::vector<std::string> paths;
  for (const int id : ids) {
    if (!id || (m_Preloading ? !m_Asked.insert(id).second : std::ranges::find(wanted, id) != wanted.end())) continue;
    wanted.push_back(id);
    paths.push_back(ResPath(id));
  }
  LoadById(std::move(wanted), std::move(paths), std::move(done), std::move(progress));
}

void LResManager::LoadAssetByResList2(const std::vector<int>& ids, Done done, std::function<void(size_t)> left) {
  std::map<std::string, size_t> places;
  std::vector<std::vector<int>> folders;
  for (const int id : ids) {
    if (!id) continue;
    const auto [place, isNew] = places.try_emplace(GetSessionPathByID(ResPath(id)), folders.size());
    if (isNew) folders.emplace_back();
    folders[place->second].push_back(id);
  }
  LoadInTurn(std::move(folders), {}, std::move(done), std::move(left));
}

void LResManager::LoadInTurn(std::vector<std::vector<int>> folders, Assets found, Done done,
                             std::function<void(size_t)> left) {
  if (left) left(folders.size());
  if (folders.empty()) return done(found);
  const std::vector<int> ids = std::move(folders.back());
  folders.pop_back();
  LoadAssetByResList(ids, [=, this](Assets arrived) {
    arrived.insert(found.begin(), found.end());
    LoadInTurn(folders, std::move(arrived), done, left);
  });
}

void LResManager::LoadAssetByVoiceList(const std::vector<int>& voices, Done done, Progress progress) {
  std::vector<int> wanted;
  std::vector<std::string> paths;
  for (const int voice : voices) {
    const std::string path = VoicePath(voice);
    if (path.empty()) continue;
    wanted.push_back(voice);
    paths.push_back(path);
  }
  LoadById(std::move(wanted), std::move(paths), std::move(done), std::move(progress));
}

void LResManager::EndPreload() {
  m_Preloading = false;
  m_Asked.clear();
}
