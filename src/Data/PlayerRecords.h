#pragma once
#include "Excels/Columns.h"

// What the server keeps of the player, as plain records with the messages' own field names. ReadRecord.h fills them.

struct PlayerRecord {
  RECORD(PlayerRecord);
  COLUMN(int64_t, playerId);
  COLUMN(std::string, nickname);
  COLUMN(int, level);
  COLUMN(int, exp);             // inside the level
  COLUMN(int64_t, createTime);  // seconds since 1970
  COLUMN(int, headPortrait);    // LHeadSetConfig HeadId
  COLUMN(int, vipLevel);
  COLUMN(int, vipExp);
  COLUMN(int, energy);
  COLUMN(int, areaPower);          // arena vigour
  COLUMN(int, actionPower);        // of the expedition
  COLUMN(int, actionBattlePower);  // axis
  COLUMN(int64_t, gold);
  COLUMN(int64_t, diamond);
  COLUMN(int64_t, arenaCoin);
  COLUMN(int64_t, farawayCoin);  // of the expedition
  COLUMN(int64_t, pkCoin);       // challenge coins
  COLUMN(int, skillPoint);
  COLUMN(int, energyTime);  // seconds to the next point, as the three below
  COLUMN(int, areaPowerTime);
  COLUMN(int, actionPowerTime);
  COLUMN(int, axisTime);
};

// One kind of item in the bag.
struct ItemRecord {
  RECORD(ItemRecord);
  COLUMN(int, itemId);
  COLUMN(int, itemCount);
  COLUMN(int, extensionValue);
  COLUMN(int64_t, creatTime);  // seconds since 1970; the bag sorts by it
};

struct MissionRecord {
  RECORD(MissionRecord);
  COLUMN(int, missionId);
  COLUMN(int, status);  // 0 running, 1 claimable, 2 claimed
  COLUMN(int, step);
};

struct EmailRecord {
  RECORD(EmailRecord);
  COLUMN(int64_t, emailId);
  COLUMN(int, emailType);  // 0 system, 1 system with attachment, 2 ordinary
  COLUMN(std::string, emailTile);
  COLUMN(std::string, emailContent);
  COLUMN(std::string, items);  // JSON [{"id":item id,"num":count}]
  COLUMN(int, emailFlag);      // 0 unread, 1 read; with an attachment also 2 not taken, 3 taken
  COLUMN(std::string, emailSender);
  COLUMN(std::string, emailDate);             // "Y-M-D h:m:s"
  COLUMN(int64_t, emailExpirySeconds);        // left, counted down here
  COLUMN(std::optional<int64_t>, emailCall);  // shown as the salutation
};

// A saved team.
struct TeamsRecord {
  RECORD(TeamsRecord);
  COLUMN(int, id);  // 0 to 9
  COLUMN(std::string, teamsName);
  COLUMN(std::vector<int>, teamsHeroIds);  // five config ids by slot, 0 = empty
  COLUMN(int, teamsType);
};

// A member of another player's team.
struct HeroBaseRecord {
  RECORD(HeroBaseRecord);
  COLUMN(int, heroId);  // config id
  COLUMN(int, level);
  COLUMN(int, starLevel);
  COLUMN(int, qualityLevel);
  COLUMN(int, fc);
};

// One row of any ranking.
struct RankRecord {
  RECORD(RankRecord);
  COLUMN(int, rank);
  COLUMN(int, head);
  COLUMN(int, vip);
  COLUMN(int, level);
  COLUMN(std::string, nickName);
  COLUMN(int, rankValue);
  COLUMN(std::vector<HeroBaseRecord>, heros);
  COLUMN(int64_t, roleId);
};
