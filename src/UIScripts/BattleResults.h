#pragma once
#include <functional>
#include <list>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Battle/BattleRecords.h"
#include "UIScripts/Screen.h"

// What the screens at the end of a battle have in common.

using DamageReport = std::map<int, DamageStatistics>;  // by position: 1 to 5 own, 6 to 10 enemies

// The card of an enemy on the statistics screen.
struct RobotDataRow {
  int heroId = 0;  // as in the report
  int level = 0, starLevel = 0, qualityLevel = 0;
  std::optional<int64_t> fc;
  std::optional<int> UIHead;  // portrait; that of the hero's row when there is none
};
std::vector<RobotDataRow> MonsterCards(const DamageReport& report);              // for enemies from the design tables
std::vector<RobotDataRow> HeroCards(const std::vector<HeroRecordPtr>& enemies);  // for teams from the server
std::vector<RobotDataRow> AllWaves(const std::vector<std::vector<HeroRecordPtr>>& waves);  // one after the other

// BattleStatisticsHurt: who did how much.
struct BattleStatisticsHurtData {
  static constexpr auto Id = UISessionID::BattleStatisticsHurt;
  DamageReport data;
  std::vector<RobotDataRow> RobotData;
  bool Won = false;
};

// Settlement: the end of a main or elite battle.
struct SettlementData {
  static constexpr auto Id = UISessionID::Settlement;
  DamageReport data;
  Enum_Result_Type WinOrLose = Enum_Result_Type::Failure;
  int star = 0, Oldstar = 0;
  std::optional<std::vector<ItemInfo>> GetitemData;  // none when the server refused the result
  int DungeonId = 0;                                 // level id
};

// That screen, for a pop-up above it that leads elsewhere.
class CampaignResult {
 public:
  virtual ~CampaignResult() = default;
  // Closes it and goes on with `next`; a chapter's ending that is still to be told comes before that.
  virtual void Leave(std::function<void()> next) = 0;
};

// What a battle paid, sorted for its result screen.
struct BattleRewards {
  std::string Gold, Experience;  // shown, empty when there is none; a player at the top level gains no experience
  int64_t PlayerExperience = 0, HeroExperience = 0;
  std::vector<ItemInfo> Items;  // all else
};
BattleRewards SortRewards(const std::vector<ItemInfo>& items);

// Makes experience bars rise, and roll over when a level was gained.
class ExperienceBars {
 public:
  // All are shares of the bar.
  struct Gain {
    double Before = 0, Now = 0, Gained = 0;
    bool IsNewLevel = false;
  };
  // After a new level the bar starts again from 0 at that moment, and `levelled` runs.
  void Show(Node bar, const Gain& gain, double emptiedAt = 0.24, std::function<void()> levelled = {});
  void Cancel() { m_Timers.clear(); }

 private:
  void Rise(Node bar, double start, int ticks, double step, double target);
  std::list<host::Timer> m_Timers;
};

// What the own heroes dealt.
double OwnDamage(const DamageReport& report);
// A share of a total; 0 of nothing.
inline double ShareOf(double part, double total) { return total == 0 ? 0 : part / total; }

// What a result says about the player's own bar. `before` is from the snapshot taken before the battle.
ExperienceBars::Gain PlayerGain(int levelBefore, int expBefore, int64_t gained);
