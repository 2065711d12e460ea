#include "Battle/Hero/LHeroBattleBase.h"

#include <algorithm>
#include <cmath>

#include "Battle/TimerList.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/DefaultTable.h"
#include "Excels/SkillTables.h"
#include "Host/Clock.h"

namespace {
// What is taken back leaves no rounding rest, which would keep an arrow alive.
void Add(double& sum, double change) {
  sum += change;
  if (std::abs(sum) < 1e-9) sum = 0;
}
}  // namespace

LHeroBattleBase::LHeroBattleBase(int heroId, int pos)
    : m_HeroId(heroId), m_TeamID(IsOwnPlace(pos) ? Enum_TeamID::Own : Enum_TeamID::Enemy), m_PosID(pos) {}

// ---- Card ----

const std::vector<int>& LHeroBattleBase::GetSkillPool() const {
  return IsOwn() ? m_CardCfg.SkillPool : m_CardCfg.SkillPoolEnemy;
}

int LHeroBattleBase::GetUniqueSkillID() const { return IsOwn() ? m_CardCfg.KillSkillID : m_CardCfg.KillSkillIDEnemy; }

int LHeroBattleBase::GetDieEffectRes() const { return IsOwn() ? m_CardCfg.DeadEffect_Own : m_CardCfg.DeadEffect_Enemy; }

void LHeroBattleBase::InitUseSkills() {
  m_UseSkills = IsOwn() ? m_CardCfg.SpecialSkillID : m_CardCfg.SpecialSkillIDEnemy;
}

int LHeroBattleBase::GetSkillLVBySkillID(int skill) const {
  int level = 0;
  for (const auto& entry : m_CardCfg.SkillLVs)
    if (entry.skillId == skill) level = entry.lv;
  return level;
}

// ---- Attributes ----

double LHeroBattleBase::GetAttributeBase(Enum_AttributeType type) const {
  switch (type) {
    case Enum_AttributeType::PhysicalAttack:
    case Enum_AttributeType::MagicAttack:
    case Enum_AttributeType::AttackPhySicalAndMagicFromBuff:
      return m_CardCfg.PA;
    case Enum_AttributeType::DefensePhysicalVest:
      return m_CardCfg.ARM;
    case Enum_AttributeType::DefenseMagicVest:
      return m_CardCfg.MR;
    case Enum_AttributeType::MaxHealth:
      return m_CardCfg.HealthMax;
    case Enum_AttributeType::Restore:
      return m_CardCfg.Restore;
    case Enum_AttributeType::MaxEnergy:
      return m_CardCfg.EnergyMax;
    case Enum_AttributeType::MaxSP:
      return m_CardCfg.SPMax;
    case Enum_AttributeType::CritProbability:
      return m_CardCfg.CRI;
    case Enum_AttributeType::AntiCritProbability:
      return m_CardCfg.AntiCRI;
    case Enum_AttributeType::HitProbability:
      return m_CardCfg.HIT;
    case Enum_AttributeType::DodgeProbability:
      return m_CardCfg.EVA;
    case Enum_AttributeType::Treatment:
      return m_CardCfg.Treatment;
    case Enum_AttributeType::CritHurt:
      return m_CardCfg.CritHurt;
    case Enum_AttributeType::HurtProbability:
      return m_CardCfg.HurtProbability / 100;
    case Enum_AttributeType::AvoidHurtProbability:
      return m_CardCfg.AvoidHurtProbability / 100;
    case Enum_AttributeType::ActionForceObtainSpeed:
      return Game().m_DefCfg.BattleUIBaseGetAP;
    case Enum_AttributeType::HealthPercent:
      return m_Health / m_CardCfg.HealthMax;
    default:
      return 0;
  }
}

const AttributeCorrection& LHeroBattleBase::GetAttributeAddition(Enum_AttributeType type) const {
  static const AttributeCorrection none;  // a skill's row can name any number
  return static_cast<size_t>(type) < m_CorrectAttribute.size() ? m_CorrectAttribute[static_cast<size_t>(type)] : none;
}

double LHeroBattleBase::GetAttribute(Enum_AttributeType type) const {
  const double base = GetAttributeBase(type);
  auto [percent, param] = GetAttributeAddition(type);
  switch (type) {
    case Enum_AttributeType::PhysicalAttack:
    case Enum_AttributeType::MagicAttack: {
      const AttributeCorrection& both = GetAttributeAddition(Enum_AttributeType::AttackPhySicalAndMagicFromBuff);
      percent += both.Percent;
      param += both.Param;
      break;
    }
    case Enum_AttributeType::DefensePhysicalVest:
    case Enum_AttributeType::DefenseMagicVest:  // corrections of the two defences count twice
      percent *= 2;
      param *= 2;
      break;
    case Enum_AttributeType::HealthPercent:
      return base;
    default:
      break;
  }
  return base + base * percent / 100 + param;
}

LHeroBattleBase::HealthInfo LHeroBattleBase::GetHealthInfo() const {
  return {m_Health, m_CardCfg.HealthMax, m_Health / m_CardCfg.HealthMax};
}

LHeroBattleBase::EnergyInfo LHeroBattleBase::GetEnergyInfo() const {
  return {m_Energy, GetAttribute(Enum_AttributeType::MaxEnergy)};
}

bool LHeroBattleBase::IsEnergyFull() const {
  const double full = GetAttribute(Enum_AttributeType::MaxEnergy);
  return !m_Die && full > 0 && m_Energy == full;
}

bool LHeroBattleBase::IsSPFull() const {
  const double full = GetAttribute(Enum_AttributeType::MaxSP);
  return full > 0 && m_SP == full;
}

bool LHeroBattleBase::CorrectAttribute(const LBuffConfig& buff, int lv) {
  if (m_Die) return false;
  Correct(buff, lv, 1);
  return true;
}

void LHeroBattleBase::CorrectAttributeRestore(const LBuffConfig& buff, int lv) { Correct(buff, lv, -1); }

void LHeroBattleBase::Correct(const LBuffConfig& buff, int lv, int sign) {
  if (!buff.EffectParam3) return;
  const BuffEffectParam& param = *buff.EffectParam3;
  const auto type = static_cast<Enum_AttributeType>(param.ID);
  const double percent = param.PercentBase + param.PercentAdd * (lv - 1);
  if (type == Enum_AttributeType::ActionForceObtainSpeed) {
    ChangeBuffSpeed(percent, sign > 0);
    UpdateBuffIcons(type, m_BuffAccelerate, 0);
    return;
  }
  if (static_cast<size_t>(type) >= m_CorrectAttribute.size()) return;
  AttributeCorrection& correction = m_CorrectAttribute[static_cast<size_t>(type)];
  Add(correction.Percent, sign * percent);
  Add(correction.Param, sign * (param.ParamBase + param.ParamAdd * (lv - 1)));
  if (type == Enum_AttributeType::MaxHealth) m_Health = std::min(m_Health, GetAttribute(type));
  UpdateBuffIcons(type, GetAttribute(type), GetAttributeBase(type));
}

void LHeroBattleBase::SetBuffFCAddition(double value) {
  Add(m_CorrectAttribute[static_cast<size_t>(Enum_AttributeType::PhysicalAttack)].Param, value);
}

void LHeroBattleBase::UpdateBuffIcons(Enum_AttributeType type, double value, double base) {
  if (m_Die) return;
  Enum_PropertyBuff_ID up;
  switch (type) {
    case Enum_AttributeType::AttackPhySicalAndMagicFromBuff:
      up = Enum_PropertyBuff_ID::Attack_Add;
      break;
    case Enum_AttributeType::DefensePhysicalVest:
      up = Enum_PropertyBuff_ID::PhysicsDefence_Add;
      break;
    case Enum_AttributeType::DefenseMagicVest:
      up = Enum_PropertyBuff_ID::MagicDefence_Add;
      break;
    case Enum_AttributeType::HitProbability:
      up = Enum_PropertyBuff_ID::HitRate_Add;
      break;
    case Enum_AttributeType::Treatment:
      up = Enum_PropertyBuff_ID::Cure_Add;
      break;
    case Enum_AttributeType::ActionForceObtainSpeed:
      up = Enum_PropertyBuff_ID::Speed_Add;
      break;
    default:
      return;
  }
  const int upRow = static_cast<int>(up), downRow = upRow + 1;
  auto& [add, sub] = m_BuffIconStates[static_cast<size_t>(type)];
  if (value <= base) ShowBuffIcon(add, false, upRow);
  if (value >= base) ShowBuffIcon(sub, false, downRow);
  if (value > base) ShowBuffIcon(add, true, upRow);
  if (value < base) ShowBuffIcon(sub, true, downRow);
}

void LHeroBattleBase::ShowBuffIcon(bool& shown, bool show, int row) const {
  if (shown == show || (show && !m_Fired)) return;  // outside a fight arrows only go
  shown = show;
  const LBuffPropertyConfig& icon = Game().GetBuffPropertyConfigByID(row);
  EVENT_BUFF_PROPERTY_CREATE({.heroPos = m_PosID,
                              .buffID = row,
                              .iconPath = icon.BuffIconPath,
                              .iconOnSlider = icon.IconOnSlider,
                              .isCreate = show});
}

// ---- Action bar ----

double LHeroBattleBase::CardActForceSpeed(double bonus) { return Game().m_DefCfg.BattleUIBaseGetAP * (1 + bonus); }

double LHeroBattleBase::CardAp(double seconds, double bonus) { return seconds * CardActForceSpeed(bonus); }

double LHeroBattleBase::RemainTime(double stage, double points, double speed, double dizziness) {
  return speed == 0 ? dizziness : (stage - points) / speed + dizziness;
}

void LHeroBattleBase::ChangeBuffSpeed(double percent, bool add) {
  std::vector<double>& list = percent < 0 ? m_SpeedSubtraction : m_SpeedAddition;
  if (add) {
    list.push_back(percent);
  } else if (const auto found = std::ranges::find(list, percent); found != list.end()) {
    list.erase(found);
  }
  // Only the strongest speed-up and the strongest slow-down count.
  OnAccelerateBuff([this] {
    const double up = m_SpeedAddition.empty() ? 0 : *std::ranges::max_element(m_SpeedAddition);
    const double down = m_SpeedSubtraction.empty() ? 0 : *std::ranges::min_element(m_SpeedSubtraction);
    m_BuffAccelerate = up / 100 + down / 100;
  });
}

double LHeroBattleBase::GetSkillCDLastTime(double time, int skill) const {
  const auto started = m_SkillLastStartTime.find(skill);
  if (started == m_SkillLastStartTime.end()) return 0;
  return std::max(0.0, Game().GetSkillConfigByID(skill).SkillCD - (time - started->second));
}

void LHeroBattleBase::SetDizzinessOverMoment(double enterTime, double duration) {
  m_DizzinessOverMoment = std::max(m_DizzinessOverMoment, enterTime) + duration;
}

void LHeroBattleBase::OnDizzinessAbort(double time) { m_DizzinessOverMoment = std::min(m_DizzinessOverMoment, time); }

// ---- Report steps ----

void LHeroBattleBase::SetStartTime() { m_Time_Start = host::Now(host::Clock::Real); }

double LHeroBattleBase::GetCurrentStepTime() {
  if (m_Time_Start < 0) SetStartTime();
  return Between(m_Time_Start, host::Now(host::Clock::Real));
}
