#pragma once
#include <memory>
#include <set>
#include <vector>

#include "Common/Records/BattleUIData.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Node.h"

class BattleStage;
namespace host {
struct Asset;
}

// The battle's scene view. It waits for the set-up of a battle, opens the loading screen and the controls, and shows
// the battle on a stage that lives as long as the battle does.
class LBattleManagement {
 public:
  LBattleManagement();
  ~LBattleManagement();

  // What the running battle loaded, by resource id.
  const host::Asset& GetResourceByResID(int id) const;

 private:
  void Begin(ENUM_BattleMode mode, const LLevelTypeConfig* levelType, std::set<int> resources);

  std::shared_ptr<BattleStage> m_Stage;
  host::Node m_Shield;  // takes all presses from the set-up until the controls stand
  std::vector<Listener> m_Listeners;
};
