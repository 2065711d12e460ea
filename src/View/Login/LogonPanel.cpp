/*
 * Fetches the widgets of the login screen, sets its fixed texts and proposes a role name. Start()
 * goes through the main panel first, then the notice board, the account, the area and the role
 * name. The notice card does its own lookups through Bind(). SetName() works on the input found by
 * Start() and can be called again for another name.
 */
#include "View/Login/LogonPanel.h"

#include "Excels/HeroTables.h"
#include "Excels/Table.h"
#include "Host/Random.h"
#include "Manager/Texts.h"

void LogonPanel::Start() {
  LogonGameObject = Find("LogonGameObject");
  // Only sets the heroes of the backdrop moving; their nodes are not kept.
  for (const Node hero : Find("Team").Children()) hero.Trigger("Idle");
  AccountTxt = Find("AccountTxt");
  EditionTxt = Find("EditionTxt");
  AccountBut = Button("AccountBut", "TID_Button_Login_0010");

  RegionChangeBut = Find("RegionChangeBut");
  RegionTxt = Find("RegionChangeBut/RegionTxt");
  RegionState = Find("RegionChangeBut/RegionState");
  RegionStateTxt = Find("RegionChangeBut/RegionStateTxt");
  ChangeBut = Button("ChangeBut", "TID_Button_Login_0011");
  StartGameBut = Find("StartGameBut");
  StartGameBut.Find("Text").SetText(Tid("TID_Login_Start"));

  NoticeBut = Find("NoticeBut");
  NoticePanle = Find("NoticePanle");
  // Binding has to come before the first Notices.Show(), which copies the row found here.
  Notices.Bind(Find("NoticePanle/Card"));

  RegisterPanle = Find("RegisterPanle");
  RegisterPanle_BGBut = Find("RegisterPanle/RegisterPanle_BGBut");
  Label("RegisterPanle/Card/Title", "TID_UI_Login_0030");
  Label("RegisterPanle/Card/UserNameTxt", "TID_UI_Login_0031");
  Label("RegisterPanle/Card/PasswordTxt", "TID_UI_Login_0032");
  UserName = Find("RegisterPanle/Card/UserName");
  Password = Find("RegisterPanle/Card/Password");
  LeftBut = Find("RegisterPanle/Card/LeftBut");
  LeftBut.Find("Text").SetText(Tid("TID_Login_Register"));
  RightBut_2 = Find("RegisterPanle/Card/RightBut_2");
  Label("RegisterPanle/Card/RightBut_2/RightBut", "TID_Button_Login_0031");

  RegionPanle = Find("RegionPanle");
  RegionPanle_BGBut = Find("RegionPanle/RegionPanle_BGBut");
  Find("RegionPanle/Card/Title").SetText(Tid("TID_Login_ChooseArea"));
  CurServer_But = Find("RegionPanle/Card/CurServer_But");
  ScrollViewInfo = Find("RegionPanle/Card/ScrollViewInfo");
  // The area buttons go below the scroll view's content node, while the view itself is kept as
  // well.
  AllServer_RegionButPraent = ScrollViewInfo.Content();
  RegionBut = Find("RegionPanle/Card/RegionBut");

  HeroNamePanle = Find("HeroNamePanle");
  HeroNamePanle.Find("CreatePanle/Title").SetText(Tid("TID_Login_ChooseName"));
  HeroNamePanle.Find("CreatePanle/CreateBut/Text").SetText(Tid("TID_Login_SetOut"));
  HeroName = Find("HeroNamePanle/CreatePanle/HeroName");
  HeroName.SetPlaceholder(Tid("TID_UI_Login_0016"));
  RandomNameBut = Find("HeroNamePanle/CreatePanle/RandomNameBut");
  CreateBut = Find("HeroNamePanle/CreatePanle/CreateBut");
  // Stands last because it writes into HeroName; the screen thus opens with a name already in the
  // input.
  SetName();
}

// Overwrites whatever the input holds, so a name typed by the player is lost. GetName() reads the
// result back from the same input.
void LogonPanel::SetName() {
  const auto& rows = LoadTable<LRandomNameConfig>();
  // The table must not be empty: with no rows the upper bound would be -1. With 3 rows it asks for
  // 0 to 2.
  const auto draw = [&] { return rows.begin() + host::Random(0, static_cast<int64_t>(rows.size()) - 1); };
  // Each part draws its own row, so Name1 may come from row 2 and Name2 from row 0; 3 rows give up
  // to 27 combinations.
  const std::string first = Tid(draw()->Name1), middle = Tid(draw()->Name2), last = Tid(draw()->Name3);
  HeroName.SetInput(first + middle + last);
}
