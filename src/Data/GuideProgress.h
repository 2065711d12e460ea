#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "Excels/Columns.h"
#include "Host/Clock.h"

struct WizardInfo {
  RECORD(WizardInfo);
  COLUMN(int, wizardStrongId);               // the forced guide to run, -1 all done
  COLUMN(std::vector<int>, wizardWeakList);  // finished weak guides
  COLUMN(int, rechargeUIFlag);               // first-recharge offer: 0 not shown, 1 shown once, 2 left by the player
};

// How far the player has come in the tutorial.
class GuideProgress {
 public:
  using Callback = std::function<void(WizardInfo& progress)>;

  std::optional<WizardInfo> WizardInfoData;  // none until it has been fetched

  // Fetches the progress until it comes. What is held already is handed over at once, too.
  void GetWizardInfoList(Callback done = {});
  // Kind 0: the next forced guide; 1: a weak guide is done.
  void SetWizardStepSave(int kind, int id, std::function<void(bool saved)> done = {});
  // Kind 2: a step was reached; 3: the new rechargeUIFlag.
  void SetStatisticsIDSave(int kind, int value);
  void IsWizardInfoDataOnNil();  // fetches the progress when none is held
  WizardInfo& RetunNextWizardStepId(int id);

 protected:
  void StopGuideFetch();

 private:
  void Fetch();

  std::vector<Callback> m_Waiting;
  WizardInfo m_Unfetched;  // stands in until the progress comes
  host::Timer m_Retry;
};
