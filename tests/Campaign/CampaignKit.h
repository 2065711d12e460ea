#pragma once
#include "Battle/LBattlePVE.h"
#include "Common/LevelData.h"
#include "Data/LDataManager.h"
#include "Host/Random.h"
#include "Kit/Online.h"
#include "server/Campaign.h"

// A player between the map and his battles: the real game, the real battle view and the practice server.
class CampaignPlay : public kit::OnlineTest {
 protected:
  CampaignPlay() { host::SeedRandom(5); }

  static LDataManager& Player() { return LDataManager::Instance(); }
  static Node Screen(std::string_view id) { return TheUI().Return(id)->View().Root; }

  // Presses a button of that screen, once it is there and its animation has ended.
  void PressOn(std::string_view screen, const std::string& path) {
    ASSERT_TRUE(UntilShown(screen)) << screen;
    Advance(1.2);
    ASSERT_TRUE(TheUI().IsShownScene(screen)) << screen;
    Press(Screen(screen).Find(path));
  }

  void OpenMap() { PressOn(UISessionID::Home, "JnstanceBut"); }

  // From the button to the first blow.
  void BeginFight(std::string_view screen) {
    bool isFighting = false;
    const Listener begins = EVENT_BATTLE_START.Add([&](double) { isFighting = true; });
    PressOn(screen, "DeterminePanle/BtnBG/ChallengeBut");
    ASSERT_TRUE(Until([&] { return isFighting; }, 60)) << "the battle does not begin";
    EXPECT_FALSE(TheUI().IsShownScene(screen));
  }
  // The heroes fight by themselves; the player only leads them on from wave to wave.
  void FightToTheEnd() {
    const bool isOver = Until(
        [] {
          if (const Node next = host::FindActive("UILayer/NormalRoot/BattleUI/Panel/Panel_Middle/Clearance"))
            Press(next);
          return !LBattlePVE::Instance().IsInProgress();
        },
        400);
    ASSERT_TRUE(isOver) << "the battle has no end";
  }

  // Changes the player's state on the server, behind his back.
  void Change(const std::function<void(practice::Call&)>& change) {
    practice::Store store(m_Players.Path() + "/players.db");
    for (const int64_t role : store.Roles(1)) {
      practice::Call call(store, role);
      change(call);
      call.Me.Save();
    }
  }
  void EnterWith(const std::function<void(practice::Call&)>& change) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    Player().LeaveGame();
    Change(change);
    ASSERT_NO_FATAL_FAILURE(EnterAgain());
  }
};
