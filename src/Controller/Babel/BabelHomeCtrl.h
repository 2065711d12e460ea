#pragma once
#include <functional>
#include <memory>

#include "Battle/BattleRecords.h"
#include "Controller/Babel/Records.h"
#include "EventSystem/SharedEnums.h"
#include "UIScripts/TeamScreen.h"
#include "View/Babel/BabelHomePanel.h"

struct LDarkSpaceConfig;

// The floor of the tower on which the player stands: its guards, its chest or the portal to the next one. The server
// owns the whole climb, so the screen loads it again after every step.
class BabelHomeCtrl : public TeamScreen<BabelHomePanel> {
 public:
  using TeamScreen::TeamScreen;
  void OnPostLoad() override;

 private:
  static constexpr int TowerBattle = static_cast<int>(LevelType::BetweenBlack);

  void SendNetWarkNewData();
  void SetUIData();
  void BindControls();
  void ShowFloor(const LDarkSpaceConfig& floor);
  void ShowChest(int look);
  void SetEnemy();
  void SetCorp();
  void DropTheFallen();
  const tutorial::DarkSpaceHeroStatus* GetDelHeroData(int64_t serverId) const;  // null: he has not fought
  void ChangeTeam();
  void ShowRecord();

  // --- Steps of the climb: BabelHomeSteps.cpp ---
  void Start();
  void Fight();
  void SendNetWorkFightingAndReceiving(const BattleResultData& result);
  void OpenChest();
  void TakePortal();
  void OfferReset();
  void Reset();
  void OfferSweep();
  void ShowSweep();
  template <typename Message>
  void Sweep(int type, bool showsAward);
  void OpenDialog(BabelExploreData::Mode mode, std::function<void()> left, std::function<void()> right);
  void OnFailedStep(int code);

  std::shared_ptr<tutorial::DarkSpaceLoadDataResponse> m_State;
  HPEnergyInfo m_Carried;     // with which both sides go into the fight
  bool m_IsStepping = false;  // chest or portal was pressed, and the floor not loaded since
  ScreenTimer m_Countdown{*this};
};
