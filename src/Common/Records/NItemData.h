#pragma once
#include "Common/UISessionID.h"
#include "Host/Node.h"

// NItem: the tip of an item, at the height of the widget that is pressed.
struct NItemData {
  static constexpr auto Id = UISessionID::NItem;
  int cfg = 0;  // item id
  host::Node obj;
  bool istop = false;  // lifted above the widget, by `lenth` more
  bool isSourceDes = false;
  double lenth = 0;
};
