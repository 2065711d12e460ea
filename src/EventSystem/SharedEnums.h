#pragma once

// Numbers that tables, server and screens share.

// Which presentation the battle view builds.
enum class ENUM_BattleMode {
  PVE = 0,         // campaign and elite levels and other wave battles against table enemies
  PVP = 1,         // battle report replay
  PVPFROMPVE = 2,  // arena and crown arena
  EXPEDITION = 3,  // expedition battles and wave battles against server-sent enemies
  PVPClient = 4,   // not used by any sender
  PVP_DUOBAO = 5,  // treasure snatch and tower
  PVEBoss = 6,     // world boss and material dungeon (wave battles of level types 8 and 4)
};

// Level-type ids of the design tables.
enum class LevelType {
  Ordinary = 1,             // ordinary campaign level
  Difficulty = 2,           // elite campaign level
  Arena = 3,                // arena
  Gold = 4,                 // material dungeon
  BetweenBlack = 7,         // tower
  WorldBoss = 8,            // world boss
  ExpeditionaryCombat = 9,  // expedition battle
  IndianaBattle = 10,       // treasure snatch battle
  FirstBattle = 11,         // the first battle (the guide's demo battle)
};

// Kinds of currency and counters.
enum class Wealth {
  None = -1,           // no kind
  Level = 0,           // player level
  Gold = 1,            // gold
  Gem = 2,             // diamonds
  Vit = 3,             // stamina
  Vigor = 4,           // arena vigour
  JingJiBi = 5,        // arena coins
  YuanZhengBi = 6,     // expedition coins
  XinDongli = 7,       // expedition action power
  AdvanceItem = 8,     // speed-up items
  LevelStar = 9,       // stars of a chapter's levels
  Perks = 10,          // skill points
  EQDrawing = 11,      // equipment blueprints, all kinds together
  StoneDrawing = 12,   // gem blueprints, all kinds together
  MatrixItem = 13,     // element solvent (cost of the first draw pool)
  SMatrixItem = 14,    // sage's stones (cost of the second draw pool)
  Axis = 15,           // axis energy
  Linghe = 16,         // spirit cores
  ChallengeCoin = 17,  // challenge coins
  Tattoo = 18,         // emblem currency
  LianJinGem1 = 19,    // platinum solvent
  LianJinGem2 = 20,    // advanced platinum solvent
};

// Activity types of the activity list.
enum class ENUM_Event {
  None = 0,                       // none
  ActivitySignIn = 1,             // sign-in
  ActivitySupply = 2,             // supply
  ActivityWorldBoss1 = 3,         // world boss 1
  ActivityWorldBoss2 = 4,         // world boss 2
  ActivityWorldBoss3 = 5,         // world boss 3
  ActivityWorldBoss4 = 6,         // world boss 4
  ActivityBalloon = 7,            // balloon mini-game
  ActivityFirstPay = 8,           // first recharge
  ActivityAlchemy = 9,            // limited-time alchemy
  ActivitySevenDay = 10,          // seven days after server opening
  ActivityCumulativePay = 11,     // cumulative recharge
  ActivityRechargeRank = 12,      // recharge ranking
  ActivityMonthCard = 13,         // month card
  ActivityCumulativePay1 = 11,    // limited cumulative recharge 1
  ActivityCumulativePay2 = 11,    // limited cumulative recharge 2
  ActivityCumulativePay3 = 11,    // limited cumulative recharge 3
  ActivityCumulativeSignIn = 14,  // cumulative login
  ActivityFundBuying = 15,        // growth fund
  ActivityCreateSignOn = 16,      // login after role creation
  ActivityEventLeveOpen = 17,     // material dungeons opened for a limited time
  ActivityEnergyReward = 18,      // points shop
  ActivitySoulChip = 19,          // soul crystal dungeon
  AccumulateConsume = 20,         // cumulative spending
  ActivitySinglePay = 21,         // single recharge
  ActivityHeroTopPay = 22,        // hero ranking
  ActivityContinuityPay = 23,     // consecutive recharge
  ActivityDailyFirstPay = 24,     // daily first recharge
  ActivityVipWelfare = 25,        // VIP welfare
  ActivityVipGift = 26,           // VIP gift packs
  ActivityLevelUp = 27,           // road of growth
  ActivityMonthSignIn = 28,       // monthly consecutive sign-in
  ActivitySaleGift = 29,          // discount gift packs
};

enum class Enum_SystemLanguage {
  Afrikaans,
  Arabic,
  Basque,
  Belarusian,
  Bulgarian,
  Catalan,
  Chinese,
  Czech,
  Danish,
  Dutch,
  English
};
