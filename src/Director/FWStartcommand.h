#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Framework/FWFacade.h"
#include "Host/Clock.h"

// Sets up what lives for the whole run, fills the caches with the assets that all screens share, and hands over to the
// login.
class FWStartcommand : public FWCommand {
 public:
  void Execute(const FWMessage& msg) override;
  static void RegisterManagers();  // with all screens bound

 private:
  void StartProgress();
  void Preload();
  void LoadNames(std::string_view bundle, const std::vector<std::string>& names);
  void LoadIds(std::vector<int> ids);
  void ModuleLoadingComplete();
  void LoadingOver();

  bool m_DataStands = false;            // all tables are loaded
  int loadcount = 0, loadmaxcount = 0;  // reports received and expected
  int m_Ticks = 0;
  host::Timer m_Progress;
};
