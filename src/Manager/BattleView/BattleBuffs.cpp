/*
 * Records the buffs on each place together with the nodes they put on the body, so that ending a
 * buff can remove what it brought. Create builds the icon and effects for the living, and Close,
 * RemoveOf and RemoveAll destroy them with the record. Arrows of attributes share the icon row but
 * live in a list of their own.
 */
#include "Manager/BattleView/BattleBuffs.h"

#include <algorithm>
#include <string>

#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"
#include "Excels/TextTables.h"
#include "Manager/BattleView/BattleAssets.h"
#include "Manager/BattleView/BattleBodies.h"
#include "Manager/BattleView/BattlePoints.h"

using host::Node;

void BattleBuffs::Buff::Remove() {
  Icon.Destroy();
  for (const Node effect : Effects) effect.Destroy();
}

// The row shows the icons by their numbers, the smallest first.
Node BattleBuffs::AddIcon(int pos, int picture, int sequence) {
  const Node body = m_Bodies.Get(pos);
  const Node row = body.TryFind(IsOwnPlace(pos) ? "body/Buff" : "Canvas/Buff");
  if (!row || picture == 0) return {};
  const Node icon = m_BuffPre.Create(row);
  // The name is the sort key of the row, so it has to be set before the sorting below.
  icon.SetName(std::to_string(sequence));
  icon.SetPicture(m_Assets.Get(picture).Picture);
  row.SortChildrenByNumber();
  return icon;
}

void BattleBuffs::Create(int pos, const BuffEffectInfo& info) {
  const LDataManager& data = Game();
  const LBuffConfig& row = data.GetBuffConfigByID(info.buffID);
  Buff buff{info.buffID, {}, {}, info.relevantPos};
  if (m_Bodies.Alive(pos)) {
    buff.Icon = AddIcon(pos, row.BuffIconPath, row.BuffIconSequence);
    if (info.effectID != 0) {
      const LResConfig& effect = data.GetResConfigByID(info.effectID);
      for (const Node point : m_Points.AttachPoints(effect.Key.value_or(0), pos, 0, effect.AttachToEnemy == 1))
        if (const Node made = m_Assets.Create(info.effectID, point)) buff.Effects.push_back(made);
    }
  }
  // Kept even when nothing could be shown, for instance on a hero who is not alive.
  m_Buffs[pos].push_back(std::move(buff));
}

void BattleBuffs::Close(int pos, int id) {
  // Removes every entry with this id on the place. The nodes can be destroyed inside the test
  // because erase_if asks once per element.
  std::erase_if(m_Buffs[pos], [id](Buff& buff) {
    if (buff.BuffID != id) return false;
    buff.Remove();
    return true;
  });
}

void BattleBuffs::ChangeArrow(const PropertyBuffInfo& info) {
  auto& icons = m_BuffIcons[info.heroPos];
  if (info.isCreate && info.iconPath != 0) {
    icons.emplace_back(info.buffID, AddIcon(info.heroPos, info.iconPath, info.buffIconSequence));
    return;
  }
  // One call takes away one arrow; a second with the same buff id stays until the next call.
  const auto found = std::ranges::find(icons, info.buffID, &std::pair<int, Node>::first);
  if (found == icons.end()) return;
  found->second.Destroy();
  icons.erase(found);
}

void BattleBuffs::RemoveOf(int pos) {
  for (Buff& buff : m_Buffs[pos]) buff.Remove();
  // The own buffs go first, so the loop below meets just those of other places that depend on this
  // hero.
  m_Buffs.erase(pos);
  for (auto& [other, buffs] : m_Buffs)
    std::erase_if(buffs, [pos](Buff& buff) {
      if (buff.RelevantPos != pos) return false;
      buff.Remove();
      return true;
    });
  for (auto& [buff, icon] : m_BuffIcons[pos]) icon.Destroy();
  m_BuffIcons.erase(pos);
}

void BattleBuffs::RemoveAll() {
  for (auto& [pos, buffs] : m_Buffs)
    for (Buff& buff : buffs) buff.Remove();
  m_Buffs.clear();
}
