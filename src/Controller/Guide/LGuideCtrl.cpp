#include "Controller/Guide/LGuideCtrl.h"

#include <algorithm>
#include <utility>

#include "Battle/LBattleBase.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "Controller/Guide/Anchors.h"
#include "Controller/Guide/SkipRules.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/GuideTables.h"
#include "Host/Device.h"
#include "Host/Pointing.h"
#include "Manager/NetworkManager.h"
#include "UIScripts/CurrencyBar.h"

using host::Clock;

namespace {

enum SaveKind { Forced = 0, Weak = 1, Statistics = 2 };  // the first two are the types of guides too
constexpr int OpeningLesson = 1;
constexpr double Frame = 1 / 60.0;
constexpr double Patience = 2;  // seconds at a standstill

Trigger TriggerOf(const LGuideStepConfig& step) { return static_cast<Trigger>(step.Trigger); }
Finish FinishOf(const LGuideStepConfig& step) { return static_cast<Finish>(step.Finish.ID); }
int AnchorOf(const LGuideStepConfig& step) { return step.AnchorButton.value_or(0); }

bool NamesScreen(Trigger kind) { return kind == Trigger::Opened || kind == Trigger::Ready || kind == Trigger::Redrawn; }
bool IsLoggedIn() { return NetworkManager::Instance().m_LogInRemotely; }

// A press that the guide asked for leads to a screen which needs a moment until the next step can point at it.
bool LeadsToSlowScreen(const LGuideStepConfig& done, const LGuideStepConfig& next) {
  return (done.LockScreen == guide_lock::Hole || FinishOf(done) == Finish::CampaignOpened) &&
         (TriggerOf(next) == Trigger::Ready || TriggerOf(next) == Trigger::Redrawn);
}

}  // namespace

LGuideCtrl& LGuideCtrl::Instance() {
  static LGuideCtrl engine;
  return engine;
}

void LGuideCtrl::Start() {
  SetGuide(std::shared_ptr<Guide>(this, [](Guide*) {}));
}

void LGuideCtrl::RequestData(std::function<void()> done) {
  Game().GetWizardInfoList([this, done = std::move(done)](const WizardInfo& progress) {
    Reset();
    wizardStrongId = progress.wizardStrongId;
    Log::Info("guide", wizardStrongId, "weak guides done", progress.wizardWeakList.size());
    UpdateCurrentGuide();
    m_Frames.Endless(Clock::Real, 0, Frame, [this] { Watch(); });
    if (done) done();
  });
}

void LGuideCtrl::Reset() {
  LetGo();
  CurrentWizardStrongId.reset();
  theid = 0;
  m_IsLGuide = false;
  m_StepCfg = nullptr;
  m_Waiting.clear();
  m_Frames.Cancel();
}

bool LGuideCtrl::GuideCanAction() const { return !m_StepCfg || m_StepCfg->LockScreen == guide_lock::None; }

// ---- Which step is current ----

// False, and one error line, when the tables lack that guide.
bool LGuideCtrl::LoadStep(int guide, int type, int step) {
  return host::Guard([&] {
    const LGuideListConfig& row = Game().GetLGuideListConfigByID(guide);
    if (row.Type != type) throw host::GameError("guide " + std::to_string(guide) + " is of another type");
    m_GuideSteps = &Game().GetLGuideStepsByID(row.GuideName);
    m_StepCfg = m_GuideSteps->Find(step);
  });
}

// To the first step of the saved module. An unknown one ends the chain until the next login.
void LGuideCtrl::UpdateCurrentGuide() {
  m_StepCfg = nullptr;
  m_IsContinued = false;
  const bool runs = wizardStrongId != AllDone && host::TheSettings().GuideMode != 0;
  if (runs && !LoadStep(wizardStrongId, Forced, 1)) wizardStrongId = AllDone;
  CurrentWizardStrongId = wizardStrongId;
  if (const auto bar = TheUI().Shown<CurrencyBar>(UISessionID::MainPage)) bar->ShowShortcuts();
}

void LGuideCtrl::SelectWeakGuide(int guide, int step) {
  EndGuide();
  theid = guide;
  if (!LoadStep(guide, Weak, std::max(step, 1))) BreakOff();
}

// The current step is complete.
void LGuideCtrl::MoveOn(int target, bool atOnce) {
  const LGuideStepConfig& done = *m_StepCfg;
  EndPerformance();
  Log::Info("guide", CurrentGuide(), "completes step", done.Id);
  if (done.SaveGuideID) Save(done.SaveGuideID);
  m_StepCfg = m_GuideSteps->Find(target ? target : done.Id + 1);
  if (!m_StepCfg) EndGuide();  // may go on with the first step of the next guide
  if (!m_StepCfg) return;

  if (theid) m_Marks.Unlock();
  if (m_StepCfg->StatisticsID) Game().SetStatisticsIDSave(Statistics, m_StepCfg->StatisticsID);
  m_IsContinued = atOnce || done.AutoNext == 1;
  if (m_IsContinued) return PerformStep();
  if (!theid && LeadsToSlowScreen(done, *m_StepCfg)) m_Marks.Lock();
}

// The answer is not waited for.
void LGuideCtrl::Save(int id) {
  Game().SetWizardStepSave(theid ? Weak : Forced, id);
  if (!theid) wizardStrongId = Game().RetunNextWizardStepId(id).wizardStrongId;
}

// Of a weak guide or a module, wherever it stands.
void LGuideCtrl::EndGuide() {
  LetGo();
  theid = 0;
  m_IsLGuide = false;
  UpdateCurrentGuide();
}

// The demo battle is over, also when it was lost before all was said.
void LGuideCtrl::EndOpeningLesson() {
  if (CurrentWizardStrongId != OpeningLesson) return;
  if (wizardStrongId == OpeningLesson) Save(OpeningLesson + 1);
  EndGuide();
}

// ---- Reports ----

void LGuideCtrl::CheckGuideForce(Trigger trigger, std::string_view screen, int weakGuide, int startStep) {
  if (!CurrentWizardStrongId) return;
  Report report{trigger, std::string(screen), weakGuide, startStep};
  if (NamesScreen(trigger) && (MustWait() || !m_Waiting.empty()))
    m_Waiting.push_back(std::move(report));
  else
    Handle(report);
}

// A screen may report before the step that waits for it is current, or before its rows have come from the server.
bool LGuideCtrl::MustWait() const {
  return host::InsidePress() || IsShownScene(UISessionID::Load) ||
         (m_IsPerforming && FinishOf(*m_StepCfg) == Finish::Delay && m_StepCfg->AutoNext == 0);
}

void LGuideCtrl::Handle(const Report& report) {
  if (report.WeakGuide) {
    if (m_IsLGuide && report.WeakGuide == theid) return;
    SelectWeakGuide(report.WeakGuide, report.StartStep);
  }
  // Who goes elsewhere is not waited for: a weak guide rests, and the saved module begins.
  if (report.Kind == Trigger::Opened && IsMissedOn(report.Screen)) {
    if (theid)
      BreakOff();
    else
      EndGuide();
  }

  if (!m_StepCfg || m_IsContinued || TriggerOf(*m_StepCfg) != report.Kind) return;
  if (NamesScreen(report.Kind) && m_StepCfg->TriggerUI != report.Screen) return;
  m_IsLGuide = theid != 0;
  PerformStep();
}

// Whether the step waits, and another full screen has taken the place of its own.
bool LGuideCtrl::IsMissedOn(std::string_view screen) const {
  if (!m_StepCfg || m_IsContinued) return false;
  if (screen == UISessionID::Home) return m_StepCfg->TriggerUI != screen;
  const std::string& own = m_StepCfg->TriggerUI;
  return theid && !m_IsPerforming && !own.empty() && IsFullScreen(screen) && !IsShownScene(own);
}

void LGuideCtrl::CompleteStep(Finish finish) {
  if (m_IsPerforming && FinishOf(*m_StepCfg) == finish && IsLoggedIn()) MoveOn();
}

// ---- Performances ----

void LGuideCtrl::PerformStep() {
  EndPerformance();
  const LGuideStepConfig& step = *m_StepCfg;
  Log::Info("guide", CurrentGuide(), "performs step", step.Id);
  SkipVerdict verdict;
  host::Guard([&] { verdict = JudgeSkip(step); });
  if (verdict.Kind == SkipVerdict::Skip && IsLoggedIn()) return MoveOn(verdict.StepID, step.Skip->TriggeNext == 1);
  if (verdict.Kind == SkipVerdict::NotYetKnown) m_IsContinued = false;  // its trigger tries it again
  if (verdict.Kind != SkipVerdict::Perform) return;
  if (AnchorOf(step) && !FindAnchor()) return BreakOff();

  m_IsPerforming = true;
  if (step.LockScreen == guide_lock::Hole) m_Actions.Hold(m_BtnObj);
  m_Marks.Show(step, m_BtnObj, Completion(Finish::BackgroundTap));
  const int performance = m_Performance;
  for (const GuidePerformed& action : step.Performed) {
    host::Guard([&] { m_Actions.Perform(action, {Completion(Finish::StoryEnded), [this] { EndOpeningLesson(); }}); });
    if (performance != m_Performance) return;  // a story that can't be played ends at once
  }
  Arm();
}

bool LGuideCtrl::FindAnchor() {
  host::Guard([this] {
    const int id = AnchorOf(*m_StepCfg);
    m_BtnObj = anchor::Find(id);
    if (!m_BtnObj && anchor::IsMislaid(id))
      Log::Error("guide", CurrentGuide(), "step", m_StepCfg->Id, "does not find", anchor::PathOf(id));
  });
  return static_cast<bool>(m_BtnObj);
}

// The other finishes are reported by the lock, the story and the screens.
void LGuideCtrl::Arm() {
  const Finish finish = FinishOf(*m_StepCfg);
  const auto complete = Completion(finish);
  switch (finish) {
    case Finish::Tap:
      if (!m_BtnObj.ScreenRoot()) return complete();
      if (!anchor::ReportsItsTap(AnchorOf(*m_StepCfg))) host::AfterTap(m_BtnObj, complete);
      return;
    case Finish::MarksMade:
      return complete();
    case Finish::BattleWon:
      return CurrentBattle().SetCallbackOnCloseBattle([complete](Enum_Result_Type result) {
        if (result == Enum_Result_Type::Victory) complete();
      });
    case Finish::Delay:
      return m_Delay.Once(Clock::Real, m_StepCfg->Finish.DelayTime / 1000, complete);
    default:
      return;
  }
}

// Reports that finish, unless the present performance has ended by then.
std::function<void()> LGuideCtrl::Completion(Finish finish) {
  return [this, finish, performance = m_Performance] {
    if (performance == m_Performance) CompleteStep(finish);
  };
}

void LGuideCtrl::EndPerformance() {
  ++m_Performance;
  m_IsPerforming = m_WasPutAside = false;
  m_BtnObj = {};
  m_Delay.Cancel();
  m_Patience.Cancel();
  m_Marks.ClearRes();
  m_Signpost.PointAt({});
}

// Each frame.
void LGuideCtrl::Watch() {
  while (!m_Waiting.empty() && !MustWait()) {
    const Report report = std::move(m_Waiting.front());
    m_Waiting.pop_front();
    Handle(report);
  }
  if (m_IsPerforming && AnchorOf(*m_StepCfg)) FollowAnchor();
  m_Signpost.PointAt(WayOn());
  if (!IsAtAStandstill())
    m_Patience.Cancel();
  else if (!m_Patience.Active())
    m_Patience.Once(Clock::Real, Patience, [this] { m_IsPerforming ? BreakOff() : m_Marks.Unlock(); });
}

// A screen may hide for a pop-up of its own, as the picker does for a hero who is held. That was not the tap asked for.
void LGuideCtrl::FollowAnchor() {
  m_Marks.Follow();
  if (m_StepCfg->LockScreen == guide_lock::Hole && m_BtnObj && !m_BtnObj.ScreenRoot().Active()) {
    m_WasPutAside = true;
    return host::AfterTap(m_BtnObj, {});
  }
  const host::Node present = anchor::Find(AnchorOf(*m_StepCfg));
  if (!present) return BreakOff();
  if (m_WasPutAside || present != m_BtnObj) PerformStep();  // the latter: its list was drawn anew
}

// Whether the guide waits for something that neither the player nor the server is about to bring.
bool LGuideCtrl::IsAtAStandstill() const {
  if (!m_StepCfg || IsShownScene(UISessionID::Load)) return false;
  if (!m_IsPerforming) return m_Marks.IsLocked();
  switch (FinishOf(*m_StepCfg)) {
    case Finish::EquipmentLevelUp:
    case Finish::EquipmentQualityUp:
    case Finish::Drawn:
    case Finish::MissionTaken:
      return m_Marks.IsLocked();
    case Finish::MailTaken:  // it may have been taken without an answer
      return true;
    case Finish::Tap:
      return m_StepCfg->LockScreen == guide_lock::Hole && !anchor::IsCovered(m_BtnObj) && !host::AnswersTap(m_BtnObj);
    default:
      return false;
  }
}

// What to press while a module waits for a screen, for the campaign or for another fight. Once it has saved, only home
// is left to reach.
host::Node LGuideCtrl::WayOn() const {
  if (theid || !m_StepCfg || m_Marks.IsLocked() || IsShownScene(UISessionID::Load)) return {};
  const Finish finish = FinishOf(*m_StepCfg);
  if (m_IsPerforming && finish != Finish::BattleWon && finish != Finish::CampaignOpened) return {};
  const bool hasSaved = wizardStrongId != CurrentWizardStrongId;
  const host::Node again = hasSaved ? host::Node() : Signpost::LastPressBefore(m_StepCfg->Id, *m_GuideSteps);
  return again ? again : Signpost::WayBack();
}

// A weak guide rests until the progress is fetched again. A forced step waits for its trigger anew, if it has one.
void LGuideCtrl::BreakOff() {
  Log::Info("guide", CurrentGuide(), "is broken off");
  LetGo();
  if (theid) {
    auto& progress = Game().WizardInfoData;
    if (progress && !std::ranges::count(progress->wizardWeakList, theid)) progress->wizardWeakList.push_back(theid);
    return EndGuide();
  }
  if (!m_IsContinued) return;
  const Finish finish = FinishOf(*m_StepCfg);
  finish == Finish::BackgroundTap || finish == Finish::Delay ? MoveOn() : EndGuide();
}

// Gives the game back to the player.
void LGuideCtrl::LetGo() {
  EndPerformance();
  m_Marks.Unlock();
  m_Actions.Release();
}
