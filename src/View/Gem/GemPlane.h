/*
 * Binds the gem screen: hero, shape filter, set filter and the two lists. Start also draws the
 * shape icons, as these never change, and leaves the rest to other code.
 */
#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"
#include "Manager/Widgets.h"
#include "UIScripts/GemBoard.h"

class GemPlane : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_Gear_GemTitle");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    Frame = Find("Frame");
    HeroCard = Find("Frame/Hero");
    Catcher = Find("Catcher");
    ProFrame = Find("ProFrame");
    ModeBut = Find("ModeBut");
    ShapeFrame = Find("Shapes");
    for (int i = 0; i < GemSlots::Shapes; ++i) {
      /* Shapes are taken by position and not by name, so the children must stand in shape order,
         one for each shape at least. */
      Shapes[i] = ShapeFrame.Child(i);
      /* The sprite ids are consecutive: shape 2 shows FirstShapeSign + 2. */
      SetSprite(Shapes[i].Find("Icon"), GemSlots::FirstShapeSign + i);
    }
    SetFrame = Find("SetFrame");
    SetTitle = Find("SetFrame/Title");
    ReturnBut = Button("SetFrame/ReturnBut", "TID_Gear_AllSets");
    List = Find("List");
    SetList = Find("SetList");
    Sets = Find("SetList/Scroll/Content");
    SetItem = Find("SetItem");
  }
  Node LeaveBut, Frame, HeroCard, Catcher, ProFrame, ModeBut, ShapeFrame, SetFrame, SetTitle, ReturnBut, List, SetList,
      Sets, SetItem;
  std::array<Node, GemSlots::Shapes> Shapes;
};
