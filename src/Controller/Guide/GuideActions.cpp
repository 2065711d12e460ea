/*
 * Carries out the side effects that a tutorial step lists: stories, hidden widgets, a paused or
 * demo battle, and scrolled lists. Perform picks one by the action's ID, and an ID outside
 * ActionKind does nothing. Frozen lists and a paused battle are remembered across steps until
 * Release undoes them, which LGuideCtrl calls when it lets go of a guide. Widgets that were hidden
 * or shown are not restored by it.
 */
#include "Controller/Guide/GuideActions.h"

#include <algorithm>
#include <utility>

#include "Battle/LBattlePVE.h"
#include "Controller/Guide/Anchors.h"
#include "Controller/Story/Records.h"
#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/DefaultTable.h"
#include "Excels/GuideTables.h"
#include "Host/Pointing.h"
#include "UIScripts/OwnHeroes.h"

namespace {

enum ActionKind {
  PlayStory = 1,
  HideWidget,
  PauseBattle,
  ResumeBattle,
  StartDemoBattle,
  ShowWidget,
  AutoFightOff,
  ScrollRoster,
  ScrollActivities,
  ScrollMail,
  ScrollChapters,
  ScrollTrials,
  ScrollWorkshop,
  AutoFightOn,
  ScrollHeroStrip,
};

// Nobody asks how it ended, and the server does not hear of it.
void FightDemoBattle(std::function<void()> ended) {
  const int level = Game().m_DefCfg.GuideBattleLevelID;
  PlayMusic(sound::BossWarning);
  Game().SetNewLevel(level);
  LBattlePVE::Instance().InitData(Game().GetLevelConfigByID(level), Game().GetGuideHeroOwnConfig(),
                                  [ended = std::move(ended)](const BattleResultData&) {
                                    // The guide hears of the end first, so that the lesson can be
                                    // closed and the next module loaded before the two screens
                                    // open. Victory and defeat take the same way.
                                    ended();
                                    OpenWindow(UISessionID::MainPage);
                                    OpenWindow(UISessionID::Home);
                                  });
}

void SetAutoFight(bool on) {
  CurrentBattle().SetAutoFight(on);
  EVENT_BATTLE_AUTOMATIC(on);
}

void Show(Node widget) {
  widget.SetActive(true);
  if (widget.HasOpacity()) widget.SetOpacity(1);
}

}  // namespace

void GuideActions::Perform(const GuidePerformed& action, const Ends& ends) {
  switch (action.ID) {
    case PlayStory:
      return OpenWindow(StoryData{{action.Story}, {}, ends.Story});
    case HideWidget:
      return host::FindAny(anchor::PathOf(action.Button)).SetActive(false);
    case ShowWidget:
      return Show(host::FindAny(anchor::PathOf(action.Button)));
    case PauseBattle:
    case ResumeBattle:
      return Pause(action.ID == PauseBattle);
    case StartDemoBattle:
      return FightDemoBattle(ends.DemoBattle);
    case AutoFightOff:
    case AutoFightOn:
      return SetAutoFight(action.ID == AutoFightOn);
    case ScrollRoster:
      Game().StudentVer2 = ScrollCells(action.Button, Game().CardTable);
      return;
    case ScrollActivities:
      Game().EventVer2 = ScrollCells(action.Button, Game().ActivityList);
      return;
    case ScrollMail:
    case ScrollChapters:
    case ScrollTrials:
    case ScrollWorkshop:
      // These entries are looked up as widgets and must already be visible, unlike those of
      // ScrollCells, which are found by their place in the data.
      return Hold(anchor::Find(action.Button));
    case ScrollHeroStrip:
      // Until Release clears it, this flag makes anchor::ReportsItsTap accept the cards of the
      // strip. The key has to be numeric, as stoi throws otherwise.
      Game().isGuidOwnDown = true;
      return ShowOwnHeroes(std::stoi(anchor::KeyOf(action.Button)));
  }
}

void GuideActions::Hold(Node widget) {
  Freeze(host::ListAround(widget));
  host::ScrollIntoView(widget);
}

void GuideActions::Release() {
  // The exchange empties m_Frozen first, so a second Release finds nothing left to thaw.
  for (const Node list : std::exchange(m_Frozen, {})) host::SetFrozen(list, false);
  // Only a pause made here is lifted; without one the current battle is not touched.
  if (m_HasPaused) Pause(false);
  Game().isGuidOwnDown = false;
  host::FindAny("UILayer/FixedRoot/OwnDownCard/Own").SetScrollOn(true, false);  // it stands still during a lesson
}

void GuideActions::Pause(bool paused) {
  CurrentBattle().SetGlobleBattlePause(paused);
  m_HasPaused = paused;
}

void GuideActions::Freeze(Node list) {
  host::SetFrozen(list, true);
  m_Frozen.push_back(list);
}

// In a list that has cells only for what is in sight. Gives where the list stands then.
host::Vec2 GuideActions::ScrollCells(int anchor, const std::vector<int>& shown) {
  const std::string& path = anchor::PathOf(anchor);
  // The entry's own cell may not exist before the scroll, so the list is found through the entry's
  // parent, the path up to its last slash.
  const Node list = host::ListAround(host::FindActive(path.substr(0, path.rfind('/'))));
  const auto entry = std::ranges::find(shown, std::stoi(anchor::KeyOf(anchor)));
  // Places count from 1: with 1003, 1001, 1007 shown, 1001 has index 1 and goes to place 2. An id
  // that is not shown leaves the list where it is, but still frozen.
  if (entry != shown.end()) host::ScrollToPlace(list, static_cast<int>(entry - shown.begin()) + 1);
  Freeze(list);
  return list.ScrollPos();
}
