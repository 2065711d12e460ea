#include "Manager/BattleVoices.h"

#include <set>

#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"

namespace {

// Collects voice ids; 0 stands for none.
class Voices {
 public:
  void Add(int voice) {
    if (voice) m_Ids.insert(voice);
  }
  void AddSkill(int id) {
    if (!id) return;
    const LSkillConfig& skill = m_Data.GetSkillConfigByID(id);
    for (const auto& voice : skill.Voice_Attack) Add(voice.ResID);
    for (const auto& voice : skill.Voice_BlackScreen) Add(voice.ResID);
    for (const auto& bullet : skill.BulletList) Add(m_Data.GetBulletConfigByID(bullet.BulletId).Voice_Hit);
  }
  void AddSkills(const std::vector<int>& list, std::optional<int> ultimate, const std::vector<int>& special) {
    for (const int id : list) AddSkill(id);
    AddSkill(ultimate.value_or(0));
    for (const int id : special) AddSkill(id);
  }
  void AddOwnHero(const CardProperty& hero) {
    AddSkills(hero.SkillList, hero.KillSkillID, hero.SpecialSkillID);
    const LHeroConfig& row = m_Data.GetHeroConfigByID(hero.heroId);
    for (const int voice : {row.DeadVoice, row.WinSound, row.LoseSound}) Add(voice);
  }
  void AddMonster(const LMonsterConfig& monster) {
    AddSkills(monster.SkillListEnemy, monster.KillSkillIDEnemy, monster.SpecialSkillIDEnemy);
    Add(monster.DeadVoice.value_or(0));
  }
  void AddEnemyHero(const HeroRecord& hero) {
    const LHeroConfig& row = m_Data.GetHeroConfigByID(hero.heroId);
    Add(row.GoBattleVoice);
    Add(row.DeadVoice);
    for (const auto& skill : hero.skillList) AddSkill(skill.skillId);
  }
  std::vector<int> Ids() const { return {m_Ids.begin(), m_Ids.end()}; }

 private:
  LDataManager& m_Data = Game();
  std::set<int> m_Ids;
};

}  // namespace

std::vector<int> BattleVoices(const EmbattleInfo& info, bool serverTeam) {
  LDataManager& data = Game();
  Voices voices;
  if (info.heroData.empty()) {
    for (const auto& [place, id] : info.heroIds)
      if (id) voices.AddOwnHero(data.GetHeroProperty(id));
  } else {
    for (const auto& [place, hero] : info.heroData) voices.AddOwnHero(data.GetHeroProperty(*hero));
  }
  for (const int id : info.monsterIds)
    if (id) voices.AddMonster(data.GetLMonsterConfigByID(id));
  for (const HeroRecordPtr& hero : info.theEnemyHeroList) voices.AddEnemyHero(*hero);
  if (serverTeam) {
    if (info.levelTypeCfg) voices.Add(info.levelTypeCfg->Music);
  } else if (const int level = data.GetNewLevel()) {  // none in the guide's battle
    for (const int voice : data.GetLevelConfigByID(level).Music) voices.Add(voice);
  }
  return voices.Ids();
}
