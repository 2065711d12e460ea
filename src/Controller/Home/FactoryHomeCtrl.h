#pragma once
#include "Controller/Home/HubListCtrl.h"

// The workshop hub: the forge, and what takes things apart again.
class FactoryHomeCtrl : public HubListCtrl {
 public:
  using HubListCtrl::HubListCtrl;
  void OnPostLoad() override;

 private:
  void PreviewReset();
};
