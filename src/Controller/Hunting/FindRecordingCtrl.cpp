/*
 * Opens the shared raid log with the wording of the defending side. IsDefence makes a raid that
 * took items count as lost for the player.
 */
#include "Controller/Hunting/RaidLog.h"

namespace {

// The raids on the player's hunts.
class FindRecordingCtrl : public RaidLog {
 public:
  using RaidLog::RaidLog;

  void OnPostLoad() override {
    ShowLog({.IsDefence = true,
             .Title = "TID_UI_FindRecording_Title",
             .Kind = "TID_UI_FindRecording_Kind",
             .Role = "TID_UI_FindRecording_Role",
             .Taken = "TID_UI_FindRecording_Taken",
             .BeatenOff = "TID_UI_FindRecording_BeatenOff"});
  }
};

}  // namespace

REGISTER_SCREEN(FindRecordingCtrl, FindRecording);
