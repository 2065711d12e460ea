/*
 * Opens the team picker with both ways out bringing the covered screen back; a confirmed team is
 * stored before `saved` runs, which can therefore read it.
 */
#include "Controller/BattleOptions/PickTeam.h"

#include <utility>

#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "UIScripts/LineUp.h"
#include "UIScripts/Screen.h"

void PickTeam(std::string_view screen, PvEOptionsData options, std::function<void()> saved) {
  PlaySound(sound::Press);
  MoveAway(screen);
  // Replaces any callbacks the caller put into the options.
  options.theCallBackCancel = [screen] { MoveBack(screen); };
  options.theCallBackDetermine = [screen, type = options.LevelType, saved = std::move(saved)](const LineUp& heroes) {
    MoveBack(screen);
    SetCorpData(Game().GetLevelTypeConfig(type), heroes);
    saved();
  };
  OpenWindow(options);
}
