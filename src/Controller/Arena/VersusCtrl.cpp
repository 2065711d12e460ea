#include "Controller/Arena/VersusCtrl.h"

#include <string>

#include "Data/LDataManager.h"
#include "UIScripts/HeroLooks.h"

namespace {

constexpr size_t FirstOwnSlot = 5;

// Gives the hero's power.
template <typename Hero>
int64_t AddCard(Node slot, const Hero& hero) {
  const Node card = TheUI().m_AssetDic.Form("StudentsRegisterItem").Create(slot);
  card.SetScale(0.7);
  SetStudentsRegisterItem(card, hero.heroId, hero.level, hero.starLevel, hero.qualityLevel);
  return hero.fc;
}

void ShowPlayer(Node player, const std::string& name, int level, int64_t power) {
  player.Find("Name").SetText(name);
  player.Find("Lv").SetText("Lv " + std::to_string(level));
  player.Find("Fc").SetText(Tid("TID_UI_ArenaLoading_Power", power));
}

}  // namespace

void VersusCtrl::ShowSides(const ArenaTeams& sides, std::string_view rankText) {
  PlayTemporarySound(sound::Versus);
  int64_t own = 0, enemy = 0;
  for (size_t i = 0; i < sides.own.size(); ++i)
    if (const HeroDataPtr hero = Game().GetSaveHeroData(sides.own[i]))
      own += AddCard(m_View.Slots.at(FirstOwnSlot + sides.own.size() - 1 - i), *hero);
  for (size_t i = 0; i < sides.enemy.size(); ++i) enemy += AddCard(m_View.Slots.at(i), *sides.enemy[i]);
  ShowPlayer(m_View.Own, Game().GetOwnName(), Game().GetOwnLevel(), own);
  ShowPlayer(m_View.Enemy, sides.enemyName, sides.enemyLevel, enemy);
  if (sides.OwnRank) m_View.Own.Find("Rank").SetText(Tid(rankText, *sides.OwnRank));
  if (sides.EnemyRank) m_View.Enemy.Find("Rank").SetText(Tid(rankText, *sides.EnemyRank));
}
