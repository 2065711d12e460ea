#include "UIScripts/TeamScreen.h"

#include <string>

#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "Excels/LevelTables.h"

SavedTeam ReadTeam(int levelType) {
  SavedTeam team;
  for (const auto& [place, id] : GetCorpData(Game().GetLevelTypeConfig(levelType))) {
    const HeroDataPtr hero = id ? Game().GetSaveHeroData(id) : nullptr;
    if (!hero) continue;
    team.Heroes.at(place - 1) = id;
    team.Members.push_back(id);
    team.ServerIds.push_back(hero->id);
    team.Power += hero->fc;
  }
  return team;
}

void TeamCtrl::ShowTeam(Node block, int levelType) {
  m_Team = ReadTeam(levelType);
  const bool keepsTeam = Game().GetLevelTypeConfig(levelType).IsSaveTeam == 1, isEmpty = m_Team.Members.empty();
  ReturnWidgets(block);
  for (int i = 0; i < 5; ++i) {
    Node place = block.Find("Corp/Hero" + std::to_string(i + 1));
    place.SetActive(keepsTeam);
    if (m_Team.Heroes[i]) AddOwnHero(place, m_Team.Heroes[i]);
  }
  block.Find("Corp/BG").SetActive(!keepsTeam);
  block.Find("WuImg").SetActive(isEmpty);
  block.Find("YouImg").SetActive(!isEmpty);
  block.Find("FCText").SetText(isEmpty ? "" : Tid("TID_UI_Card_0007"));
  block.Find("FC").SetText(isEmpty ? "" : std::to_string(m_Team.Power));
}
