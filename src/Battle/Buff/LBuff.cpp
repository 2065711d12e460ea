#include "Battle/Buff/LBuff.h"

#include <algorithm>

#include "Battle/Buff/LBuffManager.h"
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"

namespace {
// A buff that a hero gives itself may come before the battle knows the hero.
LHeroBattle* HeroAt(int pos, LHeroBattle& holder) {
  return pos == holder.m_PosID ? &holder : CurrentBattle().GetHeroByPosID(pos);
}
}  // namespace

LBuff::LBuff(const BuffArgs& args)
    : m_BuffCfg(args.cfg),
      m_LV(LevelOf(args)),
      m_BuffManager(args.buffManager),
      m_AttackerPos(args.attPos),
      m_Receiver(args.rec),
      m_BulletCfg(args.bulletCfg),
      m_BuffTime(args.duration) {}

int LBuff::LevelOf(const BuffArgs& args) {
  if (args.cfg.LevelOrigin <= 0) return std::max(args.bulletLV, 1);
  const LHeroBattle* caster = HeroAt(args.attPos, args.rec);
  return caster ? caster->GetSkillLVBySkillID(args.cfg.LevelOrigin) : 0;
}

LHeroBattle* LBuff::Caster() const { return HeroAt(m_AttackerPos, m_Receiver); }

bool LBuff::StopsBy(Enum_Buff_Stop_Type type) const {
  return std::ranges::count(m_BuffCfg.StopType, static_cast<int>(type)) > 0;
}

double LBuff::Amount() const { return LBattleBase::BuffAmount(m_BuffCfg, m_LV); }

std::optional<double> LBuff::GetValue() const {
  if (m_BuffTime != -1) return m_BuffTime;
  return m_BuffValue;
}

void LBuff::End() { m_BuffManager.DeleteBuff(*this); }

void LBuff::Start() {
  const int holder = m_Receiver.m_PosID;
  if (m_BuffCfg.NotTargetButSelf == 1) m_Receiver.SetNotTargetBufSelf(true);
  if (StopsBy(Enum_Buff_Stop_Type::Permanent)) m_BuffTime = -1;
  if (StopsBy(Enum_Buff_Stop_Type::BeatenCount))
    m_Listeners.push_back(EVENT_HERO_BEATEN.Add([this, holder](int pos) {
      if (pos == holder && ++m_HeroBeatenCount == m_BuffCfg.AttackTimes) End();
    }));
  if (StopsBy(Enum_Buff_Stop_Type::AttDie))
    m_Listeners.push_back(EVENT_HERO_DIE.Add([this, holder](int pos, double) {
      if (pos == holder || pos == m_AttackerPos) End();
    }));
  if (StopsBy(Enum_Buff_Stop_Type::BattleOver)) m_Listeners.push_back(EVENT_BATTLE_STOP.Add([this] { End(); }));
  for (const int type : m_BuffCfg.ImmuneHurtTypes) m_Receiver.SetImmune(type, 1);
  // Other heroes' attacks hold the buff, its holder's own do not.
  m_Listeners.push_back(EVENT_SKILL_FREEZE_START.Add([this, holder](int pos, bool, double, bool) {
    if (pos != holder) Pause(true);
  }));
  m_Listeners.push_back(EVENT_SKILL_FREEZE_COMPLETE.Add([this](int, bool, bool) { Pause(false); }));
  m_Listeners.push_back(EVENT_BATTLE_PAUSE.Add([this](bool paused) { Pause(paused); }));
  m_Receiver.SetBuffFlag(static_cast<Enum_Buff_Effect_Type>(m_BuffCfg.Effect), 1, *this);
}

void LBuff::DoJob() {
  if (m_BuffTime == -1) return;
  // The gems of both heroes change how long it lasts.
  if (const LHeroBattle* caster = Caster()) m_BuffTime *= 1 + caster->GetAdditionTimeOnBeatBackOrSilent().first;
  if (m_BuffCfg.Type == static_cast<int>(Enum_Buff_Type::Debuff))
    m_BuffTime *= 1 - m_Receiver.GetAdditionSubtractTimeOnDebuff();
  const auto effect = static_cast<Enum_Buff_Effect_Type>(m_BuffCfg.Effect);
  const bool isShortened = effect == Enum_Buff_Effect_Type::Dizziness || effect == Enum_Buff_Effect_Type::Sleep ||
                           effect == Enum_Buff_Effect_Type::BanMagic;
  const double factor = isShortened ? 1 - m_Receiver.GetSubTimeOnDizzinessOrSleepOrSilent() : 1;
  NewTimer().Once(host::Clock::Game, m_BuffTime / 1000 * factor, [this] { End(); });
}

void LBuff::Delete() {
  m_Receiver.SetBuffFlag(static_cast<Enum_Buff_Effect_Type>(m_BuffCfg.Effect), -1, *this);
  for (const int type : m_BuffCfg.ImmuneHurtTypes) m_Receiver.SetImmune(type, -1);
  if (m_BuffCfg.NotTargetButSelf == 1) m_Receiver.SetNotTargetBufSelf(false);
  m_Timers.clear();
  m_Listeners.clear();
  if (m_BuffManager.GetBuffsByID(m_BuffCfg.Id).size() == 1) CloseBuffEffect();
}

void LBuff::Pause(bool paused) {
  for (host::Timer& timer : m_Timers) timer.SetPaused(paused);
}

// ---- What the view shows ----

void LBuff::CreateBuffEffect() {
  const bool isOwn = m_Receiver.IsOwn();
  EVENT_BUFF_CREATE(m_Receiver.m_PosID, {.buffID = m_BuffCfg.Id,
                                         .effectID = isOwn ? m_BuffCfg.Body_Own : m_BuffCfg.Body_Enemy,
                                         .iconOnSlider = m_BuffCfg.IconOnSlider});
  if (m_BuffCfg.Effect == static_cast<int>(Enum_Buff_Effect_Type::TheftFC))
    EVENT_BUFF_CREATE(m_AttackerPos, {.buffID = m_BuffCfg.Id,
                                      .effectID = isOwn ? m_BuffCfg.Body_Enemy : m_BuffCfg.Body_Own,
                                      .iconOnSlider = m_BuffCfg.IconOnSlider,
                                      .ignoreDie = false,
                                      .relevantPos = m_Receiver.m_PosID});
  ShowText();
}

void LBuff::ShowText() const {
  if (m_BuffCfg.BuffGetText.empty()) return;
  EVENT_SHOW_TEXT(m_Receiver.m_PosID, Game().GetLanguageConfigByID(m_BuffCfg.BuffGetText), m_BuffCfg.BuffGetTextColor);
}

void LBuff::CloseBuffEffect() { EVENT_BUFF_CLOSE(m_Receiver.m_PosID, m_BuffCfg.Id, m_BuffCfg.IconOnSlider); }
