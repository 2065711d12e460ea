#pragma once
#include <map>
#include <string>
#include <vector>

#include "Excels/Rows.h"
#include "Weeks/Hands.h"

// A player who comes three times a day and never pays. He has one routine for each feature, which begins in the home
// hub and does what is due there, if anything. He knows what his client knows, and stays with his first five heroes.
class Regular : public Hands {
 public:
  // Features that the game itself never looks up in the table of player levels. It has the first one, to announce it.
  enum : int { EliteLevels = 54, Balloons = 100, BossFight };

 protected:
  static constexpr int Team[] = {1001, 1002, 1004, 1016, 1021};

  // --- What he is given and what he buys (Errands.cpp) ---
  void HearTheHousekeeper();
  void TakeMail();
  void ClaimMissions();
  void ClaimEvents();
  void OpenStarBoxes();
  void OpenParcels();
  void Sell();
  void Draw();
  void Buy(int tab);
  void SaveHisTeam();
  void LookAtTheRanking();
  void SayHello();
  void SmeltMaterials();
  void SmeltAGem();
  void SendHunters();
  void SendOnErrands();
  void PopBalloons();

  // --- His heroes (Growth.cpp) ---
  void Summon();
  void Grow();
  void WearGems();
  void TryTheReset();

  // --- His fights (Fights.cpp) ---
  void PushOn(int track);
  void SweepElite();
  void FightForMaterials();
  void SpendTheRest();
  void ClimbTheLadder();
  void ReachForTheCrown();
  void Snatch();
  void GoOnExpedition();
  void FightTheBoss();
  void ClimbTheTower();

  // --- What he knows ---
  static int OpensAt(int feature);  // his level
  static bool IsOpen(int feature);  // today
  static HeroData Hero(int id) { return *Game().GetSaveHeroData(id); }
  static std::map<int, int64_t> Lacking();  // for the next qualities that the levels of his team allow
  void Used(int feature) { m_FirstUse.try_emplace(feature, m_Day); }
  bool HasUsed(int feature) const { return m_FirstUse.contains(feature); }
  int DaysSince(int feature) const { return HasUsed(feature) ? m_Day - m_FirstUse.at(feature) : 0; }  // its first use

  int m_Day = 1;
  std::map<int, int> m_FirstUse;       // the day, by feature
  std::map<std::string, int> m_Today;  // how often he has won, lost or done something
  std::map<int, int> m_Defeats;        // of this visit, by level

 private:
  void ClaimOnPage();
  void Smelt(const std::string& furnace, int drawing);
  bool IsWorthBuying(const LShopGoodsConfig& goods) const;
  void OpenTrial(const std::string& entry);

  void ShowHero(int hero);
  void RaiseLevel(int hero);
  void RaiseStar(int hero);
  void RaisePiece(int hero, int type);
  void RaiseQuality(int hero);
  void RaiseSkills(int hero);
  void GrowGem(int shape);

  void OpenLevel(int level);
  bool FightLevel(int level);
  void Sweep(int level, int runs);
  void ResetTheTower();
  void FightUntil(std::string_view result, const std::string& mode);
};
