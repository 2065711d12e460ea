#pragma once

// The vocabulary of the battle. Numbers written out are those of the design tables.

enum class Enum_HeroState { Empty, Idle, Spell, PreAttack, Attack, Recover, Seal, Tieup, Die, DeadBody, Peace, Break };

enum class Enum_TeamID { Own = 0, Enemy = 1 };

// Animation triggers of the battle view.
namespace Enum_AnimTrigger {
inline constexpr const char* Idle = "Idle";
inline constexpr const char* Appear = "Appear";
inline constexpr const char* Attack = "Attack";
inline constexpr const char* Spell = "Spell";
inline constexpr const char* Recover = "Recover";
inline constexpr const char* Die = "Die";
inline constexpr const char* Hurt = "Hurt";
inline constexpr const char* Round1 = "Round1";
inline constexpr const char* Round2 = "Round2";
inline constexpr const char* Round3 = "Round3";
}  // namespace Enum_AnimTrigger

// Whom an entrance buff reaches; Forward and Back are the rows.
enum class Enum_Entrance_Buff_Target {
  All = 0,
  Own_All = 1,
  Own_Forward = 2,
  Own_Back = 3,
  Enemy_All = 4,
  Enemy_Forward = 5,
  Enemy_Back = 6
};

// Phase of a running skill.
enum class Enum_Skill_State {
  State_Spell = 1,
  State_Attack = 2,
  State_Recover = 3,
  State_Completed = 4,
  State_Breaked = 5
};

// What a bullet does; HurtOrCure heals its own side and damages the other.
enum class Enum_Skill_AttackType { None = 0, Hurt = 1, Cure = 2, HurtOrCure = 3 };

// Every target takes every hurt part, or the n-th target the n-th part.
enum class Enum_HurtPart_Type { NToEveryOne = 0, OneToOne = 1 };

// Every target shows every effect, the n-th target the n-th effect, or the effects show once.
enum class Enum_EffectPlayMode { NToEveryOne = 0, OneToOne = 1, OnlyOne = 2 };

enum class Enum_Bullet_Hurt_Type { None = 0, Physical = 1, Magic = 2 };

// Attributes that buffs correct and targets are chosen by.
enum class Enum_AttributeType {
  PhysicalAttack = 1,
  DefensePhysicalVest = 2,  // armour
  MagicAttack = 3,
  DefenseMagicVest = 4,  // magic resistance
  MaxHealth = 5,
  Restore = 6,
  MaxEnergy = 7,
  CritProbability = 8,
  HitProbability = 9,
  DodgeProbability = 10,
  Treatment = 11,  // healing
  CritHurt = 12,
  HurtProbability = 13,  // damage rate
  AvoidHurtProbability = 14,
  ActionForceObtainSpeed = 15,
  IgnorePhysicalDefence = 16,
  IgnoreMagicDefence = 17,
  AntiCritProbability = 18,
  MaxSP = 19,
  EnergyOnKill = 20,
  HealthPercent = 21,
  AttackPhySicalAndMagicFromBuff = 22,
  CritFromBuff = 23,
  AntiCritFromBuff = 24,
  HitPercentFromBuff = 25,
  DodgePercentFromBuff = 26,
  Count,  // sizes arrays: keep it last
};

// How a buff ends; the first that happens counts.
enum class Enum_Buff_Stop_Type { Permanent = 0, Time = 1, BeatenCount = 2, AttDie = 3, BattleOver = 4 };

enum class Enum_Buff_Type { None = 0, Benefit = 1, Debuff = 2 };

// Rows of the attribute arrows.
enum class Enum_PropertyBuff_ID {
  Attack_Add = 100000,
  Attack_Subtract = 100001,
  PhysicsDefence_Add = 100002,
  PhysicsDefence_Subtract = 100003,
  MagicDefence_Add = 100004,
  MagicDefence_Subtract = 100005,
  HitRate_Add = 100006,
  HitRate_Subtract = 100007,
  Cure_Add = 100008,
  Cure_Subtract = 100009,
  Speed_Add = 100010,
  Speed_Subtract = 100011
};

// Outcome of a battle. Reneging: the player left the tower's fight.
enum class Enum_Result_Type { Victory = 1, Failure = 2, TimeOut = 3, Reneging = 4 };

// A wave is fought; between waves and before the result; closed.
enum class Enum_Battlefield_Type { Start, Stop, Over };

// What a hero's state machine is asked to do.
enum class Enum_ResponseAction {
  ToIdle,
  ToSpell,
  ToAttack,
  ToBreak,
  ToPeace,
  ToDie,
  ToDeadBody,
  CompleteSkill,
  HeroHurt
};

// Knock-back between two skills.
enum class Enum_Break_Level { None, LowLevel, HighLevel };

// What a buff does; also the key of the status that it raises on its holder.
enum class Enum_Buff_Effect_Type {
  PropertyCorrect = 0,
  FixedCure = 1,
  ProportionCure = 2,
  FixedHurt = 3,
  ProportionHurt = 4,
  Dizziness = 5,  // stun
  Stone = 6,
  BanMagic = 7,  // silence
  PhysicalShield = 8,
  MagicShield = 9,
  HurtAbsorbShield = 10,
  FixedEnergy = 11,
  BombShield = 12,
  PerfectBanish = 13,
  PhysicalBanish = 14,
  Invincible = 15,
  HurtRelationEnergyShield = 16,
  ReduceHurt = 17,
  PhysicalVampire = 18,
  TheftFC = 19,  // attack theft
  ChangeSheep = 20,
  NotDie = 21,
  NotRestore = 22,
  Revive = 23,
  Sleep = 24,
  ElementType = 25,
  Disarm = 26,
  SkillFightingPropertyCorrect = 27,
  Count,  // sizes arrays: keep it last
};

enum class Enum_Skill_Type {
  Super = 1,  // ultimate
  Special = 2,
  Normal = 3,
  PassiveBuff = 4,
  Trigger = 5,
  Halo = 6,  // aura
  Reinforce = 7,
  ReinforceBuff = 8,
};

enum class Enum_Skill_Trigger_Type { Button = 1, Auto = 2 };

enum class Enum_SkillTrigger_Event {
  ZeroHealth = 1,
  HurtCount = 2,
  SPFull = 3,
  BeHitRandom = 4,
  SelfDead = 5,
  DelayTime = 6
};

// Gem set effects that act in battle.
enum class Enum_AttributeType_From_Stone {
  Addi_Energy_OnKill = 11,
  Addi_Damage_On30Less = 12,
  Addi_Damage_On80More = 13,
  Sub_Time_DizzinessOrSleepOrSilent = 14,
  Addi_Cure = 15,
  Addi_Energy_OnSpecialSkill = 16,
  Add_Physics_Magic = 17,
  Addi_OnDizzinessOrSleepOrStone = 18,
  RewardHp_OnKill_ByCrit = 19,
  Addi_BeatBack_Silent = 20,
  Addi_Energy_OnAppear = 21,
  Addi_Energy_OnBeCrit = 22,
  Sub_Damage_OnBeCrit = 23,
  Sub_Debuff = 24,
  RewardHp_OnDodge = 25,
  Count,  // sizes arrays: keep it last
};

// Where an effect is attached: to a body, to its side or to the screen.
namespace attach_key {
enum : int {
  Hit = 1,
  Number = 2,
  Centre = 3,
  Team1 = 4,
  Team2 = 5,
  CentreToo = 6,
  Head = 11,
  Chest = 12,
  Feet = 13,
  Display = 14,
  Banner1 = 15,  // of ultimates
  Banner2,
  Banner3,
  Banner4,
  Banner5,
  SendersBanner = 20,  // one of these five, which the sender names
  AttackerHit = 21,
  DoubleHit1 = 22,
  DoubleHit2,
  DoubleHit3,
  SendersPoint = 25,  // which the sender names
  Text = 26,
};
}

// Floating hints.
enum class Enum_Battle_Hint_Type : int { Crit, Deceleration, Dodge, Energy, Heal, Hurt, Immune, Kill, NotHit };

// ---- Battle-wide constants ----

// End effects and other resources of the whole scene.
inline constexpr int g_Effect_Won = 10104001;
inline constexpr int g_Effect_Lost = 10104002;
inline constexpr int g_Effect_Timeout = 10104003;
inline constexpr int g_Effect_Reneging = 10104004;
inline constexpr int g_KillSkillBgResID = 10104010;
inline constexpr int g_SkillTypeEffectID = 10104021;
inline constexpr int g_KillSkillTypeEffectID = 10104022;
inline constexpr int g_PvPBgResId = 50100010;
inline constexpr int g_EffectPosID = 100;                      // the place of effects that belong to the scene
inline constexpr int g_BannerPoint = attach_key::Banner1 - 1;  // the banners count from 1

inline constexpr double g_DelayTimeToAddEnergy = 0.5;  // seconds from a hit or a cast to the energy that it earns
inline constexpr double g_HealthEffectInterval = 0.2;  // least seconds between two floating numbers of one hero
