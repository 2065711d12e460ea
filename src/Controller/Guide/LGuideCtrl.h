#pragma once
#include <deque>
#include <functional>
#include <optional>
#include <string>

#include "Common/Guide.h"
#include "Controller/Guide/GuideActions.h"
#include "Controller/Guide/GuideMarks.h"
#include "Controller/Guide/Signpost.h"
#include "Excels/Table.h"

// The tutorial's engine. It runs step tables: first the chain of forced modules, then the weak guides, one at a time.
// A step is current until its finish is reported. It is performed when its trigger is reported, or straight after the
// step before it; whatever a performance has armed ends with it. A step that cannot go on is broken off, so that the
// game is never left locked.
class LGuideCtrl : public Guide {
 public:
  static LGuideCtrl& Instance();
  void Start();  // from now on it is TheGuide()

  void RequestData(std::function<void()> done);  // the login: fetches the progress, and stands at its first step
  void Reset();                                  // the logout: deaf until the next fetch

  void CheckGuideForce(Trigger trigger, std::string_view screen = {}, int weakGuide = 0, int startStep = 0) override;
  void CompleteStep(Finish finish) override;
  bool IsGuideForceComplete() const override { return CurrentWizardStrongId == AllDone; }
  bool IsGuideCompleteById(int guide) const override { return IsGuideForceComplete() || CurrentWizardStrongId > guide; }
  bool iSReturnLockScrrrn() const override { return m_StepCfg != nullptr; }
  bool isLGuide() const override { return m_IsLGuide; }
  bool GuideCanAction() const override;

  std::optional<int> GetCurrentGuideForce() const { return CurrentWizardStrongId; }
  int CurrentGuide() const { return theid ? theid : CurrentWizardStrongId.value_or(0); }  // weak or forced
  const LGuideStepConfig* CurrentStep() const { return m_StepCfg; }

 private:
  static constexpr int AllDone = -1;
  struct Report {
    Trigger Kind;
    std::string Screen;
    int WeakGuide, StartStep;
  };

  // Which step is current.
  bool LoadStep(int guide, int type, int step);
  void UpdateCurrentGuide();
  void SelectWeakGuide(int guide, int step);
  void MoveOn(int target = 0, bool atOnce = false);
  void Save(int id);
  void EndGuide();
  void EndOpeningLesson();

  // Reports.
  bool MustWait() const;
  void Handle(const Report& report);
  bool IsMissedOn(std::string_view screen) const;

  // Performances.
  void PerformStep();
  bool FindAnchor();
  void Arm();
  std::function<void()> Completion(Finish finish);
  void EndPerformance();
  void Watch();
  void FollowAnchor();
  bool IsAtAStandstill() const;
  host::Node WayOn() const;
  void BreakOff();
  void LetGo();

  int wizardStrongId = 0;                    // the forced module that was saved last
  std::optional<int> CurrentWizardStrongId;  // the one that runs; none until the progress is fetched
  int theid = 0;                             // the weak guide that was chosen
  bool m_IsLGuide = false;                   // and it has performed a step
  const Table<LGuideStepConfig>* m_GuideSteps = nullptr;
  const LGuideStepConfig* m_StepCfg = nullptr;
  bool m_IsContinued = false;  // the step followed the one before it: no report performs it again
  bool m_IsPerforming = false;
  int m_Performance = 0;  // counts those that have ended
  host::Node m_BtnObj;
  bool m_WasPutAside = false;  // the anchor's screen hid during this performance
  std::deque<Report> m_Waiting;

  GuideMarks m_Marks;
  GuideActions m_Actions;
  Signpost m_Signpost;
  host::Timer m_Frames, m_Delay, m_Patience;
};
