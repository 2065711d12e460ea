/*
 * Binds the level-up window, which sets old and new values side by side.
 */
#pragma once
#include <array>

#include "Manager/Texts.h"
#include "Manager/UISession.h"

class TeamsUpgradePanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Title", "TID_UI_TeamsUpgrade_0001");
    Label("Frame/Level/Title", "TID_UI_TeamsUpgrade_0002");
    Label("Frame/Energy/Title", "TID_UI_TeamsUpgrade_0004");
    Exit = Button("Frame/Exit", "TID_UI_Common_0004");
    oldlv = Find("Frame/Level/Old");
    newlv = Find("Frame/Level/New");
    oldcurr = Find("Frame/Energy/Old");
    newcurr = Find("Frame/Energy/New");
    // Must be filled before the loop below, which writes into these slots.
    Open = {Find("Frame/Open1"), Find("Frame/Open2"), Find("Frame/Open3")};
    // The text is the same for the three slots, so it is written once here; later code only has to
    // choose between Have and Nothing. Node acts as a handle, so the loop's copy still changes the
    // widget itself.
    for (const Node slot : Open) slot.Find("Nothing").SetText(Tid("TID_UI_TeamsUpgrade_0006"));
  }
  Node Exit, oldlv, newlv, oldcurr, newcurr;
  std::array<Node, 3> Open;  // features that open: "Have" shows one, "Nothing" says that there are no more
};
