/*
 * Offers the off-screen battle as one function from two team texts to a report text, together with
 * two sample teams in the form that it reads.
 */
#include "Battle/PVP/LPVPMain.h"

#include "Battle/PVP/LBattlePVP.h"

namespace LPVPMain {

// Each call fights in a temporary object of its own, so nothing carries over from one battle to
// the next. The hero designs and the time limit still come from LDataManager, and errors in a team
// text leave as exceptions.
std::string Main(std::string_view own, std::string_view enemy) { return LBattlePVP().StartBattle(own, enemy); }

// A const at namespace scope is normally private to its source; the extern declaration in the
// included header makes it visible elsewhere. The single quotes are not strict JSON, so the text
// relies on what host::ReadJson accepts. AntiCRI is not given and is therefore read as 0.
const std::string_view SampleOwn = R"([
  {'Pos':1, 'Id':1001, 'HealthMax':828, 'EnergyMax':1000, 'PA':103, 'MA':49, 'ARM':165, 'MR':100, 'Restore':25,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100101, 'Level':1}, {'Id':100102, 'Level':1}, {'Id':100103, 'Level':1}]},
  {'Pos':2, 'Id':1004, 'HealthMax':265, 'EnergyMax':1000, 'PA':59, 'MA':147, 'ARM':106, 'MR':142, 'Restore':47,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100401, 'Level':1}, {'Id':100402, 'Level':1}, {'Id':100403, 'Level':1}]},
  {'Pos':3, 'Id':1002, 'HealthMax':473, 'EnergyMax':1000, 'PA':165, 'MA':94, 'ARM':47, 'MR':52, 'Restore':73,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100201, 'Level':1}, {'Id':100202, 'Level':1}, {'Id':100203, 'Level':1}]},
  {'Pos':4, 'Id':1005, 'HealthMax':285, 'EnergyMax':1000, 'PA':56, 'MA':161, 'ARM':120, 'MR':161, 'Restore':62,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100501, 'Level':1}, {'Id':100502, 'Level':1}, {'Id':100503, 'Level':1}]},
  {'Pos':5, 'Id':1003, 'HealthMax':268, 'EnergyMax':1000, 'PA':56, 'MA':190, 'ARM':110, 'MR':187, 'Restore':61,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100301, 'Level':1}, {'Id':100302, 'Level':1}, {'Id':100303, 'Level':1}]}])";

// The second team must use the places from FirstEnemyPlace on, hence 6 to 10. It has the same five
// hero Ids as the first, with more HealthMax for each, for example 1008 against 828 for 1001, and
// other skill Ids.
const std::string_view SampleEnemy = R"([
  {'Pos':6, 'Id':1001, 'HealthMax':1008, 'EnergyMax':1000, 'PA':125, 'MA':60, 'ARM':201, 'MR':121, 'Restore':31,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100111, 'Level':1}, {'Id':100112, 'Level':1}, {'Id':100123, 'Level':1}]},
  {'Pos':7, 'Id':1004, 'HealthMax':323, 'EnergyMax':1000, 'PA':72, 'MA':179, 'ARM':129, 'MR':172, 'Restore':57,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100411, 'Level':1}, {'Id':100412, 'Level':1}, {'Id':100423, 'Level':1}]},
  {'Pos':8, 'Id':1005, 'HealthMax':305, 'EnergyMax':1000, 'PA':60, 'MA':172, 'ARM':129, 'MR':172, 'Restore':68,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100511, 'Level':1}, {'Id':100512, 'Level':1}, {'Id':100523, 'Level':1}]},
  {'Pos':9, 'Id':1002, 'HealthMax':576, 'EnergyMax':1000, 'PA':201, 'MA':115, 'ARM':57, 'MR':64, 'Restore':89,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100211, 'Level':1}, {'Id':100212, 'Level':1}, {'Id':100223, 'Level':1}]},
  {'Pos':10, 'Id':1003, 'HealthMax':288, 'EnergyMax':1000, 'PA':60, 'MA':204, 'ARM':118, 'MR':201, 'Restore':65,
   'CRI':0, 'EVA':0, 'HIT':0, 'SkillList':[{'Id':100311, 'Level':1}, {'Id':100312, 'Level':1}, {'Id':100323, 'Level':1}]}])";

}  // namespace LPVPMain
