/*
 * Builds the records that the result screens of each battle mode take, from one shared set of
 * figures. Report supplies the fight's rows, Rivals the opposing heroes and Loot the things won,
 * and the functions for the modes combine these with an outcome. Some change shared state besides
 * returning a record: the level results take a snapshot of the player first, and TowerEnd sets a
 * corps.
 */
#pragma once
#include "Controller/BattleStatistics/Records.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "Excels/LevelTables.h"

// Made-up battles, for the result screens.

// A battle of the player's first heroes against a level's last wave.
inline DamageReport Report(int enemies = 5) {
  DamageReport report;
  // Places count from 1 for the heroes, so they fill 1 to 5, and the enemies follow from 6. The
  // first figure grows with the place: the third hero gets 5210 * 3 = 15630. Only the fourth has a
  // second figure above zero.
  int pos = 0;
  for (const int hero : {1001, 1016, 1021, 1004, 1002}) {
    ++pos;
    report[pos] = {hero, 5210.0 * pos, pos == 4 ? 30500.0 : 0, pos};
  }
  const LLevelConfig& level = LDataManager::Instance().GetLevelConfigByID(10301);
  // An id of 0 is an unused slot and gets no row, but the others keep their places: the third
  // enemy is at 8 with 9999 whether or not the second exists. The count must not exceed the slots
  // in Enemys3ID.
  for (int i = 0; i < enemies; ++i)
    if (const int monster = level.Enemys3ID[i]) report[6 + i] = {monster, 3333.0 * (i + 1), 0, 6 + i};
  return report;
}

// The player as he was before it.
inline void TakeSnapshot() { LDataManager::Instance().SetListenToTheGrand({1001, 1016, 1021, 1004, 1002}); }

inline auto Won() {
  TakeSnapshot();
  return SettlementData{
      Report(),
      Enum_Result_Type::Victory,
      3,
      2,
      std::vector<ItemInfo>{{201000, 6}, {200001, 3600}, {201005, 60}, {302000, 6}, {300001, 2}, {201003, 24}},
      10301};
}
inline auto Lost() {
  // Same team and level as in Won, but with no items, so the two screens differ by the outcome
  // alone.
  TakeSnapshot();
  return SettlementData{Report(), Enum_Result_Type::Failure, 0, 2, {}, 10301};
}
inline auto WonMaterials() {
  TakeSnapshot();
  return EventBattleEndData{Report(),
                            Enum_Result_Type::Victory,
                            3,
                            0,
                            {{201000, 10}, {200001, 6000}, {302000, 20}, {302001, 5}},
                            401,
                            1234567,
                            140};
}

inline std::vector<HeroRecordPtr> Rivals(int count = 5) {
  std::vector<HeroRecordPtr> heroes;
  for (const int id : {1006, 1008, 1012, 1002, 1004}) {
    // Checked before each hero is added, so 0 gives an empty list, and more than five still gives
    // five.
    if (static_cast<int>(heroes.size()) == count) break;
    HeroRecord hero;
    hero.heroId = id, hero.level = 31, hero.starLevel = 3, hero.qualityLevel = 4, hero.fc = 2345;
    hero.hp = 1200, hero.maxEnergy = 1000;
    // Each entry gets a record of its own, so changing one rival leaves the others alone.
    heroes.push_back(std::make_shared<HeroRecord>(hero));
  }
  return heroes;
}

// Experience, gold and things; no things at all with 0.
inline std::vector<ItemInfo> Loot(int things) {
  std::vector<ItemInfo> items = {{201000, 6}, {200001, 3600}, {302000, 6}, {300001, 2}, {201003, 24}, {302001, 3},
                                 {302002, 1}, {300006, 12},   {302003, 1}, {302004, 2}, {302005, 1}};
  // Cuts the list to its first entries. Keep the number between 0 and 11, since a larger one would
  // pad the list with default items.
  items.resize(things);
  return items;
}

// A fight of the tower from which everybody comes out differently.
inline BattleResultData TowerFight(bool isWon) {
  BattleResultData result{isWon ? Enum_Result_Type::Victory : Enum_Result_Type::Failure, Report()};
  // Three cases side by side: heroes with something left, 1016 with zeros, and 1002, who is in the
  // report but has no entry here.
  result.hpEnergyInfo.OwnInfo = {{1001, 600, 500}, {1016, 0, 0}, {1021, 900, 1000}, {1004, 90, 0}};
  // These are the first three of Rivals, whose hp is 1200 there: 1006 is left with half of it,
  // 1012 with all.
  result.hpEnergyInfo.EnemyInfo = {{1006, 600, 500}, {1008, 0, 0}, {1012, 1200, 250}};
  result.durationTime = 75;
  return result;
}

// The results of the other modes.
inline auto ArenaEnd(bool isWon, int things) {
  using enum Enum_Result_Type;
  // A win takes the first figure from 1480 up to 1523 and the second from 3 to 4; a loss lowers
  // the first to 1465 and leaves the second.
  return ArenaBattleStatisticsData{.isWin = isWon ? Victory : Failure,
                                   .data = Report(),
                                   .RobotData = Rivals(),
                                   .itemlist = Loot(things),
                                   .Before = {1480, 3},
                                   .After = {isWon ? 1523 : 1465, isWon ? 4 : 3},
                                   .winStreak = isWon ? 3 : 0};
}
inline auto TowerEnd(bool isWon) {
  SetCorpData(LDataManager::Instance().GetLevelTypeConfig(7), {1001, 1016, 1021, 1004, 1002});
  return BabelBattleStatisticsData{TowerFight(isWon), Rivals(), Loot(4)};
}
inline auto HuntEnd(bool isWon) {
  using enum Enum_Result_Type;
  return HuntingBattleStatisticsData{isWon ? Victory : Failure, Report(), Rivals(), Loot(isWon ? 5 : 0)};
}
inline auto BossEnd(int place) {
  // Place 0 stands for a player without a rank, so the damage figures become 0 with it. Report(1)
  // keeps at most one enemy row, for the boss.
  WorldBossFinishData end{place ? 123456789 : 0, {}, {Enum_Result_Type::Failure, Report(1)}};
  end.WorldBossData.set_ranknum(place);
  end.WorldBossData.set_hurtnum(place ? 12345678 : 0);
  end.WorldBossData.set_maxhurtnum(end.hurtNum);
  end.WorldBossData.set_weekhurtsum(end.hurtNum * 7);
  return end;
}
