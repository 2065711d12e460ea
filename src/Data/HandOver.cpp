/*
 * Keeps one auto-battle choice per level type and a capped list of drawn cells, both with the
 * newest last.
 */
#include "Data/HandOver.h"

void HandOver::SetBattleAuto(int type, bool automatic) {
  std::erase_if(m_BattleAuto, [type](const BattleAutoChoice& choice) { return choice.Type == type; });
  m_BattleAuto.push_back({type, automatic});
}

void HandOver::AddListItem(host::Node cell, const std::string& id, size_t most) {
  m_ItemTable.push_back({cell, id});
  if (m_ItemTable.size() > most) m_ItemTable.erase(m_ItemTable.begin());
}
