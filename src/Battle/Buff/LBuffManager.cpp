#include "Battle/Buff/LBuffManager.h"

#include <algorithm>

#include "Battle/Hero/LHeroBattle.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/SkillTables.h"

void LBuffManager::CreateBuff(int attackerPos, int buffID, double milliseconds, int bulletLV,
                              const LBulletConfig* bullet) {
  CreateBuff(attackerPos, Game().GetBuffConfigByID(buffID), milliseconds, bulletLV, bullet);
}

void LBuffManager::CreateBuff(int attackerPos, const LBuffConfig& row, double milliseconds, int bulletLV,
                              const LBulletConfig* bullet) {
  const auto buff = MakeBuff({*this, attackerPos, m_Master, row, milliseconds, bulletLV, bullet});
  if (!buff) return;
  if (row.OverlayType > 0) {
    if (static_cast<int>(GetBuffsByID(row.Id).size()) != row.OverlayType) AddBuff(buff);
    return;
  }
  enum ReplaceCondition { Always = 0, WhenLarger = 1 };
  if (row.ReplaceCondition == Always) {
    if (row.Class == 0) Log::Error("buffID========", row.Id);
  } else if (row.ReplaceCondition != WhenLarger || buff->GetValue().value_or(0) <= GetMaxValueByClass(row.Class)) {
    return;
  }
  // No time passes between a stun and the one that replaces it: an ultimate or a trigger skill that began there would
  // be thrown away.
  m_Master.m_ChangesBuff = true;
  DeleteBuffsByClass(row.Class);
  m_Master.m_ChangesBuff = false;
  AddBuff(buff);
  m_Master.UpdateUniqueSkillReady();
}

void LBuffManager::AddBuff(const std::shared_ptr<LBuff>& buff) {
  const LBuffConfig& row = buff->m_BuffCfg;
  const bool isDead = m_Master.m_Die || m_Master.GetNoDamageFlag() || m_Master.m_Health < 1;
  if (isDead && row.AddEvenTargetDead != 1) return;
  for (const auto& held : m_Buffs)
    if (std::ranges::count(held->m_BuffCfg.ResistBuffClass, row.Class)) return;
  for (const int buffClass : row.RemoveBuffClass) DeleteBuffsByClass(buffClass);
  if (row.Effect == static_cast<int>(Enum_Buff_Effect_Type::ElementType)) m_BuffCfgps.push_back(&row);

  m_Starting.push_back(buff.get());
  buff->Start();
  std::erase(m_Starting, buff.get());
  m_Buffs.push_back(buff);
  // Its start may have been its end, as when it kills its holder.
  if (std::exchange(buff->m_Ended, false)) DeleteBuff(*buff);
}

template <typename Matches>
void LBuffManager::DeleteWhere(const Matches& matches) {
  for (LBuff* buff : m_Starting)
    if (matches(*buff)) buff->m_Ended = true;
  const auto held = m_Buffs;
  for (const auto& buff : held) {
    if (buff->m_Ended || !matches(*buff) || !std::ranges::count(m_Buffs, buff)) continue;
    buff->m_Ended = true;
    buff->Delete();  // still counted meanwhile, so that it knows whether it is the last of its id
    std::erase(m_Buffs, buff);
  }
}

void LBuffManager::DeleteBuffsAll() {
  DeleteWhere([](const LBuff&) { return true; });
}
void LBuffManager::DeleteBuffsByID(int id) {
  DeleteWhere([id](const LBuff& buff) { return buff.m_BuffCfg.Id == id; });
}
void LBuffManager::DeleteBuffsByClass(int buffClass) {
  DeleteWhere([buffClass](const LBuff& buff) { return buff.m_BuffCfg.Class == buffClass; });
}
void LBuffManager::DeleteBuffsByType(Enum_Buff_Effect_Type effect) {
  DeleteWhere([effect](const LBuff& buff) { return buff.m_BuffCfg.Effect == static_cast<int>(effect); });
}
void LBuffManager::DeleteBuff(LBuff& buff) {
  DeleteWhere([&buff](const LBuff& other) { return &other == &buff; });
}

template <typename Matches>
std::vector<LBuff*> LBuffManager::FindWhere(const Matches& matches) const {
  std::vector<LBuff*> found;
  for (const auto& buff : m_Buffs)
    if (matches(buff->m_BuffCfg)) found.push_back(buff.get());
  return found;
}

std::vector<LBuff*> LBuffManager::GetBuffsByID(int id) const {
  return FindWhere([id](const LBuffConfig& row) { return row.Id == id; });
}
std::vector<LBuff*> LBuffManager::GetBuffsByEffectType(Enum_Buff_Effect_Type effect) const {
  return FindWhere([effect](const LBuffConfig& row) { return row.Effect == static_cast<int>(effect); });
}
std::vector<LBuff*> LBuffManager::GetBuffsByClass(int buffClass) const {
  return FindWhere([buffClass](const LBuffConfig& row) { return row.Class == buffClass; });
}

double LBuffManager::GetMaxValueByClass(int buffClass) const {
  double most = 0;
  for (const LBuff* buff : GetBuffsByClass(buffClass)) most = std::max(most, buff->GetValue().value_or(0));
  return most;
}

double LBuffManager::GetBuffsElementValueBySkillElementType(int element) const {
  // A held element buff counts beside its own entry in the history, so twice.
  double percent = 0;
  const auto add = [&](const LBuffConfig& row) {
    if (row.Effect == static_cast<int>(Enum_Buff_Effect_Type::ElementType) && row.EffectParam1 == element)
      percent += row.EffectParam2;
  };
  for (const auto& buff : m_Buffs) add(buff->m_BuffCfg);
  for (const LBuffConfig* row : m_BuffCfgps) add(*row);
  return percent / 100;
}
