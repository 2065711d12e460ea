#pragma once
#include "Manager/UISession.h"

class OwnDownCardPanel : public UIView {
 public:
  void Start() override { Own = Find("Own"); }
  Node Own;  // scrolls sideways; its child "Own" holds the cards
};
