#pragma once
#include "Data/HeroRecord.h"

struct LMonsterConfig;

// The numbers that a hero fights with.
struct HeroStats {
  double HealthMax = 0;
  double Restore = 0;
  double PA = 0;   // attack
  double ARM = 0;  // armour
  double MA = 0;   // magic attack
  double MR = 0;   // magic resistance
  double CRI = 0;
  double AntiCRI = 0;
  double HIT = 0;
  double EVA = 0;
  double EnergyMax = 0;
  double Treatment = 0;
  double CritHurt = 0;
  double HurtProbability = 0;       // damage rate, percent
  double AvoidHurtProbability = 0;  // damage-avoid rate, percent
  double ActionForceObtainSpeed = 0;
};

// The server's stats as they are.
HeroStats ToStats(const HeroRecord& record);

struct SkillLevel {
  int skillId;
  int lv;
};

// All that a battle hero is made from: a hero of the server, a hero's design alone, or a monster.
struct CardProperty : HeroStats {
  int Id = 0;      // hero config id or monster id
  int heroId = 0;  // the same
  double SkillBreakDurationTime = 0;
  double DieEffectDelay = 0;
  double DieDurationTime = 0;
  double HurtAnimTime = 0;
  int DeadEffect_Own = 0;
  int DeadEffect_Enemy = 0;
  double Damage = 0;  // growth parameters of the row
  double Defense = 0;
  std::string Name;  // text id
  int Category = 0;  // talent
  int Aptitude = 0;
  std::vector<int> UIHead, SpUI_Head, UIPic;
  int Card_Pic = 0;
  int SPMax = 0;
  double EnergyBase = 0;  // at battle start
  int LV = 0;
  int Star = 0;
  int64_t fc = 0;  // fighting power; only of a design
  int Type = 0;    // of a monster: 1 minion, 2 and 3 boss
  const LMonsterConfig* cfg = nullptr;

  // As in HeroRecord.
  std::vector<GemstoneRecord> GemstoneList;
  std::vector<int> GemstoneSuitList;
  std::vector<TattooRecord> TattooObj;
  double BaseHp = 0, BaseRestoreHp = 0, BaseAtk = 0, BaseDef = 0, BaseMdef = 0;
  double BaseCri = 0, BaseHit = 0, BaseEva = 0, BaseAntiCri = 0;

  // What it carries, casts in turn, casts with full energy, triggers and fires at wave starts; on either side.
  std::vector<int> SkillList, SkillPool, SpecialSkillID, AuraSkillID;
  int KillSkillID = 0;
  std::vector<int> SkillListEnemy, SkillPoolEnemy, SpecialSkillIDEnemy, AuraSkillIDEnemy;
  int KillSkillIDEnemy = 0;
  std::vector<SkillLevel> SkillLVs;  // a skill that is missing has level 0 and is not cast
};

// An owned hero: its record with what the screens show of it.
struct HeroData : HeroRecord, HeroStats {
  std::string Name, description, Title;  // the first two are shown texts, the title is a text id
  int category = 0;                      // talent
  int aptitude = 0;                      // 1 R, 2 SR, 3 SSR
  int Sex = 0;
  int Card_Pic = 0, UIHead = 0, SpUI_Head = 0;  // resource ids
};
using HeroDataPtr = std::shared_ptr<HeroData>;
