#pragma once
#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "Host/Errors.h"

// What a command receives.
struct FWMessage {
  std::string name = "empty_name";
  std::any body;
};

class FWCommand {
 public:
  virtual ~FWCommand() = default;
  virtual void Execute(const FWMessage& msg) = 0;
};

// The slot of one long-lived manager, with the manager's own type.
template <typename Manager>
struct ManagerKey {
  std::string_view Name;
};

class LDirector;
class LResManager;
class UIManager;
class PopWindowManagemen;
class LBattleManagement;
class LSoundManager;
class LPrefabManager;
class LDuplicateManager;
class LBattleBase;
class ObjectPoolManager;
class ComponentManager;

namespace mgr_name {
inline constexpr ManagerKey<LDirector> Director{"Director"};
inline constexpr ManagerKey<LResManager> ResManager{"ResManager"};
inline constexpr ManagerKey<UIManager> UI_MGR{"UI_MGR"};
inline constexpr ManagerKey<PopWindowManagemen> PopWindow{"PopWindow"};
inline constexpr ManagerKey<LBattleManagement> BattleView{"BattleView"};
inline constexpr ManagerKey<LSoundManager> SoundManager{"SoundManager"};
inline constexpr ManagerKey<LPrefabManager> PrefabManager{"PrefabManager"};
inline constexpr ManagerKey<LDuplicateManager> DUP_MGR{"DUP_MGR"};
inline constexpr ManagerKey<LBattleBase> PVE{"PVE"};
inline constexpr ManagerKey<LBattleBase> PVPFromPVE{"PVPFromPVE"};
inline constexpr ManagerKey<LBattleBase> ZCFromPVE{"ZCFromPVE"};
inline constexpr ManagerKey<LBattleBase> PVPClient{"PVPClient"};
inline constexpr ManagerKey<LBattleBase> PVP_DUOBAO{"PVP_DUOBAO"};
inline constexpr ManagerKey<ObjectPoolManager> ObjPool{"ObjPool"};
inline constexpr ManagerKey<ComponentManager> ComMag{"ComMag"};
inline constexpr ManagerKey<LBattleBase> CurrentBattleMode{"CurrentBattleMode"};
}  // namespace mgr_name

namespace noti_const {
inline constexpr std::string_view START_UP = "START_UP";
inline constexpr std::string_view AgainLogin = "AgainLogin";
}  // namespace noti_const

// The one application object: runs named commands and holds the long-lived managers.
class FWFacade {
 public:
  static FWFacade& Instance();

  void RegisterCommand(std::string_view name, std::shared_ptr<FWCommand> command);
  void RemoveCommand(std::string_view name);
  bool HasCommand(std::string_view name) const;
  void SendMsgCommand(std::string_view name, std::any body = {});  // does nothing for an unknown name

  template <typename Manager>
  std::shared_ptr<Manager> AddMgr(ManagerKey<Manager> key, std::shared_ptr<Manager> manager) {
    m_Managers.insert_or_assign(key.Name, manager);
    return manager;
  }
  // The manager of that slot; empty when there is none.
  template <typename Manager>
  std::shared_ptr<Manager> FindMgr(ManagerKey<Manager> key) const {
    const auto found = m_Managers.find(key.Name);
    return found == m_Managers.end() ? nullptr : std::static_pointer_cast<Manager>(found->second);
  }
  // The same, for callers that cannot go on without it.
  template <typename Manager>
  Manager& GetMgr(ManagerKey<Manager> key) const {
    const auto manager = FindMgr(key);
    if (!manager) throw host::GameError("no manager " + std::string(key.Name));
    return *manager;
  }
  template <typename Manager>
  void RemoveMgr(ManagerKey<Manager> key) {
    m_Managers.erase(key.Name);
  }
  // They go one after the other, and none finds another that is gone already.
  void RemoveAllMgr() { std::exchange(m_Managers, {}).clear(); }

 private:
  std::map<std::string, std::shared_ptr<FWCommand>, std::less<>> m_Commands;
  std::map<std::string_view, std::shared_ptr<void>> m_Managers;
};

// The manager of a slot, as most callers write it.
template <typename Manager>
Manager& GetMgr(ManagerKey<Manager> key) {
  return FWFacade::Instance().GetMgr(key);
}
