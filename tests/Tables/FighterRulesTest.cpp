// Heroes, monsters, skills, bullets and buffs.
#include <array>
#include <cmath>
#include <set>

#include "Common/Ids.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/TextTables.h"
#include "Tables/TableRules.h"

namespace {

constexpr int TopStar = 6, TopQuality = 13;

// A fighter casts only what its list of skills holds, since its skill levels come from there.
template <typename Row>
void ExpectCastSkillsListed(const Row& row, const std::vector<int>& list, const std::vector<int>& pool,
                            std::optional<int> ultimate, const std::vector<int>& triggers) {
  EXPECT_FALSE(pool.empty()) << Cell(row, "SkillPool");
  for (const int skill : pool) EXPECT_TRUE(Holds(list, skill)) << Cell(row, "SkillPool") << ": " << skill;
  if (ultimate) {
    EXPECT_TRUE(Holds(list, *ultimate)) << Cell(row, "KillSkillID") << ": " << *ultimate;
  }
  for (const int skill : triggers) {
    if (skill == 0) break;
    EXPECT_TRUE(Holds(list, skill)) << Cell(row, "SpecialSkillID") << ": " << skill;
    EXPECT_TRUE(Need<LSkillConfig>(skill, Cell(row, "SpecialSkillID")).TriggerSkill) << "skill " << skill;
  }
}

TEST(FighterRules, EveryHeroHasItsStarsQualitiesChipsAndPieces) {
  for (const LHeroConfig& hero : All<LHeroConfig>()) {
    for (int star = 1; star <= TopStar; ++star) {
      const LStarConfig& row = Need<LStarConfig>(hero.Id * 100 + star, Cell(hero, "star rows"));
      EXPECT_EQ(row.SublimeCount == 0, star == TopStar) << Cell(row, "SublimeCount");
      EXPECT_LE(row.SkillList.size(), 6u) << Cell(row, "SkillList");
      ExpectCastSkillsListed(row, row.SkillList, row.SkillPool, row.KillSkillID, row.SpecialSkillID);
      EXPECT_EQ(row.SkillList, row.SkillListEnemy) << Cell(row, "SkillListEnemy") << ": one record serves both sides";
      for (const int aura : row.AuraSkillID) EXPECT_TRUE(Holds(row.SkillList, aura)) << Cell(row, "AuraSkillID");
      const LItemConfig& chip = Need<LItemConfig>(row.ChipItem, Cell(row, "ChipItem"));
      EXPECT_EQ(chip.UseGet, hero.Id) << Cell(chip, "UseGet");
    }
    if (hero.Display != hero_display::Never) {
      const auto& top = Need<LStarConfig>(hero.Id * 100 + TopStar, Cell(hero, "star rows"));
      EXPECT_EQ(top.SkillList.size(), 6u) << Cell(top, "SkillList") << ": a hero has six skills at the last star";
    }
    for (int quality = 1; quality <= TopQuality; ++quality) {
      const LQualityConfig& row = Need<LQualityConfig>(hero.Id * 100 + quality, Cell(hero, "quality rows"));
      EXPECT_EQ(row.MaterialList.empty(), quality == TopQuality) << Cell(row, "MaterialList");
    }
    std::set<int> types;
    for (const int piece : hero.equip_list) {
      types.insert(Need<LEquipConfig>(piece, Cell(hero, "equip_list")).Type);
      Need<LEquipQualityConfig>(piece * 100 + 1, Cell(hero, "equip_list"));
      Need<LEquipStarConfig>(piece * 100, Cell(hero, "equip_list"));
    }
    EXPECT_EQ(types, (std::set<int>{1, 2, 3, 4, 5, 6})) << Cell(hero, "equip_list");
  }
}

TEST(FighterRules, HeroesThatTheGameNamesExist) {
  for (const int hero : {1001, 1016, 1021, 1004, 1002, 3001, 3019, 3045, 3007, 3051}) {
    Need<LHeroConfig>(hero, "a hero that the game names");
  }
  EXPECT_EQ(All<LHeroConfig>().Find(1004)->NewCard, "") << "a story there would block the alchemy lesson";
  for (const LGuideHeroConfig& hero : All<LGuideHeroConfig>()) {
    const LStarConfig& star = Need<LStarConfig>(hero.heroId * 100 + hero.starLevel, Cell(hero, "heroId"));
    EXPECT_EQ(hero.SkillList, star.SkillList) << Cell(hero, "SkillList");
  }
}

TEST(FighterRules, MonstersCanCastWhatTheyAreGiven) {
  for (const LMonsterConfig& monster : All<LMonsterConfig>()) {
    ExpectCastSkillsListed(monster, monster.SkillListEnemy, monster.SkillPoolEnemy, monster.KillSkillIDEnemy,
                           monster.SpecialSkillIDEnemy);
    for (const int skill : monster.SkillListEnemy) {
      const LSkillConfig& row = Need<LSkillConfig>(skill, Cell(monster, "SkillListEnemy"));
      const auto& growth = Need<LSkillUpgradeConfig>(row.SkillClassID, Cell(row, "SkillClassID"));
      EXPECT_GE(monster.Level - growth.LevelLimitAdjustment, 1) << Cell(monster, "Level") << ": skill " << skill;
    }
    EXPECT_GT(monster.HealthMax, 0) << Cell(monster, "HealthMax");
    EXPECT_GE(monster.HPNumber, 1) << Cell(monster, "HPNumber");
  }
}

TEST(FighterRules, SkillsFireWholeBullets) {
  const std::set<int> countedTargets{2, 3, 5, 6, 7, 9, 10, 15, 20}, friends{1, 3, 4, 6, 11, 13, 20};
  for (const LSkillConfig& skill : All<LSkillConfig>()) {
    EXPECT_EQ(skill.SkillClassID, skill.Id) << Cell(skill, "SkillClassID") << ": looked up by either";
    for (const SkillBullet& bullet : skill.BulletList) {
      EXPECT_TRUE(bullet.TargetFormula >= 1 && bullet.TargetFormula <= 20) << Cell(skill, "BulletList");
      ASSERT_FALSE(bullet.TargetFormulaArgs.empty()) << Cell(skill, "BulletList");
      if (countedTargets.contains(bullet.TargetFormula)) {
        EXPECT_GE(bullet.TargetFormulaArgs[0], 1) << Cell(skill, "BulletList") << ": the number of targets";
      }
      const auto& row = Need<LBulletConfig>(bullet.BulletId, Cell(skill, "BulletList"));
      if (friends.contains(bullet.TargetFormula)) {
        EXPECT_GE(row.HurtHit, 200) << Cell(row, "HurtHit") << ": friends of a higher level would dodge it";
      }
      if (row.BulletType == bullet_type::EnergyToSteal) {
        EXPECT_EQ(&bullet, &skill.BulletList.back()) << Cell(skill, "BulletList") << ": the ultimate cuts off the rest";
      }
    }
  }
  for (const LBulletConfig& bullet : All<LBulletConfig>()) {
    double share = 0;
    for (const BulletHurtPart& part : bullet.HurtPart) {
      share += part.HurtPer;
      EXPECT_LE(part.DelayTime, bullet.HoldonTime) << Cell(bullet, "HoldonTime");
    }
    EXPECT_DOUBLE_EQ(share, 100) << Cell(bullet, "HurtPart");
  }
}

// Each level costs gold and skill points: it makes the skill stronger, and the description shows it.
TEST(FighterRules, NoSkillStaysTheSameWhenItIsRaised) {
  const auto grows = [](const SkillBullet& shot) {
    constexpr std::array ByLevel{6, 8, 12};  // types that give energy, take it, and revive
    const auto& bullet = Need<LBulletConfig>(shot.BulletId, "BulletList");
    if (bullet.HurtGrowUp > 0 || bullet.CureGrowUp > 0) return true;
    if (std::ranges::count(ByLevel, bullet.BulletType) && bullet.TypeParam2.value_or(0) != 0) return true;
    return std::ranges::any_of(bullet.AddBuff, [](const BulletBuff& given) {
      const auto& buff = Need<LBuffConfig>(given.ID, "AddBuff");
      if (!buff.EffectParam3) return buff.EffectParam2 != 0;
      return buff.EffectParam3->PercentAdd != 0 || buff.EffectParam3->ParamAdd != 0 ||
             buff.EffectParam3->CureGrowUp > 0;
    });
  };
  const auto shows = [](const SkillTextParam& param) { return param.Growth >= std::pow(10, -param.Decimals); };
  for (const LHeroConfig& hero : All<LHeroConfig>()) {
    if (hero.Display == hero_display::Never) continue;
    for (const int id : Need<LStarConfig>(hero.Id * 100 + TopStar, Cell(hero, "star rows")).SkillList) {
      const auto& skill = Need<LSkillUpgradeConfig>(id, Cell(hero, "SkillList"));
      if (!skill.SkillParam.empty()) continue;  // lends its level to others
      EXPECT_TRUE(std::ranges::any_of(Need<LSkillConfig>(id, Cell(skill, "Id")).BulletList, grows))
          << "skill " << id << ": none of its bullets does more at a higher level";
      const LLanguageConfig* text = All<LLanguageConfig>().Find(skill.SkillDes);
      ASSERT_TRUE(text) << Cell(skill, "SkillDes");
      EXPECT_TRUE(std::ranges::any_of(text->DecParam, shows))
          << Cell(*text, "DecParam") << ": the description of skill " << id << " reads the same at a higher level";
    }
  }
}

// A theft moves the physical attack alone, which is nothing to a magician.
TEST(FighterRules, OnlyPhysicalFightersStealAttack) {
  constexpr int Theft = 19, Magic = 2;
  for (const LSkillConfig& skill : All<LSkillConfig>())
    for (const SkillBullet& shot : skill.BulletList)
      for (const BulletBuff& given : Need<LBulletConfig>(shot.BulletId, Cell(skill, "BulletList")).AddBuff) {
        const bool steals = Need<LBuffConfig>(given.ID, "AddBuff").Effect == Theft;
        EXPECT_FALSE(steals && skill.BulletHurtType == Magic) << Cell(skill, "BulletHurtType");
      }
}

// A hero at zero health lives only while its skill runs, and the attacks of others hold its buffs.
TEST(FighterRules, ASkillOutlastsTheRevivalThatItGives) {
  constexpr int Revive = 23;
  for (const LSkillConfig& skill : All<LSkillConfig>())
    for (const SkillBullet& shot : skill.BulletList) {
      const auto& bullet = Need<LBulletConfig>(shot.BulletId, Cell(skill, "BulletList"));
      for (const BulletBuff& given : bullet.AddBuff) {
        const auto& buff = Need<LBuffConfig>(given.ID, Cell(bullet, "AddBuff"));
        if (buff.Effect != Revive) continue;
        const double heals = shot.DelayTime + bullet.HurtPart.at(0).DelayTime + buff.EffectParam3->DelayTime / 1000;
        EXPECT_GT(skill.Attack_Time, heals) << Cell(skill, "Attack_Time");
        EXPECT_GT(skill.Attack_FreezeTime, heals) << Cell(skill, "Attack_FreezeTime");
      }
    }
}

// The preload follows bullets and buffs without a guard: a buff's bullet must not lead back to that buff.
TEST(FighterRules, BulletsAndBuffsFormNoLoop) {
  std::set<int> open, done;
  const auto visit = [&](const auto& self, int buffId) -> void {
    if (done.contains(buffId)) return;
    ASSERT_TRUE(open.insert(buffId).second) << "LBuffConfig, row " << buffId << ", EffectParam3: leads back to itself";
    const LBuffConfig& buff = Need<LBuffConfig>(buffId, "a bullet's buff");
    if (buff.EffectParam3) {
      for (const BuffBullet& shot : buff.EffectParam3->Bullets) {
        for (const BulletBuff& next : Need<LBulletConfig>(shot.BulletId, Cell(buff, "EffectParam3")).AddBuff) {
          self(self, next.ID);
        }
      }
    }
    open.erase(buffId);
    done.insert(buffId);
  };
  for (const LBuffConfig& buff : All<LBuffConfig>()) visit(visit, buff.Id);
}

// A skill that ends, wards off or punishes a class of buffs that none has would do nothing, in silence.
TEST(FighterRules, BuffClassesThatAreNamedExist) {
  std::set<int> classes;
  for (const LBuffConfig& buff : All<LBuffConfig>()) classes.insert(buff.Class);
  const auto exist = [&](const std::vector<int>& named, const std::string& cell) {
    for (const int one : named) EXPECT_TRUE(classes.contains(one)) << cell << ": no buff has the class " << one;
  };
  for (const LBuffConfig& buff : All<LBuffConfig>()) {
    exist(buff.RemoveBuffClass, Cell(buff, "RemoveBuffClass"));
    exist(buff.ResistBuffClass, Cell(buff, "ResistBuffClass"));
  }
  for (const LBulletConfig& bullet : All<LBulletConfig>())
    if (bullet.BulletType == bullet_type::DoubleByState) exist(bullet.TypeParam4.Values, Cell(bullet, "TypeParam4"));
}

TEST(FighterRules, BuffsEndAndReplaceAsTheirKindAllows) {
  constexpr std::array Shields{8, 9, 10, 12, 16};
  std::set<int> effects, shieldClasses, ownClasses;
  for (const LBuffConfig& buff : All<LBuffConfig>()) {
    effects.insert(buff.Effect);
    if (std::ranges::count(Shields, buff.Effect)) {
      shieldClasses.insert(buff.Class);
    } else if (buff.Type == 1 || buff.Effect == 0) {
      EXPECT_TRUE(ownClasses.insert(buff.Class).second) << Cell(buff, "Class") << ": a weak one ends a strong one";
    }
    if (buff.OverlayType == 0) {
      EXPECT_GT(buff.Class, 0) << Cell(buff, "Class") << ": needed to replace";
    }
    EXPECT_TRUE(buff.ReplaceCondition == 0 || buff.ReplaceCondition == 1) << Cell(buff, "ReplaceCondition");
    if (Holds(buff.StopType, 0)) {
      EXPECT_EQ(buff.IntervalTime, 0) << Cell(buff, "IntervalTime") << ": never ends";
    }
    if (Holds(buff.StopType, 2)) {
      EXPECT_GT(buff.AttackTimes, 0) << Cell(buff, "AttackTimes");
    }
  }
  EXPECT_EQ(shieldClasses.size(), 1u) << "a hero holds one shield, so a larger one of any kind must replace it";
  for (int effect = 0; effect <= 25; ++effect)
    EXPECT_TRUE(effects.contains(effect)) << "no buff has the effect " << effect;
  std::set<int> types;
  for (const LBulletConfig& bullet : All<LBulletConfig>()) types.insert(bullet.BulletType);
  for (int type = 1; type <= 13; ++type) EXPECT_TRUE(types.contains(type)) << "no bullet has the type " << type;
}

}  // namespace
