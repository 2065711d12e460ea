#pragma once
#include <map>

#include "Debug/Log.h"
#include "Host/Assets.h"
#include "Host/Node.h"

// What a battle loaded before it began, by resource id. It goes with the battle.
class BattleAssets {
 public:
  void Set(std::map<int, host::Asset> assets) { m_DicRes = std::move(assets); }
  const host::Asset& Get(int id) const {
    static const host::Asset none;
    const auto found = m_DicRes.find(id);
    if (found != m_DicRes.end()) return found->second;
    if (id != 0) Log::Warning("==表中没有相关资源==", id);
    return none;
  }
  // A new instance below the parent; a plain picture makes an image of its size. Empty when it was not loaded.
  host::Node Create(int id, host::Node parent) const {
    const host::Asset& asset = Get(id);
    return asset.Form ? asset.Form.Create(parent) : host::Node();
  }

 private:
  std::map<int, host::Asset> m_DicRes;
};
