#pragma once
#include <any>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Data/HeroRecord.h"
#include "Data/PlayerRecords.h"

namespace tutorial {
class RaiderTeamsInfoResponse;
}

// The two sides of an arena battle.
struct ArenaTeams {
  std::vector<int> own;  // hero config ids
  std::vector<HeroRecordPtr> enemy;
  // The other player, as the controls of the battle show him.
  std::string enemyName;
  int enemyLevel = 0, enemyHead = 0;
  std::optional<int> OwnRank, EnemyRank;  // in the crown arena alone
};

// A team that can be snatched from.
struct HuntingTarget {
  RECORD(HuntingTarget);
  COLUMN(std::string, teams);  // JSON {"id":player,"ll":level,"nn":name,"hp":head,"fc":power}
  COLUMN(std::vector<HeroBaseRecord>, heros);
};
struct HuntingBatch {
  std::vector<HuntingTarget> HuntingData;
  int HuntingthetimeData = 0;                                        // seconds until a new batch may be asked for
  std::string HuntingtheCount1, HuntingtheCount2, HuntingtheCount3;  // JSON lists of the three rows
};

// What the screens around a battle hand on to each other, and the last targets of a snatch.
class BattleSlots {
 public:
  void SetNewLevel(int level) { m_Level = level; }
  int GetNewLevel() const { return m_Level; }
  void SetArenaData(ArenaTeams teams) { m_Arena = std::move(teams); }
  const ArenaTeams& GetArenaData() const { return m_Arena; }
  void SetCrownArenaData(ArenaTeams teams) { m_CrownArena = std::move(teams); }
  const ArenaTeams& GetCrownArenaData() const { return m_CrownArena; }
  void SetPvPData(std::any record) { pvpData = std::move(record); }
  std::any GetPvPData() const { return pvpData; }

  void SetHuntingData(int drawing, const tutorial::RaiderTeamsInfoResponse& answer);
  const HuntingBatch* GetHuntingData(int drawing) const;  // nullptr before the first answer
  int GetShareHuntingTime() const;                        // the cool-down that all drawings share

 private:
  int m_Level = 0;
  ArenaTeams m_Arena, m_CrownArena;
  std::any pvpData;
  std::map<int, HuntingBatch> m_Hunting;
};
