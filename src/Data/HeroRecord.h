#pragma once
#include <memory>

#include "Excels/Columns.h"

struct LGuideHeroConfig;
namespace tutorial {
class Hero;
}

struct SkillRecord {
  RECORD(SkillRecord);
  COLUMN(int64_t, id);
  COLUMN(int, skillId);
  COLUMN(int, level);
  COLUMN(int, extraLevel);  // battles use level + extraLevel
};

// One of the six pieces that a hero always has.
struct EquipRecord {
  RECORD(EquipRecord);
  COLUMN(int64_t, id);
  COLUMN(int, equipId);       // LEquipConfig id
  COLUMN(int, level);         // inside the quality, from 1
  COLUMN(int, exp);           // accessories only
  COLUMN(int, qualityLevel);  // 1 to 13
  COLUMN(int64_t, heroId);    // requests send it back unchanged
  COLUMN(int, starLevel);
};

struct GemstoneAttachment {
  RECORD(GemstoneAttachment);
  COLUMN(int, id);
  COLUMN(int, attriType);
  COLUMN(double, attriValue);
  COLUMN(int, level);
  COLUMN(bool, isLock);
  COLUMN(int, attriId);  // LNuclearEffectConfig id
};

struct GemstoneRecord {
  RECORD(GemstoneRecord);
  COLUMN(int64_t, id);
  COLUMN(int, gemstoneId);  // LNuclearElementConfig id
  COLUMN(int64_t, heroId);  // server id of the wearer, 0 = in the bag
  COLUMN(int, suitType);
  COLUMN(int, shape);      // 1 to 6 = slot it fits
  COLUMN(int, attriType);  // main attribute
  COLUMN(double, attriValue);
  COLUMN(int, level);
  COLUMN(int, starLevel);
  COLUMN(int, exp);
  COLUMN(std::vector<GemstoneAttachment>, gemstoneAttList);
  COLUMN(int, gemstoneAttriId);  // LNuclearEffectConfig id of the main attribute
  COLUMN(bool, gemstonIsLock);
  COLUMN(double, randValue);
};

struct TattooAttri {
  RECORD(TattooAttri);
  COLUMN(int, attriId);
  COLUMN(double, attriValue);
};

// An emblem.
struct TattooRecord {
  RECORD(TattooRecord);
  COLUMN(int64_t, id);
  COLUMN(int64_t, heroId);  // server id of the wearer, 0 = in the bag
  COLUMN(int, tattooType);
  COLUMN(int, tattooLevel);
  COLUMN(int, tattooExp);
  COLUMN(int, tattooStar);
  COLUMN(int, tattooQuality);
  COLUMN(bool, tattooIsLock);
  COLUMN(int, tattooId);                      // LTattooConfig id
  COLUMN(std::string, tattooSkillEffectStr);  // JSON, as TattooSkillEffcet of that row
  COLUMN(std::vector<TattooAttri>, tattoAttriList);
};

// A hero as the server sends it: an own one, or an enemy.
struct HeroRecord {
  RECORD(HeroRecord);
  COLUMN(int64_t, id);  // server id; requests name the hero by it
  COLUMN(int, level);
  COLUMN(int, heroId);  // config id
  COLUMN(int, starLevel);
  COLUMN(int, qualityLevel);
  COLUMN(int, currentExp);  // inside the level
  COLUMN(int, hp);
  COLUMN(int, restoreHp);
  COLUMN(int, atk);
  COLUMN(int, def);
  COLUMN(int, mDef);
  COLUMN(int, cri);
  COLUMN(int, hit);
  COLUMN(int, eva);
  COLUMN(int, maxEnergy);
  COLUMN(std::vector<SkillRecord>, skillList);
  COLUMN(std::vector<EquipRecord>, equipList);
  COLUMN(int, fc);                            // fighting power
  COLUMN(int, damRange);                      // percent
  COLUMN(int, defRange);                      // percent
  COLUMN(std::optional<int>, currentHp);      // tower guards only
  COLUMN(std::optional<int>, currentEnergy);  // tower guards only
  COLUMN(std::vector<GemstoneRecord>, gemstoneList);
  COLUMN(std::vector<int>, gemstoneSuitList);  // active set effects
  COLUMN(int, baseHp);                         // these and the next: without gems
  COLUMN(int, baseRestoreHp);
  COLUMN(int, baseAtk);
  COLUMN(int, baseDef);
  COLUMN(int, baseMdef);
  COLUMN(int, baseCri);
  COLUMN(int, baseHit);
  COLUMN(int, baseEva);
  COLUMN(std::vector<TattooRecord>, tattooObj);  // none or one
  COLUMN(int, anticritVal);
  COLUMN(int, baseAnticritVal);

  const SkillRecord* FindSkill(int skillId) const {
    for (const SkillRecord& skill : skillList)
      if (skill.skillId == skillId) return &skill;
    return nullptr;
  }
};
using HeroRecordPtr = std::shared_ptr<const HeroRecord>;

HeroRecord ToHeroRecord(const tutorial::Hero& message);
HeroRecord ToHeroRecord(const LGuideHeroConfig& row);
