/*
 * Fetches the tutorial progress, keeps it, and reports finished steps to the server. Callers queue
 * in m_Waiting, and a failed fetch leaves them there while the timer starts another, so the first
 * success serves them all. Steps can be saved before any progress has come.
 */
#include "Data/GuideProgress.h"

#include <utility>

#include "Data/Answers.h"
#include "Data/ReadRecord.h"
#include "WizardInfoListGetProto.pb.h"
#include "WizardStepSaveProto.pb.h"

namespace {

constexpr double RetryAfter = 1;
constexpr int Forced = 0, Weak = 1;

// The server's 0 stands for the first guide.
void StartAtFirst(WizardInfo& progress) {
  if (progress.wizardStrongId == 0) progress.wizardStrongId = 1;
}

tutorial::WizardStepSaveRequest StepRequest(int kind, int id) {
  tutorial::WizardStepSaveRequest request;
  request.set_wizardtype(kind);
  request.set_wizardstepid(id);
  return request;
}

}  // namespace

void GuideProgress::GetWizardInfoList(Callback done) {
  if (WizardInfoData && done) done(*WizardInfoData);
  // Queued even if it was just called with the held progress, so it runs again with the fetched
  // one.
  if (done) m_Waiting.push_back(std::move(done));
  Fetch();
}

void GuideProgress::Fetch() {
  AskServer(tutorial::WizardInfoListGetRequest(), [this](const auto& answer) {
    if (!answer) ShowRefusal(answer);
    // A refused answer and one that cannot be read both lead to another try.
    if (!answer || !host::Guard([&] { WizardInfoData = ReadRecord<WizardInfo>(answer.Read()); }))
      return m_Retry.Once(host::Clock::Real, RetryAfter, [this] { Fetch(); });
    StartAtFirst(*WizardInfoData);
    // The queue is emptied before the calls, so a callback that asks again joins a new queue and
    // not the one being walked.
    for (const Callback& done : std::exchange(m_Waiting, {})) done(*WizardInfoData);
  });
}

void GuideProgress::IsWizardInfoDataOnNil() {
  if (!WizardInfoData) GetWizardInfoList();
}

void GuideProgress::SetWizardStepSave(int kind, int id, std::function<void(bool saved)> done) {
  IsWizardInfoDataOnNil();
  // The weak guide counts as done at once, before the server answers.
  if (WizardInfoData && kind == Weak) WizardInfoData->wizardWeakList.push_back(id);
  AskServer(StepRequest(kind, id), [this, kind, done = std::move(done)](const auto& answer) {
    if (answer && kind == Forced && WizardInfoData) StartAtFirst(*WizardInfoData);
    if (!answer) ShowRefusal(answer);
    if (done) done(static_cast<bool>(answer));
  });
}

void GuideProgress::SetStatisticsIDSave(int kind, int value) { AskServer(StepRequest(kind, value)); }

WizardInfo& GuideProgress::RetunNextWizardStepId(int id) {
  IsWizardInfoDataOnNil();
  if (!WizardInfoData) m_Unfetched = {};
  WizardInfo& progress = WizardInfoData ? *WizardInfoData : m_Unfetched;
  progress.wizardStrongId = id;
  return progress;
}

void GuideProgress::StopGuideFetch() {
  m_Retry.Cancel();
  m_Waiting.clear();
}
