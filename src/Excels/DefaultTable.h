#pragma once
#include "Excels/Columns.h"

// The constants of the game.

// A price for a band of counts.
struct CountCost {
  RECORD(CountCost);
  COLUMN(int, LowerLimit);  // both included
  COLUMN(int, UpperLimit);
  COLUMN(int64_t, Cost);
};

struct MailIcon {
  RECORD(MailIcon);
  COLUMN(int, MailType);
  COLUMN(int, IconResID);
};

// Where an instruction stands on the map.
struct EventPlace {
  RECORD(EventPlace);
  COLUMN(int, ID);
  COLUMN(int, Area);
  COLUMN(double, PosX);
  COLUMN(double, PosY);
};

struct SkillTypeText {
  RECORD(SkillTypeText);
  COLUMN(int, SkillType);
  COLUMN(std::string, Name);
};

// A duration of a treasure hunt.
struct SearchStage {
  RECORD(SearchStage);
  COLUMN(int, StageID);
  COLUMN(int, Time);  // minutes
};

// The fixed reward of a hunt; a team of PowerLimit gets all of it.
struct SearchAward {
  RECORD(SearchAward);
  COLUMN(int, StageType);
  COLUMN(int, StageID);
  COLUMN(double, PowerLimit);
  COLUMN(std::vector<ItemCount>, AwardLimit);
};

// What a running hunt tells.
struct SearchText {
  RECORD(SearchText);
  COLUMN(int, StageID);
  COLUMN(int, SearchTimeLower);  // seconds
  COLUMN(int, SearchTimeUpper);
  COLUMN(std::string, Des);
};

// A drawing that can be snatched.
struct RobTarget {
  RECORD(RobTarget);
  COLUMN(int, RobMode);
  COLUMN(int, ItemID);
  COLUMN(int, UnLock);  // player level
};

// The rivals of a snatch.
struct RobTeamGrade {
  RECORD(RobTeamGrade);
  COLUMN(std::vector<int>, RobItem);
  COLUMN(int, Difficulty);
  COLUMN(int, LvLower);
  COLUMN(int, LvUpper);
  COLUMN(int, GetLower);
  COLUMN(int, GetUpper);
};

struct RobAward {
  RECORD(RobAward);
  COLUMN(int, StageType);
  COLUMN(int, Award);  // LAwardLevelConfig id
};

struct RobReduce {
  RECORD(RobReduce);
  COLUMN(double, ResourcesReduce);
  COLUMN(double, GetItemReduce);
};

// The opening story of a new account.
struct LogInStoryNames {
  RECORD(LogInStoryNames);
  COLUMN(std::string, BeginStoryID);
  COLUMN(std::string, EndStoryID);
  COLUMN(std::string, StoryName);  // text ids
  COLUMN(std::string, Name);
  COLUMN(int, LevelTitleBG);
};

struct LogInMailItems {
  RECORD(LogInMailItems);
  COLUMN(int, Mail);
  COLUMN(std::vector<ItemCount>, ItemList);
};

struct GuideLevelHint {
  RECORD(GuideLevelHint);
  COLUMN(int, Level);
  COLUMN(std::vector<int>, ResID);
};

struct UnlockedStory {
  RECORD(UnlockedStory);
  COLUMN(int, ChapterID);
  COLUMN(int, LevelID);
};

// The hint for a feature that opens.
struct UnlockTip {
  RECORD(UnlockTip);
  COLUMN(int, ID);
  COLUMN(int, ResID);
  COLUMN(std::string, Title);  // text ids
  COLUMN(std::string, Dec);
};

struct ReviveCost {
  RECORD(ReviveCost);
  COLUMN(int, Aptitude);
  COLUMN(int, Item);
  COLUMN(int64_t, Num);
};

struct LevelValue {
  RECORD(LevelValue);
  COLUMN(int, Level);
  COLUMN(double, Value);
};

struct SweepLimit {
  RECORD(SweepLimit);
  COLUMN(int, LevelType);
  COLUMN(int, BattleTimes);
};

// The price of a band of hero resets: the first list names preferred items.
struct ResetTimeCost {
  RECORD(ResetTimeCost);
  COLUMN(int, ResetTimeLower);
  COLUMN(int, ResetTimeUpper);
  COLUMN(std::vector<ItemCount>, CostList1);
  COLUMN(std::vector<ItemCount>, CostList2);
};

struct HeroResetCosts {
  RECORD(HeroResetCosts);
  COLUMN(int, HeroAptitude);
  COLUMN(std::vector<ResetTimeCost>, ResetCost);
};

// The one row of constants. Key: 1.
struct LDefaultConfig {
  ROW(LDefaultConfig);
  COLUMN(int, Key);
  COLUMN(int, Id);
  COLUMN(int, max_role_level);                 // highest player level
  COLUMN(int, max_card_level);                 // highest hero level
  COLUMN(int, rname_long);                     // longest player name, in Chinese characters
  COLUMN(int, max_signature_len);              // longest player signature, in Chinese characters
  COLUMN(int, DefaultPower);                   // energy of a new player
  COLUMN(int, refresh_power);                  // interval of energy regeneration (min)
  COLUMN(int, power_increment);                // energy gained per interval
  COLUMN(int, MaxGetPower);                    // storage cap of energy
  COLUMN(int, MaxActionPoint);                 // regeneration cap of action power
  COLUMN(int, action_point_refresh);           // interval of action power regeneration (min)
  COLUMN(int, action_point_increment);         // action power gained per interval
  COLUMN(int, MaxGetActionPoint);              // storage cap of action power
  COLUMN(int, MaxVitality);                    // regeneration cap of arena vigor
  COLUMN(int, vitality_refresh);               // interval of vigor regeneration (min)
  COLUMN(int, vitality_increment);             // vigor gained per interval
  COLUMN(int, MaxGetVitality);                 // storage cap of vigor
  COLUMN(int, MaxBattleActionPoint);           // regeneration cap of axis
  COLUMN(int, battle_action_point_refresh);    // interval of axis regeneration (min)
  COLUMN(int, battle_action_point_increment);  // axis gained per interval
  COLUMN(int, MaxGetBattleActionPoint);        // storage cap of axis
  COLUMN(int, vitality_LoadingDelayTime);      // time the arena's loading screen stays (ms)
  COLUMN(int, new_role_chapter);               // chapter in which a new player starts
  COLUMN(int, new_role_tollgate);              // level at which a new player starts
  COLUMN(int, new_role_chapter_ex);            // elite chapter in which a new player starts
  COLUMN(int, new_role_tollgate_ex);           // elite level at which a new player starts
  COLUMN(int, max_friend_count);               // largest friend list
  COLUMN(int, max_apply_count);                // longest list of friend requests
  COLUMN(int, apply_overdue_time);             // age at which a friend request expires (s)
  COLUMN(int, mail_upper);                     // mailbox cap
  COLUMN(int, max_chat_msg_len);               // bytes of UTF-8
  COLUMN(int, world_msg_count);                // recent world-chat messages kept
  COLUMN(int, private_msg_count);              // recent private messages kept
  COLUMN(int, v0_max_skill_point);        // skill point cap of a player whose VIP level is below MaxSkillPointVIPLimit
  COLUMN(int, vX_max_skill_point);        // skill point cap from VIP level MaxSkillPointVIPLimit on
  COLUMN(int, flush_skill_point);         // interval of skill point regeneration (ms)
  COLUMN(int, skill_point_increment);     // skill points gained per interval
  COLUMN(double, level_R_coefficient);    // level coefficient of aptitude 1
  COLUMN(double, level_SR_coefficient);   // level coefficient of aptitude 2
  COLUMN(double, level_SSR_coefficient);  // level coefficient of aptitude 3
  COLUMN(double, star_coefficient);       // growth per star above the first
  COLUMN(double, level_coefficient);      // general level growth coefficient
  COLUMN(double, HealthMax_coefficient);  // divisor of maximum health
  COLUMN(double, RestoreHP_coefficient);  // divisor of restore
  COLUMN(double, Damage_coefficient);     // divisor of attack
  COLUMN(double, Defense_coefficient);    // divisor of armour
  COLUMN(double, MagicDefense_coefficient);  // divisor of magic resistance
  COLUMN(double, Magic_coefficient);         // divisor of magic attack
  // scaling of the attacker's hit: hit × hit_coefficient to the power of the receiver's level
  COLUMN(double, hit_coefficient);
  COLUMN(double, eva_coefficient);    // scaling of the receiver's dodge, to the power of the attacker's level
  COLUMN(int, base_hit_rate);         // added to every hit chance (%)
  COLUMN(int, min_hit_rate);          // lowest hit chance (%)
  COLUMN(int, max_hit_rate);          // highest hit chance (%)
  COLUMN(int, damage_coefficient_1);  // exponent of the attacker's attack in the damage formula
  // weight of the receiver's defence in the damage divisor (the defence after the attacker's defence-ignoring,
  // never below 0)
  COLUMN(int, damage_coefficient_2);
  COLUMN(int, damage_coefficient_3);  // constant term of the damage divisor
  // divisor of healing: the skill's healing percentage × (the healer's restore + the receiver's restore), divided
  // by it
  COLUMN(double, recover_coefficient);
  COLUMN(int, min_buff_add_rate);      // lowest chance that a skill applies its buff (%)
  COLUMN(int, max_buff_add_rate);      // highest chance that a skill applies its buff (%)
  COLUMN(int, KillGetEnergy);          // battle energy that a hero gains for a kill, before its kill bonuses
  COLUMN(int, be_attack_get_power_1);  // fixed battle energy that a hero gains when it is hit
  // battle energy per whole maximum health of damage taken: a hit adds (be_attack_get_power_1 + damage ÷ maximum
  // health × be_attack_get_power_2) × (1 + the hero's bonus)
  COLUMN(int, be_attack_get_power_2);
  // factor on the crit ratio (the attacker's scaled crit divided by the receiver's scaled anti-crit plus
  // base_anticri) before the ratio becomes a percentage
  COLUMN(double, base_cri_rate);
  COLUMN(int, min_cri_rate);            // lowest crit chance (%)
  COLUMN(int, max_cri_rate);            // highest crit chance (%)
  COLUMN(double, cri_coefficient);      // scaling of the attacker's crit, to the power of the receiver's level
  COLUMN(double, anticri_coefficient);  // scaling of the receiver's anti-crit, to the power of the attacker's level
  // damage multiplier of a crit, before the bullet's and the attacker's crit damage bonuses are added to it
  COLUMN(int, damage_cri_coefficient);
  COLUMN(double, base_anticri);          // added to the receiver's scaled anti-crit in the crit ratio
  COLUMN(double, SkillElementHurt_Min);  // lowest element bonus that the receiver's buffs add to the damage factor
  COLUMN(double, SkillElementHurt_Max);  // highest element bonus
  COLUMN(int, sweep_reset);              // daily reset hour of sweeps
  COLUMN(int, instance_reset);           // daily reset hour of dungeon attempts
  COLUMN(int, task_reset);               // daily reset hour of daily missions
  COLUMN(int, sign_in_day_reset);        // daily reset hour of the sign-in events
  COLUMN(int, Mail_Life);                // lifetime of a mail (hours)
  COLUMN(int, Mail_StorageLimits);       // mailbox capacity
  COLUMN(std::vector<MailIcon>, Mail_Icon);
  COLUMN(int, store_refresh1);         // first daily refresh time of the shops' goods
  COLUMN(int, store_refresh2);         // second refresh time
  COLUMN(int, store_refresh3);         // third refresh time
  COLUMN(int, store_refresh4);         // fourth refresh time
  COLUMN(int, coins_reset);            // reset of coin minting
  COLUMN(int, rank_statistics);        // hour of the arena's daily settlement
  COLUMN(int, free_lottery_interval);  // interval between free draws
  COLUMN(int, min_lottery_count);      // fewest draws of one request
  COLUMN(int, max_lottery_count);      // most draws of one request
  COLUMN(int, lottery_discount);       // discount rate of a multiple draw
  COLUMN(std::string, instance_cost);  // cost of resetting a dungeon's attempts
  COLUMN(int, lottery_reset);          // reset of the free draw count
  COLUMN(int, special_lottery_vip);    // VIP level required for the special draw
  COLUMN(int, special_lottery_count);  // number of rewards of the special draw
  COLUMN(int, mystery_duration);       // how long the mystery shop stays open (s)
  COLUMN(int, mystery_interval);       // interval between appearances of the mystery shop (s)
  // chance that the mystery shop shows up after a normal dungeon battle (1/10000)
  COLUMN(int, mystery_appear1);
  COLUMN(int, mystery_must1);            // number of normal dungeon battles after which it shows up for certain
  COLUMN(int, mystery_appear2);          // same chance for elite dungeons (1/10000)
  COLUMN(int, mystery_must2);            // same guarantee for elite dungeons
  COLUMN(int, coins_init);               // initial coin minting
  COLUMN(int, coins_level_up);           // level exponent of coin minting
  COLUMN(int, chat_open_level);          // player level at which channel chat opens
  COLUMN(std::string, HttpResourceUrl);  // address of the HTTP resource-update endpoint
  COLUMN(int, UseHttpResource);          // switch of the resource update
  COLUMN(int, BattleUIBaseSpellAP);      // standard action points of the casting stretch of the battle action bar
  COLUMN(int, BattleUIBaseGetAP);        // base speed at which a hero's portrait advances on the battle action bar
  // number of the hero's equipment pieces whose quality is above the hero's quality that a manual hero quality-up
  // needs
  COLUMN(int, CardQualityNeed);
  COLUMN(std::vector<int>, HeroUpgradeItemList);     // experience items of the six slots
  COLUMN(std::vector<int>, AtkAccessoriesItemList);  // materials of the six slots
  COLUMN(std::vector<int>, DefAccessoriesItemList);
  COLUMN(int, UniversalStoneItemID);  // the universal shard item
  // shards into which an SSR hero is turned when the player obtains it while already owning it
  COLUMN(int, GetHeroExchange_SSR);
  COLUMN(int, GetHeroExchange_SR);     // same for an SR hero
  COLUMN(int, GetHeroExchange_R);      // same for an R hero
  COLUMN(int, SkillPointPrice);        // price of one skill point
  COLUMN(int, SkillPointBuyLimit);     // skill points that may be bought per day
  COLUMN(int, MaxSkillPointVIPLimit);  // VIP level from which vX_max_skill_point is the skill point cap
  // distance by which an ordinary interrupt pushes a portrait back on the action bar
  COLUMN(int, BreakRetreatTime);
  COLUMN(int, max_mail);                                // mail storage cap per player
  COLUMN(double, Fighting_AptitudeR);                   // aptitude factor of heroes of aptitude 1
  COLUMN(double, Fighting_AptitudeSR);                  // aptitude factor of aptitude 2
  COLUMN(double, Fighting_AptitudeSSR);                 // aptitude factor of aptitude 3
  COLUMN(double, Fighting_Level);                       // power per hero level
  COLUMN(double, Fighting_Quality);                     // power per hero quality level
  COLUMN(double, Fighting_Star);                        // power per star
  COLUMN(double, Fighting_EquipLevel);                  // power weight of equipment strengthening
  COLUMN(double, Fighting_EquipQuality);                // power weight of equipment quality
  COLUMN(double, Fighting_EquipStar);                   // power weight of equipment stars
  COLUMN(double, Fighting_NuclearLevel);                // power weight of gem levels
  COLUMN(double, Fighting_NuclearStar);                 // power weight of gem stars
  COLUMN(double, Fighting_TattooLevel);                 // power weight of emblem levels
  COLUMN(double, Fighting_TattooStar);                  // power weight of emblem stars
  COLUMN(double, Fighting_RobotParam);                  // adjustment factor of the power of robot teams
  COLUMN(std::vector<CountCost>, ZCleanerReceiveCost);  // by the searches of the day
  COLUMN(std::vector<EventPlace>, ZCleanerEventPos);
  COLUMN(int, ZCleanerEventMaxList);        // longest list of timed instructions
  COLUMN(int, ZCleanerBattleEventMaxList);  // longest list of battle instructions
  COLUMN(int, ZCleanerEventCost);           // cost of carrying out a timed instruction
  COLUMN(int, ZCleanerBattleEventCost);     // cost of carrying out a battle instruction
  COLUMN(double, ZCleanerEventAwardParam);  // correction factor of instruction rewards
  COLUMN(int, SpeedUpItemID);               // the speed-up item of the tower's sweep
  // remaining time that one speed-up item takes off a running timed instruction
  COLUMN(int, ZCleanerBattleEventSpeedUp);
  COLUMN(int, PVP_LevelLimit);                 // the top division
  COLUMN(Range, PVP_OpenTime);                 // hours of each day
  COLUMN(std::string, PVP_SeasonOpenTime);     // start of a season
  COLUMN(std::string, PVP_SeasonCloseTime);    // end of a season
  COLUMN(std::string, PVP_GetAwardTime);       // time of the season's rewards
  COLUMN(std::string, PVP_RankingUpdateTime);  // time at which the arena ranking is stored and updated
  COLUMN(int, PVP_BattleCost);                 // vigor that a fight in either arena costs
  COLUMN(Range, PVP_ShowCountdown);            // length of the countdown shown while matching (s)
  COLUMN(int, PVP_MatchABase);                 // initial difference A of matching
  COLUMN(int, PVP_MatchAStep);                 // step by which difference A grows
  COLUMN(int, PVP_MatchALimit);                // most steps of matching by difference A
  COLUMN(int, PVP_MatchPowerB);                // fighting power difference B of matching
  COLUMN(int, PVP_MatchProtectStage);          // divisions up to which new players are protected in matching
  // at the top division: time after which matching turns to last season's players (s)
  COLUMN(int, PVP_MatchAToBTime);
  COLUMN(int, PVP_MatchBBase);   // initial difference B of matching against last season
  COLUMN(int, PVP_MatchBStep);   // step by which difference B grows
  COLUMN(int, PVP_MatchBLimit);  // most steps of matching by difference B
  // below the top division: time after which matching turns to last season's players (s)
  COLUMN(int, PVP_BattleRobotTime_LowStage);
  COLUMN(int, PVP_FailProtection);                    // division threshold below which a lost fight costs no division
  COLUMN(int, PVP_WinAddScore);                       // honour correction of a win
  COLUMN(int, PVP_WinBaseScore);                      // base honour of a win
  COLUMN(int, PVP_DoubleKillScore);                   // extra honour of a win in a winning streak
  COLUMN(int, PVP_FailCutScore);                      // honour lost with a defeat
  COLUMN(int, PVP_RankingNum);                        // length of the arena ranking
  COLUMN(int, PVP_BattleNote);                        // arena battle records kept
  COLUMN(std::vector<SkillTypeText>, SkillTypeName);  // entry n names skill type n
  COLUMN(int, MaxSkillPoint);                         // storage cap of skill points
  COLUMN(std::vector<SearchStage>, Treasure_SearchStage);
  // share of the hunting team's fighting power in the chance of finding drawings (%)
  COLUMN(int, Treasure_SearchItemParam);
  COLUMN(std::vector<SearchAward>, Treasure_SearchAward);
  COLUMN(int, Treasure_SearchMaxPower);     // team power that counts as the limit in the drawing weights
  COLUMN(int, Treasure_SearchRefer);        // reference weight of a drawing's quality in the drawing weights
  COLUMN(int, Treasure_SearchCanRobLimit);  // how often one hunting team can be robbed
  COLUMN(int, Treasure_SearchLog);          // hunt records kept
  COLUMN(std::vector<SearchText>, Treasure_SearchDes);
  COLUMN(std::vector<RobTarget>, Treasure_RobUnLock);
  COLUMN(std::vector<RobTeamGrade>, Treasure_RobTeamGrade);
  COLUMN(Range, Treasure_RobLevelDifference);  // level difference when searching rival teams
  COLUMN(int, Treasure_RobReplaceIntervals);   // waiting time before another batch of rival teams may be asked for (ms)
  COLUMN(int, Treasure_RobCost);               // vigor that one snatch costs
  COLUMN(int, Treasure_RobGetPro);             // base of the fighting power bonus on the snatch chance (%)
  COLUMN(int, Treasure_RobBattleGet);          // share of the hunt's fixed reward that a successful snatch takes (%)
  COLUMN(std::vector<RobAward>, Treasure_RobWinAward);
  COLUMN(std::vector<RobAward>, Treasure_RobFailAward);
  COLUMN(int, Treasure_RobLog);  // snatch records kept
  COLUMN(std::vector<RobReduce>, Treasure_RobReduce);
  COLUMN(int, Treasure_RobTeam);              // number of rival teams generated for snatching
  COLUMN(std::vector<ItemCount>, InitItems);  // items of a new account
  COLUMN(LogInStoryNames, LogInStory);
  COLUMN(std::vector<LogInMailItems>, LogInMail);
  COLUMN(std::string, WorldBoss_LevelStart);      // opening hour of the world boss
  COLUMN(std::string, WorldBoss_LevelEnd);        // closing hour of the world boss
  COLUMN(std::string, WorldBoss_AwardTime);       // hour of the world boss reward settlement
  COLUMN(std::string, default_reset);             // daily reset hour of every feature that has no reset time of its own
  COLUMN(std::vector<int>, ForgeItemList_Equip);  // blueprints
  COLUMN(std::vector<int>, ForgeItemList_Gem);
  COLUMN(GuideLevelHint, GuideLevel);
  COLUMN(int, GuideBattleLevelID);                      // level of the guide's first battle
  COLUMN(std::string, ActivityBalloon_GetAwardTime);    // time of the mini-game's reward mail
  COLUMN(std::vector<int>, ActivityBalloon_ResetTime);  // hour, minute, second
  COLUMN(int, ActivityBalloon_Fault);                // misses allowed in one game: the game starts with this many lives
  COLUMN(int, ActivityBalloon_Time);                 // length of one game (s)
  COLUMN(std::vector<int>, ActivityDetailsBalloon);  // shown rewards
  COLUMN(std::vector<UnlockedStory>, CreateUnlockedStory);  // stories that a new account has unlocked
  COLUMN(std::vector<UnlockTip>, UnlockTips);
  COLUMN(int, DarkSpace_ReviveNum);  // heroes that may be revived per day
  COLUMN(std::vector<ReviveCost>, DarkSpace_ReviveCost);
  COLUMN(int, DarkSpace_Reset);           // hour at which the tower's reset count renews
  COLUMN(int, DarkSpace_ResetNum);        // resets per day
  COLUMN(int, DarkSpace_AutoParam_Need);  // best floor that the sweep needs
  COLUMN(int, DarkSpace_AutoParam_A);     // parameter a of the floor that a sweep reaches
  COLUMN(int, DarkSpace_AutoParam_B);  // parameter b: a sweep reaches the whole part of (best floor − a) ÷ b, times b
  COLUMN(int, DarkSpace_AutoParam_Base);            // sweep time per floor
  COLUMN(int, DarkSpace_AutoParam_Speed);           // sweep time that one speed-up item takes off
  COLUMN(int, DisconnectTime);                      // without a connection, until the player is asked (s)
  COLUMN(int, ActivityRanking_Diamond);             // least recharge, in money, that enters the recharge ranking
  COLUMN(int, ActivityRanking_Quota);               // places of the recharge ranking
  COLUMN(int, RechargeProportion);                  // diamonds that one unit of money buys
  COLUMN(std::vector<CountCost>, AlterName);        // by the renames made
  COLUMN(int, HeadPicture);                         // head portrait of a new account: a key of LHeadSetConfig
  COLUMN(int, Chat_WorldChannel_Num);               // world channel messages kept
  COLUMN(int, NuclearElementSelectNum);             // most gems that one gem upgrade may consume
  COLUMN(int, NuclearElementLvUpper);               // highest gem level
  COLUMN(int, NuclearElementSubsidiaryAttributes);  // level multiple that governs the secondary attributes of a gem
  COLUMN(int, NuclearElementBackpack);              // gem storage capacity
  COLUMN(std::vector<LevelValue>, NuclearElementBase_PA);  // entry n is gem level n: main attributes
  COLUMN(std::vector<LevelValue>, NuclearElementBase_SA);  // the same for secondary attributes
  COLUMN(double, NuclearElementGeneralParam_PA);           // general divisor of main attributes
  COLUMN(double, NuclearElementParam_Star);                // growth per gem star above the first
  COLUMN(double, NuclearElementParam_PA);                  // factor of flat main attributes
  COLUMN(double, NuclearElementGeneralParam_SA);           // general divisor of secondary attributes
  COLUMN(double, NuclearElementParam_SA);                  // factor of secondary attributes
  // growth of an emblem's extra attribute per quality above the first: the attribute is the level's base value ×
  // (1 + (quality − 1) × this), cut down to one decimal
  COLUMN(double, TattooBaseParam);
  COLUMN(int, TattooBackpack);                  // emblem storage capacity
  COLUMN(int, TattooSelectNum);                 // most emblems that one emblem upgrade may consume
  COLUMN(std::vector<SweepLimit>, FastBattle);  // most sweeps at once
  COLUMN(int, MaxTalentPoint);                  // storage cap of talent points, a currency without use
  COLUMN(std::vector<HeroResetCosts>, HeroResetCost);
  COLUMN(int, HeroResetLvLimit);       // hero level that a reset needs
  COLUMN(int, HeroResetSkillLvLimit);  // total of a hero's skill levels from which a reset returns skill investments
  COLUMN(ItemCount, LadderRank_Cost);  // not read: PVP_BattleCost is the price in both arenas
  COLUMN(std::string, LadderRank_GetAwardTime);  // time of the crown arena's reward mail
  COLUMN(int, LadderRank_SurmountRankBase);      // base of the reward for a new best rank
  COLUMN(int, LadderRank_BattleNote);            // crown arena battle records kept
  COLUMN(double, LadderRank_SweepBattleParam);   // fighting power correction of the win chance of sweeping a lower rank
  COLUMN(int, LadderRank_SurmountRankType);      // item of the reward for a new best rank
  // level after whose clear the home hub opens the event hub once, to offer the first recharge
  COLUMN(int, GuideFirstTips);
  COLUMN(int, GuideLvJnstanceButTips);  // player level below which the home hub's dungeon button shows a ring hint
  // player level below which the level list shows a ring hint on the newest level
  COLUMN(int, GuideLvNewLevelTips);
};
