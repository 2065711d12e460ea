/*
 * Fetches the widgets of three reward screens: the award box, the sweep result and the VIP
 * upgrade. Only the sweep result has nested parts, two boxes of equal build that FindBox() fills
 * in turn. Each Start() sets fixed texts and leaves names, counts and items to the user of the
 * fields.
 */
#pragma once
#include "Manager/UISession.h"

class AwardBoxPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    BG = Find("Frame");
    Housekeeper = Find("Frame/Housekeeper");
    TitleText = Label("Frame/TitleText", "TID_UI_AwardBox_0001");
    OtherContent = Find("Frame/OtherContent");
    OtherContent_Icon = Find("Frame/OtherContent/Icon");
    OtherContent_Text = Find("Frame/OtherContent/Text");
    ContentTitle = Find("Frame/ContentTitle");
    List = Find("Frame/List");
    Content = Find("Frame/List/Content");
    Label("BGBut/Tips", "TID_UI_Common_0003");
  }
  Node BGBut, BG, Housekeeper, TitleText;
  Node OtherContent, OtherContent_Icon, OtherContent_Text, ContentTitle;  // the special line and its caption
  Node List, Content;
};

// Both boxes are one template in two heights.
class SweepAwardBoxPanel : public UIView {
 public:
  struct Box {
    Node Obj, PoPbutSue, ScrollView, List;
    Node CountItem;  // the row that is copied
  };
  void Start() override {
    Exit = Find("Exit");
    // Both boxes are found at once; which one to open is not decided here.
    OnceBox = FindBox("OnceBox");
    ManyBox = FindBox("ManyBox");
  }
  Node Exit;
  Box OnceBox, ManyBox;

 private:
  // Lookups go through box.Obj, but the labels need the box's name in front, as in
  // "OnceBox/Title", since Label starts at the panel's root.
  Box FindBox(const std::string& name) {
    Box box;
    box.Obj = Find(name);
    box.PoPbutSue = box.Obj.Find("PoPbutSue");
    box.ScrollView = box.Obj.Find("ScrollView");
    box.List = box.Obj.Find("ScrollView/List");
    // Lies inside List, so whoever clears the list has to spare it.
    box.CountItem = box.List.Find("CountItem");
    Label(name + "/Title", "TID_UI_Sweep_0002");
    Label(name + "/PoPbutSue/Text", "TID_Button_Common_0001");
    return box;
  }
};

class VipUpgradePlane : public UIView {
 public:
  void Start() override {
    Exit = Find("Exit");
    Title = Find("Frame/Title");
    // Old and new level are separate nodes below "Frame/Levels" and are filled apart.
    OldLevel = Find("Frame/Levels/Old");
    NewLevel = Find("Frame/Levels/New");
    Label("Frame/GiftTitle", "TID_UI_VipUpgrade_0001");
    Gifts = Find("Frame/Gifts");
    Label("Exit/Tips", "TID_UI_Common_0003");
  }
  Node Exit, Title, OldLevel, NewLevel, Gifts;
};
