#pragma once
#include "Director/FWStartcommand.h"
#include "Kit/Kit.h"
#include "Kit/Onlooker.h"
#include "UIScripts/Screen.h"

namespace kit {

// The managers of the game, fresh for each test, with all screens bound.
class ScreenTest : public GameTest, protected Onlooker {
 protected:
  explicit ScreenTest(const std::string& dataFolder = {}) : GameTest(dataFolder) { FWStartcommand::RegisterManagers(); }
  ~ScreenTest() override { FWFacade::Instance().RemoveAllMgr(); }
};

}  // namespace kit
