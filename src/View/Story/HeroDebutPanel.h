/*
 * Binds the screen that introduces a hero; name, country, title and description come from the
 * caller, and only the exit hint is fixed here.
 */
#pragma once
#include "Manager/UISession.h"

class HeroDebutPanel : public UIView {
 public:
  void Start() override {
    BtnExit = Find("BtnExit");
    Body = Find("Body");
    NameFront = Find("Frame/Name/Front");
    NameBehind = Find("Frame/Name/Behind");
    Country = Find("Frame/Country");
    CountryEn = Find("Frame/CountryEn");
    Title = Find("Frame/Title");
    Des = Find("Frame/Des");
    Label("BtnExit/Tips", "TID_UI_Common_0003");
  }
  Node BtnExit, Body, NameFront, NameBehind, Country, CountryEn, Title, Des;
};
