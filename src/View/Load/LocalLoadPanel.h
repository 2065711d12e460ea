/*
 * Fetches a background with its icon, and SpLoad, which stands outside the background.
 */
#pragma once
#include "Manager/UISession.h"

class LocalLoadPanel : public UIView {
 public:
  void Start() override {
    BG = Find("BG");
    LoadIcon = Find("BG/LoadIcon");
    SpLoad = Find("SpLoad");
    Label("BG/Text", "TID_UI_Load_0002");
  }
  Node BG, LoadIcon, SpLoad;
};
