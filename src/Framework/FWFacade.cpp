/*
 * Keeps commands by name in one shared object, built at the first call of Instance, and runs them
 * on request with a message made from name and body.
 */
#include "Framework/FWFacade.h"

FWFacade& FWFacade::Instance() {
  static FWFacade facade;
  return facade;
}

// A name registered again gets the new command in place of the old.
void FWFacade::RegisterCommand(std::string_view name, std::shared_ptr<FWCommand> command) {
  m_Commands.insert_or_assign(std::string(name), std::move(command));
}

void FWFacade::RemoveCommand(std::string_view name) {
  if (const auto found = m_Commands.find(name); found != m_Commands.end()) m_Commands.erase(found);
}

bool FWFacade::HasCommand(std::string_view name) const { return m_Commands.contains(name); }

void FWFacade::SendMsgCommand(std::string_view name, std::any body) {
  const auto found = m_Commands.find(name);
  if (found == m_Commands.end()) return;
  const auto command = found->second;  // may replace itself while it runs
  command->Execute({std::string(name), std::move(body)});
}
