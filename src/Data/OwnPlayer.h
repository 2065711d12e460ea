#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Data/PlayerRecords.h"
#include "Host/Clock.h"

namespace tutorial {
class EnterGameResponse;
}

// A request that is sent again and again until it succeeds.
class Retry {
 public:
  void Start(double first, std::function<void()> send);  // once at once, then every 5 s; joins a running one
  void Done() { m_Timer.Cancel(); }
  bool Running() const { return m_Timer.Active(); }

 private:
  host::Timer m_Timer;
};

// The player, from the answer that let him into the game.
class OwnPlayer {
 public:
  struct Record {
    PlayerRecord player;
  };

  // Takes over the whole answer: player, campaign, heroes, items, missions; then asks for mail, presets, activities.
  void SetOwnData(const tutorial::EnterGameResponse& answer);
  const Record& GetOwnData() const { return m_Data; }
  Record& GetUserData() { return m_Data; }  // the same, for those that keep it up to date

  int64_t GetOwnId() const { return m_Data.player.playerId; }
  const std::string& GetOwnName() const { return m_Data.player.nickname; }
  void SetOwnName(const std::string& name) { m_Data.player.nickname = name; }
  int GetOwnLevel() const { return m_Data.player.level; }
  int GetOwnIconID() const { return m_Data.player.headPortrait; }
  void SetOwnIconID(int head) { m_Data.player.headPortrait = head; }
  // Writes the present name and level into the player's own rows of a ranking.
  void SetOwnRankInfo(std::vector<RankRecord>& ranking) const;

  static int64_t GetRecordSystemTime();  // seconds since 1970

  void GetEmailListGetRequest(std::function<void()> done = {});
  void GetCorpsPresetGetRequest();

 protected:
  void StopFetches();

 private:
  Record m_Data;
  Retry m_EmailRetry, m_PresetRetry;
};
