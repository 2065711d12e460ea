/*
 * Gives screen tests their resource, pool, prefab, sound and UI managers, put into the shared
 * facade before the test body and taken out after it. As a base class it is built first and
 * destroyed last, so derived fixtures can use the managers in their own constructors and
 * destructors.
 */
#pragma once
#include <memory>
#include <string>

#include "Framework/FWFacade.h"
#include "Kit/Kit.h"
#include "Manager/LPrefabManager.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"
#include "Manager/ObjectPoolManager.h"
#include "UIScripts/Screen.h"

// The managers of the screens, fresh for each test.
class ScreenTest : public kit::GameTest {
 protected:
  explicit ScreenTest(const std::string& dataFolder = {}) : GameTest(dataFolder) {
    FWFacade& facade = FWFacade::Instance();
    facade.AddMgr(mgr_name::ResManager, std::make_shared<LResManager>());
    facade.AddMgr(mgr_name::ObjPool, std::make_shared<ObjectPoolManager>());
    facade.AddMgr(mgr_name::PrefabManager, std::make_shared<LPrefabManager>());
    facade.AddMgr(mgr_name::SoundManager, std::make_shared<LSoundManager>());
    facade.AddMgr(mgr_name::UI_MGR, std::make_shared<UIManager>());
  }
  // Takes the managers out in the reverse order of their adding, the UI first.
  ~ScreenTest() override {
    FWFacade& facade = FWFacade::Instance();
    facade.RemoveMgr(mgr_name::UI_MGR);
    facade.RemoveMgr(mgr_name::SoundManager);
    facade.RemoveMgr(mgr_name::PrefabManager);
    facade.RemoveMgr(mgr_name::ObjPool);
    facade.RemoveMgr(mgr_name::ResManager);
  }
};
