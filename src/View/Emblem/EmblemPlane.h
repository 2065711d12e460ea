/*
 * Binds the widgets shared by the emblem pages in a base class, then adds those of the emblem
 * screen in a class derived from it. Both write captions as they go.
 */
#pragma once
#include "Manager/Texts.h"
#include "Manager/UISession.h"

// What the emblem screen and the upgrade screen have alike: the template UI2/Emblem/Parts/Page.
class EmblemPagePlane : public UIView {
 public:
  void Start() override {
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    Find("Note").SetText(Tid("TID_Gear_MixNote", "\n"));
    Frame = Find("Frame");
    // Found without a caption, like LockBtn, so their text is not settled by this Start.
    SelectBtn = Find("SelectBtn");
    List = Find("List");
    LockBtn = Find("LockBtn");
  }
  Node LeaveBut, Frame, SelectBtn, List, LockBtn;
};

class EmblemPlane : public EmblemPagePlane {
 public:
  void Start() override {
    // This Start overrides the base's, so without the call LeaveBut, Frame, SelectBtn, List and
    // LockBtn would stay unset.
    EmblemPagePlane::Start();
    Label("Title", "TID_Gear_EmblemTitle");
    DownBtn = Button("DownBtn", "TID_Gear_TakeOff");
    AddPro = Find("ProFrame/AddPro");
    Effects = Find("ProFrame/Effects");
    EquipBtn = Find("EquipBtn");
  }
  Node DownBtn, AddPro, Effects, EquipBtn;
};
