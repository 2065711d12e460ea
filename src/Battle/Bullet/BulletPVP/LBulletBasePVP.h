#pragma once
#include "Battle/Bullet/LBulletAim.h"

class LHeroPVP;

// A bullet of the offline battle: in place of timers it writes the parts of its hits into its attacker's timeline.
class LBulletBasePVP : public LBulletAim {
 public:
  LBulletBasePVP(LBattleBase& battle, LHeroPVP& attacker, const LBulletConfig& cfg, int level, int targetFormula,
                 const std::vector<int>& targetFormulaArgs, int hurtType);

  void Start(double time);

 private:
  void PlanDamagePVP(double time, const TargetHurts& target);

  LHeroPVP& m_Attacker;
};
