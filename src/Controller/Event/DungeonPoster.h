#pragma once
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "UIScripts/EventPage.h"

// A poster for material dungeons: its time span, its description, and the way to them.
template <typename Panel>
class DungeonPoster : public EventPage<Panel> {
 public:
  using EventPage<Panel>::EventPage;

 protected:
  void Fill() override {
    constexpr int MaterialTab = 3;
    this->m_View.MyTop_BtnGo.OnPress([this] {
      Game().GetLUpgradeConfigUnlock(feature::Materials, [this] { this->LeaveFor(NLevelData{MaterialTab}); });
    });
    this->ShowPeriod();
    this->m_View.EventDes.SetText(this->m_Params["Description"].Text());
  }
};
