/*
 * Opens the shared raid log with the wording of the raiding side. With IsDefence false, a raid
 * that took items counts as won by the player.
 */
#include "Controller/Hunting/RaidLog.h"

namespace {

// The player's own raids.
class SnatchRecordingCtrl : public RaidLog {
 public:
  using RaidLog::RaidLog;

  void OnPostLoad() override {
    ShowLog({.IsDefence = false,
             .Title = "TID_UI_SnatchRecording_Title",
             .Kind = "TID_UI_SnatchRecording_Kind",
             .Role = "TID_UI_SnatchRecording_Role",
             .Taken = "TID_UI_SnatchRecording_Taken",
             .BeatenOff = "TID_UI_SnatchRecording_BeatenOff"});
  }
};

}  // namespace

REGISTER_SCREEN(SnatchRecordingCtrl, SnatchRecording);
