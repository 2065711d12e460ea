#pragma once
#include <vector>

class LBattleBase;
class LHeroBattle;

// What made a bullet.
struct BulletCreater {
  enum Type { Skill = 0, Buff = 1 };
  Type createType = Skill;
  int createID = 0;
  bool isUniqueSkill = false;  // an ultimate: its bullets follow real time
  int skillType = 0;           // for skills
};

// The only place where bullets are made. A bullet is fired at once; what it does later lives in its timers.
namespace LBulletFactory {
void CreatBullet(LBattleBase& battle, const BulletCreater& creater, LHeroBattle& attacker, int bulletId, int level,
                 int targetFormula, const std::vector<int>& targetFormulaArgs, int hurtType, int skillProperty);
// The same without an element; a bullet that would empty its targets at once is a plain one.
void CreatBulletForPVP(LBattleBase& battle, const BulletCreater& creater, LHeroBattle& attacker, int bulletId,
                       int level, int targetFormula, const std::vector<int>& targetFormulaArgs, int hurtType);
}  // namespace LBulletFactory
