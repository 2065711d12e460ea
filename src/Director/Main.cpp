/*
 * Registers the start and reconnect commands, then sends START_UP, which needs its command to be
 * registered by then.
 */
#include "Director/Main.h"

#include <memory>

#include "Director/FWAgainLogincommand.h"
#include "Director/FWStartcommand.h"

void Main() {
  FWFacade& facade = FWFacade::Instance();
  facade.RegisterCommand(noti_const::START_UP, std::make_shared<FWStartcommand>());
  facade.RegisterCommand(noti_const::AgainLogin, std::make_shared<FWAgainLogincommand>());
  facade.SendMsgCommand(noti_const::START_UP);
}
