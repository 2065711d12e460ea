/*
 * Shows the balloon game in the wing "Balloons": its lobby, two moments of a running game, and the
 * screens for the end, rules, rewards and ranking. The running ones tap the fight button and then
 * only wait, 2.8 seconds for the countdown and 7 for the game.
 */
#include "Controller/BalloonGame/Records.h"
#include "Screens/Gallery.h"
#include "UIScripts/Activity.h"
#include "UIScripts/Ranking.h"

namespace gallery {
namespace {

ActivityListEntry Entry() {
  ActivityListEntry entry;
  entry.activityId = entry.activityType = static_cast<int>(ENUM_Event::ActivityBalloon);
  return entry;
}
const Opener Lobby(UISessionID::BalloonGame, [] { return ActivityScreenData{Entry()}; });

// Starts a game, and touches nothing for so long.
std::function<void()> Watches(double seconds) {
  // The seconds are captured by value, because the function runs after this call has returned.
  return [=] {
    Tap("UI/FightBut");
    Wait(seconds);
  };
}

const std::vector<Exhibit> Exhibits = {
    {Lobby},
    {Lobby, "countdown", Watches(2.8)},
    {Lobby, "game", Watches(7)},
    {BalloonFinishData{{41, 37, 30, 12, 4}, 7, 12, 2730, 880}},
    {BalloonRuleData{7}},
    {BalloonRuleData{}, "unranked"},
    {BalloonStageRewardData{Entry(), {{1, 2, true}, {2, 2, false}, {3, 2, false}}}},
    {Lobby, "ranking", Taps({"UI/TopBut"})},
    {Opener(UISessionID::BalloonTop, [] { return RankingData{}; }), "empty"},
};
const Wing Balloons("Balloons", Exhibits);

}  // namespace
}  // namespace gallery
