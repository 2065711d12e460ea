#pragma once
#include "Controller/Home/HubListCtrl.h"

// The trial hub: all ways to fight besides the campaign.
class ZCHomeCtrl : public HubListCtrl {
 public:
  using HubListCtrl::HubListCtrl;
  void OnPostLoad() override;
};
