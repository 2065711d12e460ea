/*
 * Turns a server hero or a row of the guide's hero table into the same HeroRecord, so that users
 * need not know the source.
 */
#include "Data/HeroRecord.h"

#include "CommonProto.pb.h"
#include "Data/ReadRecord.h"
#include "Excels/GuideTables.h"

HeroRecord ToHeroRecord(const tutorial::Hero& message) { return ReadRecord<HeroRecord>(message); }

HeroRecord ToHeroRecord(const LGuideHeroConfig& row) {
  // What is not copied below, such as equipList and gemstoneList, keeps the record's initial
  // value.
  HeroRecord hero;
  hero.level = row.level;
  hero.heroId = row.heroId;
  hero.starLevel = row.starLevel;
  hero.qualityLevel = row.qualityLevel;
  hero.hp = row.hp;
  hero.restoreHp = row.restoreHp;
  hero.atk = row.atk;
  hero.def = row.def;
  hero.mDef = row.mDef;
  hero.cri = row.cri;
  hero.anticritVal = row.anticritVal;
  hero.hit = row.hit;
  hero.eva = row.eva;
  hero.maxEnergy = row.maxEnergy;
  hero.damRange = row.damRange;
  hero.defRange = row.defRange;
  hero.currentHp = row.currentHp;
  hero.currentEnergy = row.currentEnergy;
  // Guide skills get id 0, as only skillId and the levels are taken over.
  for (const HeroSkillLevel& skill : row.skillList)
    hero.skillList.push_back({.id = 0, .skillId = skill.skillId, .level = skill.level, .extraLevel = skill.extraLevel});
  return hero;
}
