#pragma once

// The numbers that code, tables and server share, each named once. Where tables give such ids too, they are plain ints.

// Voice ids of sounds.
namespace sound {
enum : int {
  BattleNotWon = 4000,
  BattleWon = 4001,  // also the end of a balloon game
  BossWarning = 4006,
  ResultWon = 4021,
  ResultLost = 4022,
  Press = 5000,
  Tab = 5001,
  Back = 5002,  // also a refusal
  Confirm = 5003,
  Card = 5004,  // a hero is placed or removed
  Sale = 5010,
  Reward = 5011,
  SkillUp = 5030,
  StarUp = 5031,
  HeroLevelUp = 5032,
  EquipmentLevelUp = 5033,
  EquipmentQualityUp = 5034,
  SingleDraw = 5035,
  Renewed = 5036,  // attempts, or a shelf
  PlayerLevelUp = 5037,
  NewHero = 5039,
  Search = 5040,  // for instructions
  Matching = 5041,
  Versus = 5042,
  TenDraws = 5043,
  HeroReset = 5045,
  GemLevelUp = 5046,
  HeroQualityUp = 5047,
  Balloon1And2 = 5100,  // by the balloon's kind
  Balloon3 = 5101,
  Balloon4 = 5102,
  Balloon5 = 5103,
  BalloonStart = 5105,
  BalloonMiss = 5106,
};
}  // namespace sound

// Voice ids of music.
namespace music {
enum : int {
  Login = 1050,
  Home = 1051,
  Alchemy = 1052,
  Arena = 1053,  // both
  Hunt = 1054,   // and the snatch
  Forge = 1055,
  Expedition = 1056,  // both boards and the tower
  Balloon = 1057,
  Naming = 1113,
};
}  // namespace music

// What the player's level opens (LUpgradeConfig.Unlock).
namespace feature {
enum : int {
  HeroLevel = 1,
  Skills = 2,
  Equipment = 3,
  HeroStars = 5,
  Backpack = 7,
  Missions = 8,
  Shop = 9,
  Mail = 10,
  StarRanking = 12,
  Events = 13,
  Materials = 14,
  Alchemy = 16,
  Forge = 17,
  Arena = 18,
  Hunt = 19,
  Expedition = 20,
  Presets = 21,
  GeneralStore = 24,
  NightMarket = 25,
  ArenaShop = 26,
  ExpeditionShop = 27,
  Recharge = 28,
  DailyMissions = 30,
  AttackAccessory = 31,
  CleanBoard = 32,
  Tower = 33,
  Achievements = 36,
  DefenceAccessory = 37,
  Chat = 38,
  Gems = 39,
  Emblems = 40,
  CampaignMultiSweep = 41,
  MaterialMultiSweep = 43,
  Workshop = 44,
  HeroReset = Workshop,
  BattleSpeed = 45,
  Trials = 46,
  CrownArena = Trials,
  ChipConversion = 48,
  EmblemMix = 49,
  Snatch = 50,
  ThirdBattleSpeed = 52,
  Selling = 53,
};
}  // namespace feature

// Items that stand for currencies, and the few others that code names.
namespace item {
enum : int {
  Diamonds = 200000,
  Gold = 200001,
  ArenaCoins = 200002,
  ExpeditionCoins = 200003,
  ChallengeCoins = 200004,
  PlayerExperience = 201000,
  Energy = 201002,
  SkillPoints = 201003,
  HeroExperience = 201005,
  ActionPower = 201006,
  Vigour = 201007,
  Axis = 201008,
  SpeedUpTool = 300004,
  UniversalStone = 300100,
};
}  // namespace item

// LItemConfig.Class.
namespace item_class {
enum : int {
  Plain = 0,
  Energy = 1,
  PlayerExperience = 2,
  SkillPoints = 3,
  ActionPower = 7,
  Vigour = 8,
  Axis = 9,
  Gold = 10,
  Diamonds = 11,
  ArenaCoins = 12,
  ExpeditionCoins = 13,
  ChallengeCoins = 14,
  HeroCard = 30,
  UniversalStone = 33,
  AttackMaterial = 34,  // of accessories
  DefenceMaterial = 35,
  SpeedUpTool = 36,
};
}  // namespace item_class

// LChapterConfig.Type and the LLevelConfig.Type of its levels: the two tracks of the campaign. `LevelType`
// has the types of all levels.
namespace campaign {
enum : int { Main = 1, Elite = 2 };
}

// LHeroConfig.Display: whom rosters list.
namespace hero_display {
enum : int { Always = 0, OnceMet = 1, Never = 2 };
}

// What has become of a mission or of an activity's offer. Plain missions know the first three.
namespace mission_status {
enum : int { Open, Claimable, Claimed, Passed, OpenToday, OpensTomorrow };
}

// With which the server refuses requests. LErrorDesConfig has their texts.
namespace result_code {
enum : int {
  Done = 0,
  WrongLogin = 1,
  NoRole = 2,
  NameTaken = 3,
  NotOpenYet = 5,
  NotEnough = 6,
  NotAllowed = 7,
  Unknown = 8,
  LimitReached = 10,
  BadName = 11,
  Elsewhere = 12,
  Fault = 13,
  BagFull = 14,
  AlreadyTaken = 15,
  OverCap = 17,
  ActivityClosed = 100,
  LevelTooLow = 106,
  LongName = 108,
  ShelfRenewed = 610,
  ArenaClosed = 800,
  NoResetsLeft = 1604,
};
}  // namespace result_code

// The shop's tabs, which are the server's shop types too.
namespace shop_tab {
enum : int { General = 1, Arena, Expedition, NightMarket, Recharge };
}

// What a step of the tutorial waits for before it runs.
enum class Trigger {
  None = 0,    // it follows the step before it at once
  Opened = 1,  // a screen; UIManager reports it
  StoryEnded = 2,
  FirstWave = 3,
  LaterWave = 4,
  NextWaveButton = 5,
  Ready = 6,    // a screen that needs time to build
  Redrawn = 7,  // a screen switched its tab or rebuilt its list
  Login = 8,
  Lesson = 9,  // a weak guide is started
};

// What ends a step of the tutorial.
enum class Finish {
  Tap = 1,  // on the step's anchor
  BackgroundTap = 2,
  MarksMade = 3,
  StoryEnded = 4,
  BattleWon = 5,
  EquipmentLevelUp = 6,
  Delay = 7,
  Drawn = 8,  // in the alchemy
  MissionTaken = 9,
  HeroGlows = 10,  // an ultimate waits for a tap
  EquipmentQualityUp = 11,
  CampaignOpened = 12,
  MailTaken = 13,
  CardShown = 14,  // after a single draw
};

// The rankings of RankLoadingRequest.
enum class RankKind {
  CampaignStars = 1,
  ArenaPeak = 2,
  ArenaPeakLastSeason = 3,
  ArenaLevel = 8,
  ArenaLevelLastSeason = 9,
  HeroPower = 10,
  HeroStars = 11,
  HeroEvent = 12,
};
