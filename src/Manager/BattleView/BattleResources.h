#pragma once
#include <set>

struct EmbattleInfo;
struct ReplayEmbattleInfo;

// Collects the resource ids of all that a skill, bullet or buff can show, each once.
class ResourceCollector {
 public:
  void Add(int resource) {
    if (resource != 0) Ids.insert(resource);
  }
  void AddSkill(int skill);
  void AddBullet(int bullet);
  void AddBuff(int buff);
  std::set<int> Ids;

 private:
  std::set<int> m_Skills, m_Bullets, m_Buffs;  // seen, so that rows that name each other come to an end
};

// All that a battle can show: bodies, heads, effects, icons, backgrounds. It is loaded before the fight, so that
// nothing needs loading while heroes fight.
std::set<int> BattleResources(const EmbattleInfo& info);
std::set<int> BattleResources(const ReplayEmbattleInfo& info);
