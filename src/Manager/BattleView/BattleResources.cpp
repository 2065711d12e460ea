#include "Manager/BattleView/BattleResources.h"

#include "Battle/BattleEnums.h"
#include "Data/HeroRecord.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"

namespace {

constexpr int FirstArrow = 100000, LastArrow = 100011;  // of raised and lowered attributes

int First(const std::vector<int>& list) { return list.empty() ? 0 : list.front(); }

// What every battle shows.
ResourceCollector Common() {
  ResourceCollector found;
  for (const int id : {10102010, 10102016, 10103000, 10103010, 10103031, 10101011, g_KillSkillBgResID, g_Effect_Won,
                       g_Effect_Lost, g_Effect_Timeout, g_Effect_Reneging})
    found.Add(id);
  for (int id = FirstArrow; id <= LastArrow; ++id) found.Add(Game().GetBuffPropertyConfigByID(id).BuffIconPath);
  return found;
}

void AddSkills(ResourceCollector& found, const std::vector<int>& skills) {
  for (const int skill : skills) found.AddSkill(skill);
}

void AddOwnHero(ResourceCollector& found, const CardProperty& hero) {
  found.AddSkill(hero.KillSkillID);
  for (const auto* skills : {&hero.SkillList, &hero.SkillPool, &hero.SpecialSkillID, &hero.AuraSkillID})
    AddSkills(found, *skills);
  const HeroDisplayRow row = Game().GetHeroConfigJudgmentWakeByID(hero.heroId);
  for (const int id : {row.cfg->AppearEffect_Own, row.cfg->DeadEffect_Own, row.Body_Own, row.Action_Head})
    found.Add(id);
}

void AddEnemyHero(ResourceCollector& found, int heroId, const std::vector<SkillRecord>& skills) {
  const LHeroConfig& row = Game().GetHeroConfigByID(heroId);
  for (const int id : {First(row.Body_Enemy), First(row.Action_Head), row.AppearEffect_Enemy, row.DeadEffect_Enemy})
    found.Add(id);
  for (const SkillRecord& skill : skills) found.AddSkill(skill.skillId);
}

void AddMonster(ResourceCollector& found, int monster) {
  const LMonsterConfig& row = Game().GetLMonsterConfigByID(monster);
  for (const auto* skills : {&row.SkillListEnemy, &row.SkillPoolEnemy, &row.SpecialSkillIDEnemy, &row.AuraSkillIDEnemy})
    AddSkills(found, *skills);
  found.AddSkill(row.KillSkillIDEnemy.value_or(0));
  for (const int id : {row.AppearEffect_Enemy, row.DeadEffect_Enemy, row.Body_Enemy, row.Action_Head}) found.Add(id);
}

}  // namespace

void ResourceCollector::AddSkill(int skill) {
  const LSkillConfig* row = Game().GetSkillTable().Find(skill);
  if (!row || !m_Skills.insert(skill).second) return;
  for (const auto* resources : {&row->Res_Attack, &row->Res_BlackScreen, &row->Res_SpellScreen})
    for (const TimedResource& resource : *resources) Add(resource.ResID);
  for (const SkillBullet& bullet : row->BulletList) AddBullet(bullet.BulletId);
  if (const LSkillUpgradeConfig* growth = Game().GetSkillUpgradeConfig().Find(skill))
    for (const int buff : growth->AddBuff) AddBuff(buff);
}

void ResourceCollector::AddBullet(int bullet) {
  if (bullet == 0 || !m_Bullets.insert(bullet).second) return;
  const LBulletConfig& row = Game().GetBulletConfigByID(bullet);
  for (const TimedResource& resource : row.Bullets) Add(resource.ResID);
  Add(row.BulletHitRes);
  for (const auto* buffs : {&row.AddBuff, &row.TypeParam4.EnemyBuff, &row.TypeParam4.OwnBuff})
    for (const BulletBuff& buff : *buffs) AddBuff(buff.ID);
}

void ResourceCollector::AddBuff(int buff) {
  const LBuffConfig* row = Game().GetBuffTable().Find(buff);
  if (!row || !m_Buffs.insert(buff).second) return;
  for (const int id : {row->BuffIconPath, row->Body_Own, row->Body_Enemy}) Add(id);
  if (!row->EffectParam3) return;
  Add(row->EffectParam3->OwnResource);
  Add(row->EffectParam3->EnemyResource);
  for (const BuffBullet& bullet : row->EffectParam3->Bullets) AddBullet(bullet.BulletId);
}

std::set<int> BattleResources(const EmbattleInfo& info) {
  ResourceCollector found = Common();
  if (info.BattleMode == ENUM_BattleMode::PVE || info.BattleMode == ENUM_BattleMode::PVEBoss) {
    for (const int id : Game().GetLevelConfigByID(Game().GetNewLevel()).BGRes) found.Add(id);
  } else if (Game().GetResTable().Find(info.backgroundRes)) {  // the server may name one that the tables lack
    found.Add(info.backgroundRes);
  }
  for (const int buff : info.buffIds) found.AddBuff(buff);
  for (const int monster : info.monsterIds)
    if (monster != 0) AddMonster(found, monster);
  for (const HeroRecordPtr& enemy : info.theEnemyHeroList) AddEnemyHero(found, enemy->heroId, enemy->skillList);
  for (const auto& [pos, record] : info.heroData) AddOwnHero(found, Game().GetHeroProperty(*record));
  if (info.heroData.empty())
    for (const auto& [pos, hero] : info.heroIds)
      if (hero != 0) AddOwnHero(found, Game().GetHeroProperty(hero));
  return std::move(found.Ids);
}

std::set<int> BattleResources(const ReplayEmbattleInfo& info) {
  ResourceCollector found = Common();
  for (const int id : {g_PvPBgResId, g_SkillTypeEffectID, g_KillSkillTypeEffectID}) found.Add(id);
  for (const auto& [pos, record] : info.heroAndEnemyData)
    IsOwnPlace(pos) ? AddOwnHero(found, Game().GetHeroProperty(*record))
                    : AddEnemyHero(found, record->heroId, record->skillList);
  return std::move(found.Ids);
}
