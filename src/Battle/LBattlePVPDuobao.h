#pragma once
#include <optional>

#include "Battle/LBattlePVE.h"
#include "Common/Records/BattleUIData.h"

// The battle of the tower and of the snatch: one wave against a team from the server. Health and energy can be carried
// in, and what is left of everybody goes into the result.
class LBattlePVPDuobao : public LBattlePVE {
 public:
  static LBattlePVPDuobao& Instance();
  LBattlePVPDuobao() { m_HeroSteps = true; }

  void InitData(const LLevelTypeConfig& levelType, const std::vector<int>& heroes, std::vector<HeroRecordPtr> enemies,
                BattleResultCallback onResult, std::optional<HPEnergyInfo> carried = {});

 protected:
  void InitEmbattle() override;
  void SetUpHero(LHeroBattle& hero) override;
  void OnHerosCreated(const CreateHeroInfo& request) override;
  Enum_Result_Type ResultOfQuit() const override;
  bool IsAgainstPlayers() const override { return !IsTower(); }
  void FillResult(BattleResultData& result) const override;

 private:
  bool IsTower() const;
  const HeroHPEnergy* GetHeroHPEnergyOnStart(int heroId, bool enemy) const;
  HPEnergyInfo GetHerosHPEnergy() const;

  std::optional<HPEnergyInfo> m_ArgsFromServer;
};
