#pragma once
#include <array>
#include <cstddef>
#include <utility>
#include <vector>

#include "Battle/BattleEnums.h"

// The battle effects of a hero's completed gem sets, summed by kind. Percentages come as ratios (0.3 for 30 %); a kind
// that the hero lacks gives 0.
class HeroGemEffects {
 public:
  double GetAdditionEnergyOnKillByStone() const { return Param1(Enum_AttributeType_From_Stone::Addi_Energy_OnKill); }
  // The bonus, and the share of health below (above) which a target must stand.
  std::pair<double, double> GetAdditionDamageTo30LessByStone() const {
    return {Ratio2(Enum_AttributeType_From_Stone::Addi_Damage_On30Less),
            Ratio1(Enum_AttributeType_From_Stone::Addi_Damage_On30Less)};
  }
  std::pair<double, double> GetAdditionDamageTo80MoreByStone() const {
    return {Ratio2(Enum_AttributeType_From_Stone::Addi_Damage_On80More),
            Ratio1(Enum_AttributeType_From_Stone::Addi_Damage_On80More)};
  }
  double GetSubTimeOnDizzinessOrSleepOrSilent() const {
    return Ratio1(Enum_AttributeType_From_Stone::Sub_Time_DizzinessOrSleepOrSilent);
  }
  double GetAdditionHpOnCure() const { return Ratio1(Enum_AttributeType_From_Stone::Addi_Cure); }
  double GetAdditionEnergyOnSpecialSkill() const {
    return Param1(Enum_AttributeType_From_Stone::Addi_Energy_OnSpecialSkill);
  }
  // The share of dealt damage that returns as health, and the energy that comes with it.
  std::pair<double, double> GetAdditionHPEnergyOnRecvAttack() const {
    return {Ratio1(Enum_AttributeType_From_Stone::Add_Physics_Magic),
            Param2(Enum_AttributeType_From_Stone::Add_Physics_Magic)};
  }
  double GetAdditionDamageOnDizzinessOrSleeepOrStone() const {
    return Ratio1(Enum_AttributeType_From_Stone::Addi_OnDizzinessOrSleepOrStone);
  }
  double GetAdditionHpOnKillwithCrit() const { return Ratio1(Enum_AttributeType_From_Stone::RewardHp_OnKill_ByCrit); }
  // The ratios for knock-backs and for silences.
  std::pair<double, double> GetAdditionTimeOnBeatBackOrSilent() const {
    return {Ratio1(Enum_AttributeType_From_Stone::Addi_BeatBack_Silent),
            Ratio2(Enum_AttributeType_From_Stone::Addi_BeatBack_Silent)};
  }
  double GetAdditionSubtractTimeOnDebuff() const { return Ratio1(Enum_AttributeType_From_Stone::Sub_Debuff); }
  double GetAdditionEnergyOnBeCrit() const { return Ratio1(Enum_AttributeType_From_Stone::Addi_Energy_OnBeCrit); }
  double GetSubtractDamageOnBeCrit() const { return Ratio1(Enum_AttributeType_From_Stone::Sub_Damage_OnBeCrit); }
  double GetAdditionEnergyOnHeroCreate() const { return Param1(Enum_AttributeType_From_Stone::Addi_Energy_OnAppear); }
  double GetAdditionHpOnDodge() const { return Ratio1(Enum_AttributeType_From_Stone::RewardHp_OnDodge); }

 protected:
  void ReadGemEffects(const std::vector<int>& suits);

 private:
  double Param1(Enum_AttributeType_From_Stone kind) const { return m_Sums[static_cast<size_t>(kind)].first; }
  double Param2(Enum_AttributeType_From_Stone kind) const { return m_Sums[static_cast<size_t>(kind)].second; }
  double Ratio1(Enum_AttributeType_From_Stone kind) const { return Param1(kind) / 100; }
  double Ratio2(Enum_AttributeType_From_Stone kind) const { return Param2(kind) / 100; }

  // By kind: they are numbered from 11.
  std::array<std::pair<double, double>, static_cast<size_t>(Enum_AttributeType_From_Stone::Count)> m_Sums{};
};
