#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Host/Assets.h"

// Loads assets by path, by resource id or by voice id. Answers come on a later frame, in the order of asking. A missing
// asset is one error line; a list answers without it, a single sprite or clip comes empty, a single template not at
// all. Id 0 stands for nothing and never answers.
class LResManager {
 public:
  using Assets = std::map<int, host::Asset>;  // by id; missing ones are left out
  using Done = std::function<void(const Assets&)>;
  using Progress = std::function<void(double share)>;

  void GetPrefabByPath(std::string_view path, std::function<void(const host::Template&)> done);
  void GetPrefabByID(int id, std::function<void(const host::Template&)> done);
  void GetSpriteByPath(std::string_view path, std::function<void(const host::Sprite&)> done);
  void GetSpriteByID(int id, std::function<void(const host::Sprite&)> done);
  void GetAudioClipByPath(std::string_view path, std::function<void(const host::Clip&)> done);
  void GetAudioClipById(int voice, std::function<void(const host::Clip&)> done);
  // Several of one bundle, in the order of the names.
  void GetAssetsByPath(std::string_view bundle, const std::vector<std::string>& names,
                       std::function<void(const std::vector<host::Asset>&)> done);

  void LoadAssetByResList(const std::vector<int>& ids, Done done, Progress progress = {});
  // The same, but one folder after the other, the last one first. `left` counts the folders down to 0.
  void LoadAssetByResList2(const std::vector<int>& ids, Done done, std::function<void(size_t left)> left = {});
  void LoadAssetByVoiceList(const std::vector<int>& voices, Done done, Progress progress = {});

  // While start-up fills the dictionary, a resource id that was asked for already is not loaded again.
  void BeginPreload() { m_Preloading = true; }
  void EndPreload();

 private:
  void LoadInTurn(std::vector<std::vector<int>> folders, Assets found, Done done, std::function<void(size_t)> left);

  bool m_Preloading = false;
  std::set<int> m_Asked;
};
