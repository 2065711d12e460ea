#pragma once
#include "Manager/UISession.h"

// Has no widgets.
class PromptPanel : public UIView {
 public:
  void Start() override {}
};
