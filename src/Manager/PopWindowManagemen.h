#pragma once
#include "Manager/UISession.h"

// The place of a manager for pop-ups. It holds none: UIManager opens and closes them like all screens.
class PopWindowManagemen : public UISession {
 public:
  PopWindowManagemen() : UISession({}) {}
  UIView& View() override { return m_View; }

 private:
  UIView m_View;
};
