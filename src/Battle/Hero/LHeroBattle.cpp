#include "Battle/Hero/LHeroBattle.h"

#include <algorithm>

#include "Battle/Buff/LBuff.h"
#include "Battle/Buff/LBuffManager.h"
#include "Battle/HeroState/LFSMHeroState.h"
#include "Battle/HeroState/LFiniteStateMachine.h"
#include "Battle/LBattleBase.h"
#include "Battle/Skill/LSkillManager.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"

// ---- Construction ----

LHeroBattle::LHeroBattle(const LHeroConfig& row, int pos) : LHeroBattle(Game().GetHeroProperty(row.Id), pos) {}

LHeroBattle::LHeroBattle(const LMonsterConfig& row, int pos) : LHeroBattle(Game().GetMonsterProperty(row), pos) {}

LHeroBattle::LHeroBattle(const HeroRecord& record, int pos) : LHeroBattle(Game().GetHeroProperty(record), pos) {}

LHeroBattle::LHeroBattle(CardProperty card, int pos)
    : LHeroBattleBase(card.Id, pos), m_HealthChangeTime(host::Now(host::Clock::Real)) {
  if (card.HealthMax <= 0) throw host::GameError("no HealthMax on card " + std::to_string(card.Id));
  m_CardCfg = std::move(card);
  ReadGemEffects(m_CardCfg.GemstoneSuitList);
  m_Health = m_CardCfg.HealthMax;
  m_Energy = m_CardCfg.EnergyBase;
  m_LV = m_CardCfg.LV;
  m_FSM = std::make_unique<LFiniteStateMachine>(*this);
  m_SkillManager = std::make_unique<LSkillManager>(*this);
  m_BuffManager = std::make_unique<LBuffManager>(*this);
  EventBind();
  InitUseSkills();
  CurrentBattle().AddResultStatistics(m_PosID, m_CardCfg.Id);
  if (const LMonsterConfig* monster = m_CardCfg.cfg) {
    m_MonsterType = monster->Type;
    m_IsEnergy = monster->IsEnergy == 1;
    m_CardCfg.Category = monster->Category.value_or(0);
    GivePassiveBuffs(*monster);
  }
  if (CurrentBattle().IsRecording()) Register();
}

LHeroBattle::~LHeroBattle() = default;

void LHeroBattle::GivePassiveBuffs(const LMonsterConfig& row) {
  constexpr double Duration = 180;  // ms; passive buffs are permanent as a rule
  const LDataManager& data = Game();
  for (const int skill : row.SkillListEnemy) {
    const LSkillUpgradeConfig& growth = data.GetSkillUpgradeConfigByID(data.GetSkillConfigByID(skill).SkillClassID);
    const auto type = static_cast<Enum_Skill_Type>(growth.SkillType);
    if (type != Enum_Skill_Type::PassiveBuff && type != Enum_Skill_Type::ReinforceBuff) continue;
    for (const int buff : growth.AddBuff)
      m_BuffManager->CreateBuff(m_PosID, buff, Duration, GetSkillLVBySkillID(skill), nullptr);
  }
}

void LHeroBattle::Register() {
  CurrentBattle().CreateHeroDatasTable(*this);
  SetStartTime();
  InitStepTable();
  WriteStep(Enum_Report_Step::SpellIcon_Create, 0.001,
            {{"heroID", static_cast<double>(m_CardCfg.Id)}, {"posID", static_cast<double>(m_PosID)}});
}

std::shared_ptr<LReportStepInfo> LHeroBattle::WriteStep(Enum_Report_Step kind, double duration, StepArgs args,
                                                        int pos) {
  auto step =
      std::make_shared<LReportStepInfo>(pos ? pos : m_PosID, kind, GetCurrentStepTime(), duration, std::move(args));
  InsertStep(step);
  return step;
}

// ---- Events ----

void LHeroBattle::EventBind() {
  const auto hear = [this](const auto& event, auto action) { m_Listeners.push_back(event.Add(std::move(action))); };
  hear(EVENT_BATTLE_START, [this](double) { OnBattleStart(); });
  hear(EVENT_BATTLE_STOP, [this] { OnBattleStop(); });
  hear(EVENT_BATTLE_STOP_DONE, [this] { OnBattleStopDone(); });
  hear(EVENT_BATTLE_FINISH, [this] { Close(); });
  m_BodyListener = EVENT_BATTLE_CREATEHERO_COMPLETE.Add([this](const std::vector<int>& positions) {
    if (std::ranges::find(positions, m_PosID) == positions.end()) return;
    m_BodyListener.Remove();
    m_FSM->SetCurrentState(Enum_HeroState::Empty);
  });

  // The player's buttons, and what decides who may press them.
  hear(EVENT_UNIQUESKILL_START, [this](int pos, const BattleCallback& answer) {
    if (pos == m_PosID) answer(!IsFreezeState() && IsEnergyFull() && SpellUniqueSkill());
  });
  hear(EVENT_USE_THE_SKILL_START, [this](int pos, const BattleCallback& answer) {
    if (pos == m_PosID) answer(CastArmedSkill());
  });
  hear(EVENT_BATTLE_AUTOMATIC_NOTIFY_HERO, [this](bool on) {
    m_Automatic = on;
    AddEnergy(0);
  });
  hear(EVENT_SKILL_BAN, [this](int pos) {
    if (pos == m_PosID && !m_Die) m_SkillBan = true;
  });
  hear(EVENT_SKILL_UNBAN, [this](int pos) {
    if (pos == m_PosID) OnSkillUnban();
  });

  // What holds the action bars.
  hear(EVENT_SKILL_FREEZE_START, [this](int pos, bool, double, bool isBlackScreen) {
    m_SkillFreeze = true;
    if (isBlackScreen && !IsOwnPlace(pos)) EVENT_UNIQUESKILL_READY(m_PosID, false);
    if (auto* state = State(); state && pos != m_PosID) state->OnSkillFreeze(true);
  });
  hear(EVENT_SKILL_FREEZE_COMPLETE, [this](int pos, bool, bool isBlackScreen) {
    m_SkillFreeze = false;
    if (isBlackScreen) UpdateUniqueSkillReady();
    if (auto* state = State(); state && pos != m_PosID) state->OnSkillFreeze(false);
  });
  hear(EVENT_FREEZE_GLOBLE, [this](int pos, bool on) {
    m_GlobleFreeze = on;
    if (auto* state = State(); state && pos != m_PosID) state->OnGloblePaused(on);
    if (!on) UpdateUniqueSkillReady();
  });
  hear(EVENT_BATTLE_PAUSE, [this](bool paused) {
    if (!paused) IsFreezeState();  // a glow that went out in the pause shows again
    if (auto* state = State()) state->OnBattlePause(paused);
  });

  // What concerns this hero's own state.
  hear(EVENT_SKILL_ADDSPELLTIME, [this](int pos, double points) {
    if (auto* state = State(); state && pos == m_PosID) state->OnKnockBack(points);
  });
  hear(EVENT_SKILL_BREAK_START, [this](int pos) {
    if (auto* state = State(); state && pos == m_PosID) state->OnSkillBreak();
  });
  hear(EVENT_HERO_REVIVE, [this](int pos, double healthRatio) {
    if (auto* state = State(); state && pos == m_PosID && !m_WaveOver) state->OnHeroRevive(healthRatio);
  });
}

LFSMHeroState* LHeroBattle::State() const { return m_FSM->GetCurrentState(); }

void LHeroBattle::OnBattleStart() {
  m_Fired = true;
  if (m_Die) {
    // It lost its last health between two waves, where nobody can fall: it falls now.
    if ((m_FSM->Is(Enum_HeroState::Peace) || m_FSM->Is(Enum_HeroState::Empty)) &&
        m_FSM->ChangeStateByAction(Enum_ResponseAction::ToIdle))
      m_FSM->ChangeStateByAction(Enum_ResponseAction::ToDie);
    return;
  }
  if (m_FSM->ChangeStateByAction(Enum_ResponseAction::ToIdle)) {
    EVENT_CREATE_SLIDER(m_CardCfg.Id, m_PosID);
    m_SkillManager->StartCastSkill();
  } else {
    Log::BattleWarning("cant not StartCastSkill PosID:", m_PosID);
  }
  if (IsEnergyFull() && CastsByItself()) OfferUniqueSkill();
}

void LHeroBattle::OnBattleStop() {
  m_Fired = false;
  m_WaveOver = !IsOwn();
  if (m_Die) return;
  m_SkillManager->StopCastSkill();
  m_FSM->ChangeStateByAction(Enum_ResponseAction::ToPeace);
}

void LHeroBattle::OnBattleStopDone() {
  if (!m_Die) {
    EVENT_SLIDER_OVER(m_PosID, 1);
    if (CurrentBattle().IsRecording())
      WriteStep(Enum_Report_Step::SpellIcon_Over, 0.001, {{"posID", static_cast<double>(m_PosID)}, {"iconArg", 1.0}});
    EVENT_EFFECTS_DESTROY_BY_HERO_POSID(m_PosID);
  }
  m_Timers.Cancel();
}

void LHeroBattle::Close() {
  m_Listeners.clear();
  m_BodyListener.Remove();
  m_SkillManager.reset();
  m_FSM->Close();
  m_BuffManager->Close();
  m_Timers.Cancel();
  EVENT_HERO_Destroy(m_PosID);
}

void LHeroBattle::OnBattleResumed() { m_FSM->OnPauseOrDizzness(); }

// ---- Statuses ----
// The current state decides when a change takes place. Without one the change does not happen at all.

void LHeroBattle::OnAccelerateBuff(const Change& change) {
  if (auto* state = State()) state->OnAccelerateBuff(change);
}
void LHeroBattle::OnDizzinessChanged(const Change& change) {
  if (auto* state = State()) state->OnDizzinessChanged(change);
}
void LHeroBattle::OnStoneChanged(const Change& change) {
  if (auto* state = State()) state->OnStoneChanged(change);
}
void LHeroBattle::OnSleepChanged(const Change& change) {
  if (auto* state = State()) state->OnSleepChanged(change);
}
void LHeroBattle::OnSheepChanged(const Change& change) {
  if (auto* state = State()) state->OnSheepChanged(change);
}
void LHeroBattle::OnSilenceChanged(bool begun) {
  if (auto* state = State()) state->OnSilenceChanged(begun);
}
void LHeroBattle::OnPerfectBanishChanged(bool begun) {
  if (auto* state = State()) state->OnPerfectBanishChanged(begun);
}
void LHeroBattle::OnPhysicalBanishChanged(bool begun) {
  if (auto* state = State()) state->OnPhysicalBanishChanged(begun);
}

void LHeroBattle::BreakCurrentSkill() {
  if (m_SkillManager) m_SkillManager->AbortCurrentSkill();
}

void LHeroBattle::AddBuff(int attackerPos, int buff, double milliseconds, int bulletLV, const LBulletConfig* bullet) {
  m_BuffManager->CreateBuff(attackerPos, buff, milliseconds, bulletLV, bullet);
}

std::vector<int> LHeroBattle::GetAllBuffIDList() const {
  std::vector<int> ids;
  for (const auto& buff : m_BuffManager->m_Buffs) ids.push_back(buff->m_BuffCfg.Id);
  return ids;
}
