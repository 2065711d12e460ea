/*
 * Reads the saved team of a level type, shows it in a block and sends it to fight. ShowTeam and
 * ShowModeTeam both renew m_Team and differ in what they let FillTeam show. FightLevel takes its
 * heroes from that m_Team, so one of the two has to run first.
 */
#include "UIScripts/TeamScreen.h"

#include <map>
#include <string>
#include <utility>

#include "Battle/LBattlePVE.h"
#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "Excels/LevelTables.h"

SavedTeam ReadTeam(int levelType) {
  SavedTeam team;
  for (const auto& [place, id] : GetCorpData(Game().GetLevelTypeConfig(levelType))) {
    const HeroDataPtr hero = id ? Game().GetSaveHeroData(id) : nullptr;
    if (!hero) continue;
    // Saved places count from 1, the array from 0. With heroes in places 1 and 3, Heroes keeps the
    // gap at index 1, while Members and ServerIds have two entries in the same order.
    team.Heroes.at(place - 1) = id;
    team.Members.push_back(id);
    team.ServerIds.push_back(hero->id);
    team.Power += hero->fc;
  }
  return team;
}

void TeamCtrl::ShowTeam(Node block, int levelType) {
  m_Team = ReadTeam(levelType);
  FillTeam(block, Game().GetLevelTypeConfig(levelType).IsSaveTeam == 1, !m_Team.Members.empty());
}

void TeamCtrl::ShowModeTeam(Node block, int levelType) {
  m_Team = ReadTeam(levelType);
  const bool isKnown = !GetCorpData(Game().GetLevelTypeConfig(levelType)).empty();
  FillTeam(block, isKnown, isKnown);
}

void TeamCtrl::FillTeam(Node block, bool showsPlaces, bool showsPower) {
  // Cards of an earlier fill go back first, or new ones would join them in the same places.
  ReturnWidgets(block);
  for (int i = 0; i < 5; ++i) {
    const Node place = block.Find("Corp/Hero" + std::to_string(i + 1));
    place.SetActive(showsPlaces);
    if (m_Team.Heroes[i]) AddOwnHero(place, m_Team.Heroes[i]);
  }
  block.Find("Corp/BG").SetActive(!showsPlaces);
  block.Find("WuImg").SetActive(!showsPower);
  block.Find("YouImg").SetActive(showsPower);
  block.Find("FCText").SetText(showsPower ? Tid("TID_UI_Card_0007") : "");
  block.Find("FC").SetText(showsPower ? std::to_string(m_Team.Power) : "");
}

void TeamCtrl::FightLevel(const LLevelConfig& level, BattleResultCallback onResult) {
  MoveAway(UISessionID::MainPage);
  Close();
  std::map<int, int> places;
  for (int i = 0; i < 5; ++i)
    if (m_Team.Heroes[i]) places[i + 1] = m_Team.Heroes[i];
  // This call gets all five places, zeros included; `places` holds just the filled ones, under
  // keys from 1.
  Game().SetListenToTheGrand({m_Team.Heroes.begin(), m_Team.Heroes.end()});
  Game().SetNewLevel(level.Id);
  LBattlePVE::Instance().InitData(level, places, std::move(onResult));
}
