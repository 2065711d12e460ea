// The counted statuses that buffs raise on a hero, and what begins and ends with them.
#include "Battle/Buff/LBuff.h"
#include "Battle/Hero/LHeroBattleBase.h"
#include "EventSystem/BattleEvents.h"

bool LHeroBattleBase::IsPhysicalBanish(int hurtType) const {
  return hurtType == static_cast<int>(Enum_Bullet_Hurt_Type::Physical) &&
         Count(Enum_Buff_Effect_Type::PhysicalBanish) > 0;
}

void LHeroBattleBase::SetBuffFlag(Enum_Buff_Effect_Type type, int value, LBuff& buff) {
  const auto change = [this, type, value, &buff] { ApplyBuffFlag(type, value, buff); };
  switch (type) {
    case Enum_Buff_Effect_Type::Dizziness:
      return OnDizzinessChanged(change);
    case Enum_Buff_Effect_Type::Stone:
      return OnStoneChanged(change);
    case Enum_Buff_Effect_Type::Sleep:
      return OnSleepChanged(change);
    case Enum_Buff_Effect_Type::ChangeSheep:
      return OnSheepChanged(change);
    default:
      return change();
  }
}

void LHeroBattleBase::ApplyBuffFlag(Enum_Buff_Effect_Type type, int value, LBuff& buff) {
  int& count = m_BuffFlags[static_cast<size_t>(type)];
  if (value < 0 && count == 0) return;  // its start came before the hero's body and never counted
  count += value;
  if (value == 1) {
    if (count == 1) {
      OnStatusStart(type, buff);
      UpdateUniqueSkillReady();
    }
    buff.CreateBuffEffect();
  } else if (count == 0) {
    buff.CloseBuffEffect();
    OnStatusEnd(type);
    UpdateUniqueSkillReady();
  }
}

void LHeroBattleBase::OnStatusStart(Enum_Buff_Effect_Type type, const LBuff& buff) {
  switch (type) {
    case Enum_Buff_Effect_Type::PhysicalBanish:
      EVENT_BUFF_EBTIRELYBANISHED_START(m_PosID);
      OnPhysicalBanishChanged(true);
      break;
    case Enum_Buff_Effect_Type::PerfectBanish:
      EVENT_HERO_BANISH(m_PosID, true, true);
      EVENT_BUFF_EXILE_START(m_PosID);
      OnPerfectBanishChanged(true);
      break;
    case Enum_Buff_Effect_Type::Dizziness:
      EVENT_BUFF_DIZZINESS_START(m_PosID);
      break;
    case Enum_Buff_Effect_Type::Stone:
    case Enum_Buff_Effect_Type::Sleep:
      EVENT_BUFF_STONE_STATUS_START(m_PosID);
      break;
    case Enum_Buff_Effect_Type::ChangeSheep:
      EVENT_BUFF_SHEEP_START(m_PosID, buff.m_BuffCfg);
      break;
    case Enum_Buff_Effect_Type::BanMagic:
      OnSilenceChanged(true);
      break;
    default:
      break;
  }
}

void LHeroBattleBase::OnStatusEnd(Enum_Buff_Effect_Type type) {
  switch (type) {
    case Enum_Buff_Effect_Type::PhysicalBanish:
      EVENT_BUFF_EBTIRELYBANISHED_END(m_PosID);
      EVENT_FREEZE_RELEASE();
      OnPhysicalBanishChanged(false);
      break;
    case Enum_Buff_Effect_Type::PerfectBanish:
      EVENT_HERO_BANISH(m_PosID, false, true);
      EVENT_BUFF_EXILE_END(m_PosID);
      EVENT_FREEZE_RELEASE();
      OnPerfectBanishChanged(false);
      break;
    case Enum_Buff_Effect_Type::Dizziness:
      EVENT_BUFF_DIZZINESS_END(m_PosID);
      EVENT_FREEZE_RELEASE();
      break;
    case Enum_Buff_Effect_Type::Stone:
    case Enum_Buff_Effect_Type::Sleep:
      EVENT_BUFF_STONE_STATUS_END(m_PosID);
      EVENT_FREEZE_RELEASE();
      break;
    case Enum_Buff_Effect_Type::ChangeSheep:
      EVENT_BUFF_SHEEP_END(m_PosID);
      EVENT_FREEZE_RELEASE();
      break;
    case Enum_Buff_Effect_Type::BanMagic:
      OnSilenceChanged(false);
      break;
    default:
      return;
  }
  if (!m_NoDamage) BreakCurrentSkill();
}
