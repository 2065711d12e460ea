#include "Battle/Hero/HeroGemEffects.h"

#include "Data/LDataManager.h"
#include "Excels/GemTables.h"

void HeroGemEffects::ReadGemEffects(const std::vector<int>& suits) {
  for (const int id : suits) {
    const LNuclearEffectConfig& effect = Game().GetLNuclearEffectConfigByID(id);
    const size_t kind = effect.SetEffectType.value_or(0);
    if (kind >= m_Sums.size()) continue;  // a plain attribute, which the card has already
    m_Sums[kind].first += effect.SetEffectParam1.value_or(0);
    m_Sums[kind].second += effect.SetEffectParam2.value_or(0);
  }
}
