#pragma once
#include <memory>
#include <vector>

#include "Battle/Buff/LBuff.h"

class LHeroBattle;
struct LBulletConfig;

// The buffs of one hero. Every buff comes and goes through it, by the rules of its row: stacking, replacing, resisting
// and removing.
class LBuffManager {
 public:
  explicit LBuffManager(LHeroBattle& master) : m_Master(master) {}
  LBuffManager(const LBuffManager&) = delete;

  // From the hero at that position; the giving bullet may be none.
  void CreateBuff(int attackerPos, int buffID, double milliseconds, int bulletLV, const LBulletConfig* bullet);
  void CreateBuff(int attackerPos, const LBuffConfig& row, double milliseconds, int bulletLV,
                  const LBulletConfig* bullet);

  void DeleteBuffsAll();
  void DeleteBuffsByID(int id);
  void DeleteBuffsByClass(int buffClass);
  void DeleteBuffsByType(Enum_Buff_Effect_Type effect);
  void DeleteBuff(LBuff& buff);
  void Close() { m_Buffs.clear(); }  // silent: handlers and timers go, no event is fired, nothing on the holder changes

  std::vector<LBuff*> GetBuffsByID(int id) const;
  std::vector<LBuff*> GetBuffsByEffectType(Enum_Buff_Effect_Type effect) const;
  std::vector<LBuff*> GetBuffsByClass(int buffClass) const;
  double GetMaxValueByClass(int buffClass) const;
  // What the hero's element buffs add to hits of that element, as a share.
  double GetBuffsElementValueBySkillElementType(int element) const;

  std::vector<std::shared_ptr<LBuff>> m_Buffs;  // in order of arrival

 private:
  template <typename Matches>
  void DeleteWhere(const Matches& matches);
  template <typename Matches>
  std::vector<LBuff*> FindWhere(const Matches& matches) const;
  void AddBuff(const std::shared_ptr<LBuff>& buff);

  LHeroBattle& m_Master;
  std::vector<LBuff*> m_Starting;               // accepted, and not yet in the list
  std::vector<const LBuffConfig*> m_BuffCfgps;  // the element buffs that ever started
};
