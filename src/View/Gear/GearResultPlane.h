/*
 * Start binds the template Line, and AddLine then adds one filled row per call to the list it is
 * given.
 */
#pragma once
#include <string>

#include "Manager/UISession.h"

// What a gem or an emblem has gained, line by line.
class GearResultPlane : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Title = Find("Title");
    Icon = Find("Piece/Icon");
    Rows = Find("Rows");
    Line = Find("Line");
    Label("Tips", "TID_UI_Common_0003");
  }

  Node AddLine(Node list, const std::string& name, const std::string& before, const std::string& after) const {
    // The count is taken before the row is added, hence the plus one: a list with two children
    // gives "3".
    const Node line = AddRow(Line, list, std::to_string(list.ChildCount() + 1));
    line.Find("Text").SetText(name);
    line.Find("OldValue").SetText(before);
    line.Find("NewValue").SetText(after);
    return line;
  }

  Node BGBut, Title, Icon, Rows, Line;
};
