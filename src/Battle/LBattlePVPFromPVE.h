#pragma once
#include "Battle/LBattlePVE.h"
#include "Common/Records/BattleUIData.h"

// The battle of both arenas: one wave against another player's team.
class LBattlePVPFromPVE : public LBattlePVE {
 public:
  static LBattlePVPFromPVE& Instance();
  LBattlePVPFromPVE() { m_HeroSteps = true; }

  void InitData(const LLevelTypeConfig& levelType, const std::vector<int>& heroes, std::vector<HeroRecordPtr> enemies,
                BattleResultCallback onResult);

 protected:
  void InitEmbattle() override;
  bool IsAgainstPlayers() const override { return true; }
};
