/*
 * Fetches the background, icon and text of a loading screen, the text already filled.
 */
#pragma once
#include "Manager/UISession.h"

class LoadPanel : public UIView {
 public:
  void Start() override {
    BG = Find("BG");
    LoadIcon = Find("LoadIcon");
    Loadtxt = Label("Loadtxt", "TID_UI_Load_0001");
  }
  Node BG, LoadIcon, Loadtxt;
};
