#pragma once
#include "Framework/FWFacade.h"
#include "Host/Clock.h"

// Enters the running game again over a fresh connection, with what the last login left, and tries until it succeeds.
class FWAgainLogincommand : public FWCommand {
 public:
  void Execute(const FWMessage& msg) override;

 private:
  void OnSocketLogin();
  void OnAnswer(int result);
  void OnAgainLogin();

  host::Timer m_Watchdog;
};
