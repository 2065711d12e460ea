/*
 * Start captions the log's title, exit button and empty notice and finds the scroll view, but adds
 * no entries.
 */
#pragma once
#include "Manager/UISession.h"

// The log of a board.
class ExpeditionRecordingPanel : public UIView {
 public:
  void Start() override {
    btnExit = Button("btnExit", "TID_UI_Common_0003");
    Title = Label("Frame/Title", "TID_UI_ExpeditionRecording_0001");
    Scroll = Find("Frame/Scroll View");
    Empty = Label("Frame/Empty", "TID_UI_Board_NoLog");
  }
  Node btnExit, Title, Scroll, Empty;
};
