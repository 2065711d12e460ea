#pragma once
#include "Excels/Columns.h"

// Skills, bullets and buffs.

// A resource or voice that starts some time after its action.
struct TimedResource {
  RECORD(TimedResource);
  COLUMN(int, ResID);
  COLUMN(double, DelayTime);  // seconds, milliseconds in Res_BlackScreen and Res_SpellScreen
};

// The attack animation of a skill.
struct SkillAnimation {
  RECORD(SkillAnimation);
  COLUMN(double, DelayTime);  // milliseconds
  COLUMN(std::string, AnimName);
};

// Whom a bullet reaches. "Some" are one to so many at random; how many, or which attribute counts, is the first of the
// formula's arguments.
namespace target_formula {
enum : int {
  Self = 1,
  EnemiesRepeated = 2,  // so many hits, each on an enemy at random
  Anyone = 3,           // so many of both sides
  AllOwn = 4,
  RandomEnemies = 5,
  SomeOwn = 6,
  SomeEnemies = 7,
  AllEnemies = 8,
  EnemiesFromFront = 9,  // neighbours, up to so many
  EnemiesFromBack = 10,
  HighestOwn = 11,  // of an attribute
  HighestEnemy = 12,
  LowestOwn = 13,
  LowestEnemy = 14,
  SomeOfFrontRow = 15,
  Foremost = 16,
  RandomColumn = 17,
  FacingColumn = 18,
  LastAttacker = 19,
  FallenOwn = 20,
};
}

// One bullet that a skill fires.
struct SkillBullet {
  RECORD(SkillBullet);
  COLUMN(int, BulletId);
  COLUMN(double, DelayTime);  // seconds
  COLUMN(int, TargetFormula);
  COLUMN(std::vector<int>, TargetFormulaArgs);
  COLUMN(double, HurtPer);     // percent, offline battles only
  COLUMN(int, SkillHurtType);  // offline battles only
};

// When a trigger skill fires.
struct SkillTrigger {
  RECORD(SkillTrigger);
  // 1 zero health, 2 health lost, 3 full gauge, 4 random when hit, 5 own death, 6 after a delay
  COLUMN(int, TriggerEvent);
  COLUMN(int, TriggerType);       // 1 button, 2 automatic
  COLUMN(int, TriggerMode);       // 1 waits for the current skill, 2 interrupts it
  COLUMN(int, TriggerUseTime);    // uses in a battle, 0 no limit
  COLUMN(double, TriggerParam);   // by event
  COLUMN(double, TriggerParam2);  // by event
};

// One blow of a bullet.
struct BulletHurtPart {
  RECORD(BulletHurtPart);
  COLUMN(int, Part);
  COLUMN(double, HurtPer);    // percent
  COLUMN(double, DelayTime);  // seconds
};

// A buff that a bullet leaves.
struct BulletBuff {
  RECORD(BulletBuff);
  COLUMN(int, ID);
  COLUMN(int, Time);  // milliseconds
  COLUMN(int, Add);
  COLUMN(int, BaseLv);
  COLUMN(int, UseCondition);  // 1 = only when the attacker knows the skill ConditionParam
  COLUMN(int, ConditionParam);
};

// A random multiplier of a bullet.
struct BulletChance {
  RECORD(BulletChance);
  COLUMN(double, Probability);
  COLUMN(double, HurtMultiple);
};

// The fourth parameter of a bullet, by its type: a list of talents or buff classes, chances, or the buffs for either
// side.
struct BulletTypeParam {
  RECORD(BulletTypeParam);
  COLUMN(std::vector<int>, Values);
  COLUMN(std::vector<BulletChance>, Chances);
  COLUMN(std::vector<BulletBuff>, EnemyBuff);
  COLUMN(std::vector<BulletBuff>, OwnBuff);
};

// A bullet that an exploding shield fires.
struct BuffBullet {
  RECORD(BuffBullet);
  COLUMN(double, DelayTime);  // seconds
  COLUMN(int, BulletId);
  COLUMN(int, TargetFormula);
  COLUMN(std::vector<int>, TargetFormulaArgs);
  COLUMN(int, BulletHurtType);
  COLUMN(int, BulletElementType);
};

// The third parameter of a buff, by its effect; what an effect does not use is 0.
struct BuffEffectParam {
  RECORD(BuffEffectParam);
  COLUMN(int, ID);  // attribute that a correction changes
  COLUMN(double, PercentBase);
  COLUMN(double, PercentAdd);
  COLUMN(double, ParamBase);
  COLUMN(double, ParamAdd);
  COLUMN(double, CureProportion);  // revival
  COLUMN(double, CureModulus);
  COLUMN(double, CureGrowBase);
  COLUMN(double, CureGrowUp);
  COLUMN(double, DelayTime);  // milliseconds, revival
  COLUMN(int, OwnResource);   // bodies of a sheep or a revival
  COLUMN(int, EnemyResource);
  COLUMN(std::vector<BuffBullet>, Bullets);  // exploding shield
};

// One skill. Key: skill id.
struct LSkillConfig {
  ROW(LSkillConfig);
  COLUMN(int, SkillId);
  COLUMN(int, Id);
  // 1 ultimate, 2 special, 3 pool, 4 passive with buffs, 5 trigger, 6 aura, 7 reinforcing, 8 reinforcing with
  // buffs, 9 to 11 others
  COLUMN(int, SkillType);
  COLUMN(int, SkillClassID);          // key of the growth row in LSkillUpgradeConfig
  COLUMN(int, SpellAP);               // action points to charge (1000 = 1 s of cool-down shown); 0 attacks at once
  COLUMN(double, SkillCD);            // seconds; no effect in live battles
  COLUMN(double, Attack_Time);        // seconds from attack start to completion
  COLUMN(double, Attack_FreezeTime);  // seconds of real time the attack holds the others
  // seconds an ultimate stops the whole battle; 0 = none, and then no energy and SP reward
  COLUMN(double, Attack_FreezeTime_Globle);
  COLUMN(int, BlackScreenTime);  // milliseconds
  COLUMN(std::optional<SkillAnimation>, AttackAnim);
  COLUMN(std::vector<SkillBullet>, BulletList);
  COLUMN(std::vector<TimedResource>, Res_Attack);
  COLUMN(std::vector<TimedResource>, Res_BlackScreen);
  COLUMN(std::vector<TimedResource>, Res_SpellScreen);
  COLUMN(std::vector<TimedResource>, Voice_Attack);  // ResID is a voice id
  COLUMN(std::vector<TimedResource>, Voice_BlackScreen);
  COLUMN(int, BulletHurtType);        // 1 physical, 2 magic
  COLUMN(int, SkillElementType);      // element 0 to 6
  COLUMN(double, RewardEnergyValue);  // energy and SP granted 0.5 s after the attack's freeze
  COLUMN(double, RewardSPValue);
  // breaks: (UnEndure of the attacker - Endure of the target) / 10 + 5 is above 5 to break off, above 1 to knock
  // back
  COLUMN(double, UnEndure_Value);
  COLUMN(double, Endure_Value);
  COLUMN(double, BreakRemoveAP);                      // action points a knock-back takes; 0 none
  COLUMN(int, DieOnFinish);                           // 1 = the hero dies when the skill ends
  COLUMN(std::optional<SkillTrigger>, TriggerSkill);  // only on trigger skills
  COLUMN(std::optional<double>, HurtGrowBase);        // absent counts as 0
  COLUMN(std::optional<double>, HurtGrowUp);
};

// The growth and display of a skill. Key: skill class id.
struct LSkillUpgradeConfig {
  ROW(LSkillUpgradeConfig);
  COLUMN(int, Id);
  COLUMN(int, SkillClassID);
  COLUMN(std::string, SkillName);  // text ids
  COLUMN(std::string, SkillDes);   // this and the next may hold {1}, {2} ..., filled from DecParam
  COLUMN(std::string, SkillMiniDes);
  COLUMN(int, SkillIcon);  // resource id, 0 none; preloaded
  COLUMN(int, SkillType);  // as in LSkillConfig
  // position in the constant SkillTypeName; 1, 2, 3, 5, 10 and 11 show a cool-down
  COLUMN(int, SkillTypeName);
  COLUMN(std::optional<int>, SkillHurtType);  // 0 none, 1 physical, 2 magic
  COLUMN(int, SkillElementType);              // 0 to 6
  COLUMN(std::vector<int>, SkillParam);       // skills that types 7 and 8 reinforce
  COLUMN(std::vector<int>, AddBuff);          // buffs of a monster passive
  COLUMN(int, LevelLimitAdjustment);          // a skill's cap is the level of its hero or monster minus this
  COLUMN(int, NeedHeroStar);                  // needed to raise the skill
  COLUMN(int, NeedHeroLevel);
  COLUMN(double, SkillFightingPoint);  // fighting power, counted once per skill
};

// The kinds of bullets, each with a class of its own.
namespace bullet_type {
enum : int {
  Plain = 1,
  Vampire = 2,
  DoubleByHealth = 3,
  DoubleByTalent = 4,
  DoubleByState = 5,  // by the classes of the target's buffs
  AddEnergy = 6,
  Crit = 7,  // by chance
  EnergyToSteal = 8,
  InjuryOrTreatment = 9,  // with buffs by side
  LossOfBlood = 10,       // costs health
  ShieldExplosive = 11,
  Resurrection = 12,
  ZeroHealth = 13,
};
}

// One bullet. Key: bullet id.
struct LBulletConfig {
  ROW(LBulletConfig);
  COLUMN(int, Id);
  COLUMN(int, BulletType);
  COLUMN(std::optional<int>, TypeParam1);  // by type
  COLUMN(std::optional<double>, TypeParam2);
  COLUMN(std::optional<double>, TypeParam3);
  COLUMN(BulletTypeParam, TypeParam4);
  COLUMN(int, HurtPartType);  // 0 every target takes every part, 1 the n-th target takes the n-th part
  // 0 every target all effects, 1 n-th target n-th effect, 2 once on the first; absent none
  COLUMN(std::optional<int>, EffectPlayMode);
  COLUMN(double, HoldonTime);  // seconds; a struck hero finishes dying no earlier
  COLUMN(std::vector<BulletHurtPart>, HurtPart);
  COLUMN(double, ReceiveAttackWarningTime);     // seconds
  COLUMN(std::vector<TimedResource>, Bullets);  // effects on the way
  COLUMN(int, BulletHitRes);                    // resource id, 0 none
  COLUMN(int, Voice_Hit);                       // voice id, 0 none
  COLUMN(int, AttackType);                      // 0 none, 1 damage, 2 healing, 3 heals own side and damages the other
  COLUMN(int, HurtModulus);                     // percent
  COLUMN(int, CureModulus);
  COLUMN(double, HurtFixed);  // amounts
  COLUMN(double, HurtGrowBase);
  COLUMN(double, HurtGrowUp);
  COLUMN(double, CureFixed);
  COLUMN(double, CureGrowBase);
  COLUMN(double, CureGrowUp);
  COLUMN(int, HurtCrit);  // percentage points
  COLUMN(int, HurtHit);
  COLUMN(double, CritHurt);  // added to the crit multiplier as a plain factor
  COLUMN(std::vector<BulletBuff>, AddBuff);
};

// One buff. Key: buff id.
struct LBuffConfig {
  ROW(LBuffConfig);
  COLUMN(int, Id);
  COLUMN(std::string, BuffName);  // text ids
  COLUMN(std::string, BuffDec);
  COLUMN(int, LevelOrigin);       // 0 = level of the giver; else the caster's level of that skill
  COLUMN(int, OverlayType);       // 0 replace mode; N = at most N of this id
  COLUMN(int, ReplaceCondition);  // replace mode: 0 always, 1 only when larger; nothing else
  // 0 permanent, 1 time, 2 hits taken, 3 death of caster or holder, 4 end of wave
  COLUMN(std::vector<int>, StopType);
  COLUMN(int, AttackTimes);                   // hits for stop type 2
  COLUMN(int, IntervalTime);                  // ms between ticks; 0 one effect at start
  COLUMN(int, Class);                         // series for replacing, resisting, removing; needed in replace mode
  COLUMN(std::vector<int>, ResistBuffClass);  // classes
  COLUMN(std::vector<int>, RemoveBuffClass);
  COLUMN(int, Type);              // 0 none, 1 beneficial, 2 harmful
  COLUMN(int, NotTargetButSelf);  // 1 = only the holder's own skills can choose it
  COLUMN(int, Effect);            // Enum_Buff_Effect_Type
  COLUMN(double, EffectParam1);   // by effect; as a rule base and gain per level
  COLUMN(double, EffectParam2);
  COLUMN(std::optional<BuffEffectParam>, EffectParam3);
  COLUMN(int, BuffIconPath);  // resource ids, 0 none
  COLUMN(int, IconOnSlider);
  COLUMN(int, Body_Own);
  COLUMN(int, Body_Enemy);
  COLUMN(int, BuffIconSequence);              // the order above the body: 0 no icon, 99 attribute change
  COLUMN(int, BodyChange);                    // 0 none, 1 stone, 2 banish, 3 sheep, 4 physical banish, 5 transformation
  COLUMN(std::string, BuffGetText);           // text id, "" none
  COLUMN(int, BuffGetTextColor);              // 1 blue, 2 orange
  COLUMN(std::vector<int>, ImmuneHurtTypes);  // 1 physical, 2 magic
  COLUMN(int, AddEvenTargetDead);  // 1 = also on dead or dying holders; a revive on a zero-health skill needs it
};

// Up and down arrows of attribute changes. Key: 100000 to 100011.
struct LBuffPropertyConfig {
  ROW(LBuffPropertyConfig);
  COLUMN(int, Id);
  COLUMN(int, BuffIconPath);  // resource ids, 0 none
  COLUMN(int, IconOnSlider);
};
