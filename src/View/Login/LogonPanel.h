#pragma once
#include <string>

#include "View/Login/NoticeCard.h"

// The widgets of the login screen: the main panel and, above it, the notice board and the panels for account, area and
// role name.
class LogonPanel : public UIView {
 public:
  void Start() override;
  void SetName();  // puts a random name into the input of the role name
  std::string GetName() const { return HeroName.Input(); }

  Node LogonGameObject;  // the backdrop
  Node AccountTxt, EditionTxt, AccountBut;
  Node RegionChangeBut, RegionTxt, RegionState, RegionStateTxt, ChangeBut;
  Node StartGameBut;
  Node NoticeBut, NoticePanle;
  NoticeCard Notices;
  Node RegisterPanle, UserName, Password, LeftBut, RightBut_2, RegisterPanle_BGBut;
  Node RegionPanle, RegionPanle_BGBut, ScrollViewInfo, CurServer_But, AllServer_RegionButPraent, RegionBut;
  Node HeroNamePanle, HeroName, RandomNameBut, CreateBut;
};
