#pragma once
#include "Battle/Hero/LHeroBattle.h"
#include "EventSystem/BattleEvents.h"
#include "Kit/Battle.h"
#include "Kit/ScreenTest.h"
#include "Kit/Setting.h"
#include "server/Rules/Robots.h"

// A level of the game, seen through the real view.
class BattleViewTest : public kit::ScreenTest {
 protected:
  ~BattleViewTest() override {
    if (FWFacade::Instance().FindMgr(mgr_name::CurrentBattleMode)) CurrentBattle().LeaveBattle();
    LDataManager::Instance().SetBattleSpeed(1);
    Game().GetUserData().player.level = 0;
    Game().SetBattleAuto(static_cast<int>(LevelType::Ordinary), false);
    host::SetTimeScale(1);
  }

  void Begin(int level = 10408, int heroLevel = 24) {
    m_Result.reset();
    LDataManager::Instance().SetNewLevel(level);
    kit::BattleSetup setup{.level = level};
    const int grown = kit::Setting("GROWN", 0);  // a team as usual players have it at that level
    for (const int hero : {kit::Setting("HERO", 1003), 1005, 1010, 1011, 1017})
      setup.own.push_back(grown ? practice::UsualHero(hero, grown, hero) : kit::MakeHero(hero, heroLevel, 4, 6, 10));
    host::SeedRandom(7);
    kit::StartBattle(setup, [this](const BattleResultData& result) { m_Result = result; });
  }
  // Lets the battle run until it is so.
  template <typename Condition>
  bool Until(Condition condition, double seconds = 60) {
    for (int frames = static_cast<int>(seconds * 60); frames > 0 && !condition(); --frames) host::NextFrame();
    return condition();
  }
  bool UntilFight() {
    bool begun = false;
    const Listener start = EVENT_BATTLE_START.Add([&begun](double) { begun = true; });
    return Until([&begun] { return begun; });
  }
  static Node Hud(const std::string& path) { return Find("UILayer/NormalRoot/BattleUI/" + path); }
  static Node Body(int place) {
    const Node slot = Find("BattleCanvas/BattleScene/PosOwn/pos" + std::to_string(place));
    return slot.ChildCount() > 0 ? slot.Child(0) : Node();
  }

  std::optional<BattleResultData> m_Result;
};
