/*
 * Fetches the widgets of three loading screens and the background panel. Only LoadingPanel has a
 * bar and a progress text.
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

class LoadingPanel : public UIView {
 public:
  void Start() override {
    m_Image = Find("Bar/Fill");
    ProgressText = Find("ProgressText");
    Label("TipsText", "TID_UI_Load_0003");
  }
  Node m_Image, ProgressText;
};

class LocalLoadPanel : public UIView {
 public:
  void Start() override {
    BG = Find("BG");
    /* The icon is a child of BG here, while LoadPanel has it beside BG. */
    LoadIcon = Find("BG/LoadIcon");
    SpLoad = Find("SpLoad");
    Label("BG/Text", "TID_UI_Load_0002");
  }
  Node BG, LoadIcon, SpLoad;
};

class BgSpritePanel : public UIView {
 public:
  /* The root itself is the image, so nothing is looked up. */
  void Start() override { m_Image = Root; }
  Node m_Image;
};
