/*
 * Binds the result window of a sweep, which has two boxes of the same inner structure.
 */
#pragma once
#include <string>

#include "Manager/UISession.h"

// Both boxes are one template in two heights.
class SweepAwardBoxPanel : public UIView {
 public:
  struct Box {
    Node Obj, PoPbutSue, ScrollView, List;
    Node CountItem;  // the row that is copied
  };
  void Start() override {
    Exit = Find("Exit");
    OnceBox = FindBox("OnceBox");
    ManyBox = FindBox("ManyBox");
  }
  Node Exit;
  Box OnceBox, ManyBox;

 private:
  // Builds both boxes from their root name, which also prefixes the label paths: for OnceBox the
  // title is OnceBox/Title. A child renamed in one box must be renamed in the other as well.
  Box FindBox(const std::string& name) {
    Box box;
    box.Obj = Find(name);
    box.PoPbutSue = box.Obj.Find("PoPbutSue");
    box.ScrollView = box.Obj.Find("ScrollView");
    box.List = box.Obj.Find("ScrollView/List");
    box.CountItem = box.List.Find("CountItem");
    Label(name + "/Title", "TID_UI_Sweep_0002");
    Label(name + "/PoPbutSue/Text", "TID_Button_Common_0001");
    return box;
  }
};
