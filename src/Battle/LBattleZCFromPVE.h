#pragma once
#include "Battle/LBattlePVE.h"
#include "Common/Records/BattleUIData.h"

// What the server chose for one expedition instruction.
struct ExpeditionArgs {
  struct Buff {
    int ID = 0;
    int Lv = 1;
    int Target = 0;  // 0 none, 1 own side, 2 enemy side, 3 both
  };
  std::vector<Buff> buffs;
  int backgroundRes = 0;
  int music = 0;
};

// The battle of an expedition instruction: the server's teams one after the other, with buffs for every wave.
class LBattleZCFromPVE : public LBattlePVE {
 public:
  static LBattleZCFromPVE& Instance();

  void InitData(const LLevelTypeConfig& levelType, const std::vector<int>& heroes,
                std::vector<std::vector<HeroRecordPtr>> enemies, BattleResultCallback onResult, ExpeditionArgs args);

 protected:
  void InitEmbattle() override;
  void OnHerosCreated(const CreateHeroInfo& request) override;
  void SetBuffByFireBefore() override;
  int GetBgImgId() const override { return m_ArgsFromServer.backgroundRes; }
  int GetBgMusicId() const override { return m_ArgsFromServer.music; }

 private:
  ExpeditionArgs m_ArgsFromServer;
};
